/*
 * Shows an avatar, a name and an optional caption, and makes the whole row a link when
 * spielerRoute finds a route for the name. Without a route the same content sits in a plain view,
 * so nothing announces itself as a link that leads nowhere.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { spielerRoute } from "@/backend/identity";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Avatar } from "@/ui/kit/avatar";
import { Touchable } from "@/ui/primitives/touchable";

export interface PersonProps {
  name: string;
  avatarUrl: string | null;
  caption?: string;
  size?: number;
}

/** Somebody who wrote or did something. Leads to that player. */
export function Person({ name, avatarUrl, caption, size = 40 }: PersonProps) {
  const router = useRouter();
  const route = spielerRoute(name);
  // Shared by the link and the plain view, so that both are laid out alike.
  const className = "min-h-9 min-w-0 shrink flex-row items-center gap-3";
  const content = (
    <>
      <Avatar name={name} uri={avatarUrl} size={size} initialenAnzahl={2} />
      <View className="min-w-0 shrink">
        <GTxt variant="vaRow" numberOfLines={2}>
          {name}
        </GTxt>
        {caption ? (
          <GTxt variant="vaSub" numberOfLines={2}>
            {caption}
          </GTxt>
        ) : null}
      </View>
    </>
  );
  // Must come before the Touchable, whose onPress relies on a route being there.
  if (!route) return <View className={className}>{content}</View>;
  return (
    <Touchable
      className={className}
      slop={{ vertical: 4 }}
      accessibilityRole="link"
      accessibilityLabel={vorlese(name, caption)}
      onPress={() => router.push(route)}
    >
      {content}
    </Touchable>
  );
}
