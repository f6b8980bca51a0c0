import { foldName } from "@/backend/fold-name";

/** "local" is a name from the user's own matches; the others are a profile, a GLTA profile and an ÖTV player. */
const FAVORITE_TYPES = ["user", "glta", "local", "oetv"] as const;
export type FavoriteRefType = (typeof FAVORITE_TYPES)[number];

export interface FavoriteKey {
  ref_type: FavoriteRefType;
  ref_key: string;
}

/** A player whom the user remembers. */
export interface Favorite extends FavoriteKey {
  display_name: string | null;
  created_at: string;
  /** Whether the backend has it as it is. */
  synced: boolean;
}

export const sameKeyExakt = (a: FavoriteKey, b: FavoriteKey): boolean =>
  a.ref_type === b.ref_type && a.ref_key === b.ref_key;

/** Whether two keys stand for the same player. A name from recordings does so in every spelling. */
export const sameFavorite = (a: FavoriteKey, b: FavoriteKey): boolean =>
  sameKeyExakt(a, b) ||
  (a.ref_type === "local" && b.ref_type === "local" && foldName(a.ref_key) === foldName(b.ref_key));

export const without = <Key extends FavoriteKey>(list: readonly Key[], keys: readonly FavoriteKey[]): Key[] =>
  list.filter((one) => !keys.some((key) => sameKeyExakt(one, key)));

export const sortFavorites = (list: readonly Favorite[]): Favorite[] =>
  [...list].sort((a, b) => a.created_at.localeCompare(b.created_at) || a.ref_key.localeCompare(b.ref_key));

/** One entry a player, as they were remembered first. */
export const sichtbareFavoriten = (sorted: readonly Favorite[]): Favorite[] =>
  sorted.filter((one, i) => !sorted.slice(0, i).some((other) => sameFavorite(one, other)));

const nameOf = ({ ref_type, ref_key, display_name }: Favorite): string =>
  foldName(ref_type === "local" ? ref_key : display_name);

/**
 * The accounts and the names from recordings that are to be listed beside a federation's players. Only here a name tells
 * who somebody is, so that nobody is listed twice.
 */
export function otherFavorites(
  favorites: readonly Favorite[],
  ofFederation: readonly Favorite[],
): Favorite[] {
  const accounts = favorites.filter(({ ref_type }) => ref_type === "user");
  const isNamedIn = (listed: readonly Favorite[], one: Favorite) =>
    nameOf(one) !== "" && listed.some((other) => nameOf(other) === nameOf(one));
  return favorites.filter((one) =>
    one.ref_type === "local"
      ? !isNamedIn([...ofFederation, ...accounts], one)
      : one.ref_type === "user" && !isNamedIn(ofFederation, one),
  );
}

function parsedList(text: string | null): unknown[] {
  try {
    const list: unknown = JSON.parse(text ?? "[]");
    return Array.isArray(list) ? list : [];
  } catch {
    return [];
  }
}

const isKey = (entry: unknown): entry is FavoriteKey => {
  const { ref_type, ref_key } = (entry ?? {}) as Partial<FavoriteKey>;
  return typeof ref_key === "string" && FAVORITE_TYPES.some((type) => type === ref_type);
};

export const parseKeys = (text: string | null): FavoriteKey[] => parsedList(text).filter(isKey);

export const parseFavorites = (text: string | null): Favorite[] =>
  parsedList(text).filter(
    (entry): entry is Favorite => isKey(entry) && typeof (entry as Partial<Favorite>).created_at === "string",
  );
