import { useT } from "@/i18n/provider";
import { ErrorState } from "@/ui/kit/states";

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
  return (
    <ErrorState
      title={title ?? t("common.errorTitle")}
      body={body ?? t("common.errorBody")}
      retryLabel={t("common.retry")}
      onRetry={() => void onRetry()}
      inline={inline}
    />
  );
}
