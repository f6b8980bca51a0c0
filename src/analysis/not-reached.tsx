import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { ErrorState } from "@/ui/kit/states";
import { InfoNote } from "@/ui/view-kit/info-note";
import { TextLink } from "@/ui/view-kit/text-link";
import type { AnalysisData, AnalysisFilter } from "./types";

/** Whether there is nothing to count because a source did not answer. What was recorded on the device is not enough. */
export const istNichtErreicht = (
  { nichtErreicht }: Pick<AnalysisData, "nichtErreicht">,
  { weltNichtErreicht, weltPartien }: Pick<AnalysisFilter, "weltNichtErreicht" | "weltPartien">,
): boolean => nichtErreicht || (weltNichtErreicht && weltPartien.every(({ source }) => source === "local"));

/** Above what is known all the same, or in the place of one part of a page. */
export function PartlyReached({ onRetry }: { onRetry: () => unknown }) {
  const t = useT();
  return (
    <View>
      <InfoNote text={t("va.analyse.zustand.fehlerText")} />
      <TextLink label={t("va.analyse.zustand.erneut")} onPress={() => void onRetry()} />
    </View>
  );
}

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
