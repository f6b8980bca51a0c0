import { createClient, processLock } from "@supabase/supabase-js";
import { onAppPhase } from "@/platform/app-state";
import { keyValue } from "@/platform/key-value";
import { settings } from "@/platform/settings";
import { gemessenerFetch } from "./measure";

// No screen listens for live changes. Without a transport named here the client refuses to start where the
// platform has no WebSocket.
class NoTransport {}

/** The one way to the backend. `fetch` is looked up on every call, so tests can put another in its place. */
export const backend = createClient(settings.backendUrl, settings.backendKey, {
  global: { fetch: gemessenerFetch((request, options) => fetch(request, options)) },
  auth: {
    storage: { getItem: keyValue.get, setItem: keyValue.set, removeItem: keyValue.remove },
    persistSession: true,
    autoRefreshToken: true,
    detectSessionInUrl: false,
    lock: processLock,
  },
  realtime: { transport: NoTransport as unknown as typeof WebSocket },
});

onAppPhase((phase) => {
  if (phase === "active") void backend.auth.startAutoRefresh();
  else void backend.auth.stopAutoRefresh();
});
