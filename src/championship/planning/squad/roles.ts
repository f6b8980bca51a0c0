import type { PlayerNr } from "../../league/rows";

/** How much a captain counts on a player, in the order in which they are listed. */
export const ROLLEN = ["stamm", "ergaenzung", "aushilfe", "ruhend"] as const;
export type Role = (typeof ROLLEN)[number];

/** How a player wants to take part in a season. */
export type Wish = Exclude<Role, "ergaenzung">;

export const MM_NOTIZ_MAX = 200;

/** A captain's note as it is stored. An emoji that the end would cut in half is left out. */
export function notizGekuerzt(note: string | null | undefined): string | null {
  const cut = note?.trim().slice(0, MM_NOTIZ_MAX) ?? "";
  return cut.replace(/[\uD800-\uDBFF]$/, "") || null;
}

/** What the appearances say: who plays as often as the average carries the team. */
export function rolleVorschlag(appearances: number, average: number, wish?: Wish | null): Role {
  if (wish === "ruhend" || wish === "aushilfe") return wish;
  if (appearances <= 0) return wish === "stamm" ? "ergaenzung" : "ruhend";
  return appearances >= average ? "stamm" : "ergaenzung";
}

export interface SquadRole {
  rolle: Role;
  /** A captain decided it; otherwise it is a suggestion. */
  gesetzt: boolean;
}

/** Each player's role: the stored one, else what the season so far suggests. */
export function rollenKarte(
  players: readonly { playerId: PlayerNr; einsaetze: number }[],
  stored: readonly { player_id: PlayerNr; rolle: Role }[],
  wishes?: ReadonlyMap<PlayerNr, Wish>,
): Map<PlayerNr, SquadRole> {
  const played = players.filter(({ einsaetze }) => einsaetze > 0);
  const average = played.reduce((sum, { einsaetze }) => sum + einsaetze, 0) / Math.max(1, played.length);
  const decided = new Map(stored.map(({ player_id, rolle }) => [player_id, rolle]));
  return new Map(
    players.map(({ playerId, einsaetze }) => {
      const rolle = decided.get(playerId);
      return [
        playerId,
        rolle
          ? { rolle, gesetzt: true }
          : { rolle: rolleVorschlag(einsaetze, average, wishes?.get(playerId)), gesetzt: false },
      ];
    }),
  );
}
