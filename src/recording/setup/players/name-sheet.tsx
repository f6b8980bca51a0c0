/*
 * Lets the user enter one player's name in a sheet, by typing or by tapping a suggestion. The text
 * lives in the inner component while the sheet is open; the caller hears of it only when a name is
 * applied. That inner component is keyed by the field, so asking for another player starts afresh
 * with that player's name.
 */
import { useState } from "react";
import { View } from "react-native";
import { foldName } from "@/backend/fold-name";
import { singleSpaced } from "@/common/single-spaced";
import { useT } from "@/i18n/provider";
import type { Favorite } from "@/social/favorites/favorite";
import type { MatchRow } from "@/store/types";
import { GChip } from "@/ui/glass/g-chip";
import { GTxt } from "@/ui/glass/glass-text";
import { Input } from "@/ui/kit/input";
import { Sheet } from "@/ui/kit/sheet";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";

import { namePool, suggestionsFor } from "./name-suggestions";

export interface NameSheetProps {
  open: boolean;
  /** Which player is asked for. */
  feld: string;
  titel: string;
  wert: string;
  favorites: readonly Favorite[];
  matches: readonly MatchRow[];
  /** Who plays already. */
  taken: readonly string[];
  onUebernehmen: (name: string) => void;
  onClose: () => void;
}

/** Asks for one player: a name to type, or one of those the user plays with. */
export function NamenSheet({ open, feld, titel, onClose, ...choice }: NameSheetProps) {
  return (
    <Sheet open={open} onClose={onClose} title={titel}>
      <NameChoice key={feld} {...choice} onClose={onClose} />
    </Sheet>
  );
}

/**
 * The inner component does without what the sheet itself uses up: whether it is open, its title,
 * and the field that serves as key.
 */
type NameChoiceProps = Omit<NameSheetProps, "open" | "feld" | "titel">;

function NameChoice({ wert, favorites, matches, taken, onUebernehmen, onClose }: NameChoiceProps) {
  const t = useT();
  // The prop wert only sets the start. A later change of it does not reach the input unless the
  // field changes too, which mounts the component anew.
  const [typed, setTyped] = useState(wert);
  // Only here, because many matches take a while to go through.
  const pool = namePool(favorites, matches);
  // Names on the court are left out, and so is the name that is typed in full: with "Anna" in the
  // input, Anna is no longer offered.
  const suggestions = suggestionsFor(pool.names, typed, taken);
  // Keyboard, suggestion and button all end here, so each name is handled alike.
  const apply = (name: string) => {
    // The button is disabled for a blank name, but the keyboard's done key can still submit one.
    // The sheet then stays open and the caller hears nothing.
    if (!name.trim()) return;
    onUebernehmen(singleSpaced(name));
    onClose();
  };
  return (
    <View className="gap-4 pt-1">
      <Input
        value={typed}
        onChangeText={setTyped}
        placeholder={t("va.vorbereitung.feld.namePlatzhalter")}
        accessibilityLabel={t("va.vorbereitung.feld.namePlatzhalter")}
        autoFocus
        selectTextOnFocus
        autoCapitalize="words"
        autoComplete="off"
        autoCorrect={false}
        returnKeyType="done"
        submitBehavior="submit"
        onSubmitEditing={() => apply(typed)}
      />
      {suggestions.length > 0 ? (
        <View className="gap-2">
          <GTxt variant="vaMeta">{t("va.vorbereitung.namen.vorschlaege")}</GTxt>
          <View className="flex-row flex-wrap gap-2">
            {suggestions.map((name) => (
              <GChip
                key={name}
                label={name}
                selected={false}
                icon={pool.favorites.has(foldName(name)) ? "star" : undefined}
                onPress={() => apply(name)}
              />
            ))}
          </View>
        </View>
      ) : null}
      <PrimaryButtonVA
        label={t("va.vorbereitung.namen.uebernehmen")}
        disabled={!typed.trim()}
        onPress={() => apply(typed)}
      />
    </View>
  );
}
