/*
 * Adapts a federation row to the match card and gives lists a key for it.
 */
import type { OetvPlayerMatchRow } from "@/federation/types";
import { PartieKarte } from "@/matches/card/match-card";
import { ausVerbandszeile } from "@/matches/card/player-match-card";
import type { EventTournamentRef } from "@/matches/dossier/match-links";

/** Whose matches are listed. */
export interface ViewedPlayer {
  name: string;
  itn: number | null;
}

export interface PlayerMatchCardProps {
  row: OetvPlayerMatchRow;
  player: ViewedPlayer;
  /**
   * Passed on to the card builder, along with the row and the player whose matches are listed.
   */
  turnierZiele: EventTournamentRef;
}

export const PlayerMatchCard = ({ row, player, turnierZiele }: PlayerMatchCardProps) => (
  <PartieKarte karte={ausVerbandszeile(row, player, turnierZiele)} />
);

/**
 * Rows without a key of their own fall back to day and result, such as 2026-05-01:6:1 6:1.
 */
export const matchKeyOf = ({ match_key, played_on, result }: OetvPlayerMatchRow): string =>
  match_key || `${played_on}:${result ?? ""}`;
