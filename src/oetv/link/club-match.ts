import type { ClubRow } from "@/championship/clubs/clubs";

type Text = string | null | undefined;

/** Club names are typed by people, who do not agree on dots, dashes and blanks. */
const namenFalten = (name: Text): string =>
  (name ?? "")
    .toLowerCase()
    .replace(/[.,;:'"()\-–—/]/g, " ")
    .replace(/\s+/g, " ")
    .trim();

const onlyOne = <Club>(clubs: readonly Club[]): Club | null => (clubs.length === 1 ? clubs[0]! : null);

/** The club that a player's club name means, if only one can be meant. */
export function vereinTreffer<Club extends Pick<ClubRow, "fed" | "name">>(
  name: Text,
  federation: Text,
  clubs: readonly Club[],
): Club | null {
  const wanted = namenFalten(name);
  if (!wanted) return null;
  const named = clubs.map((club) => ({ club, key: namenFalten(club.name) })).filter(({ key }) => key !== "");
  const fitting = (fits: (key: string) => boolean) =>
    named.filter(({ key }) => fits(key)).map(({ club }) => club);

  const same = fitting((key) => key === wanted);
  if (same.length === 0) return onlyOne(fitting((key) => key.includes(wanted) || wanted.includes(key)));
  if (same.length === 1) return same[0]!;
  const home = federation?.trim().toLowerCase() ?? "";
  return onlyOne(same.filter(({ fed }) => fed.toLowerCase() === home));
}
