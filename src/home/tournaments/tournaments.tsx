/*
 * Draws the tournament tab: a title and, once the world is ready, a switch above the chosen list.
 * The chosen view is kept by useWeltZustand, and the switch, the booking hint and a link to the
 * tab all change it through the same setter. A link can also raise a signal number, which is
 * handed to the ITN calendar so that it turns to new tournaments. The header is built here and
 * passed to the view, which places it.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useEffect, useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { AppWorld } from "@/session/types";
import { useAuth } from "@/session/use-auth";
import { useWeltZustand } from "@/session/world/use-world-state";
import { useBookingAttention } from "@/tournaments/use-own-tournaments";
import { Screen } from "@/ui/kit/screen";
import { ActionRow } from "@/ui/view-kit/action-row";
import { PageHeader } from "@/ui/view-kit/page-header";
import { SkelettBalken } from "@/ui/view-kit/skeleton";
import { SegmentsVA } from "@/ui/view-kit/switches";
import { ReiterInhalt } from "@/ui/view-kit/tab-contents";
import { WeltBereit } from "@/ui/world/world-ready";
import { TurniereKalenderGlta } from "./glta-calendar";
import { TurniereKalenderItn } from "./itn-calendar";
import { ListHeader, TurniereSkelett } from "./list-kit";
import { TurniereMeine } from "./my-entries";
import { TurniereGemerkt } from "./saved-tournaments";
import { gueltigeAnsicht, reiterDerWelt, type TournamentTabView, turniereDeeplink } from "./tab-view";

/** The tournaments of the app's world: the calendar, the user's entries and what they saved. */
export function Tournaments() {
  const t = useT();
  // Used as the React key of the content, so signing in, signing out or changing the account
  // discards the local state of all views. It is undefined while nobody is signed in.
  const account = useAuth().session?.user.id;
  return (
    <Screen glass>
      <View className="px-4 pt-2">
        <PageHeader title={t("va.turniere.titel")} />
      </View>
      <WeltBereit fill skelett={<TurniereTabSkelett />}>
        {(welt) => <TurniereInhalt key={account} welt={welt} />}
      </WeltBereit>
    </Screen>
  );
}

function TurniereTabSkelett() {
  return (
    <View className="gap-3 px-4 pt-3">
      <SkelettBalken breite="100%" hoehe={46} />
      <SkelettBalken breite="100%" hoehe={46} />
      <TurniereSkelett />
    </View>
  );
}

/** Follows a link to the tab once; the view is the user's again after that. */
function useDeepLink(setView: (ansicht: TournamentTabView) => void): number {
  const router = useRouter();
  const { view, neu } = useLocalSearchParams<{ view?: string | string[]; neu?: string | string[] }>();
  // A counter and not a flag: two such links in a row take it from 0 to 1 to 2, and each step is a
  // change that the calendar's effect can see.
  const [newSignal, setNewSignal] = useState(0);

  useEffect(() => {
    const link = turniereDeeplink(view, neu);
    if (!link) return;
    setView(link.ansicht);
    if (link.neu) setNewSignal((before) => before + 1);
    // Clearing the parameters runs the effect once more, which then finds no link and stops. It
    // also lets the same link count as a change when it is opened again.
    router.setParams({ view: undefined, neu: undefined });
  }, [view, neu]);
  return newSignal;
}

function TurniereInhalt({ welt }: { welt: AppWorld }) {
  const t = useT();
  const [savedView, setView] = useWeltZustand<TournamentTabView>("turniere.ansicht", "kalender");
  // The stored value is checked before use, so one that is no view of this world shows the
  // calendar.
  const ansicht = gueltigeAnsicht(savedView, welt);
  const newSignal = useDeepLink(setView);
  const isBookingOpen = useBookingAttention();

  // The hint about open bookings appears in one world only, and not in the view that it leads to.
  const kopf = (
    <ListHeader>
      <SegmentsVA
        options={reiterDerWelt(welt).map((value) => ({ value, label: t(`va.turniere.reiter.${value}`) }))}
        value={ansicht}
        onChange={setView}
        accessibilityLabel={t("va.turniere.reiter.label")}
      />
      {isBookingOpen && welt === "glta" && ansicht !== "meine" ? (
        <ActionRow
          icon="alert-circle-outline"
          label={t("va.turniere.meine.einbuchenHinweis")}
          divider={false}
          onPress={() => setView("meine")}
        />
      ) : null}
    </ListHeader>
  );
  // The key mounts the contents anew when the world changes, so nothing local is carried from one
  // world into the other.
  return (
    <ReiterInhalt key={welt} fill value={ansicht}>
      {(reiter) => {
        if (reiter === "meine") return <TurniereMeine welt={welt} kopf={kopf} />;
        if (reiter === "gemerkt") return <TurniereGemerkt welt={welt} kopf={kopf} />;
        if (welt === "glta") return <TurniereKalenderGlta kopf={kopf} />;
        // A calendar that mounts only after the link was followed still gets a signal other than 0
        // and acts on it.
        return <TurniereKalenderItn neuSignal={newSignal} kopf={kopf} />;
      }}
    </ReiterInhalt>
  );
}
