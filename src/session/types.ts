import type { Session } from "@supabase/auth-js";
import type { RatingSystemId } from "@/store/types";

/** The federation world that the app shows. */
export type AppWorld = "itn" | "glta";

/** The worlds that an account is linked to. */
export type WorldAvailability = Readonly<Record<AppWorld, boolean>>;

export interface AppWorldContextValue {
  world: AppWorld;
  /** Both false until known, and for guests. */
  available: WorldAvailability;
  both: boolean;
  /** Whether the current account's worlds are known, or were waited for long enough. */
  ready: boolean;
  /** No world is known, but not every federation has answered: the account may be linked all the same. */
  undecided: boolean;
  /** Whether the device has been asked which worlds it remembers. */
  hasLooked: boolean;
  setWorld: (world: AppWorld) => void;
  /** Looks at the account's links again. Another function whenever the account changes. */
  refresh: () => Promise<void>;
}

export interface AuthContextValue {
  /** False until the stored session has been looked for. */
  ready: boolean;
  session: Session | null;
  isGuest: boolean;
  displayName: string;
  avatarUrl: string | null;
  refreshAvatar: () => Promise<void>;
  onboarded: boolean;
  completeOnboarding: () => void;
  startGuest: (name: string) => Promise<void>;
  sendOtp: (email: string) => Promise<void>;
  verifyOtp: (email: string, code: string) => Promise<void>;
  /** False when the user left the browser. */
  signInWithGoogle: () => Promise<boolean>;
  signInWithApple: () => Promise<void>;
  setDisplayName: (name: string) => Promise<void>;
  /** `push: false` skips the last backup, for an account that was deleted. */
  signOut: (options?: { push?: boolean }) => Promise<void>;
}

/** Which sources of matches count in the user's statistics and lists. */
export interface StatScope {
  oetv: boolean;
  glta: boolean;
  /** The user's own fun matches. */
  fun: boolean;
  /** Set where a screen shows one world at a time. */
  activeWorld?: AppWorld;
}

/** What the user set on this device, whoever is signed in. */
export interface Prefs {
  defaultVisibility: "private" | "friends" | "link";
  wakeLock: boolean;
  haptics: boolean;
  /** Show player 2 first while that player stands at end A. */
  autoFlip: boolean;
  /** A point counts after a second tap on the same key. */
  confirmMode: boolean;
  notifications: boolean;
  shareHintergrund: string;
  trackLocation: boolean;
  /** In the order of choice. */
  ratingSystems: RatingSystemId[];
  /** The period of a dossier's head figures; null lets the dossier choose. */
  dossierZeitraum: "jahr" | "gesamt" | null;
}

export type MatchSource = "oetv" | "glta" | "local";

/** Which matches a list keeps. */
export interface MatchScope {
  sources: MatchSource[];
  kinds: ("itn" | "fun")[];
  /** The rating systems of the user's own rated matches; all when absent. */
  localRatingSystems?: ("itn" | "glta")[];
}
