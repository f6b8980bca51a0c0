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

/** Where somebody is remembered: with the name, as far as it is known. */
export type NamedKey = FavoriteKey & Partial<Pick<Favorite, "display_name">>;

const nameIn = ({ ref_type, ref_key, display_name }: NamedKey): string =>
  foldName(ref_type === "local" ? ref_key : (display_name ?? ""));

/** Known from recordings or as an account, without a federation's number. */
export const isByName = ({ ref_type }: FavoriteKey): boolean => ref_type === "local" || ref_type === "user";

/**
 * Whether two keys stand for the same person. Two of one kind tell that themselves, and so do the numbers of two
 * federations. Everything else is told by the name, in every spelling.
 */
export function sameFavorite(a: NamedKey, b: NamedKey): boolean {
  if (sameKeyExakt(a, b)) return true;
  const isToldByName = a.ref_type === b.ref_type ? a.ref_type === "local" : isByName(a) || isByName(b);
  return isToldByName && nameIn(a) !== "" && nameIn(a) === nameIn(b);
}

export const without = <Key extends FavoriteKey>(list: readonly Key[], keys: readonly FavoriteKey[]): Key[] =>
  list.filter((one) => !keys.some((key) => sameKeyExakt(one, key)));

export const sortFavorites = (list: readonly Favorite[]): Favorite[] =>
  [...list].sort((a, b) => a.created_at.localeCompare(b.created_at) || a.ref_key.localeCompare(b.ref_key));

/** One entry a person, as they were remembered first. Each federation has its own, with what it knows. */
export const sichtbareFavoriten = (sorted: readonly Favorite[]): Favorite[] =>
  sorted.filter(
    (one, i) =>
      !isByName(one) || !sorted.slice(0, i).some((other) => isByName(other) && sameFavorite(one, other)),
  );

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
