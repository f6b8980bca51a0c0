/*
 * Subscribes a component to the shared choice of discipline and starts loading that choice after
 * mounting.
 */
import { useEffect, useSyncExternalStore } from "react";
import type { DisziplinWahl } from "@/federation/discipline";
import {
  disciplineChoice,
  loadDisciplineChoice,
  onDisciplineChoice,
  setDisciplineChoice,
} from "./discipline-choice";

export interface DisciplineAccess {
  disziplin: DisziplinWahl;
  setDisziplin: (choice: DisziplinWahl) => void;
}

/** The one choice of discipline that all statistics share. */
export function useDisziplin(): DisciplineAccess {
  const disziplin = useSyncExternalStore(onDisciplineChoice, disciplineChoice, disciplineChoice);
  // `void` keeps the promise from React, which would take an effect's return value for a cleanup
  // function.
  useEffect(() => void loadDisciplineChoice(), []);
  return { disziplin, setDisziplin: setDisciplineChoice };
}
