import { isConnectionFailure } from "@/backend/failure-text";
import { personName } from "@/federation/person-name";
import { latestWrites } from "@/loading/latest-writes";
import { bewerbSchluessel, gleicheAltersklasse, mannschaftsNummer, mmFormat } from "../../league/competition";
import type { CompetitionKey, ListRow, TeamId } from "../../league/rows";
import { naechsteSaison } from "../../league/seasons/season-names";
import { liste, type MyTeamRow, mannschaft, meineMannschaften, type TeamRow } from "../../league/teams";
import { interessenten, type SignUp } from "../../tab/interest";
import { draftFrom, type EntryDraft, mergeDraft, type NamedTeam, planForToday } from "./entry-draft";
import {
  type PlanComparison,
  type PreviewPlayer,
  planAbgleich,
  type TargetList,
  type TeamToEnter,
  zuordnungAufNamen,
} from "./entry-preview";
import { type EntryPlan, meldeplanLaden, meldeplanSichern } from "./entry-store";

export interface PlanKey {
  fed: string;
  clubNr: string;
  bewerb: CompetitionKey;
  zielsaison: string;
}

export interface RegistrationData {
  /** The club's teams of the competition as they play now. */
  mannschaften: TeamToEnter[];
  spieler: PreviewPlayer[];
  /** The club's teams of all seasons. */
  known: NamedTeam[];
  /** The stored plan and what the federation has published by now. Null until there are both. */
  abgleich: PlanComparison | null;
  interessenten: SignUp[];
  saison: string | null;
  verein: string | null;
  /** Null for a competition whose plans are not stored. */
  key: PlanKey | null;
  stored: EntryPlan | null;
  draft: EntryDraft;
  /** Something that the plan is made of could not be read. Then it is only shown, never written over. */
  isIncomplete: boolean;
}

/** Null when there is no such team. `target` is the season to plan for, by default the next one. */
export async function loadEntry(teamId: TeamId, target: string | null): Promise<RegistrationData | null> {
  const team = await mannschaft(teamId);
  if (!team) return null;
  let isIncomplete = false;
  const orElse = <Answer>(other: Answer) => {
    return (): Answer => {
      isIncomplete = true;
      return other;
    };
  };

  const mine = await meineMannschaften().catch(orElse<MyTeamRow[]>([]));
  const ofClub = mine.filter(({ fed, club_nr }) => fed === team.fed && club_nr === team.club_nr);
  const teamsIn = (season: string | null) =>
    ofClub.filter(({ season_name, name }) => season_name === season && gleicheAltersklasse(name, team.name));
  const found = teamsIn(team.season_name);
  const sisters: readonly TeamRow[] = found.length > 0 ? found : [team];
  const zielsaison = target ?? naechsteSaison(team.season_name);
  const bewerb = bewerbSchluessel(team.name);
  const key = bewerb && { fed: team.fed, clubNr: team.club_nr, bewerb, zielsaison };

  const [lists, signUps, zielListen, asStored] = await Promise.all([
    Promise.all(sisters.map(({ team_id }) => liste(team_id).catch(orElse<ListRow[]>([])))),
    bewerb ? interessenten(team.fed, team.club_nr, bewerb, zielsaison).catch(() => []) : [],
    // A list that is missing would look as if nobody had been entered.
    Promise.all(teamsIn(zielsaison).map(loadTargetList)).catch(() => []),
    key ? readPlan(key).catch(orElse(null)) : null,
  ]);
  const spieler = personen(sisters.map((sister, i) => ({ team: sister, list: lists[i]! })));
  const mannschaften = sisters.map(({ team_id, fed, name, season_name }) => ({
    teamId: team_id,
    name,
    format: mmFormat(fed, name, season_name),
  }));
  const known = ofClub.map(({ team_id, name }) => ({ teamId: team_id, name }));
  const stored = asStored && planForToday(asStored, mannschaften, known);
  return {
    mannschaften,
    spieler,
    known,
    abgleich: stored && zielListen.length > 0 ? comparison(stored, zielListen, spieler, known) : null,
    interessenten: signUps.filter(({ status }) => status === "dabei"),
    saison: team.season_name,
    verein: team.club_name,
    key,
    stored,
    draft: draftFrom(stored, spieler, mannschaften),
    isIncomplete,
  };
}

