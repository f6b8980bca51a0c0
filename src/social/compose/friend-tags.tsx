/*
 * Shows a chip for each friend that tags or untags them. The parent holds the selection and gets a
 * new array on each tap.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { FormField } from "@/ui/kit/form-field";
import { SelectChip } from "@/ui/kit/select-chip";
import type { MentionCandidate } from "../mentions/mentions";

export interface FriendTagsProps {
  friends: readonly MentionCandidate[];
  /** Profile ids. */
  tagged: readonly string[];
  onChange: (tagged: string[]) => void;
}

export function FriendTags({ friends, tagged, onChange }: FriendTagsProps) {
  const t = useT();
  // Without friends the label goes too, so no empty field is left.
  if (friends.length === 0) return null;
  // With ["a", "b"] tagged, tapping "a" gives ["b"] and tapping "c" gives ["a", "b", "c"].
  const toggle = (id: string) =>
    onChange(tagged.includes(id) ? tagged.filter((one) => one !== id) : [...tagged, id]);
  return (
    <FormField label={t("compose.tagFriends")}>
      <View className="flex-row flex-wrap gap-2">
        {friends.map(({ id, name }) => (
          <SelectChip key={id} label={name} selected={tagged.includes(id)} onPress={() => toggle(id)} />
        ))}
      </View>
    </FormField>
  );
}
