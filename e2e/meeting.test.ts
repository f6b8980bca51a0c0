/*
 * Takes teams through the day of a meeting, with captains and players on phones of their own and
 * one demo database behind them. A lineup is changed on the phone first and reaches the table only
 * with "Aufstellen"; another phone sees it when it opens the page, wakes or tries to store its
 * own. The first test follows this through the pages alone. The others also compare the stored
 * rows, read by places, after each attempt to store.
 */
import { expect, it } from "vitest";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";
import { openClub } from "./club";

const club = openClub({ demo: true });

it("a captain sets the lineup, and the player who is in finds her board and follows its score", async () => {
  const { rows } = await club.backend.db.query<{ meeting_id: string }>(
    "select meeting_id from mm_begegnung_info",
  );
  const address = `/mm/begegnung/${rows[0]?.meeting_id}`;
  const captain = await club.phone({ as: DEMO_ACCOUNTS.lena.email });
  const player = await club.phone({ as: DEMO_ACCOUNTS.sophie.email });

  await player.open(address);
  await player.sees("Aufstellen darf nur, wer diese Mannschaft führt.");
  // A count does not wait, so the text before it has to be seen first. Sophie is not in the lineup
  // yet; the same words must appear once the captain has put her in.
  expect(await player.page.getByText("Dein Match").count()).toBe(0);
  await player.tap("Ich fahre — Plätze anbieten");
  await player.page.getByLabel("Abfahrt").fill("8:00");
  await player.tap("Speichern");
  await player.sees("Sophie Waldner · 8:00");

  // On the way there is no connection: all that matters is still to be read, and nothing can be changed.
  await player.goOffline();
  await player.open(address);
  await player.sees(/^Stand \d/);
  await player.sees("Sophie Waldner · 8:00");
  await player.sees("Einzel 1 · Doppel 1");
  expect(await player.page.getByRole("button").count()).toBe(2);
  await player.goOnline();

  await captain.open(address);
  await captain.sees(/Martina Strasser steht am selben Tag auch bei Damen 2/);
  await captain.sees("Es fehlt noch ein Spieler für die Einzel.");
  await captain.tap(/Martina Strasser.*Ersatz$/);
  await captain.sees("Jeder spielt nur einmal am Tag");
  // A button's label ends with the player's present place. One tap takes Sophie from "nicht dabei"
  // to "Einzel 5", and the button is then pressed.
  await captain.tap(/Sophie Waldner.*nicht dabei$/);
  await captain.page.getByRole("button", { name: /Sophie Waldner.*Einzel 5$/, pressed: true }).waitFor();

  // What is not saved is not lost on the way back either.
  await captain.sees("So noch nicht gespeichert");
  await captain.tap("Zurück");
  await captain.tap("Weiter bearbeiten");
  // Tries the second way out: the browser's own step back from the doubles, where no question is
  // asked, must find the draft as it was.
  await captain.tap(/^Doppel/);
  await captain.sees("Doppel übernehmen");
  await captain.page.goBack();
  await captain.sees("So noch nicht gespeichert");

  // What could not be saved is still there.
  await captain.goOffline();
  await captain.tap("Aufstellen");
  await captain.sees("Keine Verbindung");
  await captain.goOnline();
  await captain.tap("Aufstellen");
  await captain.sees("Aufstellung gespeichert");
  await captain.sees("Aufstellung steht");
  await captain.tap("Mitfahren");
  // This button takes the place of the first once the seat is taken, so finding it shows that the
  // seat was given.
  await captain.tap("Doch nicht mitfahren");

  await player.open(address);
  await player.sees("Dein Match");
  await player.page.getByRole("heading", { name: "Einzel 5" }).waitFor();

  await captain.tap("Ergebnisse eintragen");
  // Exact, because a label is otherwise matched by part, and this one is also the beginning of the
  // field for the opponent's games.
  await captain.page.getByLabel("Einzel 5, Satz 1", { exact: true }).fill("6");
  await captain.page.getByLabel("Einzel 5, Satz 1, Der Gegner").fill("2");
  await captain.page.getByRole("button", { name: "Zurück", exact: true }).last().click();
  await captain.sees("6:2");
  // Her page has been open since before the result. Waking alone must bring the score, without a
  // reload.
  await player.wake();
  await player.sees("Live vom Platz");
  await player.sees("6:2");
});

