import { AuthClient, type Session } from "@supabase/auth-js";
import { PostgrestClient } from "@supabase/postgrest-js";
import { onAppPhase } from "@/platform/app-state";
import { keyValue } from "@/platform/key-value";
import { networkOnline, onNetworkChange } from "@/platform/network";
import { settings } from "@/platform/settings";
import type { Database } from "./database";
import { inTime } from "./in-time";
import { gemessenerFetch } from "./measure";
import { SESSION_KEY, storedSession } from "./stored-session";

const ANSWER_WITHIN_MS = 60_000;
/** From its beginning on: a long one takes its time on a slow connection. */
const WHOLE_ANSWER_WITHIN_MS = 180_000;

const isRenewal = (request: RequestInfo | URL): boolean =>
  String(request).includes("grant_type=refresh_token");

/**
 * A dead connection may stay silent for ever, also in the middle of an answer, and one silent request would hold up
 * every later push.
 * `fetch` is looked up on every call, so tests can put another in its place.
 */
async function fetchInTime(request: RequestInfo | URL, options?: RequestInit): Promise<Response> {
  if (options?.signal?.aborted) return fetch(request, options);
  const giveUp = new AbortController();
  const timer = setTimeout(() => giveUp.abort(), ANSWER_WITHIN_MS);
  options?.signal?.addEventListener("abort", () => giveUp.abort());
  try {
    const answer = await fetch(request, { ...options, signal: giveUp.signal });
    // Whoever reads it waits for its end. Giving up an answer that is all there changes nothing.
    setTimeout(() => giveUp.abort(), WHOLE_ANSWER_WITHIN_MS);
    return answer;
  } catch (error) {
    // The client repeats a renewal either way, but prints every failure that it catches.
    if (isRenewal(request)) return new Response(null, { status: 503 });
    // It repeats a failed read for seven seconds unless it was aborted. That helps on a shaky connection; without any,
    // or after a minute of silence, the screen should hear at once. Phones have no name for being aborted.
    if (!giveUp.signal.aborted && (await networkOnline())) throw error;
    throw Object.assign(new Error("offline"), { name: "AbortError" });
  } finally {
    clearTimeout(timer);
  }
}

const send = gemessenerFetch(fetchInTime);

async function isStillStored(headers: RequestInit["headers"]): Promise<boolean> {
  const session = await storedSession();
  return new Headers(headers).get("Authorization") === `Bearer ${session?.access_token}`;
}

/** The client judges a session by the device's clock and by every answer to its renewal. */
async function fetchSession(request: RequestInfo | URL, options?: RequestInit): Promise<Response> {
  const answer = await send(request, options);
  // It would take a busy server's answer for a refusal and end the session.
  if (isRenewal(request) && answer.status === 429) return new Response(null, { status: 503 });
  // With the answer to a new name it stores the session that it asked with, also after a sign-out.
  if (options?.method === "PUT" && !(await isStillStored(options.headers))) {
    return new Response(null, { status: 503 });
  }
  if (!answer.ok || !/\/auth\/v1\/(token|verify)/.test(String(request))) return answer;
  // Without the backend's own time it counts from now, and a wrong clock is as good as a right one.
  const { expires_at: _, ...session } = await answer.json();
  return new Response(JSON.stringify(session), { status: answer.status, headers: answer.headers });
}

const { backendUrl, backendKey } = settings;

const auth = new AuthClient({
  url: `${backendUrl}/auth/v1`,
  headers: { apikey: backendKey, Authorization: `Bearer ${backendKey}` },
  fetch: fetchSession,
  storageKey: SESSION_KEY,
  storage: { getItem: keyValue.get, setItem: keyValue.set, removeItem: keyValue.remove },
  detectSessionInUrl: false,
});

const renewIfNeeded = auth.getSession.bind(auth);

const RENEWED_WITHIN_MS = 4_000;
/** A renewal takes longer. Whoever asks meanwhile does not wait anew. */
let isRenewalLate = false;

/**
 * A session that cannot be renewed for want of a connection, or not soon, is still the person's session. Without one the
 * client would send its requests as nobody's, and the empty answers would look like "nothing there".
 */
auth.getSession = async () => {
  if (!isRenewalLate && (await networkOnline())) {
    const renewal = renewIfNeeded();
    const renewed = await inTime(renewal, RENEWED_WITHIN_MS);
    if (renewed?.data.session) return renewed;
    if (!renewed) {
      isRenewalLate = true;
      const end = () => {
        isRenewalLate = false;
      };
      renewal.then(end, end);
    }
  }
  const session = await storedSession();
  return session ? { data: { session }, error: null } : { data: { session: null }, error: null };
};

