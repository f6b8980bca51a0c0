import { partieErwartung } from "@/federation/rating/win-chance";
import type { OetvDrawMatchRow } from "@/federation/types";
import { prognoseRechnungen } from "@/matches/file/sides";
import type { ScoreRow } from "@/ui/display";
import type { MatchHeaderPlayer, MatchHeaderSide } from "@/ui/match-header/types";
import { dossierZiel } from "@/ui/view-kit/navigation";
import { chanceOfSide1 } from "./match-chance";
import {
  type DrawSide,
  eigeneSeiteItn,
  idsOf,
  isDoublesMatch,
  itnBeendetSicht,
  namesOf,
  otherSide,
  zustandItn,
} from "./match-state";
import type { OfficialStep } from "./official-steps";
import type { DrawMatchRatings } from "./ratings";

export interface KnownOfMatch {
  ratings: DrawMatchRatings;
  /** The federation's rating of a played match, by player. */
  steps: ReadonlyMap<string, OfficialStep>;
  /** The user's own number. */
  nu: string | null;
  /** How much of a full match it counts for the ITN. */
  gewicht?: number;
  /** Somebody recorded it to its end. The federation has the result later. */
  isRecorded?: boolean;
}

/** Both sides of a draw match, the user's on top. */
export interface DrawMatchView {
  eigeneSeite: DrawSide | null;
  oben: MatchHeaderSide;
  unten: MatchHeaderSide;
  sieger: ScoreRow | null;
  siegchance: number | null;
  /** The result does not count. */
  gestrichen: boolean;
  /** Some of the ITN changes are reckoned here. */
  prognose: boolean;
}

type Player = MatchHeaderPlayer & { id: string | null; itn: number | null };

function spielerVon(row: OetvDrawMatchRow, side: DrawSide, { ratings, steps, nu }: KnownOfMatch): Player[] {
  const own = eigeneSeiteItn(row, nu) === side ? nu : null;
  return namesOf(row, side).flatMap((name, i): Player[] => {
    const id = idsOf(row, side)[i]?.trim() || null;
    if (!name?.trim()) return [];
    return [
      {
        id,
        name,
        du: id !== null && id === own,
        ziel: id === null ? null : dossierZiel(id),
        itn: (id && ratings.itn.get(id)) || null,
        form: id ? ratings.profile.get(id)?.form : null,
        rechnung: id ? steps.get(id)?.rechnung : null,
      },
    ];
  });
}

/** The upper side's chance in a match to come, by all that is known of both. */
function chanceOf(row: OetvDrawMatchRow, { ratings, nu }: KnownOfMatch, top: DrawSide): number | null {
  const chance = chanceOfSide1(row, ratings, eigeneSeiteItn(row, nu));
  return chance !== null && top === 2 ? 1 - chance : chance;
}

/** Once it is played, what the ratings said before it: every list, card and file says the same. */
function chanceBefore(row: OetvDrawMatchRow, { oben, unten }: Record<ScoreRow, Player[]>): number | null {
  return partieErwartung({
    // Who won it makes no difference.
    has_won: true,
    result: row.result,
    single: !isDoublesMatch(row),
    itn_before: oben[0]?.itn ?? null,
    partner_itn: oben[1]?.itn ?? null,
    opponent_itn: unten[0]?.itn ?? null,
    opponent_double_partner_itn: unten[1]?.itn ?? null,
  });
}

export function matchViewOf(row: OetvDrawMatchRow, known: KnownOfMatch): DrawMatchView {
  const eigeneSeite = eigeneSeiteItn(row, known.nu);
  const top = eigeneSeite ?? 1;
  const players = { oben: spielerVon(row, top, known), unten: spielerVon(row, otherSide(top), known) };
  const finished = zustandItn(row, false) === "beendet" ? itnBeendetSicht(row, top) : null;
  const forecast = prognoseRechnungen(players.oben, players.unten, finished?.sieger ?? null, known.gewicht);

  const side = (zeile: ScoreRow): MatchHeaderSide => ({
    spieler: players[zeile].map(({ id, rechnung, ...player }, i) => ({
      ...player,
      rechnung: rechnung ?? forecast?.[zeile][i],
    })),
    saetze: finished?.saetze[zeile],
  });
  const everybody = [...players.oben, ...players.unten];
  return {
    eigeneSeite,
    oben: side("oben"),
    unten: side("unten"),
    sieger: finished?.sieger ?? null,
    siegchance: finished || known.isRecorded ? chanceBefore(row, players) : chanceOf(row, known, top),
    gestrichen: everybody.some(({ id }) => id && known.steps.get(id)?.gestrichen),
    prognose: forecast !== null && everybody.some(({ rechnung }) => !rechnung),
  };
}
