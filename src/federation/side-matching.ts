import { withoutMarks } from "@/common/without-marks";

type Name = string | null | undefined;
type Names = readonly Name[] | null | undefined;

/** Names within one draw differ only in accents, capitals and blanks; letters such as "ł" stay as they are. */
export const flach = (name: Name): string =>
  withoutMarks(name ?? "")
    .toLowerCase()
    .replace(/\s+/g, " ")
    .trim();

/** The names that say something. */
export const sauber = (names: Names) => (names ?? []).flatMap((name) => name?.trim() || []);

export function seiteHat(side: Names, name: Name): boolean {
  const wanted = flach(name);
  return wanted !== "" && sauber(side).some((held) => flach(held) === wanted);
}

/** The others on a player's side. */
export function eigeneSeite(side: Names, name: Name): string[] {
  return seiteHat(side, name) ? sauber(side).filter((held) => flach(held) !== flach(name)) : [];
}

export function gleicheSeite(side: Names, other: Names): boolean {
  const key = (names: Names) => sauber(names).map(flach).sort().join("\n");
  return key(side) !== "" && key(side) === key(other);
}

/** Each name's federation number, as far as only one person of that name is listed. */
export function nummernZuNamen(names: Names, listed: Names, numbers: Names): (string | null)[] {
  const people = (listed ?? []).map((name, i) => ({
    key: flach(name),
    number: numbers?.[i]?.trim() || null,
  }));
  return (names ?? []).map((name) => {
    const key = flach(name);
    const namesakes = key ? people.filter((person) => person.key === key) : [];
    return namesakes.length === 1 ? namesakes[0]!.number : null;
  });
}

/** The number of a GLTA round, "R3". */
export function gltaRundeAus(roundInfo: Name): number | null {
  const [, number] = /^R(\d+)$/.exec(roundInfo?.trim() ?? "") ?? [];
  return number ? Number(number) : null;
}
