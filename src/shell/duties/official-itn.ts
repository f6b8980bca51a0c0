/*
 * Finds the account's ITN, from the standing at hand or, if there is a link, after a refresh, and
 * writes it to a person.
 */
import { getMyOetvLink, getOetvStanding } from "@/federation/oetv/mirror";

const nothing = () => null;

async function officialItn(): Promise<number | null> {
  const standing = await getOetvStanding().catch(nothing);
  if (standing) return standing.itn;
  if (!(await getMyOetvLink().catch(nothing))) return null;
  const { refreshOetvData } = await import("@/federation/oetv/player-service");
  if (!(await refreshOetvData()).ok) return null;
  return (await getOetvStanding().catch(nothing))?.itn ?? null;
}

/** Copies the account's official ITN to the person of its name, whom match setup offers. */
export async function copyOfficialItn(name: string, isWanted: () => boolean): Promise<void> {
  const itn = await officialItn();
  if (itn === null || !isWanted()) return;
  const { getPerson, upsertPerson } = await import("@/store/people");
  const person = await getPerson(name).catch(nothing);
  // Asked again, since the account may have changed during the lookup.
  if (!isWanted() || person?.itn === itn) return;
  // Someone already there gets only the number, so their `itn_secure` stays.
  await upsertPerson(name, person ? { itn } : { itn, itn_secure: true }).catch(nothing);
}
