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
  /** Plays in both worlds, captains a team, and has a tournament match to record today. */
  lena: account(1, "lena", "Lena Brandauer", {
    homeClub: "TC Lindenhof",
    bio: "Linkshänderin, am liebsten auf Sand.",
  }),
  /** Knows the ÖTV only. One of his teams plays today, the other plans its next season. */
  jakob: account(2, "jakob", "Jakob Steindl", {
    homeClub: "TC Lindenhof",
    bio: "Spielt Doppel, sobald jemand fragt.",
  }),
  /** Knows the GLTA only. */
  mira: account(3, "mira", "Mira Kovačić", { homeClub: "TV Auwiesen" }),
  /** Has linked nothing yet; `PROOFS` lets him. Played six singles after two years without any. */
  tobias: account(4, "tobias", "Tobias Wallner", {
    homeClub: "TV Auwiesen",
    bio: "Zurück nach der Schulter.",
  }),
  admin: account(5, "admin", "Johanna Reiter", { isAdmin: true }),
  /** For people who review the app: linked like Lena, signs in with a password. Next year's team is drawn already. */
  review: account(6, "review", "Robin Ebner", { homeClub: "TC Lindenhof" }),
  /** Leads with Lena, and has played worse lately than her rating says. */
  nora: account(7, "nora", "Nora Thalhammer", { homeClub: "TC Lindenhof", bio: "Früh raus, früh am Platz." }),
  /** Plays for two teams and leads one of them. */
  sophie: account(8, "sophie", "Sophie Waldner", { homeClub: "TC Lindenhof" }),
  valentin: account(9, "valentin", "Valentin Oberhuber", { homeClub: "TC Lindenhof" }),
  /** Takes many of her losses off the rating. */
  carla: account(10, "carla", "Carla Wiesinger", { homeClub: "TC Rabensteg" }),
  /** Has played 3,000 federation matches: for whoever makes the app faster. Captain in a small league far away. */
  viktor: account(11, "viktor", "Viktor Langthaler", { homeClub: "TC Quellengrund" }),
  /** On the lists of teams that they don't lead. Paul wants to rest next season, and his licence has run out. */
  felix: account(12, "felix", "Felix Moosleitner", { homeClub: "TC Lindenhof" }),
  paul: account(13, "paul", "Paul Egenhofer", { homeClub: "TC Lindenhof" }),
  /** New in the club: no results, no rating, on no list. */
  magda: account(14, "magda", "Magda Sonnweber", { homeClub: "TC Lindenhof", bio: "Neu im Verein." }),
} satisfies Record<string, DemoAccount>;

export type DemoName = keyof typeof DEMO_ACCOUNTS;

/** What links Tobias to himself in each federation, and a player that the ÖTV has no answer about. */
export const PROOFS = {
  oetv: { playerId: "NU200004", licenceNr: "204711" },
  glta: { name: "Tobias Wallner", memberId: "4711" },
  mirrorOnly: "NU200011",
} as const;
