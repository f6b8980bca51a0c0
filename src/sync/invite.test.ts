/*
 * Checks how codes for guest players are made, with simulated phones and a backend whose rows can
 * be queried. Every test creates a match on a phone and takes the guest's id from it; whether and
 * how the push reached the backend then decides if a code is given, given after sending again, or
 * refused.
 */
import { expect, test } from "vitest";
import { sha256Hex } from "@/platform/hash";
import { matchInput, someone } from "./test-match";
import { phonesWithBackend } from "./test-phone";

const world = phonesWithBackend();

test.each([
  ["qr", 24],
  ["link", 168],
])("an invite by %s holds for %i hours, and only its hash leaves the phone", async (channel, hours) => {
  const phone = await world.phone(someone());
  const { createInvite } = await import("./invite");
  const match = await phone.app.createMatch(matchInput(null));
  const guest = match.players[1]?.player_id ?? "";
  // Until the push the guest exists on the phone alone, so the insert is refused and createInvite
  // passes the error on.
  await expect(createInvite(guest, channel)).rejects.toMatchObject({ message: expect.any(String) });

  await phone.app.pushAll();
  const code = await createInvite(guest, channel);
  expect(code).toMatch(/^[0-9A-F]{10}$/);
  const [token] = await world.rows("select * from public.claim_tokens where ghost_player_id = $1", guest);
  expect(token).toMatchObject({ channel, token_hash: await sha256Hex(code) });
  // The difference is in milliseconds: 24 hours are 86,400,000 and 168 hours 604,800,000.
  expect(Number(token?.expires_at) - Number(token?.created_at)).toBe(hours * 3_600_000);
});

test("a guest whom a broken push has left out can be invited all the same", async () => {
  const phone = await world.phone(someone());
  const { inviteFrom } = await import("./invite");
  const match = await phone.app.createMatch(matchInput(null));
  phone.connection = (address) => (address.includes("/players") ? "lost" : "works");
  // The match counts as pushed although its players got lost. That is the state in which
  // inviteFrom has to send it again before its second try.
  expect(await phone.app.pushAll()).toEqual({ pushed: 1, failed: 0 });
  phone.connection = () => "works";
  expect(await inviteFrom(match, match.players[1]?.player_id ?? "")).toMatch(/^[0-9A-F]{10}$/);
});

test("whoever is known by the number of a draw match has an account already", async () => {
  const phone = await world.phone(someone());
  const ben = someone();
  await world.phone(ben);
  // Gives the second account the number that the guest gets below. The push then puts that
  // account's player in the guest's place, so the guest's own id stays unknown to the backend.
  await world.rows("update profiles set oetv_player_id = 'NU1' where id = $1", await world.accountOf(ben));
  const input = matchInput(null, { bindung: { oetv_tournament_id: "t", oetv_match_key: "m" } });
  const players = input.players.map((player) => ({
    ...player,
    oetv_player_id: player.is_guest ? "NU1" : "NU2",
  }));
  const match = await phone.app.createMatch({ ...input, players });
  await phone.app.pushAll();
  const invited = phone.app.inviteFrom(match, players[1]?.player_id ?? "");
  await expect(invited).rejects.toMatchObject({ hint: "guestTaken" });
});
