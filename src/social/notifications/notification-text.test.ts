/*
 * Checks notificationText from the outside: a kind and its data go in, a title and body come out.
 * One table holds data that is enough for wording of its own, with the expected German texts; the
 * other holds data that is not, where the backend's two texts must come back unchanged. A single
 * test in between switches the language. Both tables run through the same helper, so a new kind
 * needs just another row.
 */
import { expect, test } from "vitest";
import type { Language } from "@/i18n/language";
import { notificationText } from "./notification-text";

/**
 * Stand for what the backend sent. "Text" in an expected pair therefore means that the title was
 * worded but the body was not.
 */
const server = { title: "Server", body: "Text" };
/**
 * The data is spread into a fresh object, and non-breaking spaces become plain ones so that the
 * expected texts can be typed normally. Soft hyphens are kept, as in the first row below.
 */
const texts = (kind: string, data: object, lang: Language = "de") => {
  const { title, body } = notificationText(lang, { ...server, kind, data: { ...data } });
  return [title, body].map((text) => text.replaceAll("\u00a0", " "));
};
const AS_SENT = ["Server", "Text"];

// Several rows pin down odd input. In "favorite_soon" the opponents "" and 7 are dropped, and the
// numeric round 3 yields no text yet still keeps round_info from being used, so "Finale" is
// absent. In "favorite_result" the string "true" is not taken for a win and gives the neutral
// title.
test.each<[string, object, string[]]>([
  ["friend_request", { actor_name: "Eva" }, ["Freundschafts\u00adanfrage", "Eva möchte dich hinzufügen."]],
  ["match_shared", { actor_name: "Eva", event: "like" }, ["Gefällt", "Eva gefällt dein Post."]],
  [
    "favorite_soon",
    {
      player: "Eva",
      scheduled: "2026-05-03T14:30:00+02:00",
      opponents: ["Ida", "", 7],
      round: 3,
      round_info: "Finale",
      court_name: "Platz 2",
    },
    ["Eva spielt um 14:30", "gegen Ida · Platz 2"],
  ],
  [
    "favorite_next",
    { player: "Eva", opponents: ["A", "B"], partners: ["C"], round: 2 },
    ["Eva spielt als Nächstes", "gegen A / B · mit C · Runde 2"],
  ],
  ["favorite_result", { player: "Eva", won: "true", score: "6:4" }, ["Eva: Ergebnis da", "6:4"]],
  ["favorite_result", { player: "Eva", won: false }, ["Eva verliert", "Text"]],
  [
    "own_schedule",
    { scheduled: "2026-05-03T14:30:00+02:00", changed: true },
    ["Ansetzung geändert: jetzt 14:30", "Text"],
  ],
  ["oetv_new_tournaments", { name: "Open", count: 1 }, ["Neues Turnier", "Open"]],
  ["oetv_new_tournaments", { name: "Open", count: 4 }, ["4 neue Turniere", "u. a. Open"]],
  [
    "glta_new_tournaments",
    { name: "Cup", city: "Graz", country: "AUT" },
    ["Neues Turnier auf der Tour", "Cup in Graz, AUT"],
  ],
  ["oetv_deadline", { name: "Open", days: 1 }, ["Meldeschluss morgen", "Open — noch 1 Tag zum Melden."]],
  [
    "oetv_deadline",
    { name: "Open", days: 2 },
    ["Meldeschluss rückt näher", "Open — noch 2 Tage zum Melden."],
  ],
  [
    "oetv_draw_ready",
    { draw_pdf: true, competition: "Herren", tournament: "Open" },
    ["Auslosung da", "Auslosung als PDF: Herren · Open"],
  ],
  [
    "mm_antwort_fehlt",
    { tage: 2, spieltag: "2026-05-09", gegner: "TC Au" },
    ["Antwort fehlt noch", "Spieltag 09.05.2026 gegen TC Au — noch 2 Tage."],
  ],
  ["mm_antwort_fehlt", { tage: 3, spieltag: "?" }, ["Kannst du?", "Spieltag — — noch 3 Tage."]],
  [
    "mm_aufgestellt",
    { meeting_id: "9", gegner: "TC Au", einzel: 2, doppel: 1 },
    ["Du bist aufgestellt", "TC Au · Einzel 2 · Doppel 1"],
  ],
  ["mm_aufgestellt", { meeting_id: "9", ersatz: true }, ["Du bist aufgestellt", "Ersatz"]],
  ["mm_ergebnis", { eigene: 3, fremde: 3, rank: 2 }, ["Ergebnis steht", "3:3 · Platz 2"]],
  ["mm_lagebericht", { offen: 2, gesamt: 8 }, ["In zwei Tagen:", "2 von 8 noch ohne Antwort."]],
  [
    "mm_bereitschaft_neu",
    { player_id: "NU1", wunsch: "aushilfe", notiz: "ab Juni" },
    ["NU1 will nur aushelfen", '„ab Juni"'],
  ],
  [
    "mm_vormerkung",
    { name: "Eva", mannschaft: "Damen 1", spieltag: "2026-05-09", gegner: "TC Au", eigene_mannschaft: "D2" },
    ["Damen 1 plant mit Eva", "09.05.2026 gegen TC Au · fehlt an diesem Tag bei D2"],
  ],
  ["admin_neues_konto", { anbieter: "Google" }, ["Neues Konto", "Jemand hat sich über Google angemeldet."]],
])("%s %j", (kind, data, expected) => {
  expect(texts(kind, data)).toEqual(expected);
});

test("the reader's language decides, not the backend's", () => {
  expect(texts("mention", { actor_name: "Eva" }, "en")).toEqual(["Mentioned", "Eva mentioned you."]);
});

// Each row lacks one thing that its wording requires: a date without a clock time, a round given
// as "2" instead of 2, a PDF draw without a competition. "constructor" and "toString" make sure
// that names inherited from Object.prototype are not mistaken for entries.
test.each<[string, object]>([
  ["friend_request", { actor_name: 5 }],
  ["match_shared", { actor_name: "Eva", event: "else" }],
  ["favorite_soon", { player: "Eva", scheduled: "2026-05-03" }],
  ["favorite_next", { player: "Eva", round: "2" }],
  ["own_schedule", { scheduled: "2026-05-03T14:30:00Z" }],
  ["oetv_draw_ready", { draw_pdf: true, tournament: "Open" }],
  ["mm_bereitschaft_neu", { name: "Eva", wunsch: "toString" }],
  ["mm_meldefrist", { name: "Eva" }],
  ["constructor", {}],
])("%s %j keeps the backend's texts", (kind, data) => {
  expect(texts(kind, data)).toEqual(AS_SENT);
});
