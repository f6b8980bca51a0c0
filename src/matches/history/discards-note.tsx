import { NBSP } from "@/i18n/formats";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";

interface DiscardsNoteProps {
  n: number;
  /** The record comes later than what stands below it, which must not move then. */
  keepsRoom?: boolean;
}

/** Stands below a record that leaves out `n` discarded results, because a player's dossier counts them. */
export function DiscardsNote({ n, keepsRoom = false }: DiscardsNoteProps) {
  const t = useT();
  if (n === 0 && !keepsRoom) return null;
  return (
    <GTxt variant="vaMeta" className="mt-2">
      {n === 0 ? NBSP : t("stats.ohneGestrichene")}
    </GTxt>
  );
}
