/*
 * Keeps a text and its mentions in step while the user writes, and offers candidates for the "@"
 * at the cursor. Text and mentions belong to the parent; only the cursor lives here. Typing and
 * choosing a name both go through the same change step, which reports the new text and then the
 * mentions placed anew in it.
 */
import { useRef, useState } from "react";
import { type TextInput, View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { Input } from "@/ui/kit/input";
import { Touchable } from "@/ui/primitives/touchable";
import { mergeClasses } from "@/ui/theme/merge-classes";
import {
  einsetzen,
  fragmentAmCursor,
  type Mention,
  type MentionCandidate,
  verankere,
  vorschlaege,
} from "./mentions";

export interface MentionInputProps {
  value: string;
  onChangeText: (text: string) => void;
  mentions: readonly Mention[];
  onChangeMentions: (mentions: Mention[]) => void;
  candidates: readonly MentionCandidate[];
  placeholder: string;
  maxLength: number;
  className?: string;
}

/** A text in which an "@" offers people to name. */
export function MentionInput({
  value,
  onChangeText,
  mentions,
  onChangeMentions,
  candidates,
  placeholder,
  maxLength,
  className,
}: MentionInputProps) {
  const input = useRef<TextInput>(null);
  const [cursor, setCursor] = useState(0);
  /** Moves the cursor behind an inserted name, once. */
  const [imposed, impose] = useState<{ start: number; end: number }>();
  const fragment = fragmentAmCursor(value, cursor);
  const suggestions = fragment ? vorschlaege(candidates, fragment.term) : [];

  // The old positions may no longer fit the new text, so verankere looks for each name again. It
  // also drops a mention whose person is not among the candidates.
  const change = (text: string, next: readonly Mention[]) => {
    onChangeText(text);
    onChangeMentions(verankere(text, next, new Map(candidates.map(({ id, name }) => [id, name]))));
  };
  const choose = ({ id, name }: MentionCandidate) => {
    if (!fragment) return;
    const inserted = einsetzen(value, fragment, name);
    // The field's maxLength limits typing, not a text set from here. The full name and the space
    // behind it count too.
    if (inserted.text.length > maxLength) return;
    change(inserted.text, [...mentions, { ...inserted.mention, p: id }]);
    setCursor(inserted.cursor);
    impose({ start: inserted.cursor, end: inserted.cursor });
    input.current?.focus();
  };

  return (
    <View>
      <Input
        ref={input}
        multiline
        value={value}
        onChangeText={(text) => change(text, mentions)}
        selection={imposed}
        onSelectionChange={({ nativeEvent }) => {
          setCursor(nativeEvent.selection.start);
          // Let go at the next selection event, or the fixed selection would hold the cursor in
          // place.
          impose(undefined);
        }}
        placeholder={placeholder}
        accessibilityLabel={placeholder}
        maxLength={maxLength}
        textAlignVertical="top"
        className={mergeClasses("min-h-24 web:resize-none", className)}
      />
      {suggestions.map((candidate) => (
        <Touchable
          key={candidate.id}
          className="min-h-11 justify-center px-4"
          onPress={() => choose(candidate)}
        >
          <GTxt variant="vaRow">{["@", candidate.name].join("")}</GTxt>
        </Touchable>
      ))}
    </View>
  );
}
