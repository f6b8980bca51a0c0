/*
 * Checks the texts and the stall decision that the admin cockpit derives from plain values.
 * Hand-made rows go into one helper at a time and the finished string or boolean is compared, with
 * the German translations taking part, so rewording one of those can break a case here. The
 * present moment is fixed, which lets the cases sit exactly on the limits between two wordings.
 */
import { expect, test } from "vitest";
import { type Translate, translate } from "@/i18n/translate";
import { type AdminAccountRow, her, pushText, runText, verknuepfung, waechterSteht } from "./cockpit";

/**
 * Non-breaking spaces become plain ones, so the expected strings can be typed with an ordinary
 * space.
 */
const t: Translate = (key, params) => translate("de", key, params).replaceAll("\u00a0", " ");
const NOW = Date.parse("2026-05-03T12:00:00Z");
/**
 * A negative number gives a time after NOW: -30 lies half a minute ahead and still reads as just
 * now.
 */
const ago = (seconds: number) => new Date(NOW - seconds * 1000).toISOString();

test.each([
  [-30, "gerade eben"],
  [89, "gerade eben"],
  [90, "vor 1 Min"],
  [3599, "vor 59 Min"],
  [3600, "vor 1 Std"],
  [86_400, "vor 1 Tag"],
  [3 * 86_400, "vor 3 Tagen"],
])("%i seconds ago", (seconds, text) => expect(her(ago(seconds), NOW, t)).toBe(text));

test("the watcher counts as stalled after a quarter of an hour", () => {
  const stalled = (zuletzt: string | null) =>
    waechterSteht({ waechter: { zuletzt }, summen: {}, konten: [], stand: "" }, NOW);
  expect([ago(14 * 60), ago(16 * 60), null].map(stalled)).toEqual([false, true, true]);
});

// Without oetv_name, oetv takes its place and the club is left out, as the second row shows.
test.each([
  [{ oetv_name: "Ida Berg", oetv: "NU1", oetv_verein: "TC Au" }, "ÖTV Ida Berg · TC Au"],
  [{ oetv: "NU1", oetv_verein: "TC Au", glta: "g1" }, "ÖTV NU1 · GLTA"],
  [{ glta: "g1", glta_name: "Ida" }, "GLTA Ida"],
  [{}, ""],
])("links of an account: %j", (row, text) => expect(verknuepfung(row as AdminAccountRow)).toBe(text));

test("reasons of failed pushes come before devices that have not answered", () => {
  // One device is still open here, yet the first expectation holds the reason alone.
  const push = { geraete: 2, ok: 1, fehler: 1, offen: 1, gruende: [] };
  expect(pushText({ ...push, gruende: [{ grund: "Abgemeldet", n: 2 }] }, t)).toBe("Abgemeldet (2)");
  expect(pushText(push, t)).toBe("ein Gerät noch ohne Rückmeldung");
  expect(pushText({ ...push, offen: 0 }, t)).toBe("keine Fehler gemeldet");
});

test("an import run that never ended reads as aborted", () => {
  const run = { gestartet: "2026-05-03T01:00:00Z", dry: false, vereine: 8, mannschaften: 30, dauer_s: 9 };
  const texts = [
    { beendet: ago(0), leer: 0, fehler: null },
    { beendet: null, leer: 2, fehler: "Zeit um" },
  ];
  expect(texts.map((end) => runText({ ...run, ...end }, t, "de"))).toEqual([
    "03.05.2026 · 8 Vereine, 30 Mannschaften in 9 s",
    "03.05.2026 · abgebrochen · 2 leer · Zeit um",
  ]);
});
