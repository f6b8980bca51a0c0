/*
 * Checks how a team's season is planned: by one captain, by two at the same time, and as seen by a
 * player who may only read. The tests act on the screen and then look into the database with
 * `stored`, because saving goes on behind what is shown. They share one backend and one team, so
 * plans remain from test to test and rounds are emptied before they are filled.
 */
import { beforeAll, expect, it } from "vitest";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";
import type { Phone } from "./app";
import { openClub } from "./club";

const club = openClub({ demo: true });
/** Herren 2, whom Jakob and Robin lead and in which Felix plays. */
let team: string;

// The same team exists once per season; the order puts the latest first, and that one is taken.
beforeAll(async () => {
  const { rows } = await club.backend.db.query<{ team_id: string }>(
    "select team_id from mm_teams where club_name = 'TC Lindenhof' and name = 'Herren 2' order by season_name desc",
  );
  team = rows[0]!.team_id;
});

/** The letters of the players that the overview shows for an opponent. */
const plannedAgainst = async (phone: Phone, opponent: string): Promise<string> => {
  // The button's label consists of parts joined by " · ", and the plan is the last of them: "OS"
  // for Oliver Spitaler, or "noch nicht geplant" where there is none. A button without a label
  // gives an empty text.
  const row = phone.page.getByRole("button", { name: opponent }).first();
  const caption = (await row.getAttribute("aria-label")) ?? "";
  return caption.split(" · ").at(-1) ?? "";
};

const OPPONENTS = ["TC Rabensteg", "TC Moosgrund", "TV Auwiesen", "TC Silberklamm", "TC Sonnleiten"];

it("a captain plans against each opponent, and finds the plan again", async () => {
  const phone = await club.phone({ as: DEMO_ACCOUNTS.jakob.email });
  await phone.open(`/mm/cockpit/${team}`);
  await phone.tap("Plan gegen 5 Gegner");
  for (const opponent of OPPONENTS) {
    await phone.tap(opponent);
    // Emptying first makes the count certain: six places free, and five after Oliver has been
    // chosen.
    await phone.tap("Runde leeren");
    await phone.sees(/^6.Plätze noch frei/);
    await phone.tap(/^Oliver Spitaler/);
    await phone.sees(/^5.Plätze noch frei/);
    // Against Rabensteg Oliver stays alone, while the other four rounds are filled up with the
    // best line-up. That difference is what the plan is recognised by later.
    if (opponent !== "TC Rabensteg") {
      await phone.tap("Beste übernehmen");
      await phone.sees(/^Siegchance \d+.%/);
      await phone.sees("das Beste ist erreicht");
    }
    await phone.tap("Zurück");
  }
  // The phone's own way back leads to the overview too.
  await phone.tap("TC Moosgrund");
  await phone.sees(/^Siegchance \d+.%/);
  await phone.page.goBack();
  await phone.sees("Vorschlag rechnen");
  const shown = () => Promise.all(OPPONENTS.map((opponent) => plannedAgainst(phone, opponent)));
  const plan = await shown();
  // The order is that of `OPPONENTS`: first Rabensteg with Oliver's letters, then four rounds that
  // must all show the same line-up.
  expect(plan[0]).toBe("OS");
  expect(new Set(plan.slice(1)).size).toBe(1);

  // The federation calls the team something else.
  await expect.poll(async () => (await stored("TC Rabensteg")).length).toBe(1);
  await club.backend.db.query("update mm_teams set name = 'Herren 7' where team_id = $1", [team]);
  // The reload drops what the page has in memory. The plan then has to be found although the
  // team's name is no longer the one it was saved under.
  await phone.page.reload();
  await phone.sees(/Herren 7/);
  expect(await shown()).toEqual(plan);
  await phone.tap("Vorschlag rechnen");
  await expect.poll(async () => (await stored("TC Rabensteg")).length).toBe(6);
  // Gives the old name back for the tests that follow; the last one asks for it in its query.
  await club.backend.db.query("update mm_teams set name = 'Herren 2' where team_id = $1", [team]);
});

/**
 * Reads what is really saved against an opponent, under either name of the team, so it works
 * before and after the renaming. It stands below the test that calls it, which is fine because the
 * test bodies run after the whole module has been loaded.
 */
const stored = async (opponent: string): Promise<string[]> => {
  const { rows } = await club.backend.db.query<{ player_id: string }>(
    `select player_id from mm_saisonplan p join mm_clubs c on c.fed = p.fed and c.club_nr = p.gegner_club_nr
      where p.mannschaft in ('Herren 2', 'Herren 7') and c.name = $1 order by id`,
    [opponent],
  );
  return rows.map(({ player_id }) => player_id);
};

