/** A day of the calendar; the month counts from 1. */
export interface CalendarDay {
  jahr: number;
  monat: number;
  tag: number;
}

export interface ViennaTime extends CalendarDay {
  stunde: number;
  minute: number;
}

const NUR_DATUM = /^(\d{4})-(\d{2})-(\d{2})$/;
const STUNDE_MS = 3_600_000;

/** The clock in Vienna at a point in time; a date alone has none. */
export function wienerZeit(text: string | null | undefined): ViennaTime | null {
  const getrimmt = text?.trim();
  if (!getrimmt || NUR_DATUM.test(getrimmt)) return null;
  const zeitpunkt = Date.parse(getrimmt);
  if (Number.isNaN(zeitpunkt)) return null;
  const wien = new Date(zeitpunkt + (istSommerzeit(zeitpunkt) ? 2 : 1) * STUNDE_MS);
  return {
    jahr: wien.getUTCFullYear(),
    monat: wien.getUTCMonth() + 1,
    tag: wien.getUTCDate(),
    stunde: wien.getUTCHours(),
    minute: wien.getUTCMinutes(),
  };
}

/** The day in Vienna; a date alone is that day everywhere. */
export function wienerKalendertag(text: string | null | undefined): CalendarDay | null {
  const datum = datumAlsTag(text);
  if (datum !== undefined) return datum;
  const zeit = wienerZeit(text);
  return zeit && { jahr: zeit.jahr, monat: zeit.monat, tag: zeit.tag };
}

/** The day of a date alone, null when there is no such month or day, undefined for any other text. */
function datumAlsTag(text: string | null | undefined): CalendarDay | null | undefined {
  const treffer = NUR_DATUM.exec(text?.trim() ?? "");
  if (!treffer) return undefined;
  const [jahr = 0, monat = 0, tag = 0] = treffer.slice(1).map(Number);
  return monat >= 1 && monat <= 12 && tag >= 1 && tag <= 31 ? { jahr, monat, tag } : null;
}

// Summer time runs from the last Sunday of March to the last Sunday of October, 01:00 UTC each.
function istSommerzeit(zeitpunkt: number): boolean {
  const jahr = new Date(zeitpunkt).getUTCFullYear();
  return zeitpunkt >= letzterSonntag(jahr, 2) && zeitpunkt < letzterSonntag(jahr, 9);
}

function letzterSonntag(jahr: number, monat: number): number {
  const letzterTag = new Date(Date.UTC(jahr, monat + 1, 0, 1));
  return letzterTag.setUTCDate(letzterTag.getUTCDate() - letzterTag.getUTCDay());
}
