import { foldName } from "@/backend/fold-name";
import { type GltaSetupSides, gltaSetupSides, movedToFront } from "@/draw-matches/glta-fixture";
import { normId } from "@/draw-matches/pairing";
import type { GltaLink } from "@/federation/glta/link";
import type { GltaDrawMatchRow, GltaDrawSide } from "@/federation/types";
import type { SourceKind } from "@/recording/setup/setup-source";
import type { Side } from "@/store/types";

/** Whether the user plays, or records other people's match. */
export type Role = "self" | "tracker";

export const isFederation = (source: SourceKind): boolean => source === "oetv" || source === "glta";

export interface SideInput {
  quelle: SourceKind;
  role: Role;
  /** The side on which a draw has the user. */
  erkannteSeite: Side | null;
  /** The side that the user picked. */
  wahlSeite: Side | null;
  /** The user, playing in an event that belongs to somebody else. */
  selbstImFremdBewerb: Side | null;
}

/** The side on which the user plays; null for a match of others. */
export function trackerSideFuer(input: SideInput): Side | null {
  const { quelle, role, erkannteSeite, wahlSeite, selbstImFremdBewerb } = input;
  if (role === "tracker") return quelle === "turnier" ? selbstImFremdBewerb : null;
  return isFederation(quelle) ? (erkannteSeite ?? wahlSeite) : "A";
}

const placeOf = (ids: readonly (string | null)[] | null | undefined, ref: string | null): number => {
  const own = normId(ref);
  return own ? (ids ?? []).findIndex((id) => normId(id) === own) : -1;
};

/** By the player's number first, because two people may share a name. */
export function gltaEigeneSeite(
  { side_top, side_bottom }: Pick<GltaDrawMatchRow, "side_top" | "side_bottom">,
  link: GltaLink | null,
  byName: Side | null,
): Side | null {
  if (!link) return null;
  if (placeOf(side_top.player_ids, link.glta_player_ref) >= 0) return "A";
  if (placeOf(side_bottom?.player_ids, link.glta_player_ref) >= 0) return "B";
  return byName;
}

/** The names of a side, the user's first. */
export function eigeneZuerst(
  names: readonly string[],
  ids: readonly (string | null)[] | null | undefined,
  ref: string | null,
): string[] {
  const place = placeOf(ids, ref);
  return place > 0 && place < names.length ? movedToFront(names, place) : [...names];
}

/** The players of a GLTA match, with the user first on the own side. */
export function gltaLineup(
  match: Pick<GltaDrawMatchRow, "side_top" | "side_bottom">,
  link: GltaLink | null,
): GltaSetupSides {
  const byName = gltaSetupSides(match, link?.glta_player_name ?? null);
  const ownSide = gltaEigeneSeite(match, link, byName.ownSide);
  const ref = link?.glta_player_ref ?? null;
  // The numbers stand in the order of the draw, so they cannot be used on names that were moved already.
  const order = (side: GltaDrawSide | null, moved: string[]) =>
    placeOf(side?.player_ids, ref) >= 0 ? eigeneZuerst(side?.names ?? [], side?.player_ids, ref) : moved;
  return { a: order(match.side_top, byName.a), b: order(match.side_bottom, byName.b), ownSide };
}

/** An event of an own tournament says itself who plays. */
export const rolleWaehlbar = (source: SourceKind): boolean => source !== "turnier";

export const rolleBeimKontext = (ownSide: Side | null): Role => (ownSide ? "self" : "tracker");

export const seiteWahlNoetig = (input: {
  quelle: SourceKind;
  role: Role;
  erkannteSeite: Side | null;
}): boolean => isFederation(input.quelle) && input.role === "self" && !input.erkannteSeite;

/** Shown, and held to be the user's, until another side is picked. */
const SEITE_VORGABE: Side = "A";

export function seitenWahl({ seiteWaehlen, wahlSeite }: { seiteWaehlen: boolean; wahlSeite: Side | null }) {
  const gezeigt = wahlSeite ?? SEITE_VORGABE;
  return { gezeigt, gespeichert: seiteWaehlen ? gezeigt : wahlSeite };
}

/** Whether a row shows the user, whose name the setup does not change. */
export const duZeileFest = ({
  du,
  name,
  accountName,
}: {
  du: boolean;
  name: string;
  accountName: string;
}): boolean => du && foldName(accountName) !== "" && foldName(name) === foldName(accountName);
