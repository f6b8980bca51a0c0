import { isConnectionFailure } from "@/backend/failure-text";
import { groupBy } from "@/common/group-by";
import { personName } from "@/federation/person-name";
import { latestWrites } from "@/loading/latest-writes";
import { bewerbSchluessel, gleicheAltersklasse, mannschaftsNummer, mmFormat } from "../../league/competition";
import { playerNames } from "../../league/player-names";
import type { CompetitionKey, ListRow, TeamId } from "../../league/rows";
import { naechsteSaison } from "../../league/seasons/season-names";
import {
  listenMehrerer,
  type MyTeamRow,
  mannschaft,
  meineMannschaften,
  type TeamRow,
} from "../../league/teams";
import { interessenten, type SignUp } from "../../tab/interest";
import { teamLists } from "../squad/team-lists";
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

/**
 * Null when there is no such team. `target` is the season to plan for, by default the next one. What can't be read is
 * left out, unless the answer has to be whole: then it fails.
 */
export async function loadEntry(
  teamId: TeamId,
  target: string | null,
  isWhole = false,
): Promise<RegistrationData | null> {
  const team = await mannschaft(teamId);
  if (!team) return null;
  let isIncomplete = false;
  const orNothing = (error: unknown): [] => {
    if (isWhole) throw error;
    return [];
  };
  const orElse = <Answer>(other: Answer) => {
    return (error: unknown): Answer => {
      if (isWhole) throw error;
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

  const [listOf, signUps, zielListen, asStored] = await Promise.all([
    teamLists(sisters, mine).catch(orElse((): ListRow[] => [])),
    bewerb ? interessenten(team.fed, team.club_nr, bewerb, zielsaison).catch(orNothing) : [],
    // A list that is missing would look as if nobody had been entered.
    loadTargetLists(teamsIn(zielsaison)).catch(orNothing),
    key ? readPlan(key).catch(orElse(null)) : null,
  ]);
  const spieler = personen(sisters.map((sister) => ({ team: sister, list: listOf(sister.team_id) })));
  const mannschaften = sisters.map(({ team_id, fed, name, season_name }) => ({
    teamId: team_id,
    name,
    format: mmFormat(fed, name, season_name),
  }));
  const known = ofClub.map(({ team_id, name }) => ({ teamId: team_id, name }));
  const stored = asStored && planForToday(asStored, mannschaften, known);
  const isPublished = zielListen.some((list) => list.spieler.length > 0);
  return {
    mannschaften,
    spieler,
    known,
    abgleich: stored && isPublished ? await comparison(stored, zielListen, spieler, known) : null,
    interessenten: signUps.filter(({ status }) => status === "dabei"),
    saison: team.season_name,
    verein: team.club_name,
    key,
    stored,
    draft: draftFrom(stored, spieler, mannschaften),
    isIncomplete,
  };
}

async function loadTargetLists(teams: readonly TeamRow[]): Promise<TargetList[]> {
  const rows = groupBy(await listenMehrerer(teams.map(({ team_id }) => team_id)), ({ team_id }) => team_id);
  return teams.map(({ team_id: teamId, name }) => ({
    teamId,
    name,
    spieler: (rows.get(teamId) ?? []).map((row) => ({
      playerId: row.player_id,
      name: personName(row) ?? row.player_id,
    })),
  }));
}

async function comparison(
  { zuordnung, zugaenge, felder }: EntryPlan,
  lists: readonly TargetList[],
  players: readonly PreviewPlayer[],
  clubTeams: readonly NamedTeam[],
): Promise<PlanComparison> {
  const added = felder?.map(({ id, name }) => [id, name] as const) ?? [];
  const teams = new Map([...clubTeams.map(({ teamId, name }) => [teamId, name] as const), ...added]);
  const known = [...players, ...lists.flatMap(({ spieler }) => spieler)];
  const names = new Map([
    ...known.map(({ playerId, name }) => [playerId, name] as const),
    ...(zugaenge ?? []).map(({ player_id, name }) => [player_id, name] as const),
  ]);
  const others = await playerNames(Object.keys(zuordnung).filter((player) => !names.has(player)));
  const byName = lists.map((list) => ({ ...list, teamId: list.name }));
  return planAbgleich(zuordnungAufNamen(zuordnung, teams), byName, new Map([...names, ...others]));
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

/** What a captain's changes begin with. */
export type DraftOrigin = Pick<RegistrationData, "draft" | "mannschaften" | "spieler" | "known">;

export interface DraftToSave {
  key: PlanKey;
  draft: EntryDraft;
  since: DraftOrigin;
}

/** What was stored last, and every draft that was to be saved since then: one whose answer got lost may be stored. */
const versions = new WeakMap<DraftOrigin, EntryDraft[]>();

/** What each draft was stored as: with what others had changed meanwhile. */
const storedAs = new WeakMap<EntryDraft, EntryDraft>();

/** How often a draft is merged anew because another captain was faster. */
const TRIES = 5;

// A club's captains plan together, each on a phone of their own.
const writes = latestWrites<DraftToSave>(async (_, { key, draft, since }) => {
  const { fed, clubNr, bewerb, zielsaison } = key;
  const { mannschaften, spieler, known } = since;
  const drafts = [...(versions.get(since) ?? [since.draft]), draft];
  versions.set(since, drafts);
  for (let tries = 0; tries < TRIES; tries += 1) {
    const stored = await meldeplanLaden(fed, clubNr, bewerb, zielsaison);
    const there = draftFrom(stored && planForToday(stored, mannschaften, known), spieler, mannschaften);
    const merged = mergeDraft(there, drafts);
    const { zuordnung, zugaenge, felder } = merged;
    const extras = { zugaenge: [...zugaenge], felder: [...felder] };
    if (await meldeplanSichern(fed, clubNr, bewerb, zielsaison, zuordnung, extras, stored)) {
      // From here on others decide about it again.
      versions.set(since, [draft]);
      storedAs.set(draft, merged);
      return;
    }
  }
  throw new Error("others change this plan all the time");
});

const nameOf = ({ fed, clubNr, bewerb, zielsaison }: PlanKey): string =>
  JSON.stringify([fed, clubNr, bewerb, zielsaison]);

/** One save after another; the last draft holds. Gives what it was stored as, for further changes to begin with. */
export async function saveDraft(plan: DraftToSave): Promise<DraftOrigin> {
  await writes.set(nameOf(plan.key), plan);
  return { ...plan.since, draft: storedAs.get(plan.draft) ?? plan.draft };
}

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
