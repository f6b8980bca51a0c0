import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";

/** Stands below a record that leaves out `n` discarded results, because a player's dossier counts them. */
export function DiscardsNote({ n }: { n: number }) {
  const t = useT();
  if (n === 0) return null;
  return (
    <GTxt variant="vaMeta" className="mt-2">
      {t("stats.ohneGestrichene")}
    </GTxt>
  );
}
