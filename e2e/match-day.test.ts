/*
 * Plays through a team's match day with captains and players on their own phones, and compares the
 * screens with the rows in the database. `phoneOf` signs a demo account in, and `rows` reads the
 * stored state or prepares it. Several tests put two phones on the same meeting, to show what
 * happens when one saves while the other still has an earlier state on the screen. The club is
 * shared, so changes to lineups carry over: a test reads the state it starts from and compares
 * with that instead of fixed players.
 */
import { expect, test } from "vitest";
import { DEMO_ACCOUNTS, type DemoName } from "../server/demo/accounts";
import type { Phone } from "./app";
import { openClub } from "./club";

const club = openClub({ demo: true });

const phoneOf = (name: DemoName): Promise<Phone> => club.phone({ as: DEMO_ACCOUNTS[name].email });

/**
 * The values fill $1, $2 and so on in their order. `Row` is the caller's statement about the
 * columns and isn't checked at run time.
 */
async function rows<Row>(sql: string, ...values: unknown[]): Promise<Row[]> {
  return (await club.backend.db.query<Row>(sql, values)).rows;
}

interface Place {
  meeting: string;
  team: string;
}

test("a captain plans the doubles against the pairs to expect, and takes them into the lineup", async () => {
  // The cast tells the compiler that there is a row; without one, taking it apart throws and the
  // test ends here.
  const [{ meeting, team }] = (await rows<Place>(
    "select meeting_id as meeting, team_id as team from mm_begegnung_info",
  )) as [Place];
  // Sorted by player, so that two readings can be compared entry by entry.
  const lineup = () =>
    rows<{ player_id: string; rolle: string; position: number | null; doppel_brett: number | null }>(
      "select player_id, rolle, position, doppel_brett from mm_lineups where meeting_id = $1 and team_id = $2 order by player_id",
      meeting,
      team,
    );
  const before = await lineup();
  const captain = await phoneOf("lena");
  await captain.open(`/mm/doppel/${meeting}?team=${team}`);
  await captain.sees("2:3 nach den Einzeln");
  await captain.sees(/^So stellten sie vorne auf/);
  // One step up moves one of the five singles to the captain's side: 2:3 becomes 3:2.
  await captain.tap(/erhöhen|mehr/i);
  await captain.sees("3:2 nach den Einzeln");
  await captain.sees("Eines reicht: ein starkes Doppel schlägt drei ausgeglichene.");
  // The second of the alternatives.
  await captain.page
    .getByRole("button", { name: /übernehmen$/ })
    .nth(2)
    .click();
  await captain.tap("Doppel übernehmen");
  await captain.sees("Doppel stehen");

  const after = await lineup();
  // Leaves out the board of the doubles, the one thing that saving them may change. Players, roles
  // and positions must stay as they were.
  const withoutBoards = (places: typeof after) => places.map(({ doppel_brett: _, ...place }) => place);
  expect(withoutBoards(after)).toEqual(withoutBoards(before));
  // Two pairs on boards 1 and 2, and two places without a doubles. `sort` compares as text here,
  // so "null" comes after the digits.
  expect(after.map(({ doppel_brett }) => doppel_brett).sort()).toEqual([1, 1, 2, 2, null, null]);
  // Makes sure that the chosen pairs differ from those stored before, so that something was really
  // saved.
  expect(after).not.toEqual(before);

  // What was chosen by hand ends with the last singles, and again when their score is put right.
  for (const won of [4, 5]) {
    // Gives the first `won` singles to the captain's team, whichever side it is on. With 4 and the
    // team at home, matches 1 to 4 go to side 1 and match 5 to side 2; as guest it is the other
    // way round. The second round meets the rows of the first, hence the update on conflict.
    await rows(
      `insert into mm_live_matches (meeting_id, match_no, sets, winner_side)
        select meeting_id, n, '[]', case when (team_home_id = $2) = (n <= $3) then 1 else 2 end
        from mm_meetings, generate_series(1, 5) n where meeting_id = $1
        on conflict (meeting_id, match_no) do update set winner_side = excluded.winner_side`,
      meeting,
      team,
      won,
    );
    // The rows were written behind the app's back, so it is woken to fetch them.
    await captain.wake();
    await captain.sees(`${won}:${5 - won} nach den Einzeln`);
    await captain.tap(/verringern/i);
    // With 4 won the step down gives 3:2. In the next round the stored 5:0 has to replace this
    // choice before it can be lowered to 4:1.
    await captain.sees(`${won - 1}:${6 - won} nach den Einzeln`);
  }
  // The tests share the database, and a later one picks its meeting from this very table, so the
  // results are removed again.
  await rows("delete from mm_live_matches where meeting_id = $1", meeting);
});

