/*
 * Gathers what the head of a match file needs and passes it to `PartieKopf`. The players' numbers
 * lead to profiles and rating movements, which `headOfListed` merges into the two sides, while the
 * status decides the wording and whether the result is struck through.
 */
import type { ReactNode } from "react";
import { useAkteTexte } from "@/matches/file/frame/use-akte-texte";
import { statusVerband, zustandDerAkte } from "@/matches/file/status";
import { PartieKopf } from "@/ui/match-header/match-header";
import { headOfListed, type ListedMatch, type ListedPlayer } from "./match-facts";
import { useBewegungen, useFormen } from "./use-player-extras";

/**
 * Keeps null for players without a number.
 */
const idsOf = (players: readonly ListedPlayer[]) => players.map(({ id }) => id);

export interface ListedMatchHeadProps {
  match: ListedMatch;
  /**
   * Null while the source is not settled yet.
   */
  quelle: string | null;
  children?: ReactNode;
}

/** Who played, how it ended and what it did to everybody's rating. */
export function ListedMatchHead({ match, quelle, children }: ListedMatchHeadProps) {
  const texts = useAkteTexte();
  const { tag, bewerb, won, oben, unten } = match;
  const profile = useFormen(tag, idsOf([...oben, ...unten]));
  const bewegungen = useBewegungen(tag, idsOf(oben), idsOf(unten));
  // The status is worked out from `has_won`, which a listed match calls `won`.
  const status = statusVerband({ ...match, has_won: won });
  const { zustand, wortImKopf, gestrichen } = zustandDerAkte(status);
  return (
    <PartieKopf
      {...headOfListed(match, { profile, bewegungen })}
      welt="itn"
      zustand={zustand}
      kopf={texts.kopfZeile(tag, [wortImKopf ? texts.statusWort(status) : null, bewerb])}
      gestrichen={gestrichen}
      siegchance={match.siegchance}
      quelle={quelle}
    >
      {children}
    </PartieKopf>
  );
}
