import { onLink, passLink } from "./links.web";

export const authReturnUrl = (): string => `${window.location.origin}/auth-callback`;

/** An isolated page takes a window that shows another address for closed, so this one may well be in use. */
export const LATE_ANSWER_MS = 10 * 60_000;

/**
 * Opens the sign-in page in a pop-up. The page it returns to passes its address on, because isolated pages lose the
 * link between a pop-up and its opener. Rejects when the browser lets no window open.
 */
export function openSignInPage(url: string): Promise<string | null> {
  const popup = window.open(url, "lobbit-sign-in", "width=480,height=680");
  if (!popup) return Promise.reject(Object.assign(new Error("No pop-up"), { hint: "popupBlocked" }));
  return new Promise((resolve) => {
    const finish = (link: string | null) => {
      clearInterval(watch);
      stopListening();
      popup.close();
      resolve(link);
    };
    const stopListening = onLink(finish);
    const watch = setInterval(() => {
      // Whoever is back at this page has left the other one, whatever became of it.
      if (popup.closed && document.hasFocus()) finish(null);
    }, 500);
  });
}

/** Called by the page that the sign-in returns to: passes the answer on and closes the pop-up. */
export function handBackSignIn(): void {
  const { search, hash } = window.location;
  // The rest of the app knows one form of the return address, the one a phone gets.
  passLink(`lobbit://auth-callback${search}${hash}`);
  // The tokens must not stay in the address bar or the history.
  window.history.replaceState(null, "", "/auth-callback");
  setTimeout(() => window.close(), 300);
}
