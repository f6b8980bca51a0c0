/*
 * Holds the sheets behind the form's fields and writes their choices back into the setup. The
 * parent passes one key in `open`; each sheet is told whether that key is its own, so at most one
 * is open while all of them stay rendered. Choices go through `change`, as a patch or as a
 * function of the previous form, and `onClose` leaves it to the parent to clear the key.
 */
import { useT } from "@/i18n/provider";
import { rundeText } from "@/matches/round-labels";
import type { Discipline } from "@/store/types";
import { Sheet } from "@/ui/kit/sheet";
import { ActionRow } from "@/ui/view-kit/action-row";
import { withTournament } from "./form-state";
import { FormatSheet } from "./format/format-sheet";
import { presetPatch, type SetupConfig } from "./format/setup-config";
import { TurnierZuordnenSheet } from "./own-tournament/tournament-sheet";
import { AufschlagSheet } from "./players/serve-sheet";
import { RatingSheet } from "./ratings/rating-sheet";
import type { SetupSheet } from "./setup-fields";
import { sideOptions } from "./setup-texts";
import type { MatchSetup } from "./use-match-setup";

interface SetupSheetsProps {
  setup: MatchSetup;
  open: SetupSheet | null;
  onClose: () => void;
}

/** The choices behind the form's fields. */
export function SetupSheets({ setup, open, onClose }: SetupSheetsProps) {
  const t = useT();
  const { form, change, accountName, turnierOptionen } = setup;
  // Rules merge into the previous config, so a patch that holds only `best_of` leaves the other
  // rules as they are.
  const setRules = (rules: Partial<SetupConfig>) =>
    change((before) => ({ ...before, config: { ...before.config, ...rules } }));
  return (
    <>
      <DisciplineSheet setup={setup} open={open === "disziplin"} onClose={onClose} />
      <RatingSheet setup={setup} open={open === "zuordnung"} onClose={onClose} />
      <FormatSheet
        open={open === "format"}
        cfg={form.config}
        onPreset={(preset) => {
          // The preset is worked out with the current `best_of` and then closes the sheet. The
          // handler for `best_of` does not close it, so the length can be set first and the preset
          // picked in the same visit.
          setRules(presetPatch(preset, form.config.best_of));
          onClose();
        }}
        onBestOf={(best_of) => setRules({ best_of })}
        onClose={onClose}
      />
      <AufschlagSheet
        open={open === "aufschlag"}
        discipline={form.discipline}
        serve={form.serve}
        names={form.names}
        seiten={sideOptions(form)}
        onChange={(serve) => change({ serve })}
        onClose={onClose}
      />
      <TurnierZuordnenSheet
        open={open === "turnier"}
        optionen={turnierOptionen}
        gewaehlt={form.option}
        rundeText={(round) => rundeText(round, null, t)}
        onWahl={(option) => change((before) => withTournament(before, option, accountName))}
        onClose={onClose}
      />
    </>
  );
}

/**
 * `open` turns from a key into a boolean here, since this sheet needs to know only about itself.
 */
function DisciplineSheet({ setup, open, onClose }: Omit<SetupSheetsProps, "open"> & { open: boolean }) {
  const t = useT();
  const { form, change } = setup;
  const trailing = (discipline: Discipline) => (form.discipline === discipline ? "check" : "none");
  // The patch holds the discipline alone. Partner names are not cleared here; fieldsOf leaves them
  // out of a singles match.
  const choose = (discipline: Discipline) => {
    change({ discipline });
    onClose();
  };
  return (
    <Sheet open={open} onClose={onClose} title={t("va.vorbereitung.feld.disziplin")}>
      <ActionRow
        label={t("setup.singles")}
        trailing={trailing("singles")}
        onPress={() => choose("singles")}
      />
      <ActionRow
        label={t("setup.doubles")}
        caption={t("setup.doublesHint")}
        trailing={trailing("doubles")}
        divider={false}
        onPress={() => choose("doubles")}
      />
    </Sheet>
  );
}
