import type { ReactNode } from "react";
import { View } from "react-native";
import { useIsLate } from "@/common/use-is-late";
import { fmtDateTime } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { lastKnown, PATIENCE_MS, type ReadKey } from "@/loading/last-known";
import { useLoad } from "@/loading/use-load";
import { Screen } from "../kit/screen";
import { LoadingState } from "../kit/states";
import { SectionRow } from "../view-kit/section-header";

export interface LastReadProps<T> {
  title: string;
  /** What it was kept under. */
  of: ReadKey;
  /** Nothing in it may write: what it shows may have changed since. */
  children: (found: T) => ReactNode;
}

/** What the user has read before, and when. Stands below an error, and shows nothing without it. */
export function LastRead<T>({ title, of, children }: LastReadProps<T>) {
  const { t, lang } = useI18n();
  const { data } = useLoad(JSON.stringify(["lastRead", of]), () => lastKnown<T>(of), "once");
  if (!data) return null;
  return (
    <View>
      <SectionRow title={title} count={t("common.asOf", { zeit: fmtDateTime(data.readAt, lang) })} />
      {children(data.found)}
    </View>
  );
}

/** Shows its children below a placeholder that stays for long. */
export function WhenSlow({ children }: { children: ReactNode }) {
  return useIsLate(PATIENCE_MS) ? children : null;
}

const NONE = [] as const;

/** Fills a page that is still loading. `lastRead` joins in when that takes long. */
export function LoadingPage({ label, lastRead }: { label: string; lastRead?: ReactNode }) {
  return (
    <Screen edges={NONE} scroll contentClassName="grow">
      <View className="min-h-[220px] grow">
        <LoadingState label={label} />
      </View>
      {lastRead ? <WhenSlow>{lastRead}</WhenSlow> : null}
    </Screen>
  );
}