it("two captains lose nothing, and a plan that could not be read is not written over", async () => {
  const [jakob, robin] = [
    await club.phone({ as: DEMO_ACCOUNTS.jakob.email }),
    await club.phone({ as: DEMO_ACCOUNTS.review.email }),
  ];
  const isPlan = /mm_saisonplan/;
  // Blocks every request with this name, on Jakob's phone alone. While his plan is unknown, the
  // screen must not offer to calculate one, as the result could replace what is stored.
  await jakob.page.route(isPlan, (route) => route.abort());
  await Promise.all([jakob, robin].map((phone) => phone.open(`/mm/plan/${team}`)));
  await jakob.sees("Das konnte gerade nicht geladen werden.");
  expect(await jakob.page.getByRole("button", { name: "Vorschlag rechnen" }).count()).toBe(0);
  await jakob.page.unroute(isPlan);
  await jakob.tap("Erneut versuchen");

  // The captains work on different opponents at the same moment. One stored player in each round
  // shows that neither save has wiped out the other.
  await jakob.tap("TC Moosgrund");
  await robin.tap("TV Auwiesen");
  await Promise.all([jakob, robin].map((phone) => phone.tap("Runde leeren")));
  await Promise.all([jakob, robin].map((phone) => phone.tap(/^Patrick Karner/)));
  await expect.poll(async () => (await stored("TC Moosgrund")).length).toBe(1);
  await expect.poll(async () => (await stored("TV Auwiesen")).length).toBe(1);

  // Robin still sees the old plan against the same opponent, and decides once he has seen Jakob's.
  await robin.tap("Zurück");
  await robin.tap("TC Moosgrund");
  // This first attempt rests on a round that has changed since Robin loaded it. It is refused,
  // Jakob's player appears and the row stays. The second attempt rests on what Robin now sees, and
  // empties the round.
  await robin.tap("Runde leeren");
  await robin.sees("Inzwischen hat jemand den Plan geändert. So steht er jetzt.");
  await robin.page.getByRole("button", { name: /^Patrick Karner, 1 ·/ }).waitFor();
  expect((await stored("TC Moosgrund")).length).toBe(1);
  await robin.tap("Runde leeren");
  await expect.poll(async () => (await stored("TC Moosgrund")).length).toBe(0);
  // Jakob's page learns of Robin's change by loading again. His own round against Auwiesen has
  // stayed, with PK for Patrick Karner.
  await jakob.page.reload();
  await jakob.sees(/noch nicht geplant/);
  expect(await plannedAgainst(jakob, "TC Moosgrund")).toBe("noch nicht geplant");
  expect(await plannedAgainst(jakob, "TV Auwiesen")).toBe("PK");

  // What cannot be saved does not look as if it were.
  await jakob.tap("TV Auwiesen");
  // Only the call that replaces a plan fails here; reading still works. The player has to return
  // to the screen, since the database still has him.
  await jakob.page.route(/mm_saisonplan_ersetzen/, (route) => route.abort());
  await jakob.tap("Runde leeren");
  await jakob.sees("Nicht gesichert — bitte noch einmal.");
  await jakob.page.getByRole("button", { name: /^Patrick Karner, 1 ·/ }).waitFor();
  expect((await stored("TV Auwiesen")).length).toBe(1);
});

it("a player tells how to take part, and only reads the plan", async () => {
  const phone = await club.phone({ as: DEMO_ACCOUNTS.felix.email, language: "en" });
  await phone.open(`/mm/plan/${team}`);
  await phone.sees("Only the captain plans the season.");
  const wish = phone.page.getByRole("tab", { name: "Stand in only" });
  await wish.click();
  await phone.sees("You stay on the list and step in when needed.");
  await phone.tap("TC Moosgrund");
  await phone.sees("Who played last year");
  // Looked for after the opponent's screen has appeared. The list of further candidates belongs to
  // planning and is not shown to a player.
  expect(await phone.page.getByText("Who else could").count()).toBe(0);
  // The choice is saved in the background, so the table is asked until there is exactly one such
  // wish. It is stored under the same German word although the phone is set to English.
  await expect
    .poll(async () => {
      const sql = "select wunsch from mm_bereitschaft where mannschaft = 'Herren 2' and wunsch = 'aushilfe'";
      return (await club.backend.db.query(sql)).rows.length;
    })
    .toBe(1);
  await phone.page.reload();
  await phone.sees("You stay on the list and step in when needed.");
});
