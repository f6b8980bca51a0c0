import { useEffect, useState } from "react";
import { useT } from "@/i18n/provider";
import { networkOnline, onNetworkChange, wasOnline } from "@/platform/network";
import { ErrorState } from "../kit/states";

export interface LoadErrorProps {
  title?: string;
  body?: string;
  onRetry: () => unknown;
  /** Within a list or a tab, not alone on the screen. */
  inline?: boolean;
}

/** Says that something could not be loaded, with a way to try again. */
export function LoadError({ title, body, onRetry, inline }: LoadErrorProps) {
  const t = useT();
  const reason = useIsOnline() ? body : t("common.offline");
  return (
    <ErrorState
      title={title ?? t("common.errorTitle")}
      body={reason ?? t("common.errorBody")}
      retryLabel={t("common.retry")}
      onRetry={() => void onRetry()}
      inline={inline}
    />
  );
}

function useIsOnline(): boolean {
  const [isOnline, setOnline] = useState(wasOnline);
  useEffect(() => {
    void networkOnline().then(setOnline);
    return onNetworkChange(setOnline);
  }, []);
  return isOnline;
}
