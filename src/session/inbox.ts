/*
 * Reads and changes the friendships and notifications of the signed-in account, and boils both
 * down to two flags for the inbox. An error that the backend returns is thrown, so callers get a
 * rejection and not an empty list. The flags come from a memoised load, which answering a request
 * or marking notifications as read discards afterwards. Sending a request leaves the memo alone,
 * as an outgoing request sets neither flag.
 */
import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { memo } from "@/backend/memo";
import { requireUser } from "@/backend/own-user";
import { FRISCHE_DROSSEL_MS } from "@/backend/reload";
import type { RowOf } from "@/backend/row-of";

/** A friendship, seen from the signed-in account. */
export interface FriendEntry {
  friendId: string;
  name: string;
  avatarUrl: string | null;
  status: "pending" | "accepted" | "blocked";
  direction: "outgoing" | "incoming";
}

export type NotificationRow = Pick<
  RowOf<"notifications", { data: Record<string, unknown> | null }>,
  "id" | "kind" | "title" | "body" | "data" | "read_at" | "created_at"
>;

/** What waits in the inbox. */
export interface InboxState {
  offeneAnfragen: boolean;
  ungelesen: boolean;
}

interface FriendProfile {
  display_name: string | null;
  avatar_url: string | null;
}

interface FriendshipRow {
  requester_id: string;
  addressee_id: string;
  status: FriendEntry["status"];
  requester: FriendProfile | null;
  addressee: FriendProfile | null;
}

/**
 * A friendship points to profiles twice, so the embed has to name the foreign key of the side it
 * means. The word before the colon becomes the field name in the row and must match FriendshipRow.
 */
const profil = (seite: "requester" | "addressee") =>
  `${seite}:profiles!friendships_${seite}_id_fkey(display_name, avatar_url)`;

export async function listFriends(): Promise<FriendEntry[]> {
  const konto = await eigeneKontoId();
  if (!konto) return [];
  const { data, error } = await backend
    .from("friendships")
    .select(`requester_id, addressee_id, status, ${profil("requester")}, ${profil("addressee")}`)
    .overrideTypes<FriendshipRow[], { merge: false }>();
  if (error) throw error;
  return data.map((zeile) => {
    // If a asked b, account a sees friend b as outgoing and account b sees friend a as incoming.
    const isSent = zeile.requester_id === konto;
    const friend = isSent ? zeile.addressee : zeile.requester;
    // An empty display name becomes the dash as well, because || also replaces empty text; ??
    // replaces only a missing avatar.
    return {
      friendId: isSent ? zeile.addressee_id : zeile.requester_id,
      name: friend?.display_name || "—",
      avatarUrl: friend?.avatar_url ?? null,
      status: zeile.status,
      direction: isSent ? "outgoing" : "incoming",
    };
  });
}

/** The latest 50 notifications, newest first. */
export async function getNotifications(): Promise<NotificationRow[]> {
  const { data, error } = await backend
    .from("notifications")
    .select("*")
    .order("created_at", { ascending: false })
    .limit(50)
    .overrideTypes<NotificationRow[], { merge: false }>();
  if (error) throw error;
  return data;
}

export const ladeInboxStand = memo<InboxState>(
  "ladeInboxStand",
  async () => {
    // One failed read rejects the whole load, so the flags never rest on half the data. The unread
    // flag looks no further back than the rows getNotifications returns.
    const [freunde, mitteilungen] = await Promise.all([listFriends(), getNotifications()]);
    return {
      offeneAnfragen: freunde.some(
        ({ status, direction }) => status === "pending" && direction === "incoming",
      ),
      ungelesen: mitteilungen.some(({ read_at }) => !read_at),
    };
  },
  FRISCHE_DROSSEL_MS,
);

/** Even a write that failed may have changed something, so the summary is asked for again either way. */
async function andThenForget(write: PromiseLike<{ error: { message: string } | null }>): Promise<void> {
  // The query builder is lazy: the request goes out when it is awaited here.
  const { error } = await write;
  ladeInboxStand.verwerfen();
  if (error) throw error;
}

const now = (): string => new Date().toISOString();

/**
 * Sets a new time even on a notification already read; the variant for all touches unread rows
 * only.
 */
export const markNotificationRead = (id: string): Promise<void> =>
  andThenForget(backend.from("notifications").update({ read_at: now() }).eq("id", id));

/** Up to the newest one that was seen: others may have arrived meanwhile. */
export const markAllNotificationsRead = ({
  created_at,
}: Pick<NotificationRow, "created_at">): Promise<void> =>
  andThenForget(
    backend
      .from("notifications")
      .update({ read_at: now() })
      .is("read_at", null)
      .lte("created_at", created_at),
  );

/** Sent again because no answer came, it is still one request. */
export async function sendFriendRequest(profileId: string): Promise<void> {
  const row = { requester_id: await requireUser(), addressee_id: profileId };
  // An existing row for the pair stays untouched, so asking again cannot turn an accepted or
  // blocked friendship back into a pending one. The pair has a direction: b asking a is no
  // duplicate of a asking b.
  const once = { onConflict: "requester_id,addressee_id", ignoreDuplicates: true };
  const { error } = await backend.from("friendships").upsert(row, once);
  if (error) throw error;
}

/** Answers the request of another profile; a no also blocks further ones. */
export async function respondFriend(requesterId: string, accept: boolean): Promise<void> {
  const account = await requireUser();
  const answer = { status: accept ? "accepted" : "blocked", responded_at: now() } as const;
  // The account must be the addressee, so a request it sent itself does not match. The status is
  // not part of the match, so a later answer can replace an earlier one.
  const request = { requester_id: requesterId, addressee_id: account };
  await andThenForget(backend.from("friendships").update(answer).match(request));
}
