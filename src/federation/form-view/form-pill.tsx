/*
 * Shows a form as a small pill that opens the full explanation when pressed. The form is first
 * converted together with the rating, then turned into text; without a form or a text nothing is
 * rendered. The explanation is mounted only while open and gets the same form and rating as the
 * pill.
 */
import { useState } from "react";
import { Pressable } from "react-native";
import { type FormValue, formAlsWertung, textZuFormWertung } from "@/federation/rating/form";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { useTextTinte } from "@/ui/theme/readable-colours";
import { FormErklaerung } from "./form-explanation";

export interface FormPilleProps {
  form: FormValue | null;
  /** The player's ITN. */
  wertung?: number | null;
  /** The form is the user's own. */
  selbst?: boolean;
}

/** A player's form in a few words; a press explains it. */
export function FormPille({ form, wertung = null, selbst = false }: FormPilleProps) {
  const t = useT();
  const textTinte = useTextTinte();
  const [offen, setOffen] = useState(false);
  // Kept apart from the text because its `art` also decides the spoken label: a rating is read as
  // it stands, other kinds get the form's title in front.
  const umgerechnet = formAlsWertung(wertung, form);
  const text = textZuFormWertung(umgerechnet, t, "va.gemeinsam.form.label");
  if (!form || !text) return null;

  // Zero is styled like a negative form, with fainter ink and the thin border.
  const positiv = form.anzeige > 0;
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={umgerechnet?.art === "wertung" ? text : `${t("form.title")} ${text}`}
        hitSlop={8}
        className={`reach-8 rounded-full border px-2 py-0.5 active:opacity-70 ${positiv ? "border-gline-active bg-gpanel-mid" : "border-gline-hair"}`}
        onPress={() => setOffen(true)}
      >
        <GTxt
          variant="scoreSm"
          className={`text-[12px] leading-[15px] ${positiv ? "font-manrope-semibold" : ""}`}
          style={{ color: textTinte(positiv ? 1 : 0.5) }}
        >
          {text}
        </GTxt>
      </Pressable>
      {offen ? (
        <FormErklaerung open onClose={() => setOffen(false)} form={form} wertung={wertung} selbst={selbst} />
      ) : null}
    </>
  );
}
