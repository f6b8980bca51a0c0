/*
 * Decides which tournaments the calendar shows and which of them are new. Name and admission text
 * are folded and matched against word patterns to find tournaments for one club's members; the
 * user's own club and listed exceptions stay visible. `massenSpiegelungsTage` finds the days of a
 * bulk import, and its result can be passed as `bulkDays`, so that those days' tournaments do not
 * count as new. `filtereTurnierListe` applies the club rule first and looks for new ones among
 * what is left.
 */
import { foldName } from "@/backend/fold-name";
import type { OetvTournamentRow } from "@/federation/types";

export const NEU_FENSTER_MS = 7 * 86_400_000;
const MASSEN_ANTEIL = 0.25;
const MASSEN_MIN = 100;

// All patterns read folded text: small letters without accents.

/** Who else may play, whatever the name says. */
const OPENS = [
  /(^|[^a-z])offen(e|es|er|en|em)?([^a-z]|$)/,
  // "Mitglieder eines österreichischen Tennisvereins": of any club.
  /(^|[^a-z])(einem|eines|einer)([\s-]+[a-z0-9.]+)*[\s-]+[a-z]*(verein|club|klub)/,
  /nicht[\s-]?mitglied/,
  /wohnsitz|einwohner|gemeindeburger/,
  /(^|[^a-z])bezirk/,
  /(^|[^a-z])plz([^a-z]|$)/,
  /vereine(n)?([^a-z]|$)/,
  /verband(es|e|en)?([^a-z]|$)/,
];

/**
 * These count only when no pattern of `OPENS` matches: "Mitglieder des TC Lindenhof;
 * Nichtmitglieder zahlen mehr" fits here too, yet is open.
 */
const MEMBERS_ONLY = [
  /(^|[^a-z])vereinsintern/,
  /(^|[^a-z])(vereins|club|klub)[\s-]?mitglied/,
  /(^|[^a-z])vereinsspieler/,
  /(^|[^a-z])mitglied(er|schaft)?[\s-]+(des|der|beim|bei[\s-]+den|vom|von|im)([^a-z]|$)/,
  /(^|[^a-z])nur[\s-]+(fur[\s-]+)?(die[\s-]+)?mitglied/,
  /(^|[^a-z])nur[\s-]+spieler(innen)?[\s-]+(vom|des|der)([^a-z]|$)/,
];

const OPEN_NAME = /(^|[^a-z])offene?s?[\s-]/;
/**
 * The short forms must stand alone: "VM 2025" matches, "CMS Open" does not.
 */
const CLUB_NAMES = [
  /vereinsmeister|(club|klub)[\s-]*meister|(vereins|club|klub)[\s-]*turnier/,
  /(^|[^a-z0-9])(vm|cm)([^a-z0-9]|$)/,
];

/** Says nothing about which club it is. */
const COMMON_IN_CLUB_NAMES = new Set(
  "asko askoe asv atsv club esv klub sektion spg sportunion tennis tennisclub tennisklub tennisverein tsv union utc verein".split(
    " ",
  ),
);

type Text = string | null | undefined;

/**
 * The patterns carry no `g` flag, so `test` keeps no position between calls and they can be
 * shared.
 */
const matchesAny = (patterns: readonly RegExp[], folded: string) =>
  patterns.some((pattern) => pattern.test(folded));

const zulassungOeffnet = (admission: Text): boolean => matchesAny(OPENS, foldName(admission));

export function istVereinsinternerZulassungstext(admission: Text): boolean {
  return !zulassungOeffnet(admission) && matchesAny(MEMBERS_ONLY, foldName(admission));
}

function istClubTurnierName(name: Text): boolean {
  const folded = foldName(name);
  // "Offene Vereinsmeisterschaft" fits a club pattern too, so the word for open has to be ruled
  // out first.
  return !OPEN_NAME.test(folded) && matchesAny(CLUB_NAMES, folded);
}

/** Whether only the members of one club may enter. */
export function istClubTurnier(name: Text, admission: Text): boolean {
  // Comes before the name, so that an admission text open to others wins over a name like
  // "Vereinsmeisterschaft".
  if (zulassungOeffnet(admission)) return false;
  return istClubTurnierName(name) || istVereinsinternerZulassungstext(admission);
}

