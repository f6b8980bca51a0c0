/*
 * Pins the wording of the reports and that sending one never throws. The text functions are called
 * directly with sparse or odd errors; sending is checked through a stubbed global `fetch`, which
 * is put back after each test.
 */
import { afterEach, expect, test, vi } from "vitest";
import {
  fehlerBericht,
  fehlerZeile,
  meldeAbsturz,
  rejectionReport,
  reportGoogleFailure,
  scriptErrorReport,
} from "./crash-reports";

/**
 * Overwrites the stack that the engine sets, so the placeholder for a missing one is used.
 */
const withoutStack = (message: string) => Object.assign(new Error(message), { stack: undefined });

afterEach(() => vi.unstubAllGlobals());

test("reports name what is missing instead of failing on it", () => {
  expect(scriptErrorReport(withoutStack("kaputt"), true)).toBe("fatal=true kaputt\n(kein Stack)");
  // The blank message trims to nothing, so the text falls back to `String(error)`, which keeps the
  // blanks.
  expect(fehlerBericht(withoutStack("  "))).toBe("pfad=(unbekannt) Error:   \n(kein Stack)");
  expect(fehlerBericht("  nur Text ", "/live/1")).toBe("pfad=/live/1 nur Text\n(kein Stack)");
  expect(rejectionReport("nur Text")).toBe("nur Text");
  const refusal = {
    code: "23505",
    message: "duplicate key",
    details: "Key (name)=(Anna) exists.",
    hint: null,
  };
  // The name in `details` must not get into the report.
  expect(rejectionReport(refusal)).toBe("23505 duplicate key");
  expect(rejectionReport(undefined)).toBe("undefined");
  expect([null, undefined, 7, {}].map(fehlerZeile)).toEqual(["", "", "", ""]);
});

test("a report is cut to the length that the backend takes", () => {
  const long = Object.assign(new Error("lang"), { stack: "x".repeat(50_000) });
  expect(fehlerBericht(long)).toHaveLength(39_000);
});

test("reporting never throws, with or without a connection", async () => {
  const sent: Record<string, string>[] = [];
  // Records the body before it rejects, so `sent` is filled without waiting. This covers the
  // `.catch` in `sendReport`.
  vi.stubGlobal("fetch", async (_: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)));
    throw new TypeError("offline");
  });
  reportGoogleFailure(undefined, null);
  // Throws at the call itself, before there is a promise, which only the `try` can take.
  vi.stubGlobal("fetch", () => {
    throw new Error("no network stack");
  });
  meldeAbsturz(new Error("x"));
  expect(sent).toEqual([
    { source: "google-signin-fail", report: expect.stringMatching(/^code=\? msg= os=\S+ weg=\? model=/) },
  ]);
});
