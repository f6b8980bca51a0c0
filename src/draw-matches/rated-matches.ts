/*
 * Collects the user's ÖTV matches still to play, the ITN of everybody in them and the results of
 * their tournaments. The linked player number has to come first, because the matches are looked up
 * by it; ratings and results need ids from those matches and are then loaded side by side. The
 * database rows are reshaped into the input type, while ratings and results are handed out as
 * lookup functions over the loaded data.
 */
import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import type { OetvDrawMatchRow, OetvTournamentRow } from "@/federation/types";
import type { UpcomingDrawMatch, UpcomingInput } from "@/federation/upcoming-blocks";
import { viennaToday } from "@/i18n/dates";
import { ladeErgebnisse } from "./load-draw-tie";
import { ansetzungenVon, stillToPlay } from "./load-next-match";
import { itnVorschlag, type ScheduledDrawMatch } from "./suggestions";

type Row = Omit<ScheduledDrawMatch, "turnier"> &
  Pick<OetvDrawMatchRow, "competition" | "round_info"> & {
    /**
     * Replaces the narrower turnier of ScheduledDrawMatch, which is omitted above.
     */
    turnier: Pick<
      OetvTournamentRow,
      | "name"
      | "start_date"
      | "end_date"
      | "location_name"
      | "location_city"
      | "court_surface"
      | "remarks"
      | "general_conditions"
      | "schedule_of_draw"
    > | null;
  };

/**
 * Has to name the same columns as turnier in Row. Both lists are written by hand, so a change to
 * one needs the same change in the other.
 */
const TOURNAMENT_COLUMNS =
  "name, start_date, end_date, location_name, location_city, court_surface, remarks, general_conditions, schedule_of_draw";

/**
 * Null entries become empty strings instead of being dropped, so ids and names keep their
 * positions: [null, "B"] stays two entries long.
 */
const names = (list: Row["side1_names"]) => (list ?? []).map((name) => name ?? "");

/**
 * The rest pattern takes turnier out of the row, as it may be null and then stays null. The
 * announcement joins those of its three texts that are filled; with none of them the empty result
 * turns into null.
 */
const alsRohePartie = ({ turnier, ...row }: Row): UpcomingDrawMatch => ({
  tournamentId: row.tournament_id,
  matchKey: row.match_key,
  competition: row.competition,
  roundInfo: row.round_info,
  scheduled: row.scheduled,
  side1Ids: names(row.side1_ids),
  side1Names: names(row.side1_names),
  side2Ids: names(row.side2_ids),
  side2Names: names(row.side2_names),
  turnier: turnier && {
    name: turnier.name,
    startDate: turnier.start_date,
    endDate: turnier.end_date,
    locationName: turnier.location_name,
    locationCity: turnier.location_city,
    courtSurface: turnier.court_surface,
    ausschreibung:
      [turnier.general_conditions, turnier.remarks, turnier.schedule_of_draw].filter(Boolean).join(" ") ||
      null,
  },
});

async function wertungen(ids: readonly string[]): Promise<Map<string, number>> {
  const { data } = await backend
    .from("oetv_player_stats")
    .select("player_id, fed_rank")
    .filter("player_id", "in", inList(ids));
  // A rating of null or 0 gets no entry, so a lookup for that player gives undefined.
  return new Map(
    (data ?? []).flatMap(({ player_id, fed_rank }) => (fed_rank ? [[player_id, fed_rank]] : [])),
  );
}

export interface RatedMatches extends UpcomingInput {
  /** Everybody in the matches, and the user. */
  spieler: string[];
}

/** The user's next ÖTV matches with everybody's ITN; null without any. */
export async function loadRatedMatches(): Promise<RatedMatches | null> {
  const nu = (await getMyOetvLink())?.nu_intern_nr;
  const today = viennaToday();
  // The callback gives null for a match that has a winner, whose last known day is over, or that
  // does not have the user on a side.
  const rows = nu
    ? await stillToPlay(await ansetzungenVon<Row>(nu, TOURNAMENT_COLUMNS), (row) =>
        itnVorschlag(row, nu, today),
      )
    : [];
  if (!nu || rows.length === 0) return null;
  const players = rows.flatMap((row) => [...(row.side1_ids ?? []), ...(row.side2_ids ?? [])]);
  // The Set removes repeats, and the flatMap drops null and empty ids. The user's own id goes
  // first.
  const spieler = [...new Set([nu, ...players])].flatMap((id) => id || []);
  const turniere = [...new Set(rows.map((row) => row.tournament_id))];
  const [ratings, ergebnisse] = await Promise.all([
    wertungen(spieler),
    Promise.all(turniere.map(ladeErgebnisse)),
  ]);
  return {
    partien: rows.map(alsRohePartie),
    meineNu: nu,
    meineItn: ratings.get(nu) ?? null,
    wertung: (id) => ratings.get(id),
    // Promise.all keeps the order of its input, so a tournament's index also finds its results. An
    // unknown id gives index -1, which holds nothing, and so an empty list.
    ergebnisse: (id) => ergebnisse[turniere.indexOf(id)] ?? [],
    spieler,
  };
}
