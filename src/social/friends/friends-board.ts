import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { getOetvStanding } from "@/federation/oetv/mirror";
import { ensureOetvPlayer } from "@/federation/oetv/player-service";
import { inBlocks } from "@/federation/rating/load-profiles";
import { listFriends } from "@/session/inbox";

/** The user or a friend with an official ITN, where lower is better. */
export interface FriendsBoardRow {
  profileId: string;
  name: string;
  itn: number;
  ich: boolean;
}

interface LinkedProfile {
  id: string;
  display_name: string | null;
  oetv_player_id: string;
}

const MAX_FETCHED = 5;
/** More ids would make an address too long. */
const AT_ONCE = 100;

async function acceptedFriendIds(): Promise<string[]> {
  const friends = await listFriends();
  return friends.filter(({ status }) => status === "accepted").map(({ friendId }) => friendId);
}

function linkedProfiles(ids: readonly string[]): Promise<LinkedProfile[]> {
  const ask = async (block: readonly string[]) => {
    const profiles = backend.from("profiles").select("id, display_name, oetv_player_id");
    const { data, error } = await profiles.in("id", block).not("oetv_player_id", "is", null);
    if (error) throw error;
    return data;
  };
  return inBlocks(ids, ask, AT_ONCE);
}

async function officialItns(playerIds: readonly string[]): Promise<Map<string, number>> {
  const ask = async (block: readonly string[]) => {
    const players = backend.from("oetv_player_stats").select("player_id, fed_rank");
    const { data, error } = await players.in("player_id", block).not("fed_rank", "is", null);
    if (error) throw error;
    return data;
  };
  const rows = await inBlocks(playerIds, ask, AT_ONCE);
  return new Map(rows.map(({ player_id, fed_rank }) => [player_id, fed_rank]));
}

/** Has the backend fetch some players whom it does not know yet, for the next time the board is shown. */
function fetchUnknown(playerIds: readonly string[], known: ReadonlyMap<string, number>): void {
  const unknown = playerIds.filter((id) => !known.has(id));
  for (const id of unknown.slice(0, MAX_FETCHED)) void ensureOetvPlayer(id);
}

/** The user among their friends, the best first. Fails where they cannot be read: a board that is shown stays. */
export async function friendsBoard(): Promise<FriendsBoardRow[]> {
  const me = await eigeneKontoId();
  const ids = new Set([...(await acceptedFriendIds()), ...(me ? [me] : [])]);
  if (ids.size < 2) return [];
  const profiles = await linkedProfiles([...ids]);
  if (profiles.length === 0) return [];

  const playerIds = profiles.map(({ oetv_player_id }) => oetv_player_id);
  const [itns, standing] = await Promise.all([
    officialItns(playerIds),
    me ? getOetvStanding().catch(() => null) : null,
  ]);
  fetchUnknown(playerIds, itns);
  return profiles
    .flatMap(({ id, display_name, oetv_player_id }) => {
      const ich = id === me;
      const itn = (ich ? standing?.itn : null) ?? itns.get(oetv_player_id);
      return itn === undefined ? [] : [{ profileId: id, name: display_name || "—", itn, ich }];
    })
    .sort((a, b) => a.itn - b.itn);
}

/** How long a row's bar is in percent: the best fills the line, the last keeps a tenth. */
export function barWidth(itn: number, rows: readonly FriendsBoardRow[]): number {
  const best = rows[0]?.itn ?? itn;
  const span = Math.max(0.001, (rows.at(-1)?.itn ?? itn) - best);
  return Math.round((1 - (itn - best) / span) * 90) + 10;
}
