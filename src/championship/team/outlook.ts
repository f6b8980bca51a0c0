import { compareText } from "@/common/compare-text";
import { sum } from "@/common/numbers";
import { viennaDay } from "@/i18n/dates";
import { fmtLongDay } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { Translate } from "@/i18n/translate";
import type { ClubRow } from "../clubs/clubs";
import type { MeetingId, MeetingRow, PlayerNr, TeamId } from "../league/rows";
import type { EntryDeadlineStage } from "../league/seasons/season-dates";
import type { TeamRow } from "../league/teams";
import { reihungsPlatz } from "../planning/opponents/lineup-chance";
import { type PlanRow, planNachGegnern, teamOfKey } from "../planning/opponents/plan-keys";

// What a team would mean for the user, or what its captain has in mind for them.

type Rating = number | null | undefined;

const isKnown = (value: Rating): value is number => Number.isFinite(value);

/** How often somebody new would play for a team. */
export interface EntryOutlook {
  /** The place on the list, and how many would stand there. */
  platz: number;
  von: number;
  /** How many play in a meeting. */
  plaetze: number;
  aussicht: "dabei" | "knapp" | "selten";
}

/** So many players are missing often enough. */
const OFTEN_MISSING = 2;

/** Who is as strong as the user stands behind. */
export function einstieg(itn: Rating, listItns: readonly Rating[], plaetze: number): EntryOutlook | null {
  if (!isKnown(itn) || plaetze <= 0) return null;
  const others = listItns.filter(isKnown);
  const platz = 1 + others.filter((other) => other < itn).length;
  const aussicht = platz <= plaetze ? "dabei" : platz <= plaetze + OFTEN_MISSING ? "knapp" : "selten";
  return { platz, von: others.length + 1, plaetze, aussicht };
}

/** How few players carry a team. */
export interface AppearanceConcentration {
  gesamt: number;
  /** The most used players who share half of all appearances, and what they share. */
  spitze: number;
  spitzeAnteil: number;
}

export function einsatzBallung(appearances: readonly number[]): AppearanceConcentration | null {
  const counts = appearances.filter((n) => isKnown(n) && n > 0).sort((a, b) => b - a);
  const gesamt = sum(counts);
  if (gesamt === 0) return null;
  let [spitze, carried] = [0, 0];
  while (2 * carried < gesamt) {
    carried += counts[spitze]!;
    spitze += 1;
  }
  return { gesamt, spitze, spitzeAnteil: carried / gesamt };
}

/** What is planned for the user against one opponent. */
export interface PlannedOpponent {
  clubNr: string;
  mannschaft: string;
  vereinName: string | null;
  datum: string | null;
  meetingId: MeetingId | null;
  eingeplant: boolean;
  /** Among those who are planned. */
  platz: number | null;
  nurDoppel: boolean;
}

export interface MyPlanPlaces {
  saison: string;
  gegner: PlannedOpponent[];
  geplant: number;
  eingeplant: number;
}

export interface MyPlanSource {
  saison: string;
  zeilen: readonly PlanRow[];
  meineNummern: readonly PlayerNr[];
  itn: ReadonlyMap<PlayerNr, number | null>;
  /** How many singles a meeting has. */
  einzel: number | null;
  /** The opponents in the planned season, as far as the federation has created it. */
  gegnerTeams: readonly Pick<TeamRow, "team_id" | "club_nr" | "club_name" | "name">[];
  /** Their clubs, which it knows before. */
  vereine?: readonly ClubRow[];
  begegnungen: readonly Pick<MeetingRow, "meeting_id" | "team_home_id" | "team_guest_id" | "scheduled">[];
  meinTeamId: TeamId | null;
  /** Opponents whom the team has met before this day are left out. */
  heute: string;
}

const soonestFirst = (a: PlannedOpponent, b: PlannedOpponent): number => {
  if (a.datum && b.datum) return compareText(a.datum, b.datum);
  if (a.datum || b.datum) return a.datum ? -1 : 1;
  return a.mannschaft.localeCompare(b.mannschaft) || a.clubNr.localeCompare(b.clubNr);
};

export function meinPlan(source: MyPlanSource): MyPlanPlaces {
  const { saison, zeilen, meineNummern, einzel, gegnerTeams, vereine = [], begegnungen, meinTeamId } = source;
  const rated = (playerId: PlayerNr) => ({ playerId, itn: source.itn.get(playerId) ?? null });

  const opponentOf = ([key, ids]: [string, readonly PlayerNr[]]): PlannedOpponent => {
    const { clubNr, mannschaft } = teamOfKey(key);
    const players = [...new Set(ids)];
    const me = players.find((id) => meineNummern.includes(id));
    const platz = me === undefined ? null : reihungsPlatz(players.map(rated), rated(me));
    const team = gegnerTeams.find(({ club_nr, name }) => club_nr === clubNr && name === mannschaft);
    const meeting = begegnungen.find(({ team_home_id, team_guest_id }) => {
      const sides = [team_home_id, team_guest_id];
      return team && meinTeamId && sides.includes(team.team_id) && sides.includes(meinTeamId);
    });
    return {
      clubNr,
      mannschaft,
      vereinName: team?.club_name ?? vereine.find(({ club_nr }) => club_nr === clubNr)?.name ?? null,
      datum: meeting?.scheduled ?? null,
      meetingId: meeting?.meeting_id ?? null,
      eingeplant: me !== undefined,
      platz,
      nurDoppel: platz !== null && einzel !== null && platz > einzel,
    };
  };
  const planned = planNachGegnern(zeilen.filter((row) => row.saison === saison));
  const gegner = [...planned]
    .map(opponentOf)
    .filter(({ datum }) => (viennaDay(datum) ?? source.heute) >= source.heute)
    .sort(soonestFirst);
  return {
    saison,
    gegner,
    geplant: gegner.length,
    eingeplant: gegner.filter(({ eingeplant }) => eingeplant).length,
  };
}

/** What federations usually ask of a late entry: euros, and days before the first match. */
const USUAL_FEE = 50;
const USUAL_NOTICE = 10;

/** Until when a team takes players. */
export function fristSatz(stage: EntryDeadlineStage, t: Translate, lang: Language): string {
  const { stufe, naechster, tage, gebuehr, vorlaufTage } = stage;
  const datum = fmtLongDay(naechster, lang);
  switch (stufe) {
    case "offen":
      return datum && tage !== null
        ? t("mm.einstieg.frist.offen", { datum, n: tage })
        : t("mm.einstieg.frist.offenOhne");
    case "nachmeldung":
      return datum ? t("mm.einstieg.frist.nachmeldung", { datum }) : t("mm.einstieg.frist.nachmeldungOhne");
    case "spaet":
      return t("mm.einstieg.frist.spaet", {
        gebuehr: gebuehr ?? USUAL_FEE,
        tage: vorlaufTage ?? USUAL_NOTICE,
      });
    case "unbekannt":
      return t("mm.einstieg.frist.unbekannt");
  }
}
