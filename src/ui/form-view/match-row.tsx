/*
 * Draws one federation match as a pressable row with the opponent, the result, the change of the
 * ITN and, on request, the ITN after the match. `PartieZeile` first turns the match into ready
 * texts, then uses the same texts for the columns and for the label that screen readers speak, so
 * both stay in step. A press pushes the route that `matchHref` builds from the match and the
 * player.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { fmtItn, fmtItnDelta } from "@/federation/rating/itn";
import { ratedChange } from "@/federation/rating/pending-itn";
import type { OetvPlayerMatchRow } from "@/federation/types";
import { useT } from "@/i18n/provider";
import { ergebnisSchluessel, OHNE_WERT, TABULAR } from "../display";
import { GTxt } from "../glass/glass-text";
import { FitText } from "../primitives/fit-text";
import { Touchable } from "../primitives/touchable";
import { itnDeltaStil, satzLuft, satzstandStil } from "../result-display";
import { useGlas, useSemantik } from "../theme/theme";
import type { DayMatch } from "./history";

/** The page of a federation match, seen from the player whose list it comes from. */
const matchHref = ({ match_key, player_id }: OetvPlayerMatchRow) =>
  `/oetv/match/${encodeURIComponent(match_key)}?pid=${encodeURIComponent(player_id)}` as const;

/**
 * Doubles give both names joined by a slash. A single opponent without a name gives an empty
 * string, which the spoken label later drops.
 */
const gegner = ({ opponent_name, opponent_partner_name }: OetvPlayerMatchRow) =>
  opponent_partner_name ? `${opponent_name ?? ""} / ${opponent_partner_name}` : (opponent_name ?? "");

export interface MatchRowProps extends DayMatch {
  /** Whether there is a column for the ITN after the match. */
  mitStand: boolean;
}

/**
 * `partie`, `stand` and `gestrichen` come from `DayMatch`; `mitStand` has to be the same for all
 * rows of a list, or their columns no longer line up.
 */
export function PartieZeile({ partie, stand, gestrichen, mitStand }: MatchRowProps) {
  const t = useT();
  const router = useRouter();
  const semantik = useSemantik();
  const { series, tinte } = useGlas();
  const name = gegner(partie);
  const ergebnis = satzLuft(partie.result) ?? OHNE_WERT;
  // The number is kept beside its text: `itnDeltaStil` needs the raw change, null included, while
  // the column and the label show `delta`.
  const change = ratedChange(partie);
  const delta = change === null ? OHNE_WERT : fmtItnDelta(change);
  // Order matters, as this is read out from left to right. Empty entries are filtered out before
  // joining, so a match with `won` null starts with the name. For a discarded match the label says
  // so in place of the change, though the column still shows the change.
  const spoken = [
    partie.won === null ? null : t(ergebnisSchluessel(partie.won).lang),
    name,
    ergebnis,
    gestrichen ? t("oetvMatch.discarded") : `${t("oetv.itn")} ${delta}`,
  ];

  // Only a win gets the strong bar; a loss and an undecided match share the faint one.
  return (
    <Touchable
      accessibilityLabel={spoken.filter(Boolean).join(", ")}
      className="min-h-11 flex-row items-center gap-2 py-1"
      style={gestrichen && { opacity: 0.72 }}
      onPress={() => router.push(matchHref(partie))}
    >
      <View
        className="w-0.5 self-stretch rounded-full"
        style={{ backgroundColor: partie.won ? series.a : tinte(0.28) }}
      />
      <View className="min-w-0 flex-1">
        <FitText className="text-[12.5px] leading-[17px]">{name}</FitText>
        {gestrichen ? (
          <GTxt variant="caption" className="text-[10px] leading-[14px]">
            {t("oetvMatch.discarded")}
          </GTxt>
        ) : null}
      </View>
      <GTxt variant="caption" style={satzstandStil(gestrichen, TABULAR)}>
        {ergebnis}
      </GTxt>
      <GTxt
        variant="caption"
        className="min-w-[52px] text-right"
        style={[TABULAR, itnDeltaStil(change, semantik)]}
      >
        {delta}
      </GTxt>
      {mitStand ? (
        <GTxt variant="caption" className="min-w-10 text-right" style={TABULAR}>
          {stand === null ? OHNE_WERT : fmtItn(stand)}
        </GTxt>
      ) : null}
    </Touchable>
  );
}
