/*
 * Lets the user choose the side that serves first and, in doubles, the player who opens for each
 * team. The sheet keeps no state: every choice goes out through onChange as a copy of the serve
 * object with one field replaced, and the caller has to pass the new value back in for it to show.
 * Closing is separate from choosing.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { PlayerField, PlayerNames, ServeChoice } from "@/recording/setup/setup-form";
import type { Discipline, Side } from "@/store/types";
import { GTxt } from "@/ui/glass/glass-text";
import { Sheet } from "@/ui/kit/sheet";
import type { Choice } from "@/ui/primitives/choice";
import { SegmentsVA } from "@/ui/view-kit/switches";

export interface ServeSheetProps {
  open: boolean;
  discipline: Discipline;
  serve: ServeChoice;
  names: PlayerNames;
  seiten: readonly Choice<Side>[];
  onChange: (serve: ServeChoice) => void;
  onClose: () => void;
}

/**
 * Ties each serve field to the two name fields it chooses between. The stored number is the
 * position in that pair: 0 for the player, 1 for the partner. A value other than 1 shows the
 * player as chosen.
 */
const TEAMS = [
  { index: "firstA", player: "a", partner: "a2" },
  { index: "firstB", player: "b", partner: "b2" },
] as const;

/** Who opens the match, and in doubles who opens for each team. */
export function AufschlagSheet(props: ServeSheetProps) {
  const { open, discipline, serve, names, seiten, onChange, onClose } = props;
  const t = useT();
  // The segments work with strings, so the index travels as "0" or "1" and is turned back into a
  // number on change.
  const option = (field: PlayerField, value: "0" | "1"): Choice<"0" | "1"> => {
    // Stands in for a blank name: field "b2" with value "1" gives "B2", field "a" with "0" gives
    // "A1".
    const place = `${field[0]?.toUpperCase()}${Number(value) + 1}`;
    return { value, label: names[field].trim() || place };
  };
  return (
    <Sheet open={open} onClose={onClose} title={t("va.vorbereitung.aufschlag.sheetTitel")}>
      <View className="gap-3 pb-2">
        <GTxt variant="vaSub">{t("va.vorbereitung.aufschlag.wer")}</GTxt>
        <SegmentsVA
          wraps
          options={seiten}
          value={serve.firstServer}
          onChange={(firstServer) => onChange({ ...serve, firstServer })}
          accessibilityLabel={t("va.vorbereitung.aufschlag.wer")}
        />
        {discipline === "doubles" ? (
          <>
            <GTxt variant="vaSub" className="mt-2">
              {t("va.vorbereitung.aufschlag.reihenfolge")}
            </GTxt>
            {TEAMS.map(({ index, player, partner }) => (
              <SegmentsVA
                key={index}
                wraps
                options={[option(player, "0"), option(partner, "1")]}
                value={serve[index] === 1 ? "1" : "0"}
                onChange={(value) => onChange({ ...serve, [index]: Number(value) })}
                accessibilityLabel={t("va.vorbereitung.aufschlag.reihenfolge")}
              />
            ))}
          </>
        ) : null}
      </View>
    </Sheet>
  );
}
