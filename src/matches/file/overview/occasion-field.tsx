import { useRef, useState } from "react";
import { useT } from "@/i18n/provider";
import { useBeforeLeaving } from "@/loading/use-before-leaving";
import { FormField } from "@/ui/kit/form-field";
import { Input } from "@/ui/kit/input";
import { Card } from "@/ui/kit/surfaces";

const PAUSE_MS = 500;

export interface OccasionFieldProps {
  value: string;
  /** True when it is stored. */
  onStore: (text: string | null) => Promise<boolean>;
}

/** What a match was played for, in the user's words. What was typed is stored by itself, at the latest on leaving. */
export function OccasionField({ value, onStore }: OccasionFieldProps) {
  const t = useT();
  // What is stored shows only while nobody is typing.
  const [draft, setDraft] = useState<string | null>(null);
  const unsaved = useRef<string | null>(null);
  const saving = useRef(Promise.resolve(true));
  const pause = useRef<ReturnType<typeof setTimeout>>(undefined);

  const save = () => {
    clearTimeout(pause.current);
    const text = unsaved.current;
    if (text === null) return;
    unsaved.current = null;
    saving.current = onStore(text.trim() || null);
  };
  const change = (text: string) => {
    setDraft(text);
    unsaved.current = text;
    clearTimeout(pause.current);
    pause.current = setTimeout(save, PAUSE_MS);
  };
  const leave = async () => {
    save();
    if ((await saving.current) && unsaved.current === null) setDraft(null);
  };
  useBeforeLeaving(save);

  return (
    <Card>
      <FormField label={t("matchDetail.tournament")}>
        <Input
          value={draft ?? value}
          onChangeText={change}
          onBlur={() => void leave()}
          placeholder={t("matchDetail.tournamentPlaceholder")}
        />
      </FormField>
    </Card>
  );
}
