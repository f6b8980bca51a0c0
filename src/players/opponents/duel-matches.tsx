/*
 * Puts the matches of two players under one row whose label counts them, with the summary
 * sentences first and then one card per match in the order given.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { MatchCardModel } from "@/matches/card/card-model";
import { PartieKarte } from "@/matches/card/match-card";
import { GTxt } from "@/ui/glass/glass-text";
import { SiegchanceZeile } from "@/ui/view-kit/win-chance-row";

export interface DuelMatchesProps {
  karten: readonly { key: string; karte: MatchCardModel }[];
  /** What the matches amount to. */
  saetze?: readonly string[];
}

/** Unfolds the matches of two players against each other. */
export function DuellePartien({ karten, saetze = [] }: DuelMatchesProps) {
  const t = useT();
  // No matches means no row, even when sentences were passed.
  if (karten.length === 0) return null;
  // Each sentence is its own React key, so the sentences in `saetze` must differ from one another.
  return (
    <SiegchanceZeile icon="tennis" label={t("va.dossier.duelle.partien", { n: karten.length })}>
      <View className="gap-3">
        {saetze.map((satz) => (
          <GTxt key={satz} variant="vaSub">
            {satz}
          </GTxt>
        ))}
        {karten.map(({ key, karte }) => (
          <PartieKarte key={key} karte={karte} />
        ))}
      </View>
    </SiegchanceZeile>
  );
}
