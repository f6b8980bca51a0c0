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

/** Names stand for the same person in every spelling. */
export const sameFavorite = (a: FavoriteKey, b: FavoriteKey): boolean =>
  sameKeyExakt(a, b) ||
  (a.ref_type === "local" && b.ref_type === "local" && foldName(a.ref_key) === foldName(b.ref_key));

export const without = <Key extends FavoriteKey>(list: readonly Key[], keys: readonly FavoriteKey[]): Key[] =>
  list.filter((one) => !keys.some((key) => sameKeyExakt(one, key)));

export const sortFavorites = (list: readonly Favorite[]): Favorite[] =>
  [...list].sort((a, b) => a.created_at.localeCompare(b.created_at) || a.ref_key.localeCompare(b.ref_key));

/** One entry a person, under the spelling that was remembered first. */
export const sichtbareFavoriten = (sorted: readonly Favorite[]): Favorite[] =>
  sorted.filter((one, i) => sorted.findIndex((other) => sameFavorite(one, other)) === i);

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
