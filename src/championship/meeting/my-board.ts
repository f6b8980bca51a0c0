import type { PlayerNr } from "../league/rows";
import type { LineupEstimate } from "../league/strength/lineup-estimate";
import type { MeetingChance } from "../league/strength/meeting-chance";
import type { SquadPlayer } from "../league/strength/squad-analysis";
import type { LineupPlace } from "./lineup/lineups";
import type { LineupContext } from "./lineup-context";
import type { BoardPlace } from "./live/live-scores";

type Partner = Pick<SquadPlayer, "playerId" | "name">;

/** Where the user will probably play, and against whom. */
export interface MyBoard extends BoardPlace {
  partner: Partner | null;
  gegner: SquadPlayer[];
  chance: number | null;
  /** The own place is in the stored lineup. */
  gesetzt: boolean;
  /** The opponents' lineup is a guess. */
  geschaetzt: boolean;
}

/** A stored place. Its partner is left out where it isn't known who that is. */
export interface SetPlace extends BoardPlace {
  partner?: Partner | null;
}

interface EstimatedPlace extends BoardPlace {
  partner: SquadPlayer | null;
}

function estimatedPlace({ einzel, doppel }: LineupEstimate, player: PlayerNr): EstimatedPlace | null {
  const single = einzel.findIndex((one) => one?.playerId === player);
  if (single >= 0) return { doppel: false, position: single + 1, partner: null };
  const board = doppel.findIndex((pair) => pair?.some(({ playerId }) => playerId === player));
  if (board < 0) return null;
  const partner = doppel[board]?.find(({ playerId }) => playerId !== player) ?? null;
  return { doppel: true, position: board + 1, partner };
}

/** Null when the user is not expected to play. A stored place holds against the estimate. */
export function meinBrett(
  player: PlayerNr | null,
  chance: MeetingChance | null,
  set: SetPlace | null = null,
): MyBoard | null {
  if (!player || !chance) return null;
  const { aufstellungEigene: own, aufstellungFremde: other, jeMatch } = chance;
  const estimate = estimatedPlace(own, player);
  const place = set ?? estimate;
  if (!place) return null;
  const { doppel, position } = place;
  const isAsEstimated = estimate?.doppel === doppel && estimate.position === position;
  const guess = isAsEstimated ? estimate.partner : null;
  const at = position - 1;
  const opponents = doppel ? other.doppel[at] : [other.einzel[at]];
  return {
    doppel,
    position,
    partner: place.partner === undefined ? guess : place.partner,
    gegner: (opponents ?? []).flatMap((one) => one ?? []),
    chance: jeMatch[doppel ? own.einzel.length + at : at] ?? null,
    gesetzt: set !== null,
    geschaetzt: other.geschaetzt,
  };
}

/** A player's place in the stored lineup: the single first. Null for reserves, and while no place is set. */
function setPlaceOf(
  places: readonly LineupPlace[],
  player: PlayerNr,
  nameOf: (player: PlayerNr) => string,
): SetPlace | null {
  const own = places.find(({ player_id }) => player_id === player);
  if (own?.rolle === "einzel" && own.position)
    return { doppel: false, position: own.position, partner: null };
  if (!own?.doppel_brett) return null;
  const mate = places.find((one) => one !== own && one.doppel_brett === own.doppel_brett)?.player_id;
  return {
    doppel: true,
    position: own.doppel_brett,
    partner: mate ? { playerId: mate, name: nameOf(mate) } : null,
  };
}

/** The same for a team that may have its lineup: once there is one, only its players have a board. */
export function boardInLineup(
  { meineNu, places, basis }: Pick<LineupContext, "meineNu" | "places" | "basis">,
  chance: MeetingChance | null,
): MyBoard | null {
  if (!places?.length) return meinBrett(meineNu, chance);
  const nameOf = (id: PlayerNr) => basis.find(({ playerId }) => playerId === id)?.name ?? id;
  const place = setPlaceOf(places, meineNu, nameOf);
  return place && meinBrett(meineNu, chance, place);
}
