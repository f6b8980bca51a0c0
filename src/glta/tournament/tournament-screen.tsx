/*
 * Takes a tournament from the route to its page in stages. GltaTournamentDetail waits for the gate
 * and needs a guid, then OpenedTournament asks whether the user is a member, loads with that
 * answer and shows the page. Membership decides what is read and what is shown. A failed
 * membership check still loads the public part and marks the entries as unread.
 */
import { useLocalSearchParams } from "expo-router";
import type { ReactNode } from "react";
import { View } from "react-native";
import { einParam } from "@/common/route-param";
import { useT } from "@/i18n/provider";
import { useToday } from "@/i18n/use-today";
import { useGltaAccess } from "@/loading/use-glta-access";
import { useLoad } from "@/loading/use-load";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { turnierStatus } from "@/tournaments/page/status";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { GltaGateHint } from "@/ui/loading/glta-gate";
import { LoadingPage } from "@/ui/loading/last-read";
import { LoadError } from "@/ui/loading/load-error";
import { useDrawn } from "@/ui/primitives/use-soon";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { InfoNote } from "@/ui/view-kit/info-note";
import { TextLink } from "@/ui/view-kit/text-link";
import { WeltGesperrt } from "@/ui/world/world-locked";
import { MeldebeginnKarte } from "./entry-opening-card";
import { Events } from "./events";
import { LastReadTournament } from "./last-read-tournament";
import { loadGltaTournament } from "./load-tournament";
import { meineMeldungenGlta } from "./my-entries";
import { TournamentHead } from "./tournament-head";
import { Winners } from "./winner-panel";

const FALLBACK = "/(tabs)/tournaments";

/**
 * The shared shell, so that the title and the way back stay the same through locked, loading,
 * failed and finished states.
 */
function Frame({ scroll, children }: { scroll?: boolean; children: ReactNode }) {
  const t = useT();
  return (
    <DetailScreen
      title={t("va.turnierakte.titel")}
      subtitle={t("va.gemeinsam.kickerGlta")}
      fallback={FALLBACK}
      scroll={scroll}
    >
      {children}
    </DetailScreen>
  );
}

/** One tournament of the GLTA. */
export function GltaTournamentDetail() {
  const params = useLocalSearchParams<Partial<Record<"guid" | "event", string | string[]>>>();
  const gate = useWeltTor("glta");
  // A route parameter can arrive as an array, so both values pass through einParam before use.
  const guid = einParam(params.guid);
  const event = einParam(params.event);
  if (!gate.bereit) {
    return (
      <Frame>
        <WeltGesperrt laedt={!gate.gesperrt} fallback={FALLBACK} />
      </Frame>
    );
  }
  // Checked only after the gate, so a locked world shows its own page even for a link without a
  // guid.
  if (!guid) return <NotFound />;
  // Nothing of one tournament may reach the next, and a link opens the event that it names.
  return <OpenedTournament key={`${guid} ${event}`} guid={guid} event={event} />;
}

function NotFound() {
  const t = useT();
  return (
    <Frame scroll={false}>
      <EmptyState
        tone="neutral"
        icon="trophy-broken"
        title={t("gw.notFoundTitle")}
        body={t("gw.notFoundBody")}
      />
    </Frame>
  );
}

function Loading({ guid }: { guid: string }) {
  const t = useT();
  return (
    <Frame scroll={false}>
      <LoadingPage label={t("gw.detailLoading")} lastRead={<LastReadTournament guid={guid} />} />
    </Frame>
  );
}

interface OpenedTournamentProps {
  guid: string;
  event: string | null;
}

function OpenedTournament({ guid, event }: OpenedTournamentProps) {
  const t = useT();
  const today = useToday();
  const access = useGltaAccess();
  const isAsking = access.status === "loading";
  const isMember = access.status === "granted";
  // The null key holds the load back until membership is settled. isMember belongs in the key
  // because the result depends on it: entries and ownName are read for members only.
  const { data, loading, reload } = useLoad(isAsking ? null : [guid, isMember], () =>
    loadGltaTournament(guid, isMember),
  );
  // Who could not be asked about may well be a player of the tour.
  const isUnknown = access.status === "error";
  // After a failed check the data was loaded as for a non-member. Reloading would repeat that, so
  // the retry has to ask for access again.
  const retry = isUnknown ? access.recheck : reload;
  const isDrawn = useDrawn(data !== undefined);
  // Data that has arrived still waits behind the loading page until useDrawn agrees. Without data,
  // the end of loading leads on to the error page.
  if (isAsking || (data ? !isDrawn : loading)) return <Loading guid={guid} />;
  if (!data) {
    return (
      <Frame>
        <LoadError inline title={t("gw.detailErrorTitle")} body={t("gw.detailErrorBody")} onRetry={retry} />
        <LastReadTournament guid={guid} />
      </Frame>
    );
  }
  const { tournament, events, draws, ownName } = data;
  // With an unknown membership the loader returned an empty map, which would look like a
  // tournament without entries. Null turns it into the error note with a retry instead.
  const entries = isUnknown ? null : data.entries;
  // The load succeeded but found no tournament, which differs from the failed load above: there is
  // nothing to retry.
  if (!tournament) return <NotFound />;
  const status = turnierStatus(tournament.date_from, tournament.date_to, today);
  // Unread entries count as no own entries, so the card about the start of entry appears as well.
  const meldungen = entries ? meineMeldungenGlta(events, entries, ownName) : [];
  return (
    <Frame>
      <TournamentHead tournament={tournament} events={events} status={status} />
      {meldungen.length === 0 ? <MeldebeginnKarte tournament={tournament} /> : null}
      {entries ? null : <Failure text={t("navA.entriesError")} onRetry={retry} />}
      <Events
        data={{ ...data, entries }}
        guid={guid}
        event={event}
        isMember={isMember}
        status={status}
        meldungen={meldungen}
      />
      {isMember && draws.length === 0 && events.length > 0 && status !== "beendet" ? (
        <View className="border-gline-mid border-l-2 pl-3">
          <GTxt variant="vaSub">{t("va.turnierakte.hinweisAuslosung")}</GTxt>
        </View>
      ) : null}
      {isMember ? <Winners data={data} guid={guid} /> : null}
      {isMember || isUnknown ? null : <GltaGateHint />}
    </Frame>
  );
}

/**
 * Used inside a page that is otherwise complete, so one failed part does not replace the rest.
 */
function Failure({ text, onRetry }: { text: string; onRetry: () => void }) {
  const t = useT();
  return (
    <View>
      <InfoNote tone="error" text={text} />
      <TextLink label={t("common.retry")} onPress={onRetry} />
    </View>
  );
}
