import type { PlayerNr } from "../league/rows";
import type { LineupEstimate } from "../league/strength/lineup-estimate";
import { doublesChance, type MeetingChance, singlesChance } from "../league/strength/meeting-chance";
import type { SquadPlayer } from "../league/strength/squad-analysis";
import type { LineupPlace } from "./lineup/lineups";
import type { LineupContext } from "./lineup-context";
import type { BoardPlace } from "./live/live-scores";

/** Who stands on the own side of a board. */
type OwnPlayer = Pick<SquadPlayer, "playerId" | "name" | "itn">;

/** Where the user will probably play, and against whom. */
export interface MyBoard extends BoardPlace {
  partner: OwnPlayer | null;
  gegner: SquadPlayer[];
  chance: number | null;
  /** The own place is in the stored lineup. */
  gesetzt: boolean;
  /** The opponents' lineup is a guess. */
  geschaetzt: boolean;
}

interface OwnPlace extends BoardPlace {
  me: OwnPlayer;
  partner: OwnPlayer | null;
}

function estimatedPlace({ einzel, doppel }: LineupEstimate, player: PlayerNr): OwnPlace | null {
  const single = einzel.findIndex((one) => one?.playerId === player);
  if (single >= 0) return { doppel: false, position: single + 1, me: einzel[single]!, partner: null };
  const board = doppel.findIndex((pair) => pair?.some(({ playerId }) => playerId === player));
  const [first, second] = doppel[board] ?? [];
  if (!first || !second) return null;
  const [me, partner] = first.playerId === player ? [first, second] : [second, first];
  return { doppel: true, position: board + 1, me, partner };
}

/** A player's place in the stored lineup: the single first. Null for reserves, and while no place is set. */
function setPlaceOf(
  places: readonly LineupPlace[],
  player: PlayerNr,
  playerOf: (player: PlayerNr) => OwnPlayer,
): OwnPlace | null {
  const own = places.find(({ player_id }) => player_id === player);
  const me = playerOf(player);
  if (own?.rolle === "einzel" && own.position) {
    return { doppel: false, position: own.position, me, partner: null };
  }
  if (!own?.doppel_brett) return null;
  const mate = places.find((one) => one !== own && one.doppel_brett === own.doppel_brett)?.player_id;
  return { doppel: true, position: own.doppel_brett, me, partner: mate ? playerOf(mate) : null };
}

/** Null when the user is not expected to play. Once there is a lineup, only its players have a board. */
export function boardInLineup(
  { meineNu, places, basis }: Pick<LineupContext, "meineNu" | "places" | "basis">,
  chance: MeetingChance | null,
): MyBoard | null {
  if (!chance) return null;
  const { aufstellungEigene, aufstellungFremde } = chance;
  const gesetzt = !!places?.length;
  const playerOf = (id: PlayerNr) =>
    basis.find(({ playerId }) => playerId === id) ?? { playerId: id, name: id, itn: null };
  const place = gesetzt ? setPlaceOf(places, meineNu, playerOf) : estimatedPlace(aufstellungEigene, meineNu);
  if (!place) return null;
  const { doppel, position, me, partner } = place;
  const single = aufstellungFremde.einzel[position - 1];
  const pair = aufstellungFremde.doppel[position - 1];
  return {
    doppel,
    position,
    partner,
    gegner: doppel ? [...(pair ?? [])] : single ? [single] : [],
    chance: doppel ? partner && doublesChance([me, partner], pair) : singlesChance(me, single),
    gesetzt,
    geschaetzt: aufstellungFremde.geschaetzt,
  };
}
