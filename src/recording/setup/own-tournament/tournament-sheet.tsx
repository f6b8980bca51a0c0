/*
 * Shows the options as rows in a sheet and reports the one that is pressed. The sheet keeps no
 * choice of its own: the caller passes it in as gewaehlt, gets the new one through onWahl and
 * closes the sheet on onClose.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { TournamentRoundCode } from "@/store/types";
import { Sheet } from "@/ui/kit/sheet";
import { ActionRow } from "@/ui/view-kit/action-row";
import { optionSchluessel, type TurnierOption } from "./tournament-options";

export interface TournamentSheetProps {
  open: boolean;
  optionen: readonly TurnierOption[];
  gewaehlt: TurnierOption | null;
  rundeText: (round: TournamentRoundCode) => string;
  /**
   * Null takes the assignment away; the row for it appears only while something is chosen.
   */
  onWahl: (option: TurnierOption | null) => void;
  onClose: () => void;
}

/** Assigns the match to a round of one of the user's own tournaments. */
export function TurnierZuordnenSheet(props: TournamentSheetProps) {
  const { open, optionen, gewaehlt, rundeText, onWahl, onClose } = props;
  const t = useT();
  // Compared by key and not by object, so the check mark survives a rebuilt list of options.
  // Without a choice this is null, which equals no key.
  const chosen = gewaehlt && optionSchluessel(gewaehlt);
  // Every press goes through here, so the choice is reported before the sheet is asked to close.
  const choose = (option: TurnierOption | null) => {
    onWahl(option);
    onClose();
  };
  return (
    <Sheet open={open} onClose={onClose} title={t("va.vorbereitung.turnier.sheetTitel")}>
      <View>
        {optionen.map((option) => {
          const key = optionSchluessel(option);
          const texts = { bewerb: option.eventLabel, runde: rundeText(option.round) };
          return (
            <ActionRow
              key={key}
              icon="trophy-outline"
              label={option.turnierName}
              caption={t("va.vorbereitung.turnier.bewerbRunde", texts)}
              trailing={key === chosen ? "check" : "none"}
              onPress={() => choose(option)}
            />
          );
        })}
        {gewaehlt ? (
          <ActionRow
            icon="close"
            label={t("va.vorbereitung.turnier.keine")}
            caption={t("va.vorbereitung.turnier.keineText")}
            trailing="none"
            divider={false}
            onPress={() => choose(null)}
          />
        ) : null}
      </View>
    </Sheet>
  );
}
