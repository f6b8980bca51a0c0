/*
 * Builds the user's ÖTV screen from two separate loads, the official record and the tournaments.
 * Each block receives its own load and shows its own waiting or failed state, so one can appear
 * without the other. Only when both have failed with nothing to show does a single error replace
 * the blocks, and its retry reloads through the same function as pulling down.
 */
import { useRouter } from "expo-router";
import { useT } from "@/i18n/provider";
import { alleWidgetsNeuLaden } from "@/loading/use-focus-reload";
import { useLoad } from "@/loading/use-load";
import { useAppWorld } from "@/session/app-world";
import { verbandsSchluessel } from "@/session/world/availability";
import { oetvKalenderZiel } from "@/session/world/world-access";
import { LoadError } from "@/ui/loading/load-error";
import { useZiehen } from "@/ui/loading/use-ziehen";
import { ActionRow } from "@/ui/view-kit/action-row";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { ListCard } from "@/ui/view-kit/list-card";
import { loadOfficialRecord } from "./load-official";
import { loadMyTournaments } from "./my-entries";
import { MyTournamentsBlock } from "./my-tournaments";
import { OetvBlock } from "./official-block";
import { ItnAusblickBlock } from "./outlook-block";

/** Everything that the ÖTV has to do with the user. */
export function MyOetv() {
  const t = useT();
  const { available, ready } = useAppWorld();
  const pull = useZiehen(alleWidgetsNeuLaden);
  // Another link is another player.
  const keyOf = (what: string) => (ready ? [what, available.itn] : null);
  // There is no key until the app world is ready. After that available.itn is part of it, so a
  // change there asks for new data.
  const official = useLoad(keyOf("official"), loadOfficialRecord);
  const tournaments = useLoad(keyOf("tournaments"), loadMyTournaments);
  // Data from an earlier load keeps the blocks on screen even if a later one fails. A null record
  // means an unlinked account and counts as loaded, which is why the comparison is with undefined.
  const isUnreachable = [official, tournaments].every(({ data, failed }) => failed && data === undefined);
  // What stands above would push it away from under the finger.
  const isOpen = !ready || [official, tournaments].some(({ data, failed }) => !failed && data === undefined);
  return (
    <DetailScreen title={t("oetv.myTitle")} fallback="/(tabs)" refreshControl={pull}>
      {isUnreachable ? (
        <LoadError inline onRetry={alleWidgetsNeuLaden} />
      ) : (
        <>
          <OetvBlock official={official} />
          <ItnAusblickBlock />
          <MyTournamentsBlock {...tournaments} />
        </>
      )}
      {isOpen ? null : <Onward />}
    </DetailScreen>
  );
}

/**
 * Leads on to the tour statistics and the calendar. It is rendered once neither load is still
 * waiting for its first answer, also below the error.
 */
function Onward() {
  const t = useT();
  const router = useRouter();
  const { available } = useAppWorld();
  return (
    <ListCard>
      <ActionRow
        label={t("tourStats.title")}
        caption={t(verbandsSchluessel("tourStats.caption", available))}
        onPress={() => router.push("/tour-stats")}
      />
      <ActionRow
        label={t("oetv.calendar")}
        caption={t("oetv.calendarCaption")}
        onPress={() => router.push(oetvKalenderZiel())}
      />
    </ListCard>
  );
}
