/*
 * Exercises the store of view choices: separate values per world, loss of them on a change of
 * account, and which writes reach listeners.
 */
import { beforeEach, expect, it, vi } from "vitest";
import {
  weltZustandAbonnieren,
  weltZustandLeeren,
  weltZustandLesen,
  weltZustandSchreiben,
} from "./world-state";

// The store lives in the module, so values would otherwise leak from one test into the next.
beforeEach(weltZustandLeeren);

it("keeps one choice per world and knows an empty one from none", () => {
  weltZustandSchreiben("a", "itn", "jahr", null);
  weltZustandSchreiben("a", "glta", "jahr", 2025);
  expect(weltZustandLesen<number | null>("a", "itn", "jahr", 2024)).toBeNull();
  expect(weltZustandLesen("a", "glta", "jahr", 2024)).toBe(2025);
  expect(weltZustandLesen("a", "itn", "filter", "alle")).toBe("alle");
});

it("forgets everything as soon as another account looks", () => {
  weltZustandSchreiben("a", "itn", "jahr", 2025);
  expect(weltZustandLesen("b", "itn", "jahr", 0)).toBe(0);
  // Reading as "b" already emptied the store, so "a" gets its default on return.
  expect(weltZustandLesen("a", "itn", "jahr", 0)).toBe(0);
});

it("tells listeners about real changes that are not silent", () => {
  const zweiter = vi.fn();
  // Unsubscribes itself while it is being told; `zweiter` must still get its call.
  const erster = vi.fn(() => abmelden());
  const abmelden = weltZustandAbonnieren(erster);
  const schluss = weltZustandAbonnieren(zweiter);

  weltZustandSchreiben("a", "itn", "x", Number.NaN);
  // `Object.is` treats NaN as equal to itself, so this write changes nothing and tells nobody.
  weltZustandSchreiben("a", "itn", "x", Number.NaN);
  weltZustandSchreiben("a", "itn", "scroll", 120, true);

  expect(erster).toHaveBeenCalledTimes(1);
  expect(zweiter).toHaveBeenCalledTimes(1);
  expect(weltZustandLesen("a", "itn", "scroll", 0)).toBe(120);
  schluss();
});
