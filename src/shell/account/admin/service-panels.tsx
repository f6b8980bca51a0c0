/*
 * Draws the state of the service's jobs, the counters and the federations that users wish for. The
 * panels hold no state: they receive loaded data, choose a health and hand title and lines to the
 * shared status panel. The wording of pushes and import runs and the stall rule come from the
 * cockpit helpers, so the panels add little beyond the choice of health and the fallbacks for
 * missing values.
 */
import { View } from "react-native";
import type { MirrorStatus } from "@/championship/league/mirror-status";
import { fmtDateTime, fmtTime } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { istVerbandKey, verband } from "@/session/federations";
import { GTxt } from "@/ui/glass/glass-text";
import { Spoken } from "@/ui/primitives/spoken";
import {
  type AdminCockpitData,
  COUNTERS,
  type PushStatus,
  pushText,
  runText,
  waechterSteht,
} from "./cockpit";
import { StatusPanel } from "./status-panel";

/**
 * Hours up to which the last import counts as good, the limit included.
 */
const FRESH_HOURS = 30;
const SHOWN_RUNS = 3;

/**
 * `now` comes from the caller, so the verdict changes with a new render and not by the passing of
 * time alone.
 */
export function WatcherPanel({ cockpit, now }: { cockpit: AdminCockpitData; now: number }) {
  const t = useT();
  const isStalled = waechterSteht(cockpit, now);
  // The empty object lets the destructuring work when there is no watcher; both values are then
  // undefined and the line says that it has not reported.
  const { zuletzt, lauf } = cockpit.waechter ?? {};
  return (
    <StatusPanel
      health={isStalled ? "unknown" : "good"}
      title={t(isStalled ? "admin.waechterSteht" : "admin.waechterLaeuft")}
      lines={[
        zuletzt ? t("admin.waechterZuletzt", { v: fmtTime(zuletzt), l: lauf ?? "" }) : t("admin.waechterNie"),
      ]}
    />
  );
}

export function PushPanel({ push }: { push: PushStatus }) {
  const t = useT();
  // Failures outweigh successes: 5 ok and 1 failed gives "bad". With neither, nothing is known
  // yet.
  return (
    <StatusPanel
      health={push.fehler ? "bad" : push.ok ? "good" : "unknown"}
      title={t("admin.pushTitel", { n: push.geraete, ok: push.ok })}
      lines={[pushText(push, t)]}
    />
  );
}

export function MirrorPanel({ spiegel }: { spiegel: MirrorStatus }) {
  const { t, lang } = useI18n();
  // The age is rounded for the text but compared unrounded: 30.4 hours reads as 30 and is already
  // "unknown". A null age reads as 0 and is "unknown" too.
  const { zuletzt, stunden_her, laeufe } = spiegel;
  const last = zuletzt
    ? t("admin.spiegelZuletzt", { v: fmtDateTime(zuletzt, lang), n: Math.round(stunden_her ?? 0) })
    : t("admin.spiegelNie");
  return (
    <StatusPanel
      health={stunden_her !== null && stunden_her <= FRESH_HOURS ? "good" : "unknown"}
      title={t("admin.spiegel")}
      lines={[last, ...laeufe.slice(0, SHOWN_RUNS).map((run) => runText(run, t, lang))]}
    />
  );
}

export function Counters({ summen }: { summen: AdminCockpitData["summen"] }) {
  const t = useT();
  return (
    <View className="flex-row flex-wrap gap-2">
      {COUNTERS.map(([key, label]) => {
        // A counter that the backend did not send shows 0.
        const count = String(summen[key] ?? 0);
        return (
          <Spoken
            key={key}
            label={`${count} ${t(label)}`}
            className="min-w-[30%] flex-1 rounded-gact border border-gline-quiet bg-gpanel-quiet p-3"
          >
            <GTxt variant="stat">{count}</GTxt>
            <GTxt variant="vaMeta">{t(label)}</GTxt>
          </Spoken>
        );
      })}
    </View>
  );
}

export function FederationWishes({ wishes }: { wishes: { verband: string; n: number }[] }) {
  const t = useT();
  return (
    <View className="gap-2">
      <GTxt variant="label">{t("admin.verbandswuensche")}</GTxt>
      {wishes.map(({ verband: key, n }) => {
        // The field is renamed to `key` because `verband` is the lookup function here. A key that
        // is not known is shown as it is, without a flag.
        const known = istVerbandKey(key) ? verband(key) : undefined;
        return (
          <View key={key} className="flex-row items-center gap-2">
            {known ? <GTxt>{known.flagge}</GTxt> : null}
            <GTxt variant="vaRow" className="min-w-0 flex-1">
              {known?.name ?? key}
            </GTxt>
            <GTxt variant="vaValue">{n}</GTxt>
          </View>
        );
      })}
    </View>
  );
}
