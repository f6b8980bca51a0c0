/*
 * Draws the head of a tab screen: kicker, title and world switch on the left, bell or action and
 * the account button on the right. It also has the account's worlds read again when a screen gains
 * the focus. The record of the last reading lives at module level, so it outlasts a single header
 * and a change of tab does not by itself cause another request.
 */
import { useFocusEffect, useRouter } from "expo-router";
import { type ReactNode, useCallback } from "react";
import { View } from "react-native";
import { sollNeuLaden } from "@/backend/reload";
import { useT } from "@/i18n/provider";
import { useAppWorld } from "@/session/app-world";
import type { AppWorld } from "@/session/types";
import { useAuth } from "@/session/use-auth";
import { GTxt } from "@/ui/glass/glass-text";
import { Avatar } from "@/ui/kit/avatar";
import { FitText } from "@/ui/primitives/fit-text";
import { Touchable } from "@/ui/primitives/touchable";
import { InboxBell } from "./inbox-bell";
import { KompaktSchalter } from "./switches";

/** When the account's worlds were last looked at, for all tab screens together. */
const lastRefresh: { zuletzt: number | null; quelle: unknown } = { zuletzt: null, quelle: null };

/**
 * `useFocusEffect` runs its callback on focus, and again when the callback changes on a focused
 * screen. `useCallback` therefore keeps it stable across renders, and a new `refresh` is checked
 * without waiting for the next focus.
 */
function useWorldRefresh(refresh: () => Promise<void>): void {
  useFocusEffect(
    useCallback(() => {
      const jetzt = Date.now();
      // Another account brings another function, and its worlds are wanted at once.
      if (!sollNeuLaden(lastRefresh.zuletzt, jetzt, lastRefresh.quelle !== refresh)) return;
      // Time and source are noted before the request starts, so another header that gains the
      // focus meanwhile already finds them.
      lastRefresh.zuletzt = jetzt;
      lastRefresh.quelle = refresh;
      // Not returned, because an effect may hand back only a cleanup function, not a promise.
      void refresh();
    }, [refresh]),
  );
}

export interface PageHeaderProps {
  title: string;
  /** Takes the bell's place. */
  action?: ReactNode;
  /** For a screen that belongs to one world; it has no world switch. */
  welt?: AppWorld;
  /**
   * Replaces the world's name. Only null and undefined fall back to that name; an empty string
   * leaves the line out.
   */
  kicker?: string;
  children?: ReactNode;
}

/** The head of the main tab screens. */
export function PageHeader({ title, action, welt, kicker, children }: PageHeaderProps) {
  const t = useT();
  const { world, available, ready, refresh } = useAppWorld();
  useWorldRefresh(refresh);

  // A fixed `welt` goes before the chosen world: with "glta" given and "itn" chosen, the kicker
  // names the former.
  const gezeigt = welt ?? world;
  const worldName = t(gezeigt === "glta" ? "va.gemeinsam.kickerGlta" : "va.gemeinsam.kickerItn");
  // The world's name waits until the worlds are ready and the shown one is available, while a
  // given `kicker` appears at once.
  const oben = kicker ?? (ready && available[gezeigt] ? worldName : null);
  return (
    <View className="flex-row items-start justify-between gap-3">
      <View className="min-w-0 flex-1">
        {oben ? (
          <GTxt variant="vaKicker" className="tracking-[0.6px]" numberOfLines={1}>
            {oben}
          </GTxt>
        ) : null}
        <FitText variant="vaTitle" className="tracking-[-1px]" accessibilityRole="header" aria-level={1}>
          {title}
        </FitText>
        {welt ? null : <WorldSwitch />}
        {children}
      </View>
      <View className="flex-row items-center gap-2">
        {action ?? <InboxBell />}
        <Konto />
      </View>
    </View>
  );
}

/**
 * Keeps its place at the right end even when `action` replaces the bell.
 */
function Konto() {
  const t = useT();
  const router = useRouter();
  const { displayName, avatarUrl } = useAuth();
  return (
    <Touchable
      className="rounded-full"
      slop={4}
      accessibilityLabel={t("va.gemeinsam.kontoOeffnen")}
      onPress={() => router.push("/profile")}
    >
      <Avatar name={displayName} uri={avatarUrl} size={40} initialenAnzahl={2} />
    </Touchable>
  );
}

/** Changes between the two worlds; an account with one of them has nothing to change. */
export function WorldSwitch() {
  const t = useT();
  const { world, both, ready, setWorld } = useAppWorld();
  if (!ready || !both) return null;
  return (
    <KompaktSchalter<AppWorld>
      options={[
        { value: "itn", label: t("va.gemeinsam.welt.itn") },
        { value: "glta", label: t("va.gemeinsam.welt.glta") },
      ]}
      value={world}
      onChange={setWorld}
      accessibilityLabel={t("va.gemeinsam.welt.wechseln")}
    />
  );
}