async function loadTargetList({ team_id: teamId, name }: TeamRow): Promise<TargetList> {
  const rows = await liste(teamId);
  return {
    teamId,
    name,
    spieler: rows.map((row) => ({ playerId: row.player_id, name: personName(row) ?? row.player_id })),
  };
}

function comparison(
  { zuordnung, zugaenge, felder }: EntryPlan,
  lists: readonly TargetList[],
  players: readonly PreviewPlayer[],
  known: readonly { teamId: TeamId; name: string }[],
): PlanComparison {
  const added = felder?.map(({ id, name }) => [id, name] as const) ?? [];
  const teams = new Map([...known.map(({ teamId, name }) => [teamId, name] as const), ...added]);
  const names = new Map([
    ...players.map(({ playerId, name }) => [playerId, name] as const),
    ...(zugaenge ?? []).map(({ player_id, name }) => [player_id, name] as const),
  ]);
  const byName = lists.map((list) => ({ ...list, teamId: list.name }));
  return planAbgleich(zuordnungAufNamen(zuordnung, teams), byName, names);
}

const NO_NUMBER = 99;

/** Everybody once. Who stands on several lists belongs to the team with the lowest number. */
function personen(lists: readonly { team: TeamRow; list: readonly ListRow[] }[]): PreviewPlayer[] {
  const players = new Map<string, PreviewPlayer & { number: number }>();
  for (const { team, list } of lists) {
    const number = mannschaftsNummer(team.name) ?? NO_NUMBER;
    for (const row of list) {
      const known = players.get(row.player_id);
      if (known && known.number <= number) continue;
      players.set(row.player_id, {
        playerId: row.player_id,
        name: personName(row) ?? row.player_id,
        itn: row.fed_rank,
        herkunft: team.team_id,
        number,
      });
    }
  }
  return [...players.values()].map(({ number: _, ...player }) => player);
}

// --- The stored plan ---

export interface DraftToSave {
  key: PlanKey;
  draft: EntryDraft;
  /** What the draft began with. */
  since: Pick<RegistrationData, "draft" | "mannschaften" | "spieler" | "known">;
}

/** Every draft that was to be saved since the plan was read: one whose answer got lost may be stored. */
const versions = new WeakMap<DraftToSave["since"], EntryDraft[]>();

// A club's captains plan together, each on a phone of their own.
const writes = latestWrites<DraftToSave>(async (_, { key, draft, since }) => {
  const { fed, clubNr, bewerb, zielsaison } = key;
  const { mannschaften, spieler, known } = since;
  const drafts = [...(versions.get(since) ?? [since.draft]), draft];
  versions.set(since, drafts);
  const stored = await meldeplanLaden(fed, clubNr, bewerb, zielsaison);
  const there = draftFrom(stored && planForToday(stored, mannschaften, known), spieler, mannschaften);
  const { zuordnung, zugaenge, felder } = mergeDraft(there, drafts);
  const extras = { zugaenge: [...zugaenge], felder: [...felder] };
  await meldeplanSichern(fed, clubNr, bewerb, zielsaison, zuordnung, extras);
});

const nameOf = ({ fed, clubNr, bewerb, zielsaison }: PlanKey): string =>
  JSON.stringify([fed, clubNr, bewerb, zielsaison]);

/** One save after another; the last draft holds. */
export const saveDraft = (plan: DraftToSave): Promise<void> => writes.set(nameOf(plan.key), plan);

/** Saves what could not be sent before. What the backend refuses is given up. */
export async function saveAgain(plan: DraftToSave): Promise<void> {
  try {
    await saveDraft(plan);
  } catch (error) {
    if (isConnectionFailure(error)) throw error;
  }
}

async function readPlan(key: PlanKey): Promise<EntryPlan | null> {
  const saving = writes.pending(nameOf(key));
  if (saving) await saveAgain(saving);
  return meldeplanLaden(key.fed, key.clubNr, key.bewerb, key.zielsaison);
}
