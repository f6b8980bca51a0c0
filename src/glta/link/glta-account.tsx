/*
 * Builds the screen on which the user links to a GLTA player, with the booked tournaments where
 * that feature is on and links into the tour below. It also serves as a step of the first setup,
 * told by the `erster` parameter, and then gets a button at the foot and its own way back. The
 * link parameters are handed to the panel as starting values.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useT } from "@/i18n/provider";
import { useToday } from "@/i18n/use-today";
import { useAppWorld } from "@/session/app-world";
import { featureAktiv } from "@/session/prefs";
import { schrittErledigt } from "@/session/purpose";
import { gltaKalenderZiel } from "@/session/world/world-access";
import { Button } from "@/ui/kit/button";
import { ActionRow } from "@/ui/view-kit/action-row";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { ListCard } from "@/ui/view-kit/list-card";
import { BookedTournaments } from "./booked-tournaments";
import { LinkPanel } from "./link-panel";

/**
 * These come from the route as text, so any value of `erster` that is not empty turns on the setup
 * step.
 */
type Params = { linkName?: string; linkMemberId?: string; erster?: string };

/** Who the user is on the GLTA tour. */
export function GltaAccount() {
  const t = useT();
  const router = useRouter();
  const { available } = useAppWorld();
  const { linkName, linkMemberId, erster } = useLocalSearchParams<Params>();

  // A failure to note the step is swallowed, so it cannot hold the user on this screen. `replace`
  // takes the screen out of the history, so going back does not return to it.
  const endFirstStep = async () => {
    await schrittErledigt("glta").catch(() => undefined);
    router.replace("/(tabs)");
  };

  // During setup the back action and the button do the same, so either way the step is noted. The
  // button's label depends on whether the GLTA world is available yet.
  return (
    <DetailScreen
      keyboard
      title={t("glta.title")}
      onBack={erster ? () => void endFirstStep() : undefined}
      footer={
        erster ? (
          <Button
            variant="ghost"
            label={t(available.glta ? "common.next" : "glta.deferredPromptLater")}
            onPress={() => void endFirstStep()}
          />
        ) : null
      }
    >
      <LinkPanel initialName={linkName} initialMemberId={linkMemberId} />
      {featureAktiv("eigeneTurniere") ? <BookedTournaments /> : null}
      <TourLinks />
    </DetailScreen>
  );
}

function TourLinks() {
  const t = useT();
  const router = useRouter();
  const { setWorld } = useAppWorld();
  // The year is the first four characters of today's date, kept as text for both the route and the
  // title.
  const jahr = useToday().slice(0, 4);
  return (
    <ListCard>
      <ActionRow
        icon="earth"
        label={t("glta.worldTourLink")}
        onPress={() => {
          // The app's world is switched first and the calendar opened after that; the season link
          // below leaves the world as it is.
          setWorld("glta");
          router.push(gltaKalenderZiel());
        }}
      />
      <ActionRow
        icon="calendar-star"
        label={t("gltaSaison.titel", { jahr })}
        caption={t("gltaSaison.einstiegHint")}
        onPress={() => router.push({ pathname: "/glta-season/[jahr]", params: { jahr } })}
      />
    </ListCard>
  );
}
