/*
 * Checks which screen a tap on a notification leads to. A tap can start the app, in which case its
 * data wait in session storage, or reach the running app as an event on the window. It can also
 * come while nobody is signed in and then has to outlast the sign-in. A new phone with Ida's
 * account is made before each test; the last one adds a phone without an account.
 */
import { randomUUID } from "node:crypto";
import { beforeEach, expect, test } from "vitest";
import { signIn } from "../server/testing";
import type { Phone } from "./app";
import { openClub } from "./club";

const ME = "ida@example.org";
const club = openClub();
let phone: Phone;

beforeEach(async () => {
  phone = await club.phone({ as: ME, name: "Ida Berg" });
});

/** Starts the app by a tap on a notification with this data. */
async function startByTap(phone: Phone, data: object): Promise<void> {
  // The tap has to be there before the app is.
  await phone.open("/auth/v1/health");
  // Session storage belongs to the origin and the tab. What is written on this page is therefore
  // still there when the app is loaded in the same tab.
  await phone.page.evaluate((tap) => sessionStorage.setItem("lobbit.launchTap", JSON.stringify(tap)), data);
  await phone.open();
}

/**
 * Compares the decoded address, so the table can be written in plain text: `Eva%20M` counts as
 * `Eva M`. A blank written as `+` would not match, because `decodeURIComponent` leaves it alone.
 */
const isShown = ({ page }: Phone, address: string): Promise<void> =>
  page.waitForURL(({ pathname, search }) => decodeURIComponent(pathname + search) === address);

// Pairs the data of a tap with the address it must open. The id `../settings` has to stay one
// encoded segment below `/post/`: with a bare slash the browser would resolve the address to
// `/settings`, and the comparison would fail. For the draw, `t1` and `k1` become
// `/oetv/draw/k1?tid=t1`, while a competition leads to the tournament itself.
test.each<[object, string]>([
  [{ kind: "match_shared", post_id: "p1" }, "/post/p1"],
  [{ kind: "mention", post_id: "../settings" }, "/post/../settings"],
  [{ kind: "friend_request", requester_id: "u1" }, "/friends"],
  [{ kind: "claim_request", request_id: "r1" }, "/claim"],
  [{ kind: "claim_confirmed" }, "/matches"],
  [{ kind: "favorite_result", source: "oetv", player_id: "NU1", match_key: "k1" }, "/oetv/match/k1?pid=NU1"],
  [{ kind: "favorite_next", source: "glta", player: "Eva M" }, "/gltaworld/match?player=Eva M"],
  [{ kind: "own_schedule", oetv_tournament_id: "t1", match_key: "k1" }, "/oetv/draw/k1?tid=t1"],
  [{ kind: "oetv_draw_ready", oetv_tournament_id: "t1", competition_id: "c1" }, "/oetv/t1?comp=c1"],
  [{ kind: "glta_entry_opens", guid: "g1" }, "/gltaworld/g1"],
  [{ kind: "oetv_new_tournaments" }, "/tournaments?welt=itn"],
  [{ kind: "mm_antwort_fehlt" }, "/mm/spieltage"],
  [{ kind: "mm_planung_start", team_id: "4" }, "/mm/cockpit/4"],
  [{ kind: "mm_absage", team_id: "4", meeting_id: "9" }, "/mm/begegnung/9?team=4"],
  [{ kind: "admin_neues_konto" }, "/notifications"],
])("a tap that starts the app with %j opens %s", async (data, address) => {
  await startByTap(phone, data);
  await isShown(phone, address);
});

test("a tap marks its notification read and opens its screen again, not twice", async () => {
  // Signing in with the same address gives the id of the account that the phone uses, so the
  // notification belongs to Ida.
  const { id } = await signIn(club.backend, ME);
  const notification = randomUUID();
  const { db } = club.backend;
  await db.query(
    "insert into notifications (id, profile_id, kind, title, body) values ($1, $2, 'mention', '', '')",
    [notification, id],
  );
  // Both taps carry the same notification id and the same target.
  const tap = () =>
    phone.page.evaluate((detail) => window.dispatchEvent(new CustomEvent("lobbit-push-tap", { detail })), {
      kind: "claim_confirmed",
      notification_id: notification,
    });
  await phone.open("/settings");
  await phone.sees("Einstellungen");
  await tap();
  await isShown(phone, "/matches");
  await tap();
  // A second navigation gets half a second to happen. The history should then be settings,
  // matches, and one step back reaches the settings. Had the second tap added an entry, that step
  // would end on the matches.
  await phone.page.waitForTimeout(500);
  await phone.page.goBack();
  await isShown(phone, "/settings");
  // The mark is stored independently of the navigation, so the database is asked until a date is
  // there.
  await expect
    .poll(
      async () => (await db.query("select read_at from notifications where id = $1", [notification])).rows,
    )
    .toEqual([{ read_at: expect.any(Date) }]);
});

test("a tap before the sign-in waits for it", async () => {
  const fresh = await club.phone();
  const { page } = fresh;
  // The app is opened first because local storage can be written only on a page of its origin. The
  // two flags are in place before the tap loads it again.
  await fresh.open();
  await page.evaluate(() => localStorage.setItem("lb.onboarded", "1"));
  await page.evaluate(() => localStorage.setItem("lb.profileSetupDone", "1"));
  await startByTap(fresh, { kind: "friend_request", requester_id: "u1" });
  await page.getByRole("textbox", { name: "E-Mail" }).fill(ME);
  await fresh.tap("Code schicken");
  await club.enterCode(fresh, ME);
  await fresh.tap("Weiter");
  await isShown(fresh, "/friends");
});
