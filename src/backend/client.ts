import { createClient } from "@supabase/supabase-js";
import { onAppPhase } from "@/platform/app-state";
import { keyValue } from "@/platform/key-value";
import { networkOnline, onNetworkChange } from "@/platform/network";
import { settings } from "@/platform/settings";
import type { Database } from "./database";
import { gemessenerFetch } from "./measure";
import { SESSION_KEY, storedSession } from "./stored-session";

// No screen listens for live changes. Without a transport named here the client refuses to start where the
// platform has no WebSocket.
class NoTransport {}

const ANSWER_WITHIN_MS = 60_000;

const isRenewal = (request: RequestInfo | URL): boolean =>
  String(request).includes("grant_type=refresh_token");

/**
 * A dead connection may stay silent for ever, and one silent request would hold up every later push.
 * `fetch` is looked up on every call, so tests can put another in its place.
 */
async function fetchInTime(request: RequestInfo | URL, options?: RequestInit): Promise<Response> {
  if (options?.signal?.aborted) return fetch(request, options);
  const giveUp = new AbortController();
  const timer = setTimeout(() => giveUp.abort(), ANSWER_WITHIN_MS);
  options?.signal?.addEventListener("abort", () => giveUp.abort());
  try {
    return await fetch(request, { ...options, signal: giveUp.signal });
  } catch (error) {
    // The client repeats a failed read for seven seconds unless it was aborted. That helps on a shaky connection;
    // without any, the screen should hear at once.
    if (await networkOnline()) throw error;
    // Renewals are repeated as long as there is no connection, and the client prints every failure it catches.
    if (isRenewal(request)) return new Response(null, { status: 503 });
    throw Object.assign(new Error("offline"), { name: "AbortError" });
  } finally {
    clearTimeout(timer);
  }
}

/** The client judges a session by the device's clock and by every answer to its renewal. */
async function fetchSession(request: RequestInfo | URL, options?: RequestInit): Promise<Response> {
  const answer = await fetchInTime(request, options);
  // It would take a busy server's answer for a refusal and end the session.
  if (isRenewal(request) && answer.status === 429) return new Response(null, { status: 503 });
  if (!answer.ok || !/\/auth\/v1\/(token|verify)/.test(String(request))) return answer;
  // Without the backend's own time it counts from now, and a wrong clock is as good as a right one.
  const { expires_at: _, ...session } = await answer.json();
  return new Response(JSON.stringify(session), { status: answer.status, headers: answer.headers });
}

/** A token that the backend still takes, after it has refused one; null when there is none. */
async function renewedToken(refused: string | null): Promise<string | null> {
  const session = await storedSession();
  if (!session || !refused) return null;
  if (refused !== `Bearer ${session.access_token}`) return session.access_token;
  return (await backend.auth.refreshSession(session)).data.session?.access_token ?? null;
}

/** Where the device's clock was set back, the backend is the first to notice that a token has run out. */
async function fetchSignedIn(request: RequestInfo | URL, options?: RequestInit): Promise<Response> {
  if (String(request).includes("/auth/v1/")) return fetchSession(request, options);
  const answer = await fetchInTime(request, options);
  if (answer.status !== 401) return answer;
  const headers = new Headers(options?.headers);
  const token = await renewedToken(headers.get("Authorization"));
  if (!token) return answer;
  headers.set("Authorization", `Bearer ${token}`);
  return fetchInTime(request, { ...options, headers });
}

/** The one way to the backend. */
export const backend = createClient<Database>(settings.backendUrl, settings.backendKey, {
  global: { fetch: gemessenerFetch(fetchSignedIn) },
  auth: {
    storageKey: SESSION_KEY,
    storage: { getItem: keyValue.get, setItem: keyValue.set, removeItem: keyValue.remove },
    persistSession: true,
    autoRefreshToken: true,
    detectSessionInUrl: false,
  },
  realtime: { transport: NoTransport as unknown as typeof WebSocket },
});

const renewIfNeeded = backend.auth.getSession.bind(backend.auth);

/**
 * A session that cannot be renewed for want of a connection is still the person's session. Without one the client
 * would send its requests as nobody's, and the empty answers would look like "nothing there".
 */
backend.auth.getSession = async () => {
  if (await networkOnline()) {
    const renewed = await renewIfNeeded();
    if (renewed.data.session) return renewed;
  }
  const session = await storedSession();
  return session ? { data: { session }, error: null } : { data: { session: null }, error: null };
};

onNetworkChange((online) => {
  // For a minute the client repeats a failed renewal's answer. A new connection makes that answer stale.
  if (online) Reflect.set(backend.auth, "lastRefreshFailure", null);
});

onAppPhase((phase) => {
  if (phase === "active") void backend.auth.startAutoRefresh();
  else void backend.auth.stopAutoRefresh();
});