/**
 * Keeps the words that tell one club from another: "Tennisclub Bad Ischl" becomes "bad" and
 * "ischl".
 */
const clubKern = (clubName: Text): string[] =>
  foldName(clubName)
    .split(/[^a-z0-9]+/)
    .filter((part) => part.length >= 3 && !COMMON_IN_CLUB_NAMES.has(part));

type Place = Pick<OetvTournamentRow, "host_name" | "location_name" | "location_city">;

/**
 * All the club's words must occur in the same field; one in the host and another in the city is no
 * match.
 */
export function gehoertZumEigenenClub(row: Place, clubName: Text): boolean {
  const core = clubKern(clubName);
  // `every` is true for an empty list, so without this a club such as "TC Au" would own every
  // tournament.
  if (core.length === 0) return false;
  return [row.host_name, row.location_name, row.location_city]
    .map(foldName)
    .some((place) => core.every((part) => place.includes(part)));
}

/**
 * Takes the date as it is written in the timestamp, without converting time zones; a missing one
 * gives an empty string.
 */
const tagVon = (timestamp: Text): string => (timestamp ?? "").slice(0, 10);

const NONE: ReadonlySet<string> = new Set();

export function istNeuesTurnier(
  { first_seen_at }: Pick<OetvTournamentRow, "first_seen_at">,
  bulkDays: ReadonlySet<string> = NONE,
  jetzt = Date.now(),
): boolean {
  const day = tagVon(first_seen_at);
  // An unreadable time gives NaN, and the comparison then fails, so the tournament is not new.
  return day !== "" && !bulkDays.has(day) && jetzt - Date.parse(first_seen_at ?? "") < NEU_FENSTER_MS;
}

/** Days on which so much of the calendar was seen for the first time that none of it is news. */
export function massenSpiegelungsTage(
  times: readonly Text[],
  gesamt: number | null,
  anteil = MASSEN_ANTEIL,
  minimum = MASSEN_MIN,
): Set<string> {
  const perDay = new Map<string, number>();
  for (const day of times.map(tagVon).filter(Boolean)) perDay.set(day, (perDay.get(day) ?? 0) + 1);
  const counted = [...perDay.values()].reduce((sum, n) => sum + n, 0);
  // `||` makes a total of 0 fall back on the dated sightings, just as null does.
  const threshold = (gesamt || counted) * anteil;
  // Both bounds must hold: the minimum keeps a small calendar, where a few entries are already a
  // quarter, from counting as an import.
  return new Set([...perDay].filter(([, n]) => n >= minimum && n > threshold).map(([day]) => day));
}

export interface TournamentFilterOptions {
  isNewOnly?: boolean;
  zeigeClubTurniere?: boolean;
  bulkDays?: ReadonlySet<string>;
  /** The user's own club, whose tournaments always show. */
  clubName?: string | null;
  /** Ids that are never hidden. */
  ausnahmen?: ReadonlySet<string>;
  /**
   * Left undefined, it lets `istNeuesTurnier` take the current time.
   */
  jetzt?: number;
}

export interface TournamentFilterResult<Row> {
  sichtbar: Row[];
  newIds: Set<string>;
  /**
   * How many rows the club rule removed; those dropped by `isNewOnly` are not in it.
   */
  clubAusgeblendet: number;
}

/** Leaves out what only other clubs' members may enter, and marks what is new. */
export function filtereTurnierListe<Row extends OetvTournamentRow>(
  rows: readonly Row[],
  { isNewOnly, zeigeClubTurniere, bulkDays, clubName, ausnahmen = NONE, jetzt }: TournamentFilterOptions = {},
): TournamentFilterResult<Row> {
  const open = rows.filter(
    (row) =>
      zeigeClubTurniere ||
      ausnahmen.has(row.tournament_id) ||
      !istClubTurnier(row.name, row.permission_criteria) ||
      gehoertZumEigenenClub(row, clubName),
  );
  // Built from the visible rows, so a hidden club tournament is never counted as new.
  const newIds = new Set(
    open.filter((row) => istNeuesTurnier(row, bulkDays, jetzt)).map((row) => row.tournament_id),
  );
  return {
    sichtbar: isNewOnly ? open.filter((row) => newIds.has(row.tournament_id)) : open,
    newIds,
    clubAusgeblendet: rows.length - open.length,
  };
}
