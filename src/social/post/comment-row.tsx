/*
 * Shows one comment with its author, its age and its text with mentions, plus a single button
 * whose role depends on the caller. Whether onDelete is given is the only sign of the right to
 * delete; this row checks no rights itself.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useAge } from "@/i18n/use-today";
import { IconButton } from "@/ui/kit/icon-button";
import { useGlas } from "@/ui/theme/theme";
import { Person } from "../card/person";
import { MentionText } from "../mentions/mention-text";
import type { PostComment } from "../posts/reactions";

export interface CommentRowProps {
  comment: PostComment;
  /** For those who may take the comment away. Everybody else can report it. */
  onDelete?: () => void;
  /**
   * Required even for those who may delete, but called only when onDelete is absent.
   */
  onModerate: () => void;
}

export function CommentRow({ comment, onDelete, onModerate }: CommentRowProps) {
  const t = useT();
  const { tinte } = useGlas();
  const { authorName, authorAvatarUrl, body, mentions, createdAt } = comment;
  const age = useAge(createdAt);
  // Icon, label and handler of the button all hang on onDelete. They have to change together, or a
  // screen reader would announce something other than what the press does.
  return (
    <View className="gap-1.5 px-4 py-3">
      <View className="flex-row items-center justify-between gap-2">
        <Person name={authorName} avatarUrl={authorAvatarUrl} size={32} caption={age} />
        <View className="-mr-2">
          <IconButton
            name={onDelete ? "delete-outline" : "dots-horizontal"}
            size={18}
            color={tinte(0.7)}
            accessibilityLabel={t(onDelete ? "common.delete" : "mod.actions")}
            onPress={onDelete ?? onModerate}
          />
        </View>
      </View>
      <MentionText text={body} mentions={mentions} />
    </View>
  );
}
