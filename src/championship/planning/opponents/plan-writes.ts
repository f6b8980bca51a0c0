import { Listeners } from "@/common/listeners";
import { ShownValue } from "@/common/shown";
import { latestWrites } from "@/loading/latest-writes";
import type { PlanTeamRef, PlayerNr } from "../../league/rows";
import { gleicheMannschaft, mannschaftsSchluessel, type PlanMap } from "./plan-keys";
import { aufstellungSetzen } from "./plan-store";

// Plans are saved with every tap, opponent by opponent, and screens show them at once.

/** Who is meant to play against one opponent. */
export interface PlannedLineup {
  team: PlanTeamRef;
  saison: string;
  gegner: PlanTeamRef;
  spieler: readonly PlayerNr[];
  /** The plan as it was read. What others have planned since is not written over. */
  asRead?: PlanMap;
}

type Season = Pick<PlannedLineup, "team" | "saison">;

/** Lineups that are on their way. They lie over whatever is loaded. */
export const unsavedLineups = new ShownValue<readonly PlannedLineup[]>([]);

const saved = new Listeners<PlannedLineup>();
/** Tells of each lineup once the backend has it. */
export const onLineupSaved = saved.subscribe;

const keyOf = ({ team, saison, gegner }: PlannedLineup): string =>
  JSON.stringify([mannschaftsSchluessel(team), saison, mannschaftsSchluessel(gegner)]);

/** Plans that were read, with what this phone has stored since. */
const knownPlans = new WeakMap<PlanMap, Map<string, readonly PlayerNr[]>>();

const writes = latestWrites<PlannedLineup>(async (_, lineup) => {
  const { team, saison, gegner, spieler, asRead } = lineup;
  const opponent = mannschaftsSchluessel(gegner);
  const known = asRead && (knownPlans.get(asRead) ?? new Map(asRead));
  await aufstellungSetzen(team, saison, gegner, spieler, known && (known.get(opponent) ?? []));
  if (asRead && known) knownPlans.set(asRead, known.set(opponent, spieler));
  saved.tell(lineup);
});

/** Of several lineups against one opponent the last one counts. Rejects when it could not be saved. */
export async function saveLineup(lineup: PlannedLineup): Promise<void> {
  const key = keyOf(lineup);
  const others = unsavedLineups.current().filter((one) => keyOf(one) !== key);
  unsavedLineups.set([...others, lineup]);
  try {
    await writes.set(key, lineup);
  } finally {
    unsavedLineups.set(unsavedLineups.current().filter((one) => one !== lineup));
  }
}

export const isOfSeason = (lineup: PlannedLineup, { team, saison }: Season): boolean =>
  lineup.saison === saison && gleicheMannschaft(lineup.team, team);

/** The plan with these lineups in it. */
export const withLineups = (plan: PlanMap, lineups: readonly PlannedLineup[]): PlanMap =>
  new Map([
    ...plan,
    ...lineups.map(({ gegner, spieler }) => [mannschaftsSchluessel(gegner), spieler] as const),
  ]);
