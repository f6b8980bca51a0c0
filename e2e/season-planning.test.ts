/*
 * Takes captains and a sports officer through the screens that plan a league season: cockpit,
 * squad, entry preview and match plan. One demo club is opened for all the tests; each of them
 * signs in phones with demo accounts, looks up a team's id in the database and opens the screen
 * whose address carries that id. Some steps go round the screens, by SQL or by faults set in the
 * backend, to bring about what another person or a slow server would cause. Waiting for a text or
 * button is what keeps the steps in order, so those lines belong to the sequence as much as the
 * taps do.
 */
import { expect, it } from "vitest";
import { DEMO_ACCOUNTS, type DemoName } from "../server/demo/accounts";
import type { Phone } from "./app";
import { openClub } from "./club";

const club = openClub({ demo: true });

const phoneOf = (name: DemoName): Promise<Phone> => club.phone({ as: DEMO_ACCOUNTS[name].email });

/** A team's id in its newest season. */
async function teamOf(clubName: string, team: string): Promise<string> {
  // Seasons are sorted as text, so the newest comes first only as long as the names sort like
  // their years, as "Sommer 2026" does after "Sommer 2025".
  const { rows } = await club.backend.db.query<{ team_id: string }>(
    "select team_id from mm_teams where club_name = $1 and name = $2 order by season_name desc",
    [clubName, team],
  );
  // The `!` checks nothing at run time: a team that is not in the table gives no rows, and the
  // test ends here with a TypeError.
  return rows[0]!.team_id;
}

it("the cockpit leads a captain to what each phase of the year asks for", async () => {
  const jakob = await phoneOf("jakob");
  // Each row holds the phone, the team, the phase to be shown, the step to tap and the start of
  // the address it leads to. `as const` keeps the rows tuples; as plain arrays, every part would
  // have the type "phone or string" and the loop would not compile.
  const phases = [
    [jakob, "Herren 1", "Spieltag", "Einzel eintragen", "/mm/live/"],
    [jakob, "Herren 2", "Meldung", "Meldevorschau prüfen", "/mm/meldung/"],
    [await phoneOf("lena"), "Damen 1", "Abwägen", "Aufstellen", "/mm/begegnung/"],
    [await phoneOf("review"), "Herren 35 1", "Zusammenführen", "Termine einholen", "/mm/matrix/"],
  ] as const;
  for (const [phone, team, phase, step, address] of phases) {
    await phone.open(`/mm/cockpit/${await teamOf("TC Lindenhof", team)}`);
    await phone.sees(phase);
    await phone.tap(step);
    await phone.page.waitForURL((url) => url.pathname.startsWith(address));
  }
});

it("a captain sorts the squad, and finds it sorted in the cockpit", async () => {
  const phone = await phoneOf("viktor");
  await phone.open(`/mm/cockpit/${await teamOf("TC Quellengrund", "Herren 1")}`);
  await phone.sees("0 bestätigt");
  await phone.tap("Bereitschaft einholen");
  // Either answer will do, nobody to ask or a number of messages. What matters is that the step
  // has answered before the squad is opened.
  await phone.sees(/^(Niemand zu fragen|\d+ Meldung)/);
  await phone.tap("Kader ordnen");
  await phone.tap("5 Vorschläge übernehmen");
  // A locator is looked up anew at each use, so this one still serves after the list is redrawn
  // and after the way to the cockpit and back.
  const roles = phone.page.getByRole("tablist", { name: "Kader — Viktor Langthaler" });
  await roles.getByRole("tab", { name: "Ruhend" }).click();
  await phone.sees("Viktor Langthaler ist jetzt ruhend und fällt aus allen geplanten Runden.");

  // Without a connection the role that is stored shows again.
  await phone.tap(/Ruhende.? anzeigen/);
  await phone.goOffline();
  await roles.getByRole("tab", { name: "Stamm" }).click();
  await phone.sees("Nicht gesichert — bitte noch einmal.");
  await phone.goOnline();
  await roles.getByRole("tab", { name: "Ruhend", selected: true }).waitFor();
  await phone.page.goBack();
  await phone.sees("5 bestätigt");

  // Somebody else leads by now, while the squad is still open.
  await phone.tap("Kader ordnen");
  await phone.tap(/Ruhende.? anzeigen/);
  // This has to run while the squad is open: earlier, the screen would have loaded without the
  // right to edit, and there would be no refused tap to see. Only the club is named in the
  // condition, so all its teams in all seasons change their leader.
  await club.backend.db.query(
    "update mm_teams set leader_player_id = 'NU1', coleader_player_id = null where club_name = 'TC Quellengrund'",
  );
  await roles.getByRole("tab", { name: "Stamm" }).click();
  await phone.sees("Nicht gesichert — du führst diese Mannschaft nicht mehr.");
  await phone.sees("Den Kader pflegt, wer die Mannschaft führt.");
});

