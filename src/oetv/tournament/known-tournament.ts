/*
 * Loads a tournament and, on the side, stores the few fields that say when and where it is. They
 * are kept under the account and the tournament's key, from which they can be shown while a later
 * load is running or has failed.
 */
import { eigeneKontoId } from "@/backend/account";
import type { OetvTournamentRow } from "@/federation/types";
import { keep } from "@/loading/last-known";
import { getOetvTournament } from "../calendar/tournaments";

/** What it takes to get to a tournament. */
export type KnownTournament = Pick<
  OetvTournamentRow,
  | "name"
  | "start_date"
  | "end_date"
  | "location_name"
  | "host_name"
  | "street"
  | "location_zip"
  | "location_city"
>;

export const tournamentKey = (id: string) => ["oetv.tournament", id];

/** One tournament; the device remembers where and when it is until it is over. */
export async function loadTournament(id: string): Promise<OetvTournamentRow | null> {
  // The account and the time are taken before the request, so the stored copy carries the moment
  // of asking, not that of the answer.
  const account = eigeneKontoId();
  const askedAt = new Date().toISOString();
  const tour = await getOetvTournament(id);
  if (tour) {
    const { name, start_date, end_date, location_name, host_name, street, location_zip, location_city } =
      tour;
    const dates = { name, start_date, end_date };
    const place = { location_name, host_name, street, location_zip, location_city };
    const known: KnownTournament = { ...dates, ...place };
    // Not awaited: the caller gets the tournament without waiting for the account or the storing.
    void account.then((owner) => keep(owner, tournamentKey(id), known, end_date ?? undefined, askedAt));
  }
  return tour;
}