/** A token of the same account that the backend still takes, after it has refused one; null when there is none. */
async function renewedToken(refused: Session): Promise<string | null> {
  // A renewal may be under way, and its refresh token must not be used a second time.
  let { session } = (await renewIfNeeded()).data;
  // Where the device's clock was set back, the backend is the first to notice that a token has run out.
  if (session?.access_token === refused.access_token) session = (await auth.refreshSession()).data.session;
  return session?.user.id === refused.user.id ? session.access_token : null;
}

/** The storage answers a token that has run out with 400, as it does much else. */
const isRefusal = ({ status }: Response, { expires_at = 0 }: Session): boolean =>
  status === 401 || (status === 400 && expires_at * 1000 < Date.now());

/** Asks as whoever is signed in. Nobody's requests carry the app's key in place of a token. */
async function fetchAsAccount(request: RequestInfo | URL, options?: RequestInit): Promise<Response> {
  const headers = new Headers(options?.headers);
  headers.set("apikey", backendKey);
  const sendWith = (token: string) => {
    headers.set("Authorization", `Bearer ${token}`);
    return send(request, { ...options, headers });
  };
  const { session } = (await auth.getSession()).data;
  const answer = await sendWith(session?.access_token ?? backendKey);
  const renewed = session && isRefusal(answer, session) ? await renewedToken(session) : null;
  return renewed ? sendWith(renewed) : answer;
}

const signedIn = async (): Promise<string | undefined> => (await storedSession())?.user.id;

const REPEATED_AFTER_MS = [1_000, 2_000, 4_000];

const prefers = ({ headers }: RequestInit, wish: string): boolean =>
  !!new Headers(headers).get("Prefer")?.includes(wish);

/** Whether it is all the same if a write arrives twice. A plain insert would add another row. */
function mayArriveTwice(request: RequestInfo | URL, options: RequestInit): boolean {
  if (options.method !== "POST") return options.method === "PATCH" || options.method === "DELETE";
  return String(request).includes("/rpc/") || prefers(options, "resolution=");
}

/**
 * On a shaky connection a write may have been carried out although no answer came. It is sent again as often as the
 * client itself repeats a read, but never as somebody else.
 */
async function fetchTables(request: RequestInfo | URL, options: RequestInit = {}): Promise<Response> {
  if (tables.retry === false || !mayArriveTwice(request, options)) return fetchAsAccount(request, options);
  const author = await signedIn();
  for (const pause of REPEATED_AFTER_MS) {
    try {
      return await fetchAsAccount(request, options);
    } catch (error) {
      // Without a connection nothing has arrived, and whoever tapped shall hear of it at once.
      if ((error as Error).name === "AbortError" || !(await networkOnline())) throw error;
      await new Promise((resolve) => setTimeout(resolve, pause));
      if ((await signedIn()) !== author) throw error;
    }
  }
  return fetchAsAccount(request, options);
}

/**
 * On Android an answer that breaks off seems to have come to its end. The client takes an empty one for "nothing
 * there", although whoever asks for rows hears at least that there are none.
 */
async function fetchRows(request: RequestInfo | URL, options: RequestInit = {}): Promise<Response> {
  const answer = await fetchTables(request, options);
  const asksForRows =
    options.method === "GET" ||
    String(request).includes("/rpc/") ||
    prefers(options, "return=representation");
  if (!answer.ok || answer.status === 204 || !asksForRows) return answer;
  const readText = answer.text.bind(answer);
  answer.text = async () => {
    const text = await readText();
    if (text === "") throw new TypeError("fetch failed: the answer broke off");
    return text;
  };
  return answer;
}

const tables = new PostgrestClient<Database>(`${backendUrl}/rest/v1`, {
  schema: "public",
  fetch: fetchRows,
});

/** The one way to the backend: tables, procedures and who is signed in. */
export const backend = Object.assign(tables, { auth });

/** The same for its storage and functions. What they refuse fails with the `status` of the answer. */
export async function askService(path: string, options: RequestInit): Promise<Response> {
  const answer = await fetchAsAccount(`${backendUrl}/${path}`, options);
  if (answer.ok) return answer;
  throw Object.assign(new Error(`${path}: ${answer.status}`), { status: answer.status });
}

onNetworkChange((online) => {
  // For a minute the client repeats a failed renewal's answer. A new connection makes that answer stale.
  if (online) Reflect.set(auth, "lastRefreshFailure", null);
});

onAppPhase((phase) => {
  if (phase === "active") void auth.startAutoRefresh();
  else void auth.stopAutoRefresh();
});
