import { mannschaftsNummer } from "../../league/competition";
import type { MeetingFormat, PlayerNr } from "../../league/rows";
import { isRenamed } from "../../league/seasons/zones";
import { type PreviewPlayer, type TeamToEnter, zuordnungAusHerkunft } from "./entry-preview";
import type { Assignment, EntryPlan, Newcomer, PlannedTeam } from "./entry-store";

/** A club's entry plan as a captain changes it. It is always saved as a whole. */
export interface EntryDraft {
  zuordnung: Assignment;
  zugaenge: readonly Newcomer[];
  /** Added teams, and the marks of those that are withdrawn. */
  felder: readonly PlannedTeam[];
}

export interface NamedTeam {
  teamId: string;
  name: string;
}

type StoredPlan = Pick<EntryPlan, "zuordnung" | "zugaenge" | "felder">;

/**
 * A stored plan in terms of today's teams. It may have been made when they had last season's ids, or before the
 * federation had created them. `known` are the club's teams of all seasons.
 */
export function planForToday<Plan extends StoredPlan>(
  plan: Plan,
  teams: readonly TeamToEnter[],
  known: readonly NamedTeam[],
): Plan {
  const isOurs = (id: string) => teams.some(({ teamId }) => teamId === id);
  const today = (id: string): string => {
    if (isOurs(id)) return id;
    const before = known.find(({ teamId }) => teamId === id)?.name;
    const added = plan.felder?.find((field) => field.id === id)?.name;
    const same =
      teams.find(({ name }) => name === (before ?? added)) ??
      teams.find(({ name }) => before !== undefined && isRenamed(name, before));
    return same?.teamId ?? id;
  };
  return {
    ...plan,
    zuordnung: Object.fromEntries(
      Object.entries(plan.zuordnung).map(([player, team]) => [player, team && today(team)]),
    ),
    felder: (plan.felder ?? [])
      .map((field) => ({ ...field, id: today(field.id) }))
      .filter(({ id, zurueckgezogen }) => zurueckgezogen || !isOurs(id)),
  };
}

/** What a captain begins with. Whoever is not in the plan stays in their team. */
export const draftFrom = (
  plan: StoredPlan | null,
  players: readonly PreviewPlayer[],
  teams: readonly TeamToEnter[],
): EntryDraft => ({
  zuordnung: { ...zuordnungAusHerkunft(players, teams), ...plan?.zuordnung },
  zugaenge: plan?.zugaenge ?? [],
  felder: plan?.felder ?? [],
});

/** Who can be entered: the players of the lists, then the newcomers. */
export function playersOf({ zugaenge }: EntryDraft, listed: readonly PreviewPlayer[]): PreviewPlayer[] {
  const known = new Set(listed.map(({ playerId }) => playerId));
  const added = zugaenge.filter(({ player_id }) => !known.has(player_id));
  return [
    ...listed,
    ...added.map(({ player_id: playerId, name, itn }) => ({ playerId, name, itn, herkunft: null })),
  ];
}

/** The club's teams without the withdrawn ones, then the added ones. */
export function teamsOf({ felder }: EntryDraft, teams: readonly TeamToEnter[]): TeamToEnter[] {
  const withdrawn = new Set(felder.flatMap(({ id, zurueckgezogen }) => (zurueckgezogen ? id : [])));
  const format: MeetingFormat | null = teams[0]?.format ?? null;
  const added = felder.filter(({ id }) => !teams.some(({ teamId }) => teamId === id));
  return [...teams, ...added.map(({ id, name }) => ({ teamId: id, name, format }))].filter(
    ({ teamId }) => !withdrawn.has(teamId),
  );
}

// --- Several captains ---

const byId = <Item>(items: readonly Item[], idOf: (item: Item) => string): Record<string, Item> =>
  Object.fromEntries(items.map((item) => [idOf(item), item]));

type Versions<Value> = readonly Record<string, Value>[];

