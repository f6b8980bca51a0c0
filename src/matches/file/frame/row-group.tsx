/*
 * Lists the visible entries of a group as rows on one card.
 */
import { sichtbareAktionen } from "@/ui/display";
import { ActionRow } from "@/ui/view-kit/action-row";
import type { SheetActions } from "@/ui/view-kit/actions";
import { ListCard } from "@/ui/view-kit/list-card";

/** Links to what a match belongs to; nothing without any. */
export function ZeilenGruppe({ eintraege }: { eintraege: SheetActions }) {
  const rows = sichtbareAktionen(eintraege);
  // Checked after filtering, so entries that are all hidden leave no empty card. Entries without a
  // key fall back to their label, which must then be unique.
  if (rows.length === 0) return null;
  return (
    <ListCard>
      {rows.map(({ key, destructive, ...row }) => (
        <ActionRow key={key ?? row.label} {...row} destruktiv={destructive} />
      ))}
    </ListCard>
  );
}
