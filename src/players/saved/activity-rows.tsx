/*
 * Draws the rows for a remembered player's matches, one kind for those still to come and one for
 * those played. Each kind collects its details once and uses them twice, as the visible dotted
 * text and as the label for screen readers, then passes both to ActivityRow, which holds the
 * layout and the press. The label also has to say what the icon, badge and score show to the eye,
 * so a new visual detail needs its place there too.
 */
import { useRouter } from "expo-router";
import type { ReactNode } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import type { FavoriteResult, FavoriteUpcoming } from "@/federation/favorite-groups";
import { istKampflos } from "@/federation/rating/itn";
import { fmtDate, zusammen } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { oetvRoundText } from "@/matches/round-labels";
import { ergebnisWort, opponentsText, ratingText, timeText } from "@/social/favorites/match-texts";
import { openResult, openUpcoming } from "@/social/favorites/open-favorite";
import { OHNE_WERT, TABULAR, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { SILENT } from "@/ui/primitives/spoken";
import { Touchable } from "@/ui/primitives/touchable";
import { itnDeltaStil, satzLuft } from "@/ui/result-display";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { ResultBadge } from "@/ui/view-kit/results";

interface ActivityRowProps {
  leading?: ReactNode;
  text: string;
  label: string;
  onPress: () => void;
  children?: ReactNode;
}

/**
 * The label on the whole row covers the leading symbol, which is therefore marked SILENT. Its box
 * keeps its size when leading is null, so the texts of rows with and without a symbol line up.
 */
function ActivityRow({ leading, text, label, onPress, children }: ActivityRowProps) {
  return (
    <Touchable
      className="min-h-[52px] flex-row items-center gap-3 py-2"
      accessibilityLabel={label}
      onPress={onPress}
    >
      <View className="size-[30px] items-center justify-center" {...SILENT}>
        {leading}
      </View>
      <GTxt variant="vaSub" className="min-w-0 flex-1 text-gink" numberOfLines={2}>
        {text}
      </GTxt>
      {children}
    </Touchable>
  );
}

/** What a remembered player plays next. */
export function AngesetztZeile({ u }: { u: FavoriteUpcoming }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const { tinte } = useGlas();
  // Listed in the order in which they are shown and read out. Details can be missing, such as the
  // opponents when none are named, and dotted leaves no gap for them.
  const parts = [
    timeText(u.whenAt, t, lang),
    opponentsText(u.opponents, t),
    oetvRoundText(u.roundInfo, t, u.drawRounds),
    u.court,
    u.tournament,
  ];
  // Only the spoken label begins with the word for a scheduled match; on screen the calendar icon
  // says so.
  return (
    <ActivityRow
      leading={<Icon name="calendar-blank-outline" size={20} color={tinte(0.7)} />}
      text={dotted(...parts)}
      label={vorlese(t("va.spieler.gemerkt.angesetzt"), ...parts)}
      onPress={() => openUpcoming(router, { ...u, name: u.playerName ?? "" })}
    />
  );
}

/** What a remembered player has played. */
export function ErgebnisZeile({ r }: { r: FavoriteResult }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const semantik = useSemantik();
  // Leads the visible text and takes the place of the score in the label. The score column at the
  // end of the row still shows r.score.
  const walkover = istKampflos(r.score) ? t("va.spieler.aktivitaeten.kampflos") : null;
  const rating = ratingText(r, t);
  const score = satzLuft(r.score);
  // An empty or missing playing date is passed on as it is instead of being formatted.
  const where = [opponentsText(r.opponents, t), r.tournament, r.playedOn && fmtDate(r.playedOn, lang)];
  // An open result, where won is null, gets no badge, whereas false gets the one for a loss. In
  // the label the rating has the ITN unit put with it only if there is an itnDelta; otherwise the
  // rating text stands by itself.
  return (
    <ActivityRow
      leading={r.won === null ? null : <ResultBadge won={r.won} />}
      text={dotted(walkover, ...where)}
      label={vorlese(
        ergebnisWort(r.won, t),
        walkover ?? score,
        ...where,
        rating && (r.itnDelta === null ? rating : zusammen(t("va.spieler.einheitItn"), rating)),
      )}
      onPress={() => openResult(router, { ...r, name: r.playerName ?? "" })}
    >
      <View className="max-w-[45%] items-end">
        <GTxt variant="vaRow" className={r.won ? "" : "font-manrope-medium"} style={TABULAR}>
          {score ?? OHNE_WERT}
        </GTxt>
        {rating ? (
          <GTxt variant="vaMeta" style={itnDeltaStil(r.itnDelta, semantik)}>
            {rating}
          </GTxt>
        ) : null}
      </View>
    </ActivityRow>
  );
}
