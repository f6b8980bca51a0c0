/*
 * Shows the state of the service and the open requests above a list of accounts. `useAdminDesk`
 * supplies the data, the `now` used for ages, and the `busy` and `decide` that both request panels
 * share. `Admin` picks between loading, failure and content; `Figures` draws only the loaded
 * content.
 */
import { View } from "react-native";
import { fmtDateTime } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { LoadingState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { LongList } from "@/ui/view-kit/long-list";
import { AccountEntry } from "./account-entry";
import type { AdminCockpitData } from "./cockpit";
import { CaptainRequests, ClubRoleRequests } from "./requests";
import { Counters, FederationWishes, MirrorPanel, PushPanel, WatcherPanel } from "./service-panels";
import { useAdminDesk } from "./use-cockpit";

/** How the running service is doing, and what waits for an administrator. */
export function Admin() {
  const t = useT();
  // `cockpit` has three states: null while loading, "failed", or the data. The string "failed" is
  // truthy, so the content branch has to rule it out explicitly.
  const desk = useAdminDesk();
  return (
    <DetailScreen title={t("admin.titel")} fallback="/profile" scroll={false}>
      {desk.cockpit === null ? <LoadingState label={t("common.loading")} /> : null}
      {desk.cockpit === "failed" ? <LoadError body={t("admin.keinZugang")} onRetry={desk.load} /> : null}
      {desk.cockpit && desk.cockpit !== "failed" ? <Figures {...desk} cockpit={desk.cockpit} /> : null}
    </DetailScreen>
  );
}

/**
 * Replaces the three-state `cockpit` with the loaded data, so `Figures` needs no checks for the
 * other two. `Admin` therefore passes `cockpit` again after spreading `desk`.
 */
type FiguresProps = Omit<ReturnType<typeof useAdminDesk>, "cockpit"> & { cockpit: AdminCockpitData };

/**
 * The panels sit in the list's header, so they scroll away together with the accounts; the
 * screen's own scrolling is switched off for that. Push and mirror panels appear only when their
 * data is there, and the wishes only when there is at least one.
 */
function Figures({ cockpit, antraege, spiegel, vereinsrollen, now, busy, decide }: FiguresProps) {
  const { t, lang } = useI18n();
  const { pushstand, verbandswuensche, konten, summen, stand } = cockpit;
  return (
    <LongList
      data={konten}
      keyOf={(account) => account.id}
      ListHeaderComponent={
        <View className="gap-4 pb-2">
          <WatcherPanel cockpit={cockpit} now={now} />
          {pushstand ? <PushPanel push={pushstand} /> : null}
          <Counters summen={summen} />
          {verbandswuensche?.length ? <FederationWishes wishes={verbandswuensche} /> : null}
          {spiegel ? <MirrorPanel spiegel={spiegel} /> : null}
          <ClubRoleRequests requests={vereinsrollen} busy={busy} decide={decide} />
          <CaptainRequests requests={antraege} busy={busy} decide={decide} />
          <GTxt variant="label">{t("admin.kontenTitel", { n: konten.length })}</GTxt>
        </View>
      }
      ListFooterComponent={
        <GTxt variant="caption" className="pt-4 text-center">
          {t("admin.stand", { v: fmtDateTime(stand, lang) })}
        </GTxt>
      }
    >
      {(account) => <AccountEntry account={account} now={now} />}
    </LongList>
  );
}
