/*
 * Links competitions to their entry lists and draws, and finds the competitions a player is
 * entered in. An id decides where there is one; a name counts only if exactly one competition
 * bears it. What cannot be linked is not lost, since the unzugeordnete functions return the
 * remainder. meineMeldungenItn builds on both groups of entry lists.
 */
import { foldName } from "@/backend/fold-name";
import { type CompetitionEntries, entryName, type TournamentEntry } from "@/federation/oetv/entries";
import type { OetvCompetitionRow } from "@/federation/types";

// Entries and draws name their competition. The name alone tells which one it is only while no other has it.

type Competition = Pick<OetvCompetitionRow, "competition_id" | "name">;

/**
 * Compares folded names, so spellings that foldName treats alike count as the same name.
 */
export const isSameName = (a: string | null, b: string | null): boolean => foldName(a) === foldName(b);

/**
 * With two competitions called "Herren" the count is 2, and neither can be identified by that
 * name.
 */
export const isUnique = (name: string | null, bewerbe: readonly Competition[]): boolean =>
  foldName(name) !== "" && bewerbe.filter((bewerb) => isSameName(bewerb.name, name)).length === 1;

/** The entry list of a competition. */
export function blockFuerBewerb(
  bewerb: Competition,
  blocks: readonly CompetitionEntries[],
  bewerbe: readonly Competition[],
): CompetitionEntries | null {
  // The id comes first and holds even where names differ or occur twice.
  const own = blocks.find(({ competitionId }) => competitionId === bewerb.competition_id);
  if (own) return own;
  if (!isUnique(bewerb.name, bewerbe)) return null;
  // A list whose id belongs to a known competition stays with that one, even if its name fits
  // here. A list with an id unknown to bewerbe can still be matched by name.
  const isTaken = ({ competitionId }: CompetitionEntries) =>
    bewerbe.some(({ competition_id }) => competition_id === competitionId);
  return blocks.find((block) => isSameName(block.competition, bewerb.name) && !isTaken(block)) ?? null;
}

export function unzugeordneteBloecke(
  blocks: readonly CompetitionEntries[],
  bewerbe: readonly Competition[],
): CompetitionEntries[] {
  // Compares by object identity. The set may contain null for competitions without a list, which
  // matches no block.
  const found = new Set(bewerbe.map((bewerb) => blockFuerBewerb(bewerb, blocks, bewerbe)));
  return blocks.filter((block) => !found.has(block));
}

/** The name under which a competition was drawn. */
export function auslosungsName(
  bewerb: Competition,
  bewerbe: readonly Competition[],
  namen: readonly string[],
): string | null {
  if (!isUnique(bewerb.name, bewerbe)) return null;
  return namen.find((name) => isSameName(name, bewerb.name)) ?? null;
}

export function unzugeordneteAuslosungen(
  bewerbe: readonly Competition[],
  namen: readonly string[],
): string[] {
  // Holds the drawn names exactly as spelled in namen, because auslosungsName returns the found
  // string and not the competition's own name.
  const found = new Set(bewerbe.map((bewerb) => auslosungsName(bewerb, bewerbe, namen)));
  return namen.filter((name) => !found.has(name));
}

// --- The user's own entries ---

export const istMeineZeile = (
  entry: Pick<TournamentEntry, "player_id" | "partner_id">,
  meinePlayerId: string | null,
): boolean => !!meinePlayerId && (entry.player_id === meinePlayerId || entry.partner_id === meinePlayerId);

/** A competition that the user is entered in. */
export interface MyCompetitionEntry {
  /**
   * The competition id, or "name:" and the list's name where no competition is known.
   */
  schluessel: string;
  /** Null when the entry list belongs to no known competition. */
  competitionId: string | null;
  name: string | null;
  partner: string | null;
}

/**
 * The user can be on either side of an entry. As its player, the partner is in partner_name, and a
 * blank one becomes null; as its partner, the entry's own player is the one to name.
 */
function partnerOf(entry: TournamentEntry, meinePlayerId: string): string | null {
  if (entry.player_id === meinePlayerId) return entry.partner_name?.trim() || null;
  return entry.firstname || entry.lastname ? entryName(entry) : null;
}

export function meineMeldungenItn(
  bewerbe: readonly Competition[],
  blocks: readonly CompetitionEntries[],
  meinePlayerId: string | null,
): MyCompetitionEntry[] {
  if (!meinePlayerId) return [];
  // Gives an array of none or one so that flatMap drops lists without the user. Just the first
  // matching entry of a list counts.
  const mine = (block: CompetitionEntries | null, bewerb: Competition | null): MyCompetitionEntry[] => {
    const entry = block?.entries.find((one) => istMeineZeile(one, meinePlayerId));
    if (!block || !entry) return [];
    const competitionId = bewerb?.competition_id ?? null;
    return [
      {
        schluessel: competitionId ?? `name:${block.competition}`,
        competitionId,
        name: bewerb?.name ?? block.competition,
        partner: partnerOf(entry, meinePlayerId),
      },
    ];
  };
  // Known competitions come first, in their given order. The second part takes only lists that the
  // first did not use, so an entry is not shown twice.
  return [
    ...bewerbe.flatMap((bewerb) => mine(blockFuerBewerb(bewerb, blocks, bewerbe), bewerb)),
    ...unzugeordneteBloecke(blocks, bewerbe).flatMap((block) => mine(block, null)),
  ];
}
