/*
 * Builds the rows that make the demo accounts look like real users: logins, profiles, players,
 * administrators and friendships. Everything comes from one list of accounts, so an account has
 * the same id and the same joining time wherever it appears. ownPlayerId derives the player's id
 * from the account's id, which lets recorded matches refer to that player without looking anything
 * up.
 */
import { DEMO_ACCOUNTS, type DemoAccount, type DemoName } from "../../accounts";
import { atClock, inDays } from "../days";

/**
 * The order of DEMO_ACCOUNTS matters, since the index in this list sets the joining date.
 */
const accounts = Object.entries(DEMO_ACCOUNTS) as [DemoName, DemoAccount][];

/** The player row that stands for an account in the matches it played. */
export const ownPlayerId = (name: DemoName): string => DEMO_ACCOUNTS[name].id.replace("-8000-", "-9000-");

/** Who asked whom; the last has not answered yet. */
const FRIENDS: [from: DemoName, to: DemoName, status: "accepted" | "pending" | "blocked"][] = [
  ["lena", "jakob", "accepted"],
  ["mira", "lena", "accepted"],
  ["nora", "lena", "accepted"],
  ["lena", "sophie", "accepted"],
  ["carla", "lena", "accepted"],
  ["lena", "review", "accepted"],
  ["jakob", "valentin", "accepted"],
  ["nora", "jakob", "accepted"],
  ["review", "jakob", "accepted"],
  ["carla", "valentin", "blocked"],
  ["tobias", "lena", "pending"],
];

/** Accounts as if each had signed up, one after the other, during the last year. */
export function profileTables(onTour: readonly DemoName[], guidOf: (name: DemoName) => string) {
  // The first account joined 330 days ago, the second 306, and so on in steps of 24. Fourteen
  // accounts fit (the last at -18 days); a fifteenth would join 6 days from now.
  const joined = (index: number) => atClock(inDays(index * 24 - 330), "18:20");
  // Earlier results for Lena's profile alone. They are stored in two shapes: `singles` keeps just
  // the points, [500, 1000], and `singles_v2` the full entries.
  const seed = [
    { points: 500, name: "Danube Cup", date: inDays(-800) },
    { points: 1000, name: "Harbour Open", date: inDays(-860) },
  ];
  // Keys are table names. Only accounts listed in `onTour` get a reference from guidOf; for others
  // both the reference and the name are null. Friendships are dated by their place in FRIENDS: the
  // first was asked for 41 days ago and answered a day later, and a pending one has no answer
  // date.
  return {
    "auth.users": accounts.map(([, { id, email, name }], index) => ({
      id,
      email,
      email_confirmed_at: joined(index),
      raw_user_meta_data: { display_name: name, full_name: name },
      raw_app_meta_data: { provider: "email", demo: true },
      created_at: joined(index),
    })),
    profiles: accounts.map(([key, { id, name, homeClub, bio }], index) => ({
      id,
      display_name: name,
      home_club: homeClub,
      bio,
      setup_completed_at: joined(index),
      glta_player_ref: onTour.includes(key) ? guidOf(key) : null,
      glta_player_name: onTour.includes(key) ? name : null,
      glta_seed:
        key === "lena"
          ? { singles: seed.map(({ points }) => points), doubles: [], singles_v2: seed, doubles_v2: [] }
          : null,
      home_widgets: key === "lena" ? ["naechste", "turnierTag", "freunde", "rueckblick"] : null,
    })),
    players: accounts.map(([key, { id, name }]) => ({
      id: ownPlayerId(key),
      display_name: name,
      created_by: id,
      claim_status: "claimed",
      profile_id: id,
    })),
    administrators: accounts.filter(([, { isAdmin }]) => isAdmin).map(([, { id }]) => ({ profile_id: id })),
    friendships: FRIENDS.map(([from, to, status], index) => ({
      requester_id: DEMO_ACCOUNTS[from].id,
      addressee_id: DEMO_ACCOUNTS[to].id,
      status,
      responded_at: status === "pending" ? null : atClock(inDays(index - 40), "20:15"),
      created_at: atClock(inDays(index - 41), "09:05"),
    })),
  };
}
