/*
 * Pins down which screen a notification opens for the data it carries. The table covers the kinds
 * with their full data, and with fields missing to show the fallbacks. The tests after it cover
 * ids that do not fit into a path as they are, and a kind that is given twice.
 */
import { expect, test } from "vitest";
import { notificationTarget } from "./notification-target";

// Some rows differ in one detail that decides. A post id goes before the kind. Three new
// tournaments open the calendar, a single one opens itself. A draw of 0 is kept, and "false" as a
// string becomes won=0. A competition id is trimmed, and one of blanks alone counts as missing.
test.each<[object, string | null]>([
  [{ kind: "mm_ergebnis", post_id: "p1" }, "/post/p1"],
  [{ match_id: 12 }, "/match/12"],
  [
    { kind: "favorite_result", source: "oetv", player_id: "NU1", match_key: "a/b" },
    "/oetv/match/a%2Fb?pid=NU1",
  ],
  [{ kind: "favorite_result", source: "oetv", player_id: "NU1" }, "/oetv/player/NU1"],
  [
    { kind: "favorite_next", source: "glta", player: "Eva", opponents: ["A B", "C"], draw: 0 },
    "/gltaworld/match?player=Eva&opponents=A%20B%20%2F%20C&draw=0",
  ],
  [
    { kind: "favorite_result", source: "glta", player: "Eva", round: 2, score: "6:4", won: "false" },
    "/gltaworld/match?player=Eva&round=2&score=6%3A4&won=0",
  ],
  [{ kind: "favorite_soon", source: "oetv", match_key: "k", tournament_id: "7" }, "/oetv/draw/k?tid=7"],
  [{ kind: "favorite_soon", source: "glta", player: "Eva M" }, "/gltaworld/player?name=Eva%20M"],
  [{ kind: "glta_entry_opens", guid: "g 1" }, "/gltaworld/g%201"],
  [{ kind: "glta_new_tournaments", count: 3, guid: "g" }, "/(tabs)/tournaments?view=kalender&welt=glta"],
  [{ kind: "glta_new_tournaments", count: 1, glta_guid: "g" }, "/gltaworld/g"],
  [{ kind: "own_schedule", oetv_tournament_id: "7", match_key: "k" }, "/oetv/draw/k?tid=7"],
  [{ kind: "own_schedule", oetv_tournament_id: "7" }, "/oetv/7"],
  [{ kind: "oetv_draw_ready", oetv_tournament_id: "7", competition_id: " c " }, "/oetv/7?comp=c"],
  [{ kind: "oetv_draw_ready", oetv_tournament_id: "7", competition_id: "  " }, "/oetv/7"],
  [{ kind: "oetv_deadline", oetv_tournament_id: "7" }, "/oetv/7"],
  [{ kind: "oetv_deadline" }, "/(tabs)/tournaments?view=kalender&welt=itn"],
  [{ kind: "oetv_new_tournaments" }, "/(tabs)/tournaments?view=kalender&neu=1&welt=itn"],
  [{ kind: "mm_antwort_fehlt", team_id: "4" }, "/mm/spieltage"],
  [{ kind: "mm_interesse_neu", team_id: "4", meeting_id: "9" }, "/mm/meldung/4"],
  [
    { kind: "mm_interesse_neu", team_id: "4", zielsaison: "Sommer 2027" },
    "/mm/meldung/4?saison=Sommer%202027",
  ],
  [{ kind: "mm_absage", team_id: "4", meeting_id: "9" }, "/mm/begegnung/9?team=4"],
  [{ kind: "mm_vormerkung", eigene_team_id: "5", meeting_id: "9" }, "/mm/cockpit/5"],
  [{ kind: "mm_kapitaen" }, "/(tabs)/meisterschaft"],
  [{ kind: "claim_confirmed", request_id: "r" }, "/matches"],
  [{ kind: "claim_request", request_id: "r" }, "/claim"],
  [{ requester_id: "u" }, "/friends"],
  [{ kind: "admin_neues_konto" }, null],
  [{}, null],
])("%j opens %s", (data, target) => {
  expect(notificationTarget({ ...data })).toBe(target);
});

// Encoding keeps an id within one part of the path: its slash and question mark become %2F and
// %3F.
test("an id from outside cannot lead to another screen", () => {
  expect(notificationTarget({ post_id: "../settings?x=1" })).toBe("/post/..%2Fsettings%3Fx%3D1");
  // Encoding leaves dots as they are, so ".." would still climb a level and has to give no target
  // at all.
  expect(notificationTarget({ match_id: ".." })).toBeNull();
  // Half an emoji makes encodeURIComponent throw, so it has to be gone before the id is encoded.
  expect(notificationTarget({ kind: "favorite_result", player_id: "a/b\ud83d" })).toBe("/oetv/player/a%2Fb");
});

// By the kind in its data alone, this notification would open the championship tab.
test("the kind of the notification's row wins over the one in its data", () => {
  expect(notificationTarget({ kind: "mm_kapitaen" }, "claim_confirmed")).toBe("/matches");
});
