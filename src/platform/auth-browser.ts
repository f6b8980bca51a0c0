import { openAuthSessionAsync } from "expo-web-browser";

/** Where a sign-in page returns to. */
export const authReturnUrl = (): string => "lobbit://auth-callback";

/** How long an answer may still come: some systems report the browser as closed just before they deliver its link. */
export const LATE_ANSWER_MS = 5_000;

/** Opens a sign-in page and resolves with the address it returned to, or null when it was closed. */
export async function openSignInPage(url: string): Promise<string | null> {
  const result = await openAuthSessionAsync(url, authReturnUrl());
  return result.type === "success" ? result.url : null;
}

/** On a phone the system itself hands the address back. */
export const handBackSignIn = (): void => undefined;
