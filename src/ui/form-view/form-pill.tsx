/*
 * Shows a player's form as a small pill that opens the explanation when pressed. Rating and form
 * are converted once, and that result supplies the visible text and the spoken label, while the
 * sign of the form affects styling only. The explanation is mounted only while isOpen is true.
 */
import { useState } from "react";
import { type FormValue, formAlsWertung, textZuFormWertung } from "@/federation/rating/form";
import { useT } from "@/i18n/provider";
import { GTxt } from "../glass/glass-text";
import { Touchable } from "../primitives/touchable";
import { useTextInk } from "../theme/readable-colours";
import { FormErklaerung } from "./form-explanation";

export interface FormPillProps {
  form: FormValue | null;
  /** The player's ITN. */
  wertung?: number | null;
  /** The form is the user's own. */
  selbst?: boolean;
}

/** A player's form in a few words; a press explains it. */
export function FormPille({ form, wertung = null, selbst = false }: FormPillProps) {
  const t = useT();
  const textInk = useTextInk();
  const [isOpen, setOpen] = useState(false);
  const converted = formAlsWertung(wertung, form);
  const text = textZuFormWertung(converted, t, "va.gemeinsam.form.label");
  // Stands after the hooks, so that their order stays the same when form changes between null and
  // a value. An empty text hides the pill too.
  if (!form || !text) return null;

  // Zero counts as not positive and gets the dimmed look.
  const isPositive = form.anzeige > 0;
  return (
    <>
      <Touchable
        accessibilityLabel={converted?.art === "wertung" ? text : `${t("form.title")} ${text}`}
        slop={8}
        className={`rounded-full border px-2 py-0.5 active:opacity-70 ${isPositive ? "border-gline-active bg-gpanel-mid" : "border-gline-hair"}`}
        onPress={() => setOpen(true)}
      >
        <GTxt
          variant="scoreSm"
          className={`text-[12px] leading-[15px] ${isPositive ? "font-manrope-semibold" : ""}`}
          style={{ color: textInk(isPositive ? 1 : 0.5) }}
        >
          {text}
        </GTxt>
      </Touchable>
      {isOpen ? (
        <FormErklaerung open onClose={() => setOpen(false)} form={form} wertung={wertung} selbst={selbst} />
      ) : null}
    </>
  );
}
