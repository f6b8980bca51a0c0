import type { User } from "@supabase/auth-js";
import { backend } from "@/backend/client";
import { gemerkteSprache } from "@/i18n/language";
import { translate } from "@/i18n/translate";
import { authReturnUrl, LATE_ANSWER_MS, openSignInPage } from "@/platform/auth-browser";
import { keyValue } from "@/platform/key-value";
import { launchLink, onLink } from "@/platform/links";
import { reportGoogleFailure } from "../start/crash-reports";
import { settleName } from "./names";
import { changeAccount, showAvatar } from "./session-state";

// Until when a link may bring the session of a sign-in that this app began. It is stored, because the system may end
// the app while the browser is in front.
const OPEN_UNTIL_KEY = "lb.googleSignIn";
const OPEN_MS = 10 * 60_000;

const RETURN_LINK = /^lobbit:\/\/auth-callback(?=[/?#]|$)/;

const openFor = (ms: number): Promise<void> => keyValue.set(OPEN_UNTIL_KEY, String(Date.now() + ms));

async function takeOpenSignIn(): Promise<boolean> {
  const until = Number(await keyValue.get(OPEN_UNTIL_KEY));
  await keyValue.remove(OPEN_UNTIL_KEY);
  // A clock that was set back must not keep it open.
  return until > Date.now() && until <= Date.now() + OPEN_MS;
}

const failed = (): string => translate(gemerkteSprache(), "auth.googleFehlgeschlagen");

/** The address without anything that could let someone in. */
const withoutSecrets = (link: string): string => link.replace(/#.*$/s, "").replace(/=[^&]*/g, "=");

function tokensIn(link: string): { access_token: string; refresh_token: string } {
  const { search, hash } = new URL(link);
  const fragment = new URLSearchParams(hash.slice(1));
  const access_token = fragment.get("access_token");
  const refresh_token = fragment.get("refresh_token");
  if (access_token && refresh_token) return { access_token, refresh_token };

  const query = new URLSearchParams(search);
  const reason = query.get("error_description") || query.get("error") || fragment.get("error_description");
  reportGoogleFailure("kein-token", reason || withoutSecrets(link).slice(0, 200), "blatt");
  throw new Error(reason || failed());
}

const textIn = (user: User, ...fields: string[]): string => {
  const found = fields.map((field) => user.user_metadata[field]).find((value) => value);
  return typeof found === "string" ? found.trim() : "";
};

async function adoptPicture(user: User): Promise<void> {
  const picture = textIn(user, "avatar_url", "picture");
  if (!picture) return;
  const profile = backend.from("profiles").select("avatar_url").eq("id", user.id);
  const { data, error } = await profile.maybeSingle<{ avatar_url: string | null }>();
  if (error || data?.avatar_url) return;
  const { uploadAvatar } = await import("@/backend/pictures");
  showAvatar(user.id, await uploadAvatar(picture.replace(/=s\d+(-c)?$/, "=s400-c")));
}

async function adoptSession(link: string): Promise<void> {
  let user: User | null = null;
  await changeAccount(async () => {
    const { data, error } = await backend.auth.setSession(tokensIn(link));
    if (error) throw error;
    user = data.user ?? data.session?.user ?? null;
    await settleName(user, user ? textIn(user, "full_name", "name") : "");
  });
  if (user) await adoptPicture(user).catch(() => undefined);
}

let used: { link: string; adopted: Promise<void> } | null = null;

/** The browser and the system may both bring the same link; it signs in once. */
function signInWith(link: string): Promise<void> {
  if (used?.link !== link) used = { link, adopted: adoptSession(link) };
  return used.adopted;
}

/** False when the person left the browser. */
export async function signInWithGoogle(): Promise<boolean> {
  const { data, error } = await backend.auth.signInWithOAuth({
    provider: "google",
    options: { redirectTo: authReturnUrl(), skipBrowserRedirect: true },
  });
  if (error) throw error;
  if (!data.url) throw new Error(failed());
  await openFor(OPEN_MS);
  const link = await openSignInPage(data.url);
  if (!link) {
    await openFor(LATE_ANSWER_MS);
    return false;
  }
  await keyValue.remove(OPEN_UNTIL_KEY);
  await signInWith(link);
  return true;
}

async function receive(link: string | null): Promise<void> {
  if (!link || !RETURN_LINK.test(link) || !(await takeOpenSignIn())) return;
  await signInWith(link);
}

/** Takes the sign-in that comes back as a link, because the app was closed meanwhile; returns the way to stop. */
export function watchReturnLinks(): () => void {
  const take = (link: string | null): void => void receive(link).catch(() => undefined);
  void launchLink().then(take);
  return onLink(take);
}
