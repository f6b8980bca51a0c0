/*
 * Shows a panel with two answers for each open friend request, and nothing at all when there is
 * none. The running action comes in as a string, and a button shows its spinner when its own key
 * equals it, such as "accept:" plus the friend's id. While some action runs, the buttons of all
 * requests are disabled, also when it was started elsewhere on the screen.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { FriendEntry } from "@/session/inbox";
import { GTxt } from "@/ui/glass/glass-text";
import { Avatar } from "@/ui/kit/avatar";
import { Button } from "@/ui/kit/button";
import { Panel } from "@/ui/view-kit/panel";

interface FriendRequestsProps {
  requests: FriendEntry[];
  /** The running action. */
  busy: string | null;
  answer: (requesterId: string, accept: boolean) => void;
}

export function FriendRequests({ requests, busy, answer }: FriendRequestsProps) {
  const t = useT();
  // This return has to stay below useT: a hook must run on every render, also on the one after the
  // last request is gone.
  if (requests.length === 0) return null;
  return (
    <View className="gap-2">
      <GTxt variant="label">{t("friends.requests")}</GTxt>
      {requests.map(({ friendId, name, avatarUrl }) => (
        <Panel key={friendId} className="gap-3">
          <View className="flex-row items-center gap-3">
            <Avatar name={name} uri={avatarUrl} size={38} initialenAnzahl={2} />
            <GTxt variant="vaRow" className="min-w-0 flex-1" numberOfLines={2}>
              {name}
            </GTxt>
          </View>
          <View className="flex-row gap-2">
            <Button
              size="sm"
              className="flex-1"
              label={t("friends.accept")}
              loading={busy === `accept:${friendId}`}
              disabled={busy !== null}
              onPress={() => answer(friendId, true)}
            />
            <Button
              size="sm"
              variant="outline"
              className="flex-1"
              label={t("friends.decline")}
              loading={busy === `decline:${friendId}`}
              disabled={busy !== null}
              onPress={() => answer(friendId, false)}
            />
          </View>
        </Panel>
      ))}
    </View>
  );
}
