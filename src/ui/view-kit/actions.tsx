/*
 * Offers a set of actions as rows in a sheet, opened either by the caller's own state or by an
 * icon button that keeps that state itself. The entries go from the button to the sheet as they
 * were passed in, and the sheet draws what `sichtbareAktionen` leaves of them. A pressed row does
 * not call its handler directly but hands it to `closeThen`.
 */
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { haptics } from "@/platform/haptics";
import { hatAktionen, sichtbareAktionen, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon, type IconName } from "@/ui/kit/icon";
import { IconButton } from "@/ui/kit/icon-button";
import { useCloseThen } from "@/ui/kit/layer";
import { Sheet } from "@/ui/kit/sheet";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas, useSemantik } from "@/ui/theme/theme";

export interface SheetAction {
  /** Tells entries with the same label apart. */
  key?: string;
  label: string;
  icon: IconName;
  caption?: string | null;
  destructive?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

/** Entries may be written as `condition && entry`. */
export type SheetActions = readonly (SheetAction | false | null | undefined)[];

export interface ActionsSheetProps {
  open: boolean;
  onClose: () => void;
  titel?: string;
  eintraege: SheetActions;
}

/**
 * The key is split off because React does not hand it to the component as a prop. `i` counts the
 * filtered entries, so the first row drawn has no line above it even when a `false` stood before
 * it.
 */
export function AktionenSheet({ open, onClose, titel, eintraege }: ActionsSheetProps) {
  const t = useT();
  return (
    <Sheet open={open} onClose={onClose} title={titel ?? t("va.gemeinsam.weitereAktionen")}>
      <View>
        {sichtbareAktionen(eintraege).map(({ key, ...eintrag }, i) => (
          <Action key={key ?? eintrag.label} {...eintrag} linie={i > 0} />
        ))}
      </View>
    </Sheet>
  );
}

interface ActionProps extends Omit<SheetAction, "key"> {
  linie: boolean;
}

function Action({ label, icon, caption, destructive, disabled, onPress, linie }: ActionProps) {
  const { ink, tinte } = useGlas();
  const { error } = useSemantik();
  const closeThen = useCloseThen();
  // The haptic answers the press at once, while the entry's own handler is left to `closeThen`.
  const run = () => {
    haptics.selection();
    closeThen(onPress);
  };
  return (
    <Touchable
      className={`min-h-[52px] flex-row items-center gap-3 py-2 ${linie ? "border-gline-hair border-t" : ""}`}
      disabled={disabled}
      accessibilityLabel={vorlese(label, caption)}
      onPress={run}
    >
      <Icon name={icon} size={20} color={destructive ? error : tinte(0.8)} />
      <View className="min-w-0 flex-1 gap-0.5">
        <GTxt variant="vaRow" style={{ color: destructive ? error : ink }} numberOfLines={2}>
          {label}
        </GTxt>
        {caption ? (
          <GTxt variant="vaSub" numberOfLines={2}>
            {caption}
          </GTxt>
        ) : null}
      </View>
    </Touchable>
  );
}

export interface ActionsButtonProps {
  eintraege: SheetActions;
  art?: "mehr" | "teilen";
  titel?: string;
  accessibilityLabel?: string;
}

/** Opens the actions of a screen; without any there is no button. */
export function AktionenKnopf({ eintraege, art = "mehr", titel, accessibilityLabel }: ActionsButtonProps) {
  const t = useT();
  const [isOpen, setOpen] = useState(false);
  // Has to stay below the hooks: React needs the same hooks in each render, also when the entries
  // come or go while the button is mounted.
  if (!hatAktionen(eintraege)) return null;
  const teilen = art === "teilen";
  // Names the button and, without a `titel`, heads the sheet too, so a share button opens a sheet
  // with the share text above it.
  const name = accessibilityLabel ?? t(teilen ? "va.gemeinsam.teilen" : "va.gemeinsam.weitereAktionen");
  return (
    <>
      <IconButton
        name={teilen ? "share-variant" : "dots-horizontal"}
        accessibilityLabel={name}
        onPress={() => setOpen(true)}
      />
      <AktionenSheet
        open={isOpen}
        onClose={() => setOpen(false)}
        titel={titel ?? name}
        eintraege={eintraege}
      />
    </>
  );
}
