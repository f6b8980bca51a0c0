/*
 * Lists the people who like a post, under a heading.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { SectionRow } from "@/ui/view-kit/section-header";
import { Person } from "../card/person";
import type { Liker } from "../posts/reactions";

export function Likers({ likers }: { likers: readonly Liker[] }) {
  const t = useT();
  // Without likers the heading goes too. The keys below are positions, which stay unique even if
  // two people share a name.
  if (likers.length === 0) return null;
  return (
    <View>
      <SectionRow title={t("feed.likedBy")} />
      <View className="flex-row flex-wrap gap-x-4 gap-y-1">
        {likers.map((liker, i) => (
          <Person key={i} {...liker} size={26} />
        ))}
      </View>
    </View>
  );
}
