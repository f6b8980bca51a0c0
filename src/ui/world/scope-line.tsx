import { dotted } from "@/common/dotted";
import { useT } from "@/i18n/provider";
import type { StatScope } from "@/session/types";
import { aktiveChips, type StatChip, sichtbarerScope, zusammenfassung } from "@/session/world/stat-scope";
import { Txt } from "../kit/text";

const CHIP_TEXTS = { oetv: "stats.srcOetv", glta: "stats.srcGlta", fun: "history.filterFun" } as const;

/** Which sources have matches; one that is missing here may have some. */
type Available = Partial<Record<StatChip, boolean>>;

/** The sources that count, in words; null without any. */
export function useAuswahlWort(scope: StatScope, verfuegbar?: Available): string | null {
  const t = useT();
  const visible = sichtbarerScope(scope, verfuegbar);
  switch (zusammenfassung(visible)) {
    case "leer":
      return null;
    case "alle":
      return t("myResults.all");
    case "verband":
      return t("myResults.federation");
    default:
      return dotted(...aktiveChips(visible).map((chip) => t(CHIP_TEXTS[chip])));
  }
}

export interface ScopeLineProps {
  scope: StatScope;
  verfuegbar?: Available;
  className?: string;
}

/** Says beside a figure which sources it counts. */
export function ScopeLine({ scope, verfuegbar, className }: ScopeLineProps) {
  const t = useT();
  const word = useAuswahlWort(scope, verfuegbar);
  if (!word) return null;
  return (
    <Txt variant="caption" className={className}>
      {t("scope.counts", { v: word })}
    </Txt>
  );
}
