import { useRouter } from "expo-router";
import { useCallback, useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useFocusReload } from "@/loading/use-focus-reload";
import { ladeInboxStand } from "@/session/inbox";
import { useAuth } from "@/session/use-auth";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { IconButton } from "@/ui/kit/icon-button";

export interface InboxAttention {
  /** A friend request is open or a notification unread. */
  inbox: boolean;
  friendRequests: boolean;
}

const NOTHING: InboxAttention = { inbox: false, friendRequests: false };

/** What waits for the signed-in user, read when the screen gains the focus. */
export function useInboxAttention(aktiv = true): InboxAttention {
  const { session } = useAuth();
  const konto = session?.user.id;
  const [loaded, setLoaded] = useState({ ...NOTHING, konto });

  const laden = useCallback(async () => {
    if (!aktiv || !konto) return;
    try {
      const { offeneAnfragen, ungelesen } = await ladeInboxStand();
      setLoaded({ inbox: offeneAnfragen || ungelesen, friendRequests: offeneAnfragen, konto });
    } catch {
      // The bell keeps what it showed: it is a hint, not worth an error message.
    }
  }, [aktiv, konto]);

  useFocusReload(laden, 0);
  // An answer may arrive when its account has already signed out.
  return loaded.konto === konto ? loaded : NOTHING;
}

/** Leads to the notifications. With `attention` given it loads nothing itself. */
export function InboxBell({ attention }: { attention?: InboxAttention | null }) {
  const t = useT();
  const router = useRouter();
  const glass = useGlassSkin();
  const eigene = useInboxAttention(attention === undefined);
  const loaded = attention === undefined ? eigene : attention;
  return (
    <View>
      <IconButton
        name="bell-outline"
        accessibilityLabel={t("notif.title")}
        onPress={() => router.push("/notifications")}
      />
      {loaded?.inbox ? (
        <View
          className={`absolute top-1 right-1 size-2 rounded-full ${glass ? "bg-gink" : "bg-gold"}`}
          style={{ pointerEvents: "none" }}
        />
      ) : null}
    </View>
  );
}
