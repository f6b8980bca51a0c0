const CHANNEL = "lobbit-auth";

export const authReturnUrl = (): string => `${window.location.origin}/auth-callback`;

// The rest of the app knows one form of the return address, the one a phone gets.
const asAppLink = (search: string, hash: string): string => `lobbit://auth-callback${search}${hash}`;

/**
 * Opens the sign-in page in a pop-up. The page it returns to hands its address over a channel, because
 * isolated pages lose the link between a pop-up and its opener. Rejects when the browser lets no window open.
 */
export function openSignInPage(url: string): Promise<string | null> {
  const popup = window.open(url, "lobbit-sign-in", "width=480,height=680");
  if (!popup) return Promise.reject(Object.assign(new Error("No pop-up"), { hint: "popupBlocked" }));
  return new Promise((resolve) => {
    const channel = new BroadcastChannel(CHANNEL);
    const finish = (result: string | null) => {
      clearInterval(watch);
      channel.close();
      popup.close();
      resolve(result);
    };
    channel.onmessage = ({ data }) => {
      if (typeof data?.search === "string" && typeof data?.hash === "string") {
        finish(asAppLink(data.search, data.hash));
      }
    };
    const watch = setInterval(() => {
      if (popup.closed) finish(null);
    }, 500);
  });
}

/** Called by the page that the sign-in returns to: passes the answer on and closes the pop-up. */
export function handBackSignIn(): void {
  const { search, hash } = window.location;
  const channel = new BroadcastChannel(CHANNEL);
  channel.postMessage({ search, hash });
  channel.close();
  // The tokens must not stay in the address bar or the history.
  window.history.replaceState(null, "", "/auth-callback");
  setTimeout(() => window.close(), 300);
}
