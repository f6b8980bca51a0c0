import { useT } from "@/i18n/provider";
import { ErrorState } from "@/ui/kit/states";
import type { AnalysisData, AnalysisFilter } from "./types";

/** Whether there is nothing to count because a source did not answer. What was recorded on the device is not enough. */
export const istNichtErreicht = (
  { nichtErreicht }: Pick<AnalysisData, "nichtErreicht">,
  { weltNichtErreicht, weltPartien }: Pick<AnalysisFilter, "weltNichtErreicht" | "weltPartien">,
): boolean => nichtErreicht || (weltNichtErreicht && weltPartien.every(({ source }) => source === "local"));

export function NotReached({ onRetry }: { onRetry: () => void }) {
  const t = useT();
  return (
    <ErrorState
      inline
      title={t("va.analyse.zustand.fehlerTitel")}
      body={t("va.analyse.zustand.fehlerText")}
      retryLabel={t("va.analyse.zustand.erneut")}
      onRetry={onRetry}
    />
  );
}
