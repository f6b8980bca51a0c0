import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { compareText } from "@/common/compare-text";
import { gltaUhrzeit24 } from "@/i18n/dates";
import type { GltaDrawMatchRow, GltaDrawSide, GltaTournamentRow } from "../types";
import { gltaEigeneSeite, gltaMatchesOf, hasWinner } from "./draw-matches";
import { type GltaPerson, gltaPeople, isSamePerson } from "./person";

/** A draw match that a player still has to play. */
export interface GltaFixture {
  tournamentGuid: string;
  tournamentTitle: string | null;
  drawNo: number;
  round: number;
  /** The day that the draw has it on, or else the tournament's first. */
  tag: string | null;
  /** 16:30, on the draw's day. */
  zeit: string | null;
  /** Nobody in singles. */
  partner: string[];
  opponents: string[];
}

type Tournament = Pick<GltaTournamentRow, "guid" | "title" | "date_from" | "date_to">;
type Tournaments = ReadonlyMap<string, Tournament>;
type Day = string | null | undefined;

const isPlayable = (side: GltaDrawSide) => !side.bye && !!side.names?.length;

/** Whether both sides are known and nobody has played yet. */
export function istOffeneAnsetzung(row: GltaDrawMatchRow): boolean {
  const { side_top, side_bottom, sets } = row;
  return (
    !!side_bottom && sets.length === 0 && !hasWinner(row) && isPlayable(side_top) && isPlayable(side_bottom)
  );
}

/** The day on which a match can be played at the earliest. */
export const gltaTag = (tag: Day, heute: string): string => (tag && tag > heute ? tag : heute);

const LAST = "99";

/** The matches that a player still has to play, next one first; on one day those with a time come first. */
export function sortierteGltaAnsetzungen(
  draws: readonly GltaDrawMatchRow[],
  turniere: Tournaments,
  person: GltaPerson,
  heute: string,
): GltaFixture[] {
  const fixtures = draws.filter(istOffeneAnsetzung).flatMap((row): GltaFixture[] => {
    const turnier = turniere.get(row.tournament_guid);
    const seite = gltaEigeneSeite(row, person);
    // A day that has passed without a result was not the one.
    const day = row.played_on && row.played_on >= heute ? row.played_on : null;
    if (!turnier || !seite || (turnier.date_to ?? turnier.date_from ?? "") < heute) return [];
    return [
      {
        tournamentGuid: row.tournament_guid,
        tournamentTitle: turnier.title,
        drawNo: row.draw_no,
        round: row.round,
        tag: day ?? turnier.date_from,
        zeit: day && gltaUhrzeit24(row.start_time),
        partner: gltaPeople(seite.self).flatMap((one) => (isSamePerson(one, person) ? [] : one.name)),
        opponents: (seite.gegner?.names ?? []).filter(Boolean),
      },
    ];
  });
  return fixtures.sort(
    (a, b) =>
      compareText(gltaTag(a.tag, heute), gltaTag(b.tag, heute)) ||
      compareText(a.zeit ?? LAST, b.zeit ?? LAST) ||
      a.round - b.round ||
      a.drawNo - b.drawNo,
  );
}

export const waehleGltaAnsetzung = (...auswahl: Parameters<typeof sortierteGltaAnsetzungen>) =>
  sortierteGltaAnsetzungen(...auswahl)[0] ?? null;

async function loadTournaments(guids: readonly string[]): Promise<Tournaments> {
  const { data, error } = await backend
    .from("glta_tournaments")
    .select("guid, title, date_from, date_to")
    .filter("guid", "in", inList(guids));
  if (error) throw error;
  return new Map(data.map((row) => [row.guid, row]));
}

/** The matches the player still has to play, next one first. */
export async function gltaAnsetzungen(
  person: GltaPerson,
  heute: string,
  loaded: { draws?: readonly GltaDrawMatchRow[]; turniere?: Tournaments } = {},
): Promise<GltaFixture[]> {
  const draws = (loaded.draws ?? (await gltaMatchesOf(person))).filter(istOffeneAnsetzung);
  if (draws.length === 0) return [];
  const guids = [...new Set(draws.map((row) => row.tournament_guid))];
  const turniere = loaded.turniere ?? (await loadTournaments(guids));
  return sortierteGltaAnsetzungen(draws, turniere, person, heute);
}

export const naechsteGltaAnsetzung = async (...auswahl: Parameters<typeof gltaAnsetzungen>) =>
  (await gltaAnsetzungen(...auswahl))[0] ?? null;

/** Whether the next GLTA match comes before the next ÖTV match. */
export const gltaVorOetv = (gltaStart: Day, oetvStart: Day, heute: string): boolean =>
  !oetvStart || gltaTag(gltaStart, heute) < oetvStart;