/** What is stored, with the latest version of every entry that has ever changed from one version to the next. */
function merged<Value>(stored: Record<string, Value>, versions: Versions<Value>): Record<string, Value> {
  const valuesOf = (id: string) => new Set(versions.map((version) => JSON.stringify(version[id])));
  const isChanged = ([id]: [string, Value]) => valuesOf(id).size > 1;
  const latest = Object.entries(versions.at(-1) ?? {});
  return Object.fromEntries([
    ...Object.entries(stored).filter((entry) => !isChanged(entry)),
    ...latest.filter(isChanged),
  ]);
}

/**
 * A stored draft with what was changed here. `versions` begin with the one that was read and end with the latest. What
 * others have changed meanwhile stays.
 */
export function mergeDraft(stored: EntryDraft, versions: readonly EntryDraft[]): EntryDraft {
  const merge = <Value>(entriesOf: (draft: EntryDraft) => Record<string, Value>) =>
    merged(entriesOf(stored), versions.map(entriesOf));
  return {
    zuordnung: merge(({ zuordnung }) => zuordnung),
    zugaenge: Object.values(merge(({ zugaenge }) => byId(zugaenge, ({ player_id }) => player_id))),
    felder: Object.values(merge(({ felder }) => byId(felder, ({ id }) => id))),
  };
}

// --- Changes ---

export const withAssignment = (draft: EntryDraft, player: PlayerNr, team: string | null): EntryDraft => ({
  ...draft,
  zuordnung: { ...draft.zuordnung, [player]: team },
});

/** The same draft when the player is in it already. */
export const withNewcomer = (draft: EntryDraft, newcomer: Newcomer): EntryDraft =>
  draft.zugaenge.some(({ player_id }) => player_id === newcomer.player_id)
    ? draft
    : { ...draft, zugaenge: [...draft.zugaenge, newcomer] };

export function withoutNewcomer(draft: EntryDraft, player: PlayerNr): EntryDraft {
  const { [player]: _, ...zuordnung } = draft.zuordnung;
  return { ...draft, zuordnung, zugaenge: draft.zugaenge.filter(({ player_id }) => player_id !== player) };
}

const SIZE_AT_END = /\s*\(\s*\d+\s*er\s*\)\s*$/i;

/** "Herren 35 2" and "Herren 35" are both teams of the "Herren 35". */
function classNameOf(team: string): string {
  const name = team.replace(SIZE_AT_END, "").trim();
  const number = mannschaftsNummer(name);
  return number === null ? name : name.replace(new RegExp(`\\s*\\b0*${number}$`), "");
}

/** Adds a team with the next number. */
export function withNewTeam(draft: EntryDraft, teams: readonly NamedTeam[]): EntryDraft {
  const numbers = [...teams, ...draft.felder].map(({ name }) => mannschaftsNummer(name) ?? 0);
  const number = Math.max(0, ...numbers) + 1;
  const name = `${classNameOf(teams[0]?.name ?? "")} ${number}`.trim();
  return { ...draft, felder: [...draft.felder, { id: `neu:${number}`, name, zurueckgezogen: false }] };
}

/** Withdraws a team, which leaves its players without one, or enters it after all. */
export function withTeamSwitched(draft: EntryDraft, { teamId, name }: NamedTeam): EntryDraft {
  const known = draft.felder.find(({ id }) => id === teamId);
  const next = { id: teamId, name: known?.name ?? name, zurueckgezogen: !known?.zurueckgezogen };
  const felder = known
    ? draft.felder.map((field) => (field === known ? next : field))
    : [...draft.felder, next];
  if (!next.zurueckgezogen) return { ...draft, felder };
  const free = Object.entries(draft.zuordnung).map(([player, team]) => [
    player,
    team === teamId ? null : team,
  ]);
  return { ...draft, felder, zuordnung: Object.fromEntries(free) };
}