it("two captains change a lineup at once, and neither undoes the other's unseen", async () => {
  const { rows } = await club.backend.db.query<{ meeting_id: string; team_id: string }>(
    "select meeting_id, team_id from mm_begegnung_info",
  );
  const { meeting_id, team_id } = rows[0]!;
  const places = async () => {
    const lineup =
      "select player_id, rolle from mm_lineups where meeting_id = $1 and team_id = $2 order by player_id";
    return (await club.backend.db.query(lineup, [meeting_id, team_id])).rows;
  };
  const [one, other] = [
    await club.phone({ as: DEMO_ACCOUNTS.lena.email }),
    await club.phone({ as: DEMO_ACCOUNTS.nora.email }),
  ];
  // Both pages are open before either captain changes anything, so both start from the same stored
  // lineup.
  for (const phone of [one, other]) await phone.open(`/mm/begegnung/${meeting_id}?team=${team_id}`);
  await other.tap(/^4, Marlene Fink/);
  await other.tap(/^4, Marlene Fink/);
  await one.tap(/^8, Astrid Mairhofer/);
  await other.tap("Aufstellen");
  await other.sees("Aufstellung gespeichert");
  // Her partner is left alone.
  await other.sees("In Doppel 2 fehlt jemand");
  const stored = await places();

  // This lineup rests on a state that is no longer stored, so nothing is written. The page takes
  // over that Marlene Fink is out and keeps its own change for the next attempt.
  await one.tap("Aufstellen");
  await one.sees(/^Inzwischen wurde anders aufgestellt/);
  expect(await places()).toEqual(stored);
  await one.page.getByRole("button", { name: /^4, Marlene Fink.*nicht dabei$/ }).waitFor();
  // Who has answered meanwhile plays where they want to.
  const joining = "select player_id from mm_team_players where lastname = 'Mairhofer' and team_id = $1";
  // The subquery brings its own $1, which works because the team is the first parameter here too.
  // The day is the calendar day in Vienna: 22:30 UTC in summer already belongs to the next one.
  await club.backend.db.query(
    `insert into mm_availability_kapitaen (player_id, spieltag, status, team_id)
      select (${joining}), (scheduled at time zone 'Europe/Vienna')::date, 'doppel', $1 from mm_meetings where meeting_id = $2`,
    [team_id, meeting_id],
  );
  await one.tap("Aufstellen");
  await one.sees("Aufstellung gespeichert");
  const joined = (await club.backend.db.query(joining, [team_id])).rows.map((row) => ({
    ...(row as object),
    rolle: "doppel",
  }));
  expect(await places()).toEqual(expect.arrayContaining(joined));
  // The check before only proves that the new row is among them. The count adds that there is just
  // one row more than the other captain had stored.
  expect(await places()).toHaveLength(stored.length + 1);
});

it("whoever has played keeps their single when somebody is taken out or joins for the doubles", async () => {
  const { rows } = await club.backend.db.query<{ meeting_id: string; team_id: string }>(
    "select meeting_id, team_id from mm_lineups where meeting_id = (select meeting_id from mm_live_matches limit 1)",
  );
  const { meeting_id, team_id } = rows[0]!;
  const places = async () => {
    // Gives one line per player, such as "Sailer einzel 4". Without a position concat_ws leaves it
    // out, hence "Ebner ersatz" with nothing after it.
    const lineup = `select concat_ws(' ', lastname, l.rolle, l.position) as place
      from mm_lineups l join mm_team_players using (team_id, player_id) where meeting_id = $1 order by rank`;
    return (await club.backend.db.query<{ place: string }>(lineup, [meeting_id])).rows.map(
      ({ place }) => place,
    );
  };
  // Writes a set straight into the table, past every page. The captain's page shows it only after
  // it has asked again.
  const enter = (board: number) =>
    club.backend.db.query("insert into mm_live_matches values ($1, $2, $3, 1)", [
      meeting_id,
      board,
      JSON.stringify([{ home: 6, guest: 1 }]),
    ]);
  const captain = await club.phone({ as: DEMO_ACCOUNTS.jakob.email });
  // Without an answer no question may come up: it would stay open, and the message about saving
  // would never be seen.
  const store = async (answer?: "Ja" | "Nein") => {
    await captain.tap("Aufstellen");
    if (answer) {
      await captain.sees("Hat Robin Ebner heute schon ein Einzel gespielt?");
      await captain.page.getByRole("dialog").getByRole("button", { name: answer }).click();
    }
    await captain.sees("Aufstellung gespeichert");
  };
  const first = ["Unterberger einzel 1", "Oberhuber einzel 2"];
  const last = ["Sailer einzel 4", "Steindl einzel 5", "Fasching einzel 6"];

  await captain.open(`/mm/begegnung/${meeting_id}?team=${team_id}`);
  await captain.sees("Anton Unterberger");
  // Runs once for each character of the string, so this is two taps.
  for (const _ of "12") await captain.tap(/^3, Samuel Gamsjäger/);
  await captain.sees("Es fehlt noch ein Spieler für die Einzel.");
  await store();
  // Single 3 is empty now, and those behind it keep their numbers 4 to 6.
  expect(await places()).toEqual([...first, ...last, "Ebner ersatz"]);
  // The page has not heard of these sets yet.
  await enter(3);
  for (const _ of "12") await captain.tap(/^7, Robin Ebner/);
  await store("Nein");
  expect(await places()).toEqual([...first, ...last, "Ebner doppel"]);
  expect(await captain.page.getByText(/^Es fehl/).count()).toBe(0);
  await captain.wake();
  // A digit right after the comma means that the sets are shown without a name, as nobody stands
  // in single 3.
  await captain.page.getByLabel(/^Einzel 3, \d/).waitFor();

  // He did play, and the others had moved up.
  await captain.tap(/^7, Robin Ebner/);
  await store();
  for (const _ of "12") await captain.tap(/^7, Robin Ebner/);
  // The same two taps, the other answer: if Ebner has played, the singles had been moved up.
  // Sailer goes from 4 to 3, the next two follow, and Ebner gets 6. The sets entered for board 3
  // are then Sailer's.
  await store("Ja");
  expect(await places()).toEqual([
    ...first,
    ...["Sailer einzel 3", "Steindl einzel 4", "Fasching einzel 5", "Ebner einzel 6"],
  ]);
  await captain.wake();
  await captain.page.getByLabel(/^Einzel 3, Raphael Sailer/).waitFor();
});
