/*
 * Works out which federations the signed-in account is linked to and which one the app shows, and
 * hands both down through a context. A refresh runs at the start, on a change of account, when the
 * app becomes active and, while an answer stays undecided, on a timer. Its result lands in known
 * together with the account it belongs to; the world shown is derived from known and the chosen
 * scope.
 */
import {
  createContext,
  Fragment,
  type ReactNode,
  use,
  useCallback,
  useEffect,
  useRef,
  useState,
} from "react";
import { eigeneKontoId } from "@/backend/account";
import { getMyGltaLink } from "@/federation/glta/link";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { onAppPhase } from "@/platform/app-state";
import type { AppWorld, AppWorldContextValue, WorldAvailability } from "./types";
import { useAuth } from "./use-auth";
import { GUEST, type LinkReaders, loadAvailability, NO_WORLD, resolveAppWorld } from "./world/availability";
import { scopeFuerWelt, weltVon } from "./world/stat-scope";
import { useStatScope } from "./world/use-stat-scope";

export const AppWorldContext = createContext<AppWorldContextValue | null>(null);

/** An answer counts only for an account that is still signed in when it comes: nobody has no links. */
function linksOf(account: string): LinkReaders {
  const ofAccount = async <Row,>(read: () => Promise<Row>): Promise<Row> => {
    const row = await read();
    if ((await eigeneKontoId()) !== account) throw new Error("The session has ended.");
    return row;
  };
  return { oetv: () => ofAccount(getMyOetvLink), glta: () => ofAccount(getMyGltaLink) };
}

/** The same answer again leaves everything as it is that a screen worked out from the one before. */
const keepWorlds = (before: WorldAvailability | undefined, now: WorldAvailability): WorldAvailability =>
  before?.itn === now.itn && before.glta === now.glta ? before : now;

const ASK_AGAIN_MS = 15_000;

interface Known {
  account: string;
  available: WorldAvailability;
  undecided: boolean;
}

export function AppWorldProvider({ children }: { children: ReactNode }) {
  const { ready: sessionReady, session } = useAuth();
  const account = session?.user.id ?? GUEST;
  const { scope, setScope } = useStatScope();
  const [known, setKnown] = useState<Known | null>(null);
  const [hasLooked, setLooked] = useState(false);
  const latestLoad = useRef(0);

  const refresh = useCallback(async () => {
    if (!sessionReady) return;
    // Each call outdates the ones before: if the app returns while load 1 is waiting, load 2
    // starts and the check given to load 1 turns false. The effect's cleanup counts up too, so an
    // old account's load goes stale at once.
    latestLoad.current += 1;
    const load = latestLoad.current;
    await loadAvailability(
      account,
      linksOf(account),
      () => load === latestLoad.current,
      (available, undecided) =>
        setKnown((before) => ({ account, available: keepWorlds(before?.available, available), undecided })),
      () => setLooked(true),
    );
  }, [sessionReady, account]);

  useEffect(() => {
    void refresh();
    const stop = onAppPhase((phase) => {
      if (phase === "active") void refresh();
    });
    return () => {
      latestLoad.current += 1;
      stop();
    };
  }, [refresh]);

  useEffect(() => {
    // Each answer is stored as a new object even if its worlds are kept, so a further undecided
    // one runs this effect again and starts the next 15 seconds.
    if (!known?.undecided) return;
    const timer = setTimeout(() => void refresh(), ASK_AGAIN_MS);
    return () => clearTimeout(timer);
  }, [known, refresh]);

  // After a change of account, known still holds the old one until an answer comes; comparing them
  // keeps its worlds out of the first renders.
  const ready = known?.account === account;
  const available = ready ? known.available : NO_WORLD;
  const undecided = ready && known.undecided;
  const both = available.itn && available.glta;
  const world = resolveAppWorld(weltVon(scope), available);
  const setWorld = (next: AppWorld) => {
    // With a single world or none, asking for the other one does nothing.
    if (both || next === world) setScope(scopeFuerWelt(next, scope.fun));
  };

  return (
    <AppWorldContext value={{ world, available, both, ready, undecided, hasLooked, setWorld, refresh }}>
      {/* No screen keeps anything of the account before. */}
      <Fragment key={account}>{children}</Fragment>
    </AppWorldContext>
  );
}

/** Which federation's data the app shows. */
export function useAppWorld(): AppWorldContextValue {
  const value = use(AppWorldContext);
  if (!value) throw new Error("useAppWorld requires AppWorldProvider");
  return value;
}
