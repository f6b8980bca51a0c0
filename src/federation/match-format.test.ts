/*
 * Checks which match format is read from announcement text, tournament names and played results,
 * and how that format is worded. Small helpers call `modusFuerTurnier` with one kind of source at
 * a time, so a case states just what matters to it. The `modus` that comes back is compared
 * directly or passed on to `kurzform` and `langform`, which ties the rules read to their wording.
 */
import { describe, expect, test } from "vitest";
import { kurzform, langform, type MatchFormatWords, modusFuerTurnier, STANDARD } from "./match-format";

/**
 * The name fits no series and no results are passed, so anything but the standard has to come from
 * the text.
 */
const format = (ausschreibung: string, doppel = false) =>
  modusFuerTurnier({ turniername: "Stadtpark Open", ausschreibung, doppel });

const WORTE: MatchFormatWords = {
  nurTiebreaks: "Es werden Match-Tiebreaks gespielt, keine Sätze.",
  saetze: (zahl, g) =>
    `${{ ein: "Ein Gewinnsatz", zwei: "Zwei Gewinnsätze", drei: "Drei Gewinnsätze" }[zahl]} bis ${g}.`,
  startstand: (n) => `Jeder Satz startet bei ${n}:${n}.`,
  tiebreakBei: (n) => `Tiebreak schon bei ${n}:${n}.`,
  entscheidung: (p) => `Statt eines dritten Satzes ein Match-Tiebreak bis ${p}.`,
  entscheidungEinsatz: (t, p) => `Bei ${t}:${t} ein Match-Tiebreak bis ${p}.`,
  dritterVoll: "Der dritte Satz wird ausgespielt.",
  ohneVorteil: "Gezählt wird ohne Vorteil.",
};

describe("an announcement", () => {
  // Only the listed fields of `modus` are compared; the short form in the third column covers some
  // of the rest, such as the default "MTB".
  test.each([
    [
      "Zwei Gewinnsätze bis 4, Tiebreak bei 3:3, Champions-Tiebreak bis 7, No-Ad",
      { best_of: 3, games_per_set: 4, tiebreak_at: 3, match_tiebreak_points: 7, scoring_mode: "no_ad" },
      "2 × 4 · MTB · No-Ad",
    ],
    [
      "Gespielt werden 2 gewonnene Match-Tiebreaks bis 10.",
      { best_of: 3, games_per_set: 0, tiebreak_at: null, nur_tiebreaks: true },
      "nur Tiebreaks",
    ],
    ["Ein Satz bis 6", { best_of: 1, final_set_mode: "tiebreak" }, "1 × 6"],
    ["Ein Satz bis 6, bei 6:6 MTB", { best_of: 1, final_set_mode: "match_tiebreak" }, "1 × 6 · MTB"],
    ["Zwei Gewinnsätze, Match-Tiebreak bei 1:1", { best_of: 3, tiebreak_at: 6 }, "2 × 6 · MTB"],
    ["3 Gewinnsätze", { best_of: 5 }, "3 × 6 · MTB"],
    ["Jeder Satz beginnt bei 2:2", { games_start: 2 }, "2 × 6 · ab 2:2 · MTB"],
    ["Gespielt wird bis 8 Games", { games_per_set: 8, tiebreak_at: 8 }, "2 × 8 · MTB"],
  ])("%s", (text, modus, short) => {
    const found = format(text);
    expect(found).toMatchObject({ herkunft: "ausschreibung", modus });
    expect(kurzform(found.modus)).toBe(short);
  });

  // "5:6" is refused because both numbers must be equal, and "bis 10" because a set length is a
  // single digit.
  test.each(["", "  ", "Nennschluss ist Freitag.", "Tiebreak bei 5:6", "Sätze bis 10"])(
    "that settles nothing: %j",
    (text) => expect(format(text)).toEqual({ modus: STANDARD, herkunft: "standard", beleg: null }),
  );

  test("may speak of no-ad in doubles only", () => {
    const text = "Im Doppel wird ohne Vorteil gezählt.";
    expect(format(text).herkunft).toBe("standard");
    expect(format(text, true)).toMatchObject({ herkunft: "ausschreibung", modus: { scoring_mode: "no_ad" } });
  });

  test("is quoted with the sentence that tells", () => {
    // The quote has single spaces although the text has three, since spacing is evened out before
    // the text is split into sentences.
    const text = "Bälle stellt der Verein.\nZwei   Gewinnsätze bis 4! Danach gibt es Kuchen.";
    expect(format(text).beleg).toBe("Zwei Gewinnsätze bis 4!");
  });
});

describe("without an announcement", () => {
  const title = (turniername: string, doppel = false) => modusFuerTurnier({ turniername, doppel });
  const played = (...ergebnisse: string[]) =>
    modusFuerTurnier({ turniername: "", ergebnisse, doppel: false });

  test("the youth series have their formats", () => {
    // This name also fits the pattern of the junior series, so the result depends on the mini
    // series being tried first.
    expect(kurzform(title("HEAD Kids Tour Mini Linz").modus)).toBe("nur Tiebreaks");
    expect(kurzform(title("HEAD Junior Tour Linz").modus)).toBe("2 × 4 · MTB · No-Ad");
    expect(title("Sommercircuit").herkunft).toBe("serie");
  });

  test("four played matches tell the format", () => {
    const rest = ["6:3 6:4", "7:5 4:6 10:8", "6:1 6:2"];
    // The walkover and the retirement are dropped, which leaves three results, one short of the
    // four needed.
    expect(played(...rest, "w.o.", "6:2 3:1 ret.").herkunft).toBe("standard");
    // One of the two third sets reaches 10, a share of 0.5 and below the 0.6 needed, so third sets
    // count as played out.
    expect(played(...rest, "6:4 3:6 6:2")).toMatchObject({
      herkunft: "ergebnisse",
      modus: { best_of: 3, games_per_set: 6, final_set_mode: "no_tiebreak" },
      beleg: "Aus 4 bereits gespielten Partien dieses Turniers gelesen.",
    });
    expect(played(...rest, "6:4 3:6 8:10").modus.final_set_mode).toBe("match_tiebreak");
    expect(played("4:1", "4:2", "3:4", "4:0").modus).toMatchObject({ best_of: 1, games_per_set: 4 });
    // A single 5 is enough to turn sets to 4 into sets to 6.
    expect(played("4:1", "4:2", "5:4", "4:0").modus.games_per_set).toBe(6);
  });

  test("doubles are played without advantage", () => {
    expect(title("", true).modus.scoring_mode).toBe("no_ad");
    // Would fail if the doubles rule were written into the shared `STANDARD` instead of a copy.
    expect(STANDARD.scoring_mode).toBe("ad");
  });
});

test("a format reads as sentences", () => {
  expect(langform(STANDARD, WORTE)).toBe(
    "Zwei Gewinnsätze bis 6. Statt eines dritten Satzes ein Match-Tiebreak bis 10.",
  );
  expect(langform({ ...STANDARD, best_of: 5, final_set_mode: "no_tiebreak" }, WORTE)).toBe(
    "Drei Gewinnsätze bis 6. Der dritte Satz wird ausgespielt.",
  );
  expect(langform(format("Ein Satz bis 6, bei 6:6 MTB").modus, WORTE)).toContain(
    "Bei 6:6 ein Match-Tiebreak bis 10.",
  );
  // No set length is given, so 6 is assumed, and 5:5 passes as one game earlier.
  expect(langform(format("Tiebreak bei 5:5, Start: beginnt mit 1:1").modus, WORTE)).toContain(
    "Jeder Satz startet bei 1:1. Tiebreak schon bei 5:5.",
  );
});
