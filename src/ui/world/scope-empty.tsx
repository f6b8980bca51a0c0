import { useT } from "@/i18n/provider";
import { EmptyState, type EmptyStateProps } from "../kit/states";

/** Stands in place of figures when no source of matches is chosen that has any. */
export function ScopeEmpty({ inline = true, onCard }: Pick<EmptyStateProps, "inline" | "onCard">) {
  const t = useT();
  return (
    <EmptyState
      inline={inline}
      onCard={onCard}
      tone="neutral"
      icon="filter-remove-outline"
      title={t("scope.emptyTitle")}
      body={t("scope.emptyBody")}
    />
  );
}
