/*
 * Lets a captain enter the closing date and the late date of a season and stores them for the
 * whole federation. Since several captains can write the same record, each edit remembers the
 * stored dates it began with. Saving reads the record again and writes only if it is unchanged or
 * already holds what was typed; otherwise the two are merged and the captain has to save once
 * more. The typed text lives in the outer component, so it survives closing and reopening the row.
 */
import { useState } from "react";
import { View } from "react-native";
import { failureText } from "@/backend/failure-text";
import { dotted } from "@/common/dotted";
import { fmtDate } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useAction } from "@/loading/use-action";
import { GTxt } from "@/ui/glass/glass-text";
import { FormField } from "@/ui/kit/form-field";
import { Input } from "@/ui/kit/input";
import { useSemantik } from "@/ui/theme/theme";
import { ActionRow } from "@/ui/view-kit/action-row";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";
import {
  datumAusEingabe,
  datumFuerEingabe,
  type EntryDeadline,
  frist,
  fristSetzen,
} from "../../league/seasons/season-dates";

export interface DeadlineEntryProps {
  fed: string;
  saison: string;
  /** Undefined when it could not be read: then nothing is entered over it. */
  stored: EntryDeadline | null | undefined;
  onSaved: () => Promise<unknown>;
}

/**
 * Holds text in the form of the input fields, which may be half typed. It becomes a date only
 * through datumAusEingabe.
 */
interface Dates {
  close: string;
  late: string;
}

interface Typed extends Dates {
  /** The stored dates that the fields began with. */
  since: Dates;
}

const asTyped = (stored: EntryDeadline | null): Dates => ({
  close: datumFuerEingabe(stored?.meldeschluss ?? null),
  late: datumFuerEingabe(stored?.nachmeldefrist ?? null),
});

/**
 * Compares the dates and not their spelling, so two ways of writing one day count as the same.
 */
const isSame = (a: Dates, b: Dates): boolean =>
  datumAusEingabe(a.close) === datumAusEingabe(b.close) &&
  datumAusEingabe(a.late) === datumAusEingabe(b.late);

/** Dates that another captain has stored meanwhile, with what was typed here. */
const withTyped = (stored: Dates, { since, close, late }: Typed): Typed => ({
  since: stored,
  close: close === since.close ? stored.close : close,
  late: late === since.late ? stored.late : late,
});

/** Lets a captain copy the entry deadlines from the federation's notice, for all of its clubs. */
export function DeadlineEntry({ fed, saison, stored, onSaved }: DeadlineEntryProps) {
  const { t, lang } = useI18n();
  const [isOpen, setOpen] = useState(false);
  const [typed, setTyped] = useState<Typed | null>(null);
  const label = t("mm.frist.knopf", { saison });
  // Stands after the hooks, because React needs them to run in the same order on every render.
  if (stored === undefined) {
    return <ActionRow label={label} caption={t("va.gemeinsam.fehler")} trailing="none" />;
  }

  const { meldeschluss = null, nachmeldefrist = null } = stored ?? {};
  const since = asTyped(stored);
  const known = dotted(
    t("mm.frist.bekannt", { datum: fmtDate(meldeschluss, lang) }),
    nachmeldefrist && t("mm.frist.nachmeldung", { datum: fmtDate(nachmeldefrist, lang) }),
  );
  // What was typed is dropped only after the reload. Dropped earlier, a form reopened in between
  // would begin with the old dates.
  const finish = async () => {
    setOpen(false);
    await onSaved();
    setTyped(null);
  };
  return (
    <View>
      <ActionRow
        icon="calendar-clock-outline"
        label={label}
        caption={meldeschluss ? known : t("mm.frist.unbekannt", { fed })}
        expanded={isOpen}
        trailing={isOpen ? "down" : "chevron"}
        onPress={() => setOpen(!isOpen)}
      />
      {isOpen ? (
        <Fields
          fed={fed}
          saison={saison}
          fields={typed ?? { ...since, since }}
          onChange={setTyped}
          onSaved={finish}
          reload={onSaved}
        />
      ) : null}
    </View>
  );
}

interface FieldsProps extends Pick<DeadlineEntryProps, "fed" | "saison" | "onSaved"> {
  fields: Typed;
  onChange: (fields: Typed) => void;
  /**
   * Only loads again and leaves the form open, whereas onSaved here also closes it and drops what
   * was typed.
   */
  reload: () => Promise<unknown>;
}

function Fields({ fed, saison, fields, onChange, onSaved, reload }: FieldsProps) {
  const t = useT();
  const { error: errorColour } = useSemantik();
  const { busy, error, setError, run } = useAction((failure) =>
    failureText(failure, t, "mm.frist.fehlerSpeichern"),
  );
  const save = () => {
    const close = datumAusEingabe(fields.close);
    const late = fields.late.trim() ? datumAusEingabe(fields.late) : null;
    // The closing date is required. The late date may stay empty and is then stored as null, but
    // text that gives no date is refused instead of being lost.
    if (!close || (fields.late.trim() && !late)) return setError(t("mm.frist.fehler"));
    void run(async () => {
      const stored = asTyped(await frist(fed, saison));
      // Suppose the form began with 1 March and no late date, and the captain types 10 March as
      // the late one. If 5 March was stored as the closing date meanwhile, nothing is written: the
      // fields become 5 March and 10 March, and since takes over the stored dates. The next save
      // then finds the record unchanged and goes through.
      if (!isSame(stored, fields.since) && !isSame(stored, fields)) {
        onChange(withTyped(stored, fields));
        await reload();
        return setError(t("mm.frist.inzwischen"));
      }
      await fristSetzen({
        p_fed: fed,
        p_saison: saison,
        p_meldeschluss: close,
        p_nachmeldefrist: late,
        p_quelle: t("mm.frist.quelle"),
      });
      await onSaved();
    });
  };
  return (
    <View className="gap-3 px-4 pt-1 pb-4">
      <DateField
        label={t("mm.frist.meldeschlussLabel")}
        value={fields.close}
        onChange={(close) => onChange({ ...fields, close })}
      />
      <DateField
        label={t("mm.frist.nachmeldungLabel")}
        value={fields.late}
        onChange={(late) => onChange({ ...fields, late })}
      />
      <GTxt variant="vaSub">{t("mm.frist.hinweis", { fed })}</GTxt>
      {error ? (
        <GTxt variant="vaSub" style={{ color: errorColour }} accessibilityLiveRegion="polite">
          {error}
        </GTxt>
      ) : null}
      <PrimaryButtonVA
        label={t("mm.frist.speichern")}
        icon="check"
        disabled={busy || !fields.close.trim()}
        onPress={save}
      />
    </View>
  );
}

const DATE_LENGTH = 10;

/**
 * Hands on the raw text with each key press and checks nothing, so an unfinished date causes no
 * error before saving.
 */
function DateField({
  label,
  value,
  onChange,
}: {
  label: string;
  value: string;
  onChange: (text: string) => void;
}) {
  const t = useT();
  return (
    <FormField label={label}>
      <Input
        value={value}
        onChangeText={onChange}
        placeholder={t("mm.frist.platzhalter")}
        keyboardType="numbers-and-punctuation"
        maxLength={DATE_LENGTH}
        tabular
      />
    </FormField>
  );
}
