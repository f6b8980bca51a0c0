import {
  type Href,
  useNavigationContainerRef,
  useRouter,
  useSegments,
  useUnstableGlobalHref,
} from "expo-router";
import { useEffect, useRef } from "react";
import { networkOnline } from "@/platform/network";
import { naechsterSchritt } from "@/session/purpose";
import { useAuth } from "@/session/use-auth";
import { sammleVerlorenesFoto } from "@/store/match-photos";
import { syncVerbandInteresse } from "../onboarding/interest-sync";
import { firstScreen } from "../onboarding/setup-done";
import { merkeZiel } from "../push/pending-target";
import { isWorthWaiting, requiredRoute } from "./guard-rules";

type Place = readonly (string | undefined)[];

const isWelcome = ([first, second]: Place): boolean => first === "(auth)" && second === "welcome";

/** Where someone has to go who may not be at a route with this first segment. */
export function useRequiredRoute(segment: string | undefined) {
  const { ready, session, isGuest, onboarded } = useAuth();
  return ready ? requiredRoute({ onboarded, isKnown: !!session || isGuest }, segment) : null;
}

/** What an account is asked once it is in the app; a name only where it can be stored. */
async function nextQuestion(isNameless: boolean): Promise<Href | null> {
  // The app may have been closed before the sign-in came to it.
  if (isNameless && (await networkOnline())) return "/(auth)/name";
  const step = await naechsterSchritt();
  return step && { pathname: step === "oetv" ? "/oetv/link" : "/glta", params: { erster: "1" } };
}

// Whether somebody has used the app since its start. If nobody has, a link has opened what is open. Kept out here, because
// the screens begin anew with another account.
const app = { isUsed: false };

/** Decides where a user may be, and what they are asked first. */
export function useProtectedRoute(navigatorReady: boolean): void {
  const { session, isGuest } = useAuth();
  const account = session?.user.id;
  const isNameless = !session?.user.user_metadata.display_name;
  const router = useRouter();
  const shown = useNavigationContainerRef();
  const place = useSegments() as Place;
  const [first, second] = place;
  const href = useUnstableGlobalHref();
  const required = useRequiredRoute(first);
  const latest = useRef(place);
  const handled = useRef<string | null>(null);
  latest.current = place;

  useEffect(() => void sammleVerlorenesFoto(), []);

  useEffect(() => {
    if (!navigatorReady) return;
    if (required) {
      if (!app.isUsed && isWorthWaiting(first)) merkeZiel(href);
      // No way back leads whoever signs in next to what was open before.
      if (router.canDismiss()) router.dismissAll();
      // Below a link that came during the sign-in lies the sign-in itself, as it was.
      const below = shown.getRootState()?.routes[0]?.state?.routes[0]?.name;
      if (!required.startsWith(`/${below}`)) router.replace(required);
      return;
    }
    app.isUsed = !!account || isGuest;
    if (!account) return;
    if (first === "(tabs)" && handled.current !== account) {
      handled.current = account;
      void syncVerbandInteresse();
      void nextQuestion(isNameless).then((question) => {
        if (question && latest.current[0] === "(tabs)") router.replace(question);
      });
    } else if (isWelcome([first, second])) {
      if (isNameless) router.replace("/(auth)/name");
      else {
        void firstScreen(true).then((screen) => {
          if (isWelcome(latest.current)) router.replace(screen);
        });
      }
    }
  }, [navigatorReady, required, account, isGuest, isNameless, first, second, href, router, shown]);
}
