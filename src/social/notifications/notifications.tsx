/*
 * Shows the inbox and opens the screen behind a tapped entry. useNotifications loads the rows and
 * remembers which were unread, the screen chooses between list and empty state, and each row words
 * itself in the reader's language. A tap runs through the double-tap check, the target lookup and
 * the change of world before the router moves on.
 */
import { type Href, useRouter } from "expo-router";
import { useRef } from "react";
import { View } from "react-native";
import { useI18n, useT } from "@/i18n/provider";
import { useAge } from "@/i18n/use-today";
import { useLoad } from "@/loading/use-load";
import { useAppWorld } from "@/session/app-world";
import { getNotifications, markAllNotificationsRead, type NotificationRow } from "@/session/inbox";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";
import { ListCard } from "@/ui/view-kit/list-card";
import { tippDurchlassen } from "./double-tap";
import { notificationIcon } from "./notification-icons";
import { notificationTarget } from "./notification-target";
import { notificationText } from "./notification-text";
import { weltAusZiel } from "./target-world";

/**
 * The latest notifications. Loading them marks them as read; on the screen they stay new until it closes. Whoever comes
 * back from one of them finds the list as it was, also without a connection.
 */
function useNotifications() {
  // Ids found unread by any load since this screen was mounted. A ref keeps them between loads,
  // when the backend may already report those rows as read.
  const fresh = useRef<ReadonlySet<string>>(new Set());
  const load = async () => {
    const rows = await getNotifications();
    const unread = rows.filter(({ read_at }) => !read_at).map(({ id }) => id);
    // Not awaited, and a failure is swallowed: the list must appear even if marking does not work.
    // Rows that stay unread are simply counted as unread again by the next load.
    if (rows[0] && unread.length > 0) markAllNotificationsRead(rows[0]).catch(() => undefined);
    // A new set each time, so that the result of an earlier load is not changed afterwards. If a
    // and b were unread first and c is unread now, the set holds a, b and c.
    fresh.current = new Set([...fresh.current, ...unread]);
    return { rows, fresh: fresh.current };
  };
  return useLoad("notifications", load, "visit");
}

export function Notifications() {
  const t = useT();
  const load = useNotifications();
  // Scrolling is switched off just for an inbox known to be empty. Before there is data the length
  // is undefined, which also differs from 0.
  return (
    <DataScreen
      title={t("va.gemeinsam.mitteilungen")}
      load={load}
      scroll={load.data?.rows.length !== 0}
      placeholder={<LoadingState label={t("common.loading")} />}
    >
      {(inbox) =>
        inbox.rows.length > 0 ? (
          <List {...inbox} />
        ) : (
          <EmptyState icon="bell-outline" title={t("notif.empty")} body={t("notif.emptyBody")} />
        )
      }
    </DataScreen>
  );
}

function List({ rows, fresh }: { rows: NotificationRow[]; fresh: ReadonlySet<string> }) {
  const router = useRouter();
  const { setWorld } = useAppWorld();
  // Lives in a ref so that the taps noted here survive a new render.
  const taps = useRef(new Map<string, number>());

  // A notification without a target does nothing when tapped.
  const open = ({ id, data, kind }: NotificationRow) => {
    if (!tippDurchlassen(taps.current, id, Date.now())) return;
    const target = notificationTarget(data ?? {}, kind);
    if (!target) return;
    // Only routes into the tournaments tab name a world: "…&welt=glta" gives "glta", while
    // "/post/5" gives null and leaves the current world alone. It is set before the push so that
    // the tab opens with the right one.
    const world = weltAusZiel(target);
    if (world) setWorld(world);
    router.push(target as Href);
  };
  return (
    <ListCard>
      {rows.map((row) => (
        <Row key={row.id} row={row} isNew={fresh.has(row.id)} onPress={() => open(row)} />
      ))}
    </ListCard>
  );
}

/**
 * isNew comes from the remembered ids and not from read_at, which would lose the mark after a
 * reload.
 */
interface RowProps {
  row: NotificationRow;
  isNew: boolean;
  onPress: () => void;
}

function Row({ row, isNew, onPress }: RowProps) {
  const { lang } = useI18n();
  const { ink, tinte } = useGlas();
  const { kind, data, title, body, created_at } = row;
  // The backend's texts may be null, but notificationText needs strings to fall back on. An empty
  // body is then not rendered.
  const text = notificationText(lang, { kind, data, title: title ?? "", body: body ?? "" });
  const age = useAge(created_at);
  return (
    <Touchable
      className="flex-row items-center gap-3 px-4 py-3"
      accessibilityLabel={vorlese(text.title, text.body, age)}
      onPress={onPress}
    >
      <View className="size-10 items-center justify-center rounded-full bg-gpanel-active">
        <Icon name={notificationIcon(kind)} size={20} color={isNew ? ink : tinte(0.55)} />
      </View>
      <View className="min-w-0 flex-1 gap-0.5">
        <GTxt variant="vaRow" className={isNew ? "" : "font-manrope-medium"} numberOfLines={2}>
          {text.title}
        </GTxt>
        {text.body ? (
          <GTxt variant="vaSub" numberOfLines={4}>
            {text.body}
          </GTxt>
        ) : null}
      </View>
      <View className="items-end gap-1.5">
        <GTxt variant="vaMeta">{age}</GTxt>
        {isNew ? <View className="size-2 rounded-full bg-gink" /> : null}
      </View>
    </Touchable>
  );
}
