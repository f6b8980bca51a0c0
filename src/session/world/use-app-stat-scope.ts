/*
 * Gives screens the shared scope narrowed to the app's current world. Reads take only `fun` from
 * the shared scope; writes go back through `resolveAppWorld`, with the available worlds at hand.
 */
import { useAppWorld } from "../app-world";
import type { StatScope } from "../types";
import { resolveAppWorld } from "./availability";
import { scopeFuerWelt, toggleChip, weltVon } from "./stat-scope";
import { type StatScopeAccess, useStatScope } from "./use-stat-scope";

/** The shared choice of sources, pinned to the world that the app shows. */
export function useAppStatScope(): StatScopeAccess {
  const { scope: shared, setScope: setShared } = useStatScope();
  const { world, available } = useAppWorld();
  // `activeWorld` makes `geltenderScope` keep this world, even when it has no matches.
  const scope = { ...scopeFuerWelt(world, shared.fun), activeWorld: world };
  const setScope = (next: StatScope) =>
    setShared(scopeFuerWelt(resolveAppWorld(weltVon(next), available), next.fun));
  return { scope, setScope, toggle: (chip) => setScope(toggleChip(scope, chip)) };
}
