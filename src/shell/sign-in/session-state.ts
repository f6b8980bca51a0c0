import type { Session } from "@supabase/auth-js";
import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { storedSession } from "@/backend/stored-session";
import { newQueue } from "@/common/in-turn";
import { ShownValue } from "@/common/shown";
import { onAppPhase } from "@/platform/app-state";
import { whenIdle } from "@/platform/idle";
import { keyValue } from "@/platform/key-value";
import { showMatchesOf } from "@/store/viewer";

export interface SessionState {
  /** False until what the device keeps has been read. */
  ready: boolean;
  session: Session | null;
  guestName: string | null;
  onboarded: boolean;
  avatarUrl: string | null;
}

export const GUEST_KEY = "lb.guestName";
const ONBOARDED_KEY = "lb.onboarded";

const shown = new ShownValue<SessionState>({
  ready: false,
  session: null,
  guestName: null,
  onboarded: false,
  avatarUrl: null,
});

export const sessionState = shown.current;
export const onSessionState = shown.subscribe;

const accountOf = (session: Session | null): string | null => session?.user.id ?? null;

export function changeSessionState(part: Partial<SessionState>): void {
  const state = { ...sessionState(), ...part };
  if (state.ready) showMatchesOf(accountOf(state.session));
  shown.set(state);
}

async function readWhoIsThere(): Promise<void> {
  const [session, guestName] = await Promise.all([storedSession(), keyValue.get(GUEST_KEY)]);
  const isOther = accountOf(session) !== accountOf(sessionState().session);
  changeSessionState({ session, guestName, ...(isOther && { avatarUrl: null }) });
  if (isOther) whenIdle(() => void refreshAvatar());
}

const inTurn = newQueue();

/**
 * What the device keeps says who is there. The client's events only say that it may have changed: some come before
 * anybody listens, and without a connection the first one knows nobody.
 */
const readSession = (): Promise<void> => inTurn(readWhoIsThere).catch(() => undefined);

/** The app hears of a sign-in or a new name when all of it is done: no screen meets an account half-way to its name. */
export const changeAccount = (work: () => Promise<void>): Promise<void> => inTurn(work).finally(readSession);

async function readStored(): Promise<void> {
  const [onboarded] = await Promise.all([keyValue.get(ONBOARDED_KEY).catch(() => null), readSession()]);
  changeSessionState({ ready: true, onboarded: sessionState().onboarded || onboarded === "1" });
}

/** Reads who uses the app and follows every change; returns the way to stop. */
export function startSession(): () => void {
  void readStored();
  let unsubscribe = () => {};
  // The first screen needs to know who is there, but not the client, which takes a while to read.
  const cancel = whenIdle(() => {
    const { data } = backend.auth.onAuthStateChange(() => void readSession());
    unsubscribe = () => data.subscription.unsubscribe();
  });
  // A browser tells its other tabs of a sign-out before they can read it.
  const stop = onAppPhase(async (phase) => {
    if (phase === "active" && (await eigeneKontoId()) !== accountOf(sessionState().session))
      void readSession();
  });
  return () => {
    cancel();
    unsubscribe();
    stop();
  };
}

interface OwnFace {
  avatar_url: string | null;
  display_name: string | null;
}

/** Shows the profile's picture, and the name where another device has changed it. */
export async function refreshAvatar(): Promise<void> {
  const user = sessionState().session?.user.id;
  if (!user) return;
  try {
    const profile = backend.from("profiles").select("avatar_url, display_name").eq("id", user);
    const { data } = await profile.maybeSingle<OwnFace>();
    showAvatar(user, data?.avatar_url ?? null);
    const { session } = sessionState();
    const isRenamed = data?.display_name && data.display_name !== session?.user.user_metadata.display_name;
    if (!isRenamed || session?.user.id !== user) return;
    // The session carries the name. In turn, or a name that is being written would bring the old session back.
    await changeAccount(async () => void (await backend.auth.refreshSession()));
  } catch {
    // What is shown stays.
  }
}

export function showAvatar(user: string, avatarUrl: string | null): void {
  if (sessionState().session?.user.id === user) changeSessionState({ avatarUrl });
}

export function completeOnboarding(): void {
  changeSessionState({ onboarded: true });
  keyValue.set(ONBOARDED_KEY, "1").catch(() => undefined);
}
