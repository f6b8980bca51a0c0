/*
 * Shows one stored tournament, found by the id in the route, and lets the user change it. The
 * loaded record and what useCockpit returns are merged into the props of Content, which draws the
 * same events in two passes, first what is open and then what was played. A card never hands back
 * a finished event: it passes a change function up through onPatch, and patchEvent gets it
 * together with the event's id. The cached rows and members of a shared tournament are read
 * alongside the stored record, and fall back to empty lists without a cache.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useRef } from "react";
import type { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useOneAction } from "@/loading/use-one-action";
import { effectiveTournament } from "@/sync/shared-tournaments/shared-results";
import { Button } from "@/ui/kit/button";
import { EmptyState } from "@/ui/kit/states";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { DataScreen } from "@/ui/loading/data-screen";
import { sharePicture } from "@/ui/share-card/share-picture";
import { useSemantik } from "@/ui/theme/theme";
import { AktionenKnopf } from "@/ui/view-kit/actions";
import { SectionRow } from "@/ui/view-kit/section-header";
import { useStillHere } from "@/ui/view-kit/use-still-here";
import { EventCard } from "./event-card";
import type { EventCardProps } from "./event-part";
import { deriveEventState } from "./event-state";
import { OtherMembersEvents } from "./other-members-events";
import { RecordCard } from "./record-card";
import { SharingCard } from "./sharing-card";
import type { StoredTournament } from "./stored-tournament";
import { Toast } from "./toast";
import { TournamentHead } from "./tournament-head";
import { type Cockpit, useCockpit } from "./use-cockpit";
import { useDeletion } from "./use-deletion";

const TOURNAMENTS = "/(tabs)/tournaments";

/** One of the user's own tournaments: what is to be done, what was played, and who takes part. */
export function TournamentCockpit() {
  const { id = "" } = useLocalSearchParams<{ id?: string }>();
  // Nothing of one tournament may reach the next.
  return <OpenedCockpit key={id} id={id} />;
}

function OpenedCockpit({ id }: { id: string }) {
  const t = useT();
  const router = useRouter();
  const cockpit = useCockpit(id);
  const { load, toast } = cockpit;
  // Undefined as long as load.data is empty. The delete entry in the menu then becomes false, so
  // there is nothing to delete by mistake.
  const tournament = load.data?.tournament;
  const isStillHere = useStillHere();
  // Asked when the deletion calls back, not when it was started, since the user may have gone
  // elsewhere in between. The route is replaced rather than pushed, so that going back does not
  // lead to a tournament that is gone.
  const confirmDelete = useDeletion(() => {
    if (isStillHere()) router.replace(TOURNAMENTS);
  });
  return (
    <DataScreen
      keyboard
      keepsOld
      title={t("tournament.title")}
      fallback={TOURNAMENTS}
      load={load}
      scroll={load.data !== null}
      right={
        <AktionenKnopf
          titel={t("tournament.moreActions")}
          accessibilityLabel={t("tournament.moreActions")}
          eintraege={[
            !!tournament && {
              icon: "trash-can-outline",
              label: t("tournament.deleteAction"),
              destructive: true,
              // The entry exists only with a tournament, so the handler can rely on having one.
              onPress: () => void confirmDelete(tournament),
            },
          ]}
        />
      }
      footer={<Toast text={toast} />}
    >
      {(stored) =>
        stored ? (
          <Content {...cockpit} {...stored} />
        ) : (
          <EmptyState
            icon="trophy-broken"
            title={t("tournament.notFound")}
            action={
              <Button variant="dark" label={t("common.back")} onPress={() => router.replace(TOURNAMENTS)} />
            }
          />
        )
      }
    </DataScreen>
  );
}

function Content({ tournament, matches, cache, myId, detached, ...cockpit }: Cockpit & StoredTournament) {
  const t = useT();
  const { busy, run } = useOneAction();
  const picture = useRef<View>(null);
  const sharedRows = cache?.rows ?? [];
  const hasTodo = tournament.events.some(
    (event) => deriveEventState(event, tournament, sharedRows, myId).hasTodo,
  );
  const cards = (part: EventCardProps["part"]) =>
    tournament.events.map((event) => (
      <EventCard
        key={event.id}
        part={part}
        ev={event}
        {...{ tournament, matches, sharedRows, myId }}
        members={cache?.members ?? []}
        onPatch={(change) => cockpit.patchEvent(event.id, change)}
      />
    ));
  return (
    <>
      <TournamentHead ref={picture} {...{ tournament, sharedRows, myId }} />
      {detached ? <DetachedCard /> : null}
      {hasTodo ? <SectionRow title={t("tournament.blockTodo")} /> : null}
      {cards("todo")}
      {cards("record")}
      {tournament.shared && cache ? <OtherMembersEvents cache={cache} myId={myId} /> : null}
      <RecordCard tournament={effectiveTournament(tournament, sharedRows, myId)} matches={matches} />
      <SectionRow title={t("tournament.blockManage")} />
      <SharingCard
        tournament={tournament}
        members={cache?.members ?? []}
        isSignedIn={myId !== null}
        onShared={cockpit.forgetDetached}
      />
      <Button
        variant="outline"
        icon="image-outline"
        label={t("tournament.share")}
        loading={busy !== null}
        onPress={() => void run("picture", () => sharePicture(picture, t))}
      />
    </>
  );
}

/**
 * Has no button of its own. It stays until the cockpit no longer reports the tournament as
 * detached; sharing it again calls forgetDetached through the onShared of SharingCard.
 */
function DetachedCard() {
  const t = useT();
  const { error } = useSemantik();
  return (
    <Card className="gap-1.5">
      <Txt variant="title" style={{ color: error }}>
        {t("shared.detachedTitle")}
      </Txt>
      <Txt variant="caption">{t("shared.detachedBody")}</Txt>
    </Card>
  );
}