it("a sports officer plans next season's entries, and everything is there the next time", async () => {
  const phone = await phoneOf("review");
  const team = await teamOf("TC Lindenhof", "Herren 2");
  // Without `exact` a name also matches as part of a longer one: "Herren 2" would find "Anton
  // Unterberger: Herren 2" as well, and Playwright refuses to click when several elements match.
  const button = (name: string) => phone.page.getByRole("button", { name, exact: true });
  await phone.open(`/mm/meldung/${team}`);

  await button("Anton Unterberger: Herren 1").click();
  await button("Herren 2").click();
  await button("Anton Unterberger: Herren 2").waitFor();
  // A sheet that is still closing takes the keys.
  await phone.page.getByRole("dialog").waitFor({ state: "hidden" });
  const search = phone.page.getByPlaceholder("Nachname beim Verband suchen");
  await search.fill("Wallner");
  await search.press("Enter");
  await phone.tap(/^Tobias Wallner/);
  await button("Tobias Wallner: Nicht gemeldet").click();
  await button("Herren 3").click();
  await phone.tap("Mannschaft dazuplanen");
  // The team planned a moment ago is withdrawn again, so after reloading its button has to offer
  // the reverse, "Herren 4. Doch melden".
  await button("Herren 4. Zurückziehen").click();

  // What could not be sent waits for the connection.
  await phone.goOffline();
  await button("Valentin Oberhuber: Herren 1").click();
  await button("Nicht gemeldet").click();
  await phone.sees("Nicht gesichert — deine Änderung steht nur auf diesem Gerät.");
  await phone.goOnline();
  await phone.page.getByText("Nicht gesichert").waitFor({ state: "hidden" });
  // Both notices must be gone before the page is loaded again. Until then the last change may be
  // on this device alone, and the check below would fail or pass by chance.
  await phone.page.getByText("wird gesichert …").waitFor({ state: "hidden" });

  await phone.open(`/mm/meldung/${team}`);
  await phone.sees("Zuletzt geändert von Robin Ebner");
  for (const name of [
    "Anton Unterberger: Herren 2",
    "Tobias Wallner: Herren 3",
    "Valentin Oberhuber: Nicht gemeldet",
    "Herren 4. Doch melden",
  ]) {
    await button(name).waitFor();
  }
  await button("Für die Zweier, Valentin Oberhuber").click();
  await phone.page.getByText("Für die Zweier").nth(1).waitFor();

  // The deadline that one captain copies from the federation's notice holds for all.
  await phone.open(`/mm/cockpit/${team}`);
  await phone.tap("Meldeschluss Sommer");
  const late = phone.page.getByLabel(/^Nachmeldefrist/);
  // The form is right, but February has no 31st. A JavaScript Date would roll it over to 3 March
  // without complaint, so the refusal has to come from a check of its own.
  await late.fill("31.2.2030");
  await phone.tap("Frist speichern");
  await phone.sees("Datum nicht lesbar — bitte TT.MM.JJJJ.");
  await late.fill("1.3.2030");
  await phone.tap("Frist speichern");
  await phone.sees(/Nachmeldung bis 01\.03\.2030/);
  const other = await phoneOf("jakob");
  // This cockpit now stays open with 1 March while the first phone goes on to 2 March, which makes
  // it the older one further down.
  await other.open(`/mm/cockpit/${team}`);
  await other.sees(/Nachmeldung bis 01\.03\.2030/);

  // Whoever has an older cockpit open writes over no date that they have not seen.
  await phone.tap("Meldeschluss Sommer");
  await late.fill("2.3.2030");
  await phone.tap("Frist speichern");
  await phone.sees(/Nachmeldung bis 02\.03\.2030/);
  await other.tap("Meldeschluss Sommer");
  await other.page.getByLabel(/^Meldeschluss laut/).fill("1.2.2030");
  // The first attempt is refused because the stored deadlines have moved on. The second goes
  // through, and the result joins both entries: 01.02. from here and 02.03. from the other phone,
  // not the 01.03. that this page had loaded.
  await other.tap("Frist speichern");
  await other.sees(/^Inzwischen hat jemand andere Fristen eingetragen/);
  await other.tap("Frist speichern");
  await other.sees(/Meldeschluss 01\.02\.2030 · Nachmeldung bis 02\.03\.2030/);

  // The role can be handed back, though the club is not among those that one follows.
  await phone.open("/mm/vereine");
  await phone.sees("TC Lindenhof: du bist Sportwart");
  await button("Rolle für TC Lindenhof zurückgeben").waitFor();
});

