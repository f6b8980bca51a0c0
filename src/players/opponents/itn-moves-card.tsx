/*
 * Shows two possible results of one singles match side by side: on the left `a` wins, on the right
 * `b` does. Each half computes its own rating change from the same two players and lists both with
 * their new ITN and the difference. Nothing is loaded or stored here; the numbers follow from the
 * props alone.
 */
import { View } from "react-native";
import { fmtItn, fmtItnDelta, itnOutcome, wirksameAenderung } from "@/federation/rating/itn";
import { PROGNOSE_GEWICHT } from "@/federation/rating/itn-history";
import { useT } from "@/i18n/provider";
import { TABULAR } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { itnDeltaStil } from "@/ui/result-display";
import { useSemantik } from "@/ui/theme/theme";

/**
 * `itn` cannot be null, so a caller needs a rating for both players before it can show the card.
 */
export interface ItnSeite {
  name: string;
  itn: number;
  /** Whether the federation counts the rating as secure. */
  sicher: boolean;
  /** The user. */
  ich?: boolean;
}

/** What a match of two rated players would do to both ITN, for either winner. */
export function ItnBewegtKarte({ a, b }: { a: ItnSeite; b: ItnSeite }) {
  const t = useT();
  return (
    <View className="gap-2">
      <View className="flex-row items-baseline justify-between gap-3">
        <GTxt variant="vaRow" className="shrink">
          {t("h2h.itnBewegt")}
        </GTxt>
        <GTxt variant="vaMeta">{t("disziplin.einzel")}</GTxt>
      </View>
      <View className="flex-row">
        <Outcome winner={a} loser={b} rows={[a, b]} />
        <View className="mx-3 w-px bg-gline-hair" />
        <Outcome winner={b} loser={a} rows={[a, b]} />
      </View>
    </View>
  );
}

interface OutcomeProps {
  winner: ItnSeite;
  loser: ItnSeite;
  /** Both players, in the same order on both sides of the card. */
  rows: readonly ItnSeite[];
}

function Outcome({ winner, loser, rows }: OutcomeProps) {
  const t = useT();
  const semantik = useSemantik();
  // The winner's values come before the loser's in both pairs. The two halves of the card differ
  // just in who is passed as winner, so mixing up the order here would falsify both.
  const outcome = itnOutcome(winner.itn, loser.itn, winner.sicher, loser.sicher, PROGNOSE_GEWICHT);
  return (
    <View className="min-w-0 flex-1 gap-1.5">
      <GTxt variant="vaSub" numberOfLines={1}>
        {winner.ich ? t("h2h.itnGewinnstDu") : t("h2h.itnGewinnt", { n: winner.name })}
      </GTxt>
      {rows.map((side, i) => {
        // Compares object identity, not name or rating. `rows` must therefore hold the very
        // objects passed as `winner` and `loser`; with copies, both players would get the loser's
        // numbers.
        const won = side === winner;
        // The difference is worked out from the player's current rating and the raw change, while
        // the new rating below is taken from `outcome` directly. Both must pick the same side by
        // `won`.
        const delta = wirksameAenderung(side.itn, won ? outcome.winnerChange : outcome.loserChange);
        return (
          <View key={i}>
            <GTxt variant="vaMeta" numberOfLines={1}>
              {side.ich ? t("common.you") : side.name}
            </GTxt>
            <View className="flex-row flex-wrap items-baseline gap-x-2">
              <GTxt variant="scoreSm">{fmtItn(won ? outcome.winnerNew : outcome.loserNew)}</GTxt>
              <GTxt variant="vaMeta" style={[TABULAR, itnDeltaStil(delta, semantik)]}>
                {fmtItnDelta(delta)}
              </GTxt>
            </View>
          </View>
        );
      })}
    </View>
  );
}
