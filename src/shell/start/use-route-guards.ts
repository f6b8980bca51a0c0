import { useRouter, useSegments } from "expo-router";
import { useEffect, useRef } from "react";
import { naechsterSchritt } from "@/session/purpose";
import { useAuth } from "@/session/use-auth";
import { sammleVerlorenesFoto } from "@/store/match-photos";
import { syncVerbandInteresse } from "../onboarding/interest-sync";
import { firstScreen } from "../onboarding/setup-done";
import { NO_NAME } from "../sign-in/names";
import { requiredRoute } from "./guard-rules";

type Place = readonly (string | undefined)[];

const isWelcome = ([first, second]: Place): boolean => first === "(auth)" && second === "welcome";

/** The route that someone has to be sent to first, while they are not there. */
export function useRequiredRoute() {
  const { ready, session, isGuest, onboarded } = useAuth();
  const [segment] = useSegments() as Place;
  return ready ? requiredRoute({ onboarded, isKnown: !!session || isGuest }, segment) : null;
}

/** Decides where a user may be, and what they are asked first. */
export function useProtectedRoute(navigatorReady: boolean): void {
  const { session, displayName } = useAuth();
  const account = session?.user.id;
  const isNameless = displayName === NO_NAME;
  const router = useRouter();
  const place = useSegments() as Place;
  const [first, second] = place;
  const required = useRequiredRoute();
  const latest = useRef(place);
  const handled = useRef<string | null>(null);
  latest.current = place;

  useEffect(() => void sammleVerlorenesFoto(), []);

  useEffect(() => {
    if (!navigatorReady) return;
    if (required) {
      // No way back leads whoever signs in next to what was open before.
      if (router.canDismiss()) router.dismissAll();
      router.replace(required);
      return;
    }
    if (!account) return;
    if (first === "(tabs)" && handled.current !== account) {
      handled.current = account;
      void syncVerbandInteresse();
      void naechsterSchritt().then((step) => {
        if (!step || latest.current[0] !== "(tabs)") return;
        router.replace({ pathname: step === "oetv" ? "/oetv/link" : "/glta", params: { erster: "1" } });
      });
    } else if (isWelcome([first, second])) {
      if (isNameless) router.replace("/(auth)/name");
      else {
        void firstScreen(true).then((screen) => {
          if (isWelcome(latest.current)) router.replace(screen);
        });
      }
    }
  }, [navigatorReady, required, account, isNameless, first, second, router]);
}