test("the doubles of a captain don't bring back a player whom the other one has taken out", async () => {
  const [{ meeting, team }] = (await rows<Place>(
    "select meeting_id as meeting, team_id as team from mm_begegnung_info",
  )) as [Place];
  const singles = async () =>
    (
      await rows<{ player_id: string }>(
        "select player_id from mm_lineups where meeting_id = $1 and team_id = $2 and rolle = 'einzel' order by position",
        meeting,
        team,
      )
    ).map(({ player_id }) => player_id);
  const [planner, other] = [await phoneOf("lena"), await phoneOf("nora")];
  // The planner's page is loaded before the other captain changes the lineup, so it goes on
  // showing a player who is then taken out.
  await planner.open(`/mm/doppel/${meeting}?team=${team}`);
  await planner.sees("Doppel übernehmen");
  const [first] = await singles();
  await other.open(`/mm/begegnung/${meeting}?team=${team}`);
  // The pressed button for the first singles tells who plays there. Its label starts with a number
  // and the name, and that beginning is enough to find the player again after the rest has
  // changed.
  const label = await other.page
    .getByRole("button", { name: /Einzel 1$/, pressed: true })
    .getAttribute("aria-label");
  // In, a reserve, out.
  const [best = ""] = label?.match(/^\d+, [^,]+/) ?? [];
  // Walks over a string of two characters, just to tap twice.
  for (const _ of "12") await other.tap(new RegExp(`^${best}`));
  await other.tap("Aufstellen");
  await other.sees("Aufstellung gespeichert");
  const stored = await singles();
  expect(stored).not.toContain(first);

  // The first attempt is turned down with a message and must leave the singles as the other
  // captain stored them.
  await planner.tap("Doppel übernehmen");
  await planner.sees(/^Inzwischen wurde anders aufgestellt/);
  expect(await singles()).toEqual(stored);
  // The button has a different name once the doubles are saved, so both are accepted. Saving again
  // must not bring the player back either.
  for (const _ of "12") {
    await planner.tap(/^Doppel (übernehmen|stehen)$/);
    await planner.sees("Doppel stehen");
  }
  expect(await singles()).toEqual(stored);
});

test("of two captains who plan the doubles at once, the second sees what the first has chosen", async () => {
  const [{ meeting, team }] = (await rows<Place>(
    "select meeting_id as meeting, team_id as team from mm_begegnung_info",
  )) as [Place];
  // One row for each board, with the two ids joined in a fixed order, so that the same pair gives
  // the same text in each reading.
  const doubles = () =>
    rows<{ board: number; pair: string }>(
      `select doppel_brett as board, string_agg(player_id, ' ' order by player_id) as pair from mm_lineups
        where meeting_id = $1 and team_id = $2 and doppel_brett is not null group by 1 order by 1`,
      meeting,
      team,
    );
  const captains = [await phoneOf("lena"), await phoneOf("nora")] as const;
  // Both pages are loaded and a plan is chosen on each before anything is saved. The index differs
  // (2 and 3), so the captains hold different pairs.
  for (const [i, captain] of captains.entries()) {
    await captain.open(`/mm/doppel/${meeting}?team=${team}`);
    await captain.sees("Doppel übernehmen");
    // The first alternative is the plan that shows already.
    await captain.page
      .getByRole("button", { name: /übernehmen$/ })
      .nth(i + 2)
      .click();
  }
  const [first, second] = captains;
  await first.tap("Doppel übernehmen");
  await first.sees("Doppel stehen");
  const stored = await doubles();
  // The line under which the first captain sees the saved pairs; the second has to get the same
  // one.
  const choice = await first.page.getByText(/^Gespeichert: /).innerText();

  await second.tap("Doppel übernehmen");
  await second.sees(/^Inzwischen wurde anders aufgestellt/);
  await second.sees(choice);
  expect(await doubles()).toEqual(stored);
  // The second tap counts, since by now this captain has seen what was stored. The first one
  // changed nothing.
  await second.tap("Doppel übernehmen");
  await second.sees("Doppel stehen");
  expect(await doubles()).not.toEqual(stored);
});

