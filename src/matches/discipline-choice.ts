import { newQueue } from "@/common/in-turn";
import { ShownValue } from "@/common/shown";
import { DEFAULT_DISZIPLIN, DISZIPLIN_WAHLEN, type DisziplinWahl } from "@/federation/discipline";
import { keyValue } from "@/platform/key-value";

const KEY = "lb.statDisziplin";

const shown = new ShownValue<DisziplinWahl>(DEFAULT_DISZIPLIN);
/** Counts the choices made since the start; an answer or a write from before a newer one is void. */
let choices = 0;

export const disciplineChoice = shown.current;
export const onDisciplineChoice = shown.subscribe;

let reading: Promise<void> | null = null;

async function readStored(): Promise<void> {
  const before = choices;
  const stored = await keyValue.get(KEY).catch(() => null);
  const known = DISZIPLIN_WAHLEN.find((choice) => choice === stored);
  if (known && choices === before) shown.set(known);
}

/** Takes over the choice of the last session; once, however often it is called. */
export function loadDisciplineChoice(): Promise<void> {
  reading ??= readStored();
  return reading;
}

const inTurn = newQueue();

/** Shows the choice everywhere at once and keeps it for the next start. */
export function setDisciplineChoice(choice: DisziplinWahl): Promise<void> {
  choices += 1;
  const own = choices;
  shown.set(choice);
  return inTurn(async () => {
    if (own === choices) await keyValue.set(KEY, choice);
  }).catch(() => undefined);
}
