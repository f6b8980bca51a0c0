import { dotted } from "@/common/dotted";
import { groupBy } from "@/common/group-by";
import { gltaDivisionAusLevel } from "@/federation/glta/points";
import { entryRankingRows } from "@/federation/glta/rankings";
import type { OetvPlayerHit } from "@/federation/oetv/player-service";
import type { GltaRankingRow } from "@/federation/types";
import type { AppWorld } from "@/session/types";
import type { GltaDivision } from "@/store/types";
import { landFlagge, landMitFlagge } from "./country-flags";

/** A player found in either world; what only the other world knows is null. */
export interface PlayerSearchHit {
  welt: AppWorld;
  /** ÖTV: the player's number. GLTA: the profile, or the name of a player without one. */
  key: string;
  name: string;
  verein: string | null;
  verband: string | null;
  itn: number | null;
  land: string | null;
  flagge: string | null;
  division: GltaDivision | null;
  guid: string | null;
}

const trimmed = (text: string | null | undefined): string | null => text?.trim() || null;

export function ausOetvTreffer(hit: OetvPlayerHit): PlayerSearchHit {
  return {
    welt: "itn",
    key: hit.playerId,
    name: [hit.firstname, hit.lastname].filter(Boolean).join(" ").trim() || hit.playerId,
    verein: trimmed(hit.clubName),
    verband: trimmed(hit.federation),
    itn: hit.itn,
    land: null,
    flagge: null,
    division: null,
    guid: null,
  };
}

export function ausGltaZeile(row: GltaRankingRow): PlayerSearchHit {
  const name = row.name ?? "";
  return {
    welt: "glta",
    key: row.profile_guid || name,
    name,
    verein: null,
    verband: null,
    itn: null,
    land: trimmed(row.country),
    flagge: landFlagge(row.country),
    division: gltaDivisionAusLevel(row.level),
    guid: row.profile_guid || null,
  };
}

/** The ranking has a row for each category and publication. The one with the most points stands for the player. */
export function eineZeileJeSpieler(rows: readonly GltaRankingRow[]): GltaRankingRow[] {
  const players = groupBy(rows, (row) => row.profile_guid || (row.name ?? ""));
  return [...players.values()].flatMap((own) => {
    const [first = own[0], ...others] = entryRankingRows(own);
    return first
      ? others.reduce((best, row) => ((row.points ?? 0) > (best.points ?? 0) ? row : best), first)
      : [];
  });
}

/** Where a player is at home. */
export function untertitel(hit: PlayerSearchHit): string | null {
  const parts = hit.welt === "glta" ? [landMitFlagge(hit.land)] : [hit.verein, hit.verband];
  return dotted(...parts) || null;
}

export interface NameParts {
  nachname: string;
  vorname: string;
}

/** "Anna Maria Huber" and "Huber, Anna Maria" are the same player. */
export function zerlegeNamen(text: string): NameParts {
  const words = (part: string) => part.trim().split(/\s+/);
  const comma = text.indexOf(",");
  if (comma >= 0) {
    return { nachname: text.slice(0, comma).trim(), vorname: words(text.slice(comma + 1)).join(" ") };
  }
  const all = words(text);
  return { nachname: all.at(-1) ?? "", vorname: all.slice(0, -1).join(" ") };
}
