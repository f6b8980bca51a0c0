import { groupBy } from "@/common/group-by";
import { sortierteAnsetzungen } from "@/draw-matches/fixture-order";
import { isRecordedToEnd } from "@/draw-matches/own-recording";
import { paarungAusAuslosung } from "@/draw-matches/pairing";
import type { ScheduledDrawMatch } from "@/draw-matches/suggestions";
import { sideLabel } from "@/federation/draw-matches";
import { istHauptfeld } from "@/federation/finals";
import type { TournamentEntry } from "@/federation/oetv/entries";
import { istPlatzhalter, nachFeld } from "@/federation/rating/draw-odds";
import type { PlayerModelProfile } from "@/federation/rating/profiles";
import type { OetvDrawMatchRow, OetvMatchRecordingRow } from "@/federation/types";
import type { MatchRow } from "@/store/types";
import { type TallyRow, tallyFromOetv } from "./tally";

type Row = OetvDrawMatchRow;
type DrawField = [feld: string, rows: Row[]];

/** What is loaded for the draws of one tournament. */
export interface LoadedDraws {
  draw: readonly Row[];
  /** False until the draw was looked for once. */
  geladen: boolean;
  /** The last look at it failed. */
  failed: boolean;
  reload: () => unknown;
  /** How many recordings a match has. */
  counts: ReadonlyMap<string, number>;
  /** The recording that goes on now, by match. */
  live: ReadonlyMap<string, OetvMatchRecordingRow>;
  /** The ITN that players entered with. */
  wertungen: ReadonlyMap<string, number>;
  meinePlayerId: string | null;
  /** Whether it is known what can be known of everybody's rating, and of the user. */
  wertungenBereit: boolean;
  /** False when some of it could not be read. */
  isComplete: boolean;
}

/** What the draw alone tells. It is worked out anew only when the draw changes, not with every live score. */
export interface DrawShape {
  /** The matches of each competition in which both sides are known. */
  byComp: ReadonlyMap<string, Row[]>;
  /** All matches of a competition by field, the main draw first. */
  felderJeComp: ReadonlyMap<string, DrawField[]>;
  nameJeId: ReadonlyMap<string, string>;
  idJeName: ReadonlyMap<string, string>;
  tally: TallyRow[];
  namen: string[];
}

/** Everything that the draws of a tournament's page show. */
export interface TournamentDrawData extends LoadedDraws, DrawShape {
  /** The names of the players whom the user remembers. */
  gemerkteNamen: ReadonlySet<string>;
  /** The matches that the user is still to play, next one first. */
  naechste: readonly Row[];
  binDrin: (row: Row) => boolean;
}

/** The same with the form of the players of one competition. */
export interface RatedDrawData extends TournamentDrawData {
  profile: ReadonlyMap<string, PlayerModelProfile>;
}

const SIDES = [
  ["side1_names", "side1_ids"],
  ["side2_names", "side2_ids"],
] as const;

const isKnownSide = (names: Row["side1_names"]) => !!names?.some(Boolean) && !istPlatzhalter(names);

function fieldsOf(rows: readonly Row[]): DrawField[] {
  const hasPlayers = ([, of]: DrawField) =>
    of.some((row) => SIDES.some(([, ids]) => row[ids]?.some(Boolean)));
  const fields = nachFeld(rows).filter(hasPlayers);
  return [
    ...fields.filter(([feld]) => istHauptfeld(feld)),
    ...fields.filter(([feld]) => !istHauptfeld(feld)),
  ];
}

/** The ITN of everybody who entered, partners included. */
export const entryRatings = (entries: readonly TournamentEntry[]): Map<string, number> =>
  new Map(
    entries
      .flatMap((entry) => [
        [entry.player_id, entry.fed_rank] as const,
        [entry.partner_id, entry.partner_fed_rank] as const,
      ])
      .filter((pair): pair is [string, number] => !!pair[0] && pair[1] != null),
  );

export function drawShape(draw: readonly Row[]): DrawShape {
  const players = draw.flatMap((row) =>
    SIDES.flatMap(([names, ids]) =>
      (row[ids] ?? []).flatMap((id, i) => {
        const name = row[names]?.[i];
        return id && name ? [{ id, name }] : [];
      }),
    ),
  );
  const listed = draw.filter((row) => isKnownSide(row.side1_names) && isKnownSide(row.side2_names));
  const byComp = groupBy(listed, (row) => row.competition ?? "");
  const competitions = groupBy(draw, (row) => row.competition ?? "");
  return {
    byComp,
    felderJeComp: new Map([...competitions].map(([comp, rows]) => [comp, fieldsOf(rows)])),
    nameJeId: new Map(players.map(({ id, name }) => [id, name])),
    idJeName: new Map(players.map(({ id, name }) => [name, id])),
    tally: tallyFromOetv(draw),
    namen: [...byComp.keys()],
  };
}

export const hasPlayer = (row: Row, playerId: string | null): boolean =>
  !!playerId && SIDES.some(([, ids]) => row[ids]?.includes(playerId));

export const hasResult = ({ winner_side, result }: Row): boolean => winner_side != null || !!result?.trim();

/**
 * What a player is still to play, next one first, also where the opponent is open. A match that was recorded to its end
 * is over, though the federation may not know the result yet.
 */
export function openMatchesOf(
  playerId: string | null,
  draw: readonly Row[],
  turnier: ScheduledDrawMatch["turnier"],
  recorded: readonly MatchRow[],
  today: string,
): Row[] {
  const isOver = (row: Row) => {
    const { tournament_id: tournamentId, match_key: matchKey } = row;
    const anchor = { world: "itn", tournamentId, matchKey } as const;
    return hasResult(row) || isRecordedToEnd(recorded, anchor, paarungAusAuslosung(row));
  };
  const open = draw.filter((row) => hasPlayer(row, playerId) && !isOver(row));
  return sortierteAnsetzungen(
    open.map((row) => ({ ...row, turnier })),
    today,
  );
}

/** The names on the other side, as far as they are known. */
export function opponentsOf(row: Row, playerId: string | null): string {
  const names = row.side1_ids?.includes(playerId) ? row.side2_names : row.side1_names;
  return sideLabel(names?.filter((name) => !istPlatzhalter([name])));
}
