import { eigeneKontoId } from "@/backend/account";
import { onAccountChange } from "@/backend/account-watch";
import { newQueue } from "@/common/in-turn";
import { ShownValue } from "@/common/shown";
import { whenIdle } from "@/platform/idle";
import { keyValue } from "@/platform/key-value";
import type { StatScope } from "../types";
import { getStatScope, type ProfileScope, setStatScope } from "./profile-scope";
import { DEFAULT_STAT_SCOPE } from "./stat-scope";

const SCOPE_KEY = "lb.statScope";
const PENDING_KEY = "lb.statScope.offen";

/** A change that has not reached the profile of this account yet. */
export interface PendingScope {
  konto: string | null;
}

const shown = new ShownValue<StatScope>(DEFAULT_STAT_SCOPE);
let pending: PendingScope | null = null;
/** Counts the changes made on this device. */
let changes = 0;

export const currentScope = shown.current;
export const onScopeChange = shown.subscribe;

const inTurn = newQueue();

/** Runs after all earlier writes, so that device, profile and mark follow the order of the changes. */
const enqueue = (write: () => Promise<void>): Promise<void> => inTurn(write).catch(() => undefined);

const keep = (key: string, value: object | null): Promise<void> =>
  (value ? keyValue.set(key, JSON.stringify(value)) : keyValue.remove(key)).catch(() => undefined);

function markPending(mark: PendingScope | null): Promise<void> {
  pending = mark;
  return keep(PENDING_KEY, mark);
}

export const istUeberholt = (before: number, now: number): boolean => before !== now;

function save(scope: StatScope): void {
  const change = changes;
  void enqueue(async () => {
    if (istUeberholt(change, changes)) return;
    await keep(SCOPE_KEY, scope);
    const { gespeichert, konto } = await setStatScope(scope);
    await markPending(gespeichert ? null : { konto });
  });
}

/** Changes the scope everywhere at once; device and profile follow. */
export function changeScope(scope: StatScope): void {
  changes += 1;
  shown.set(scope);
  save(scope);
}

function adopt(scope: StatScope): void {
  shown.set(scope);
  void enqueue(async () => {
    await keep(SCOPE_KEY, scope);
    await markPending(null);
  });
}

export type StartDecision =
  { art: "nichts" } | { art: "nachschieben"; scope: StatScope } | { art: "uebernehmen"; scope: StatScope };

/** A change made here wins while it waits for its account; otherwise the profile does. */
export function startentscheidung(
  answer: ProfileScope,
  scope: StatScope,
  waiting: PendingScope | null,
  before: number,
  now: number,
): StartDecision {
  if (istUeberholt(before, now) || answer.art === "keinKonto") return { art: "nichts" };
  if (waiting?.konto && waiting.konto === answer.konto) return { art: "nachschieben", scope };
  return answer.art === "wert" ? { art: "uebernehmen", scope: answer.scope } : { art: "nichts" };
}

const parse = <T>(text: string | null): T | null => {
  try {
    const value = JSON.parse(text ?? "null");
    return typeof value === "object" ? value : null;
  } catch {
    return null;
  }
};

async function readDevice(): Promise<void> {
  const before = changes;
  const read = (key: string) => keyValue.get(key).catch(() => null);
  const [scope, mark] = await Promise.all([read(SCOPE_KEY), read(PENDING_KEY)]);
  const kept = parse<Partial<StatScope>>(scope);
  if (kept && !istUeberholt(before, changes)) shown.set({ ...DEFAULT_STAT_SCOPE, ...kept });
  pending ??= parse<PendingScope>(mark);
}

let decidedFor: string | null = null;
let asking: Promise<void> | null = null;

async function askProfile(): Promise<void> {
  // Until a change has reached the profile or is marked as pending, the profile's value is an old one.
  await enqueue(async () => {});
  const account = await eigeneKontoId();
  if (account === decidedFor) return;
  const before = changes;
  const answer = await getStatScope();
  decidedFor = answer.art === "keinKonto" ? null : answer.konto;
  const decision = startentscheidung(answer, currentScope(), pending, before, changes);
  if (decision.art === "uebernehmen") adopt(decision.scope);
  if (decision.art === "nachschieben") save(decision.scope);
}

let started: Promise<void> | null = null;

const watchAccount = onAccountChange(() => {
  // The client waits for its listeners, and asking the profile waits for the client.
  setTimeout(() => void followAccount(), 0);
});

async function followAccount(): Promise<void> {
  await started;
  // An answer for the account before must not stand for this one.
  while (asking) await asking;
  asking = askProfile().finally(() => {
    asking = null;
  });
  await asking;
}

/** Reads the device's scope and then the profile's; runs once however often it is called. */
export function startScope(): void {
  if (started) return;
  started = readDevice();
  whenIdle(watchAccount);
  void followAccount();
}
