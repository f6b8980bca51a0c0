import { useState } from "react";
import { ActivityIndicator, View } from "react-native";
import { useT } from "@/i18n/provider";
import { IconButton } from "@/ui/kit/icon-button";
import { useGlas } from "@/ui/theme/theme";
import { FormFooter } from "@/ui/view-kit/form";
import { MentionInput } from "../mentions/mention-input";
import type { Mention } from "../mentions/mentions";
import { useMentionCandidates } from "../mentions/use-mention-candidates";
import { LONGEST_COMMENT } from "../posts/reactions";

export interface CommentFieldProps {
  isSending: boolean;
  /** False when the comment was not stored; it stays in the field then. */
  send: (text: string, mentions: readonly Mention[]) => Promise<boolean>;
}

/** Writes a comment, below whatever there is to read. */
export function CommentField({ isSending, send }: CommentFieldProps) {
  const t = useT();
  const { ink } = useGlas();
  const friends = useMentionCandidates();
  const [text, setText] = useState("");
  const [mentions, setMentions] = useState<readonly Mention[]>([]);

  const submit = async () => {
    if (!(await send(text, mentions))) return;
    // What was typed on meanwhile is the next comment.
    setText((now) => (now.startsWith(text) ? now.slice(text.length) : now));
    setMentions((now) => now.map((mention) => ({ ...mention, i: mention.i - text.length })));
  };
  return (
    <FormFooter>
      <View className="flex-row items-end gap-2">
        <View className="min-w-0 flex-1">
          <MentionInput
            className="max-h-32 min-h-12 web:field-sizing-content"
            value={text}
            onChangeText={setText}
            mentions={mentions}
            onChangeMentions={setMentions}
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
