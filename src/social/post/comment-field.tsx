/*
 * Holds the draft of a comment and sends it through the caller. Text and mentions live together in
 * one state, fed by the two change callbacks of the mention input. The caller owns isSending and
 * reports by the result of send whether the comment was stored; only then does the sent part leave
 * the draft.
 */
import { useState } from "react";
import { ActivityIndicator, View } from "react-native";
import { useT } from "@/i18n/provider";
import { IconButton } from "@/ui/kit/icon-button";
import { useGlas } from "@/ui/theme/theme";
import { FormFooter } from "@/ui/view-kit/form";
import { MentionInput } from "../mentions/mention-input";
import { type Draft, type Mention, withoutStart } from "../mentions/mentions";
import { useMentionCandidates } from "../mentions/use-mention-candidates";
import { LONGEST_COMMENT } from "../posts/reactions";

export interface CommentFieldProps {
  isSending: boolean;
  /** False when the comment was not stored; it stays in the field then. */
  send: (text: string, mentions: readonly Mention[]) => Promise<boolean>;
}

const EMPTY: Draft = { text: "", mentions: [] };

/** Writes a comment, below whatever there is to read. */
export function CommentField({ isSending, send }: CommentFieldProps) {
  const t = useT();
  const { ink } = useGlas();
  const friends = useMentionCandidates();
  const [{ text, mentions }, setDraft] = useState(EMPTY);
  // Merges into the latest draft, not the one of this render. If the input reports text and
  // mentions one right after the other, neither change undoes the other.
  const change = (part: Partial<Draft>) => setDraft((now) => ({ ...now, ...part }));

  // Here text is the value from when the button was pressed, while now is the draft after the
  // wait. If "Hi" was sent and the field has grown to "Hi there", only the sent start is taken
  // off.
  const submit = async () => {
    // What was typed on meanwhile is the next comment.
    if (await send(text, mentions)) setDraft((now) => withoutStart(now, text));
  };
  // The input stays usable during sending. Just the button gives way to a spinner, which also
  // prevents a second send, and text made of blanks alone keeps it disabled.
  return (
    <FormFooter>
      <View className="flex-row items-end gap-2">
        <View className="min-w-0 flex-1">
          <MentionInput
            className="max-h-32 min-h-12 web:field-sizing-content"
            value={text}
            onChangeText={(typed) => change({ text: typed })}
            mentions={mentions}
            onChangeMentions={(named) => change({ mentions: named })}
            candidates={friends}
            placeholder={t("feed.commentPlaceholder")}
            maxLength={LONGEST_COMMENT}
          />
        </View>
        <View className="min-h-12 min-w-9 items-center justify-center">
          {isSending ? (
            <ActivityIndicator color={ink} />
          ) : (
            <IconButton
              name="send"
              accessibilityLabel={t("feed.commentSend")}
              disabled={!text.trim()}
              onPress={() => void submit()}
            />
          )}
        </View>
      </View>
    </FormFooter>
  );
}
