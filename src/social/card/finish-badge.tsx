import { useT } from "@/i18n/provider";
import { Chip } from "@/ui/kit/chip";

/** How far the match took its player in a tournament. */
export function FinishBadge({ finish }: { finish: "winner" | "finalist" }) {
  const t = useT();
  return finish === "winner" ? (
    <Chip tone="gold" icon="trophy" label={t("finish.winner")} accessibilityLabel={t("finish.winnerA11y")} />
  ) : (
    <Chip icon="trophy-outline" label={t("finish.finalist")} accessibilityLabel={t("finish.finalistA11y")} />
  );
}
