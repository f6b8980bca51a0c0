import type { PGlite } from "@electric-sql/pglite";

export interface DemoAccount {
  id: string;
  email: string;
  name: string;
  homeClub: string | null;
  bio: string | null;
  isAdmin?: boolean;
}

const account = (n: number, email: string, name: string, more: Partial<DemoAccount> = {}): DemoAccount => ({
  id: `00000000-0000-4000-8000-${String(n).padStart(12, "0")}`,
  email: `${email}@lobbit.example`,
  name,
  homeClub: null,
  bio: null,
  ...more,
});

/** Invented people to sign in as. Their codes appear where the backend prints its messages. */
export const DEMO_ACCOUNTS = {
  lena: account(1, "lena", "Lena Brandauer", {
    homeClub: "TC Lindenhof",
    bio: "Linkshänderin, am liebsten auf Sand.",
  }),
  jakob: account(2, "jakob", "Jakob Steindl", {
    homeClub: "TC Lindenhof",
    bio: "Spielt Doppel, sobald jemand fragt.",
  }),
  mira: account(3, "mira", "Mira Kovačić", { homeClub: "TV Auwiesen" }),
  tobias: account(4, "tobias", "Tobias Wallner", {
    homeClub: "TV Auwiesen",
    bio: "Zurück nach der Schulter.",
  }),
  admin: account(5, "admin", "Johanna Reiter", { isAdmin: true }),
} satisfies Record<string, DemoAccount>;

/** The first of each pair asked the second. */
const FRIENDS: [DemoAccount, DemoAccount, "accepted" | "pending"][] = [
  [DEMO_ACCOUNTS.lena, DEMO_ACCOUNTS.jakob, "accepted"],
  [DEMO_ACCOUNTS.mira, DEMO_ACCOUNTS.lena, "accepted"],
  [DEMO_ACCOUNTS.tobias, DEMO_ACCOUNTS.lena, "pending"],
];

export async function addAccounts(db: PGlite): Promise<void> {
  for (const { id, email, name, homeClub, bio, isAdmin } of Object.values<DemoAccount>(DEMO_ACCOUNTS)) {
    await db.query(
      `insert into auth.users (id, email, raw_user_meta_data, raw_app_meta_data) values ($1, $2, $3, $4)`,
      [id, email, { display_name: name, full_name: name }, { provider: "email", demo: true }],
    );
    await db.query(
      "update profiles set home_club = $2, bio = $3, setup_completed_at = now() - interval '90 days' where id = $1",
      [id, homeClub, bio],
    );
    if (isAdmin) await db.query("insert into administrators values ($1)", [id]);
  }
  for (const [from, to, status] of FRIENDS) {
    await db.query("insert into friendships (requester_id, addressee_id) values ($1, $2)", [from.id, to.id]);
    if (status === "pending") continue;
    await db.query(
      "update friendships set status = $3, responded_at = now() where requester_id = $1 and addressee_id = $2",
      [from.id, to.id, status],
    );
  }
}
