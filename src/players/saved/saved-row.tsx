import { Platform, Pressable, View } from "react-native";
import type { FavoriteResult, FavoriteUpcoming } from "@/federation/favorite-groups";
import { fmtItnDelta } from "@/federation/rating/itn";
import { itnDeltaStil, satzLuft } from "@/federation/result-display";
import { fmtDate } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import type { FavoritePlayer } from "@/social/favorites/pulse";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { textLink } from "@/ui/primitives/key-press";
import { BETWEEN, Through } from "@/ui/primitives/press-layer";
import { SILENT } from "@/ui/primitives/spoken";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { FoldArrow } from "@/ui/view-kit/fold-row";
import { FavoriteStar } from "../favorite-star";
import { AngesetztZeile, ErgebnisZeile } from "./activity-rows";
import { ergebnisWort, opponentsText, punkte, timeText } from "./match-texts";

/** The action by which a screen reader opens the player instead of the row. */
export const AKTION_PROFIL = "profil";

export interface SavedRowProps {
  row: FavoritePlayer;
  expanded: boolean;
  onToggle: () => void;
  onProfile: () => void;
  /** What the open row lists. */
  upcoming: readonly FavoriteUpcoming[];
  results: readonly FavoriteResult[];
}

/** A remembered player: how it went last and what comes next; opened, their latest matches. */
export function GemerktZeile(props: SavedRowProps) {
  const { row, expanded, onToggle, onProfile } = props;
  const { t } = useI18n();
  const { tinte, ink } = useGlas();
  const won = row.last?.won;
  return (
    <View>
      <View className="flex-row items-center gap-1 pr-2">
        <View className="min-w-0 flex-1 flex-row items-center gap-3 py-3 pl-4" style={BETWEEN}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={gemerktVorlese(row, t)}
            accessibilityHint={t(`va.spieler.gemerkt.${expanded ? "zuklappen" : "aufklappen"}`, {
              name: row.name,
            })}
            aria-expanded={expanded}
            accessibilityActions={[
              { name: "activate" },
              { name: AKTION_PROFIL, label: t("va.spieler.aktivitaeten.profilOeffnen", { name: row.name }) },
            ]}
            onAccessibilityAction={({ nativeEvent }) =>
              nativeEvent.actionName === AKTION_PROFIL ? onProfile() : onToggle()
            }
            className="absolute inset-0 active:bg-gpanel-active"
            onPress={onToggle}
          />
          <Through
            className="w-[3px] self-stretch rounded-full"
            style={{ backgroundColor: won ? ink : tinte(won === false ? 0.25 : 0.1) }}
          />
          <View className="min-w-0 flex-1 gap-1" style={BETWEEN}>
            <View className="flex-row items-center justify-between gap-3" style={BETWEEN}>
              <PlayerLink name={row.name} onPress={onProfile} />
              <Headline row={row} />
            </View>
            <Through>
              <Lines row={row} />
            </Through>
          </View>
          <Through>
            <FoldArrow open={expanded} />
          </Through>
        </View>
        <FavoriteStar refType={row.refType} refKey={row.refKey} displayName={row.name} size={20} />
      </View>
      {expanded ? <Activity {...props} /> : null}
    </View>
  );
}

/** Screen readers open the player by the row's own action, which browsers do not know. */
function PlayerLink({ name, onPress }: { name: string; onPress: () => void }) {
  return (
    <GTxt
      variant="vaRow"
      className="shrink py-1"
      numberOfLines={1}
      {...(Platform.OS === "web" ? textLink(onPress) : { ...SILENT, onPress })}
    >
      {name}
    </GTxt>
  );
}

function Headline({ row }: { row: FavoritePlayer }) {
  const semantik = useSemantik();
  const textInk = useTextInk();
  const record = row.eventRecord;
  const figure =
    record && record.won + record.lost > 1
      ? `${record.won}:${record.lost}`
      : (satzLuft(row.last?.score) ?? row.standing);
  if (!figure) return null;
  return (
    <Through className="shrink-0 flex-row items-baseline gap-2">
      <GTxt variant="vaRow" style={{ fontVariant: ["tabular-nums"] }}>
        {figure}
      </GTxt>
      {row.itnDelta ? (
        <GTxt variant="vaMeta" style={itnDeltaStil(row.itnDelta, semantik) ?? { color: textInk(0.5) }}>
          {fmtItnDelta(row.itnDelta)}
        </GTxt>
      ) : null}
    </Through>
  );
}

function Lines({ row: { last, next, resultsLoaded, resultsComplete } }: { row: FavoritePlayer }) {
  const { t, lang } = useI18n();
  const nothingYet = resultsLoaded && resultsComplete ? t("favPulse.noMatches") : null;
  const lastLine = last
    ? punkte(opponentsText(last.opponents, t), last.tournament, last.playedOn && fmtDate(last.playedOn, lang))
    : nothingYet;
  return (
    <>
      {lastLine ? (
        <GTxt variant="vaSub" numberOfLines={2}>
          {lastLine}
        </GTxt>
      ) : null}
      {next ? (
        <View className="flex-row gap-1.5">
          <View className="mt-1.5 size-1.5 rounded-full bg-gink" />
          <GTxt variant="vaSub" className="shrink text-gink" numberOfLines={2}>
            {punkte(
              timeText(next.whenAt, t, lang) ?? t("va.spieler.gemerkt.angesetzt"),
              opponentsText(next.opponents, t),
              next.roundInfo,
            )}
          </GTxt>
        </View>
      ) : null}
    </>
  );
}

function Activity({ row, upcoming, results }: SavedRowProps) {
  const { t } = useI18n();
  if (upcoming.length + results.length === 0) {
    return (
      <GTxt variant="vaSub" className="px-4 pb-4">
        {t(`va.spieler.gemerkt.${row.resultsLoaded ? "keineAktivitaeten" : "nichtGeladen"}`)}
      </GTxt>
    );
  }
  return (
    <View className="px-4 pb-3">
      {upcoming.length > 0 ? (
        <GTxt variant="vaMeta" accessibilityRole="header">
          {t("va.spieler.gemerkt.naechsteSpiele")}
        </GTxt>
      ) : null}
      {upcoming.map((match, i) => (
        <AngesetztZeile key={i} u={match} />
      ))}
      {results.length > 0 ? (
        <GTxt variant="vaMeta" accessibilityRole="header">
          {t("va.spieler.gemerkt.letzteAktivitaeten")}
        </GTxt>
      ) : null}
      {results.map((result, i) => (
        <ErgebnisZeile key={i} r={result} />
      ))}
    </View>
  );
}

function gemerktVorlese({ name, standing, last, next }: FavoritePlayer, t: Translate): string {
  return vorlese(
    name,
    standing,
    ergebnisWort(last?.won, t),
    satzLuft(last?.score),
    last && opponentsText(last.opponents, t),
    last?.tournament,
    next && t("va.spieler.gemerkt.angesetzt"),
    next && opponentsText(next.opponents, t),
  );
}
