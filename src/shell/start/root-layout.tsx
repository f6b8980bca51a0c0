import { DarkTheme, DefaultTheme, ThemeProvider as NavigationTheme, Stack, usePathname } from "expo-router";
import { StatusBar } from "expo-status-bar";
import { type ReactElement, useEffect, useState } from "react";
import { Platform, View } from "react-native";
import { SafeAreaProvider } from "react-native-safe-area-context";
import { schirmVonPfad, setzeSchirm } from "@/backend/measure";
import { I18nProvider, useI18n } from "@/i18n/provider";
import { GestureRoot } from "@/platform/gesture-root";
import { whenIdle } from "@/platform/idle";
import { hideSplash, holdSplash } from "@/platform/splash";
import { AppWorldProvider, useAppWorld } from "@/session/app-world";
import { useAuth } from "@/session/use-auth";
import { databaseInUse } from "@/store/database";
import { ThemeProvider, useThema } from "@/ui/theme/theme";
import { usePushListeners } from "../push/use-push-listeners";
import { AuthProvider } from "../sign-in/auth-provider";
import { Background } from "./background";
import { ErrorBoundary } from "./error-boundary";
import { MessOverlay } from "./measuring-overlay";
import { ModalFrame } from "./modal-frame";
import { OpenElsewhere } from "./open-elsewhere";
import { useFirstFiles } from "./use-first-files";
import { useProtectedRoute, useRequiredRoute } from "./use-route-guards";
import { useZielFlush } from "./use-target-flush";

holdSplash();

const MODALS = [
  "setup",
  "quick-result",
  "share/[id]",
  "invite/[playerId]",
  "claim",
  "compose",
  "enrich/[id]",
  "season/teilen",
];

/** Where somebody writes. An iPhone closes a modal screen that is pulled down, and the text would be gone. */
const WRITTEN = ["compose", "enrich/[id]"];

export function RootLayout() {
  return (
    <GestureRoot>
      <SafeAreaProvider>
        <ThemeProvider>
          <I18nProvider>
            <AuthProvider>
              <AppWorldProvider>
                <RootNavigator />
              </AppWorldProvider>
            </AuthProvider>
          </I18nProvider>
        </ThemeProvider>
      </SafeAreaProvider>
    </GestureRoot>
  );
}

type Route = { key: string; name: string };

/** What shows behind the screens while one is swiped away. */
function navigationTheme(isLight: boolean, background: string) {
  const theme = isLight ? DefaultTheme : DarkTheme;
  return { ...theme, colors: { ...theme.colors, background } };
}

/** An iPhone shows every screen after a modal one in the same way. */
function isModal({ key }: Route, stack: readonly Route[]): boolean {
  const first = stack.findIndex(({ name }) => MODALS.includes(name));
  return Platform.OS === "ios" && first >= 0 && first <= stack.findIndex((route) => route.key === key);
}

interface GuardedScreenProps {
  name: string;
  isModal: boolean;
  children: ReactElement;
}

/** A screen that the user has to leave at once is not even begun. */
function GuardedScreen({ name, isModal, children }: GuardedScreenProps) {
  const [segment] = name.split("/");
  if (useRequiredRoute(segment)) return <View />;
  return isModal ? <ModalFrame>{children}</ModalFrame> : children;
}

export function RootNavigator() {
  const filesReady = useFirstFiles();
  const { ready: sessionReady } = useAuth();
  // The first picture has the tabs and the header of the world that the device remembers.
  const { hasLooked } = useAppWorld();
  const { ready: languageReady } = useI18n();
  const { bereit: themeReady, thema, glas } = useThema();
  const path = usePathname();
  const [settled, setSettled] = useState(false);
  const [isElsewhere, setElsewhere] = useState(false);
  const ready = sessionReady && hasLooked && languageReady && themeReady && filesReady;

  useProtectedRoute(ready);
  useZielFlush(usePushListeners(), ready);

  useEffect(() => {
    if (!ready) return;
    hideSplash();
    return whenIdle(() => setSettled(true));
  }, [ready]);
  useEffect(() => databaseInUse.subscribe(() => setElsewhere(true)), []);
  useEffect(() => {
    if (ready) setzeSchirm(schirmVonPfad(path));
  }, [ready, path]);

  if (!ready) return null;
  return (
    <>
      <StatusBar style={thema === "hell" ? "dark" : "light"} />
      <NavigationTheme value={navigationTheme(thema === "hell", glas.ground)}>
        <Stack
          // Called as a plain function, which must not use hooks itself.
          screenLayout={({ children, route, navigation }) => (
            <GuardedScreen name={route.name} isModal={isModal(route, navigation.getState().routes)}>
              {children}
            </GuardedScreen>
          )}
          screenOptions={{ headerShown: false, contentStyle: { backgroundColor: glas.ground } }}
          unstable_screenErrorBoundary={ErrorBoundary}
        >
          {/* The first one is where the stack begins when no address says otherwise. */}
          <Stack.Screen name="(tabs)" />
          {MODALS.map((name) => (
            <Stack.Screen
              key={name}
              name={name}
              options={{ presentation: "modal", gestureEnabled: !WRITTEN.includes(name) }}
            />
          ))}
          <Stack.Screen name="live/[id]" options={{ gestureEnabled: false }} />
        </Stack>
      </NavigationTheme>
      {/* The pop-up of a sign-in still has to hand over its answer. */}
      {isElsewhere && path !== "/auth-callback" ? <OpenElsewhere /> : null}
      <MessOverlay />
      {settled ? <Background /> : null}
    </>
  );
}