test("two captains enter sets at once, and what is typed without a connection follows", async () => {
  const [{ meeting, team }] = (await rows<Place>(`
    select meeting_id as meeting, team_id as team from mm_lineups
    where meeting_id = (select meeting_id from mm_live_matches limit 1) limit 1`)) as [Place];
  // Maps the match number to its sets as "home:guest", joined by spaces. A match whose list of
  // sets is empty gets null.
  const scores = async () =>
    Object.fromEntries(
      (
        await rows<{ match_no: number; score: string }>(`
          select match_no, (select string_agg((s ->> 'home') || ':' || (s ->> 'guest'), ' ')
            from jsonb_array_elements(sets) s) as score
          from mm_live_matches where match_no > 2`)
      ).map(({ match_no, score }) => [match_no, score]),
    );
  const [one, other] = [await phoneOf("jakob"), await phoneOf("valentin")];
  // The exact name matters: "Einzel 3, Satz 1" is also the beginning of the opponent's field for
  // the same set.
  const field = (phone: Phone, name: string) => phone.page.getByRole("textbox", { name, exact: true });
  // Each pair is the own team's games and then the opponent's, as on the screen, not home and
  // guest.
  const enter = async (phone: Phone, board: string, ...sets: [string, string][]) => {
    for (const [i, [mine, theirs]] of sets.entries()) {
      await field(phone, `${board}, Satz ${i + 1}`).fill(mine);
      await field(phone, `${board}, Satz ${i + 1}, Der Gegner`).fill(theirs);
    }
  };
  for (const phone of [one, other]) {
    await phone.open(`/mm/live/${meeting}?team=${team}`);
    await field(phone, "Einzel 3, Satz 1").waitFor();
  }
  // Both phones type at the same time into different matches, and neither may overwrite what the
  // other one saves.
  await Promise.all([
    enter(one, "Einzel 3", ["6", "4"], ["7", "5"]),
    enter(other, "Einzel 4", ["2", "6"], ["6", "3"], ["10", "8"]),
  ]);
  // Their team is the guest, so their games come second.
  await expect.poll(scores).toEqual({ 3: "4:6 5:7", 4: "6:2 3:6 8:10" });
  expect(await field(one, "Einzel 3, Satz 2").inputValue()).toBe("7");

  // One has the first set of a match, the other its second.
  await enter(one, "Doppel 1", ["6", "1"]);
  // The doubles are numbered after the six singles, so "Doppel 1" is match 7.
  await expect.poll(scores).toMatchObject({ 7: "1:6" });
  await field(other, "Doppel 1, Satz 2").fill("6");
  await field(other, "Doppel 1, Satz 2, Der Gegner").fill("2");
  await enter(other, "Doppel 2", ["0", "6"]);
  // The second set came from a phone that didn't enter the first. Both must be in the row, so
  // saving may not replace the whole list with what one phone typed.
  await expect.poll(scores).toMatchObject({ 7: "1:6 2:6", 8: "6:0" });

  // What is stored stays on the screen, also where it can't be read again.
  club.backend.faults.set("mm_matches", { cut: "before", on: "read" });
  await enter(one, "Doppel 3", ["6", "2"]);
  await expect.poll(scores).toMatchObject({ 9: "2:6" });
  // Time enough for the page to try to read again and fail; the typed value has to outlast that.
  await one.page.waitForTimeout(5_000);
  expect(await field(one, "Doppel 3, Satz 1").inputValue()).toBe("6");
  club.backend.faults.clear();

  await one.goOffline();
  await enter(one, "Einzel 5", ["6", "0"]);
  await one.sees("noch nicht gespeichert");
  // Opened afresh it goes on where it was.
  await one.open(`/mm/live/${meeting}?team=${team}`);
  await expect.poll(() => field(one, "Einzel 5, Satz 1").inputValue()).toBe("6");
  expect(await field(one, "Einzel 4, Satz 1").inputValue()).toBe("2");
  // The second set has just one of its two numbers, so it must not be stored yet.
  await enter(one, "Einzel 5", ["6", "0"], ["3", ""]);
  await enter(other, "Einzel 6", ["1", "6"]);
  // The other phone's entry has arrived, which shows that saving works at this moment. Match 5 is
  // therefore missing because its phone is offline, not because the check came too early.
  await expect.poll(scores).toMatchObject({ 6: "6:1" });
  expect(await scores()).not.toHaveProperty("5");

  await one.goOnline();
  // What was typed offline is sent without another tap. The text must be exactly "0:6", so the
  // half set isn't part of it.
  await expect.poll(scores).toMatchObject({ 5: "0:6" });
  await one.page.getByText("noch nicht gespeichert").waitFor({ state: "detached" });
  // Half a set waits where it was typed, and what the other one entered has arrived.
  expect(await field(one, "Einzel 5, Satz 2").inputValue()).toBe("3");
  await expect.poll(() => field(one, "Einzel 6, Satz 1").inputValue()).toBe("1");
});

test("a captain answers for a player who has no app", async () => {
  const captain = await phoneOf("lena");
  const [{ team }] = (await rows<Place>("select team_id as team from mm_begegnung_info")) as [Place];
  await captain.open(`/mm/matrix/${team}`);
  // The label names the player and ends with the note that there is no app. Several cells can fit,
  // so the first is taken.
  const cell = captain.page.getByRole("button", { name: /^Martina Strasser, .*, ohne App$/ }).first();
  const choose = (name: string | RegExp) =>
    captain.page.getByRole("dialog").getByRole("button", { name }).click();
  // What could not be saved is said at once, wherever the table was tapped.
  await cell.waitFor();
  await captain.goOffline();
  await cell.click();
  await choose("Ich kann");
  await captain.sees(/^Keine Verbindung/);
  await captain.tap("Schließen");
  await captain.goOnline();
  // The same steps as before, now online: the failed attempt must not have left the cell unusable.
  await cell.click();
  await choose("Ich kann");
  // The label changes with the answer and now says that the captain entered it, so `cell` no
  // longer matches this one and a second locator is needed.
  const answered = captain.page.getByRole("button", {
    name: /^Martina Strasser, .*, Ich kann, vom Kapitän eingetragen$/,
  });
  await answered.click();
  await choose(/^Antwort zurücknehmen/);
  // Withdrawing the answer also takes the note about the captain away.
  await answered.waitFor({ state: "detached" });
});
