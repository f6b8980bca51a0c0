/*
 * Draws the small switch between singles and doubles, with an optional third entry for both
 * together. It keeps no state: the caller passes the current value and gets the new one through
 * the callback.
 */
import {
  DISZIPLIN_WAHLEN,
  DISZIPLINEN,
  type Disziplin,
  type DisziplinWahl,
  umschalterLohnt,
  type Verfuegbarkeit,
} from "@/federation/discipline";
import { useT } from "@/i18n/provider";
import { KleinerUmschalter } from "@/ui/view-kit/switches";

const LABELS = {
  einzel: "va.gemeinsam.einzel",
  doppel: "va.gemeinsam.doppel",
  alle: "va.gemeinsam.alleDisziplinen",
} as const;

/**
 * `mitAlle` decides what the callback must accept: a caller that offers "alle" has to handle it,
 * the others get a callback type without it.
 */
type Choosing =
  | { mitAlle?: false; onDisziplin: (choice: Disziplin) => void }
  | { mitAlle: true; onDisziplin: (choice: DisziplinWahl) => void };

export type DisciplineSwitchProps = Choosing & {
  disziplin: DisziplinWahl;
  /** Without both disciplines there is nothing to choose, and nothing is shown. */
  verfuegbar?: Verfuegbarkeit;
  bereit?: boolean;
  accessibilityLabel?: string;
};

export function DisziplinUmschalter({
  disziplin,
  onDisziplin,
  verfuegbar,
  mitAlle = false,
  bereit = true,
  accessibilityLabel,
}: DisciplineSwitchProps) {
  const t = useT();
  // A missing `verfuegbar` does not hide the switch; only a known lack of choice does.
  if (!bereit || (verfuegbar && !umschalterLohnt(verfuegbar))) return null;
  const choices = mitAlle ? DISZIPLIN_WAHLEN : DISZIPLINEN;
  return (
    <KleinerUmschalter
      options={choices.map((value) => ({ value, label: t(LABELS[value]) }))}
      value={disziplin}
      // Nobody can choose what is not offered.
      onChange={onDisziplin as (choice: DisziplinWahl) => void}
      accessibilityLabel={accessibilityLabel ?? t("va.gemeinsam.disziplin.wahl")}
    />
  );
}
