/*
 * Connects React components to the scope kept in `./scope-state`. Components read it through a
 * subscription and change it through `changeScope`.
 */
import { useEffect, useSyncExternalStore } from "react";
import type { StatScope } from "../types";
import { changeScope, currentScope, onScopeChange, startScope } from "./scope-state";
import { type StatChip, toggleChip } from "./stat-scope";

export interface StatScopeAccess {
  scope: StatScope;
  setScope: (scope: StatScope) => void;
  toggle: (chip: StatChip) => void;
}

/**
 * Reads the scope at the moment of the call, not from a render, so one function can serve each
 * component.
 */
const toggle = (chip: StatChip): void => changeScope(toggleChip(currentScope(), chip));

/** The one choice of sources that all statistics share. */
export function useStatScope(): StatScopeAccess {
  const scope = useSyncExternalStore(onScopeChange, currentScope, currentScope);
  useEffect(startScope, []);
  return { scope, setScope: changeScope, toggle };
}
