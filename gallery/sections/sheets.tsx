/*
 * Opens the bottom sheet with a short action list, a long one, or free content. All three sheets
 * stay in the tree and compare their own key with one shared state.
 */
import { useState } from "react";
import { Button } from "@/ui/kit/button";
import { Input } from "@/ui/kit/input";
import { Sheet, type SheetAction } from "@/ui/kit/sheet";
import { Specimen } from "../specimen";

/**
 * The count includes the final destructive action: 4 gives three plain ones plus the delete entry,
 * 24 gives twenty-three plus it.
 */
const actions = (count: number): SheetAction[] => [
  ...Array.from({ length: count - 1 }, (_, i) => ({
    label: `Aktion ${i + 1}`,
    icon: "share-variant" as const,
    onPress: () => undefined,
  })),
  { label: "Endgültig löschen", icon: "delete-outline", onPress: () => undefined, destructive: true },
];

export function Sheets() {
  // One key instead of three flags, so two sheets can't be open together.
  const [open, setOpen] = useState("");
  const close = () => setOpen("");
  return (
    <Specimen title="Sheet">
      <Button label="Few actions" onPress={() => setOpen("few")} />
      <Button label="Many actions" onPress={() => setOpen("many")} />
      <Button label="With a field" onPress={() => setOpen("field")} />
      <Sheet open={open === "few"} onClose={close} title="Match" actions={actions(4)} />
      <Sheet open={open === "many"} onClose={close} title="Match" actions={actions(24)} />
      <Sheet open={open === "field"} onClose={close} title="Notiz">
        <Input placeholder="Was war los?" />
        <Button label="Speichern" onPress={close} className="mt-3" />
      </Sheet>
    </Specimen>
  );
}
