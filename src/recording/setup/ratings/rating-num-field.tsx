/*
 * Edits one rating as free text and passes on the number once the text can be read as one. The
 * text is the field's own state, so half-typed input stays visible while the caller keeps the last
 * rating.
 */
import { useState } from "react";
import { useT } from "@/i18n/provider";
import { parseRatingInput, RATING_SYSTEMS } from "@/store/rating-systems";
import { FormField } from "@/ui/kit/form-field";
import { Input } from "@/ui/kit/input";

export interface RatingNumFieldProps {
  /** The player's name. */
  label: string;
  system: "itn" | "lk";
  value: number | null;
  onCommit: (value: number | null) => void;
}

/** A rating as it is typed; what is no rating yet leaves the last one. */
export function RatingNumField({ label, system, value, onCommit }: RatingNumFieldProps) {
  const t = useT();
  // Runs on the first render only; a later change of value does not replace the text.
  const [text, setText] = useState(() => (value === null ? "" : String(value).replace(".", ",")));
  const change = (next: string) => {
    setText(next);
    const rating = parseRatingInput(system, next);
    // Blank text is passed on too, so that a rating can be cleared.
    if (rating !== null || !next.trim()) onCommit(rating);
  };
  return (
    <FormField label={label}>
      <Input
        value={text}
        onChangeText={change}
        keyboardType="decimal-pad"
        tabular
        placeholder={t(RATING_SYSTEMS[system].placeholderKey)}
      />
    </FormField>
  );
}