it("whoever comes back to the entry preview sees what other captains have changed, and keeps what they tap", async () => {
  const team = await teamOf("TC Lindenhof", "Herren 2");
  const open = async (name: DemoName) => {
    const phone = await phoneOf(name);
    await phone.open(`/mm/meldung/${team}`);
    const player = (label: string | RegExp) => phone.page.getByRole("button", { name: label }).first();
    // Comes back only when the button shows the new team and the saving notice is gone. That
    // notice also goes when saving fails, so a caller who expects a failure must look for its
    // message.
    const move = async (who: string, where: string) => {
      await player(new RegExp(`^${who}: `)).click();
      await phone.page.getByRole("dialog").getByRole("button", { name: where, exact: true }).click();
      await player(`${who}: ${where}`).waitFor();
      await phone.page.getByText("wird gesichert …").waitFor({ state: "hidden" });
    };
    return { phone, page: phone.page, player, move };
  };
  const [robin, jakob] = [await open("review"), await open("jakob")];
  await robin.move("Jakob Steindl", "Nicht gemeldet");
  const search = robin.page.getByPlaceholder("Nachname beim Verband suchen");
  // Typed but not sent. If waking the page rebuilt it instead of refreshing the plan, this text
  // would be lost.
  await search.fill("Wall");
  await jakob.move("Anton Unterberger", "Nicht gemeldet");
  await robin.phone.wake();
  await robin.player("Anton Unterberger: Nicht gemeldet").waitFor();
  expect(await search.inputValue()).toBe("Wall");

  // The plan is read, but not shown yet.
  club.backend.faults.set("mm_interesse_bewerb", { delayMs: 2000 });
  // Both waits are set up before the page wakes, since an answer that comes earlier would be
  // missed. The delay of 2000 ms holds back only the second one, which leaves a gap for the tap in
  // between.
  const [planRead, allRead] = ["mm_meldeplaene_mit_name", "mm_interesse_bewerb"].map((view) =>
    robin.page.waitForResponse((answer) => answer.url().includes(view)),
  );
  await robin.phone.wake();
  await planRead;
  await robin.move("Anton Unterberger", "Herren 1");
  await allRead;
  // Gives the page time to work in the late answer. The label is then read just once: a check that
  // waits would be content with the moment before a wrong overwrite.
  await robin.page.waitForTimeout(300);
  expect(await robin.player(/^Anton Unterberger: /).getAttribute("aria-label")).toBe(
    "Anton Unterberger: Herren 1",
  );

  // Coming back is no reason to send what failed before: it would undo what was decided since.
  club.backend.faults.clear();
  // Just one write fails. Were it sent again on waking, it would succeed and put "Herren 2" over
  // the "Herren 1" that the other captain has chosen since.
  club.backend.faults.set("mm_meldeplaene", { on: "write", status: 500, times: 1 });
  await robin.move("Anton Unterberger", "Herren 2");
  await robin.phone.sees(/^Nicht gesichert/);
  await jakob.move("Anton Unterberger", "Herren 1");
  await robin.phone.wake();
  await jakob.phone.open(`/mm/meldung/${team}`);
  await jakob.player("Anton Unterberger: Herren 1").waitFor();
});

it("a captain has the season's plan until its last match day, and then plans the next one", async () => {
  // Crosses the team's newest row with four points in time, counted in days from now. With a
  // season name ending in 2026 the seasons come out as Sommer 2026, 2026, 2027 and 2027; `listed`
  // is the number of TV Auwiesen buttons expected on that day. Sorting by days makes the first row
  // today.
  const { rows } = await club.backend.db.query<{ day: string; season: string; listed: number }>(`
    select (now() + days * interval '1 day')::text as day, 'Sommer ' || right(season_name, 4)::int + later as season, listed
    from mm_teams, (values (0, 0, 1), (336, 0, 0), (382, 1, 1), (447, 1, 1)) _ (days, later, listed)
    where club_name = 'TC Lindenhof' and name = 'Herren 35 1'
      and season_name = (select max(season_name) from mm_teams where name = 'Herren 35 1') order by days`);
  const phone = await phoneOf("review");
  const team = await teamOf("TC Lindenhof", "Herren 35 1");
  for (const { day, season, listed } of rows) {
    // Set before the page is opened, so that the plan is worked out for that day. Only the date
    // stands still; timers go on running.
    await phone.page.clock.setFixedTime(new Date(day));
    await phone.open(`/mm/plan/${team}`);
    await phone.sees(`TC Lindenhof Herren 35 1 · für ${season}`);
    await phone.sees("Wer wie oft drankommt");
    // Either the letters of those who play, or that nobody is planned.
    const lineup =
      season === rows[0]!.season ? /^TC Rabensteg.* · [A-Z ]+$/ : /^TC Rabensteg.* noch nicht geplant$/;
    await phone.page.getByRole("button", { name: lineup }).waitFor();
    // Their meeting was on the second match day.
    expect(await phone.page.getByRole("button", { name: /^TV Auwiesen/ }).count()).toBe(listed);
    // The summary of opponents is checked for the running season only, so for the first two days:
    // 3 stay and 2 are new at first, 2 and 1 after 336 days.
    if (season !== rows[0]!.season) continue;
    await phone.sees(
      listed ? /^3 Gegner bleiben · 2 verfallen · 2 neu$/ : /^2 Gegner bleiben · 2 verfallen · 1 neu$/,
    );
  }
});
