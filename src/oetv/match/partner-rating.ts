import { backend } from "@/backend/client";
import { foldName } from "@/backend/fold-name";
import { resolvePlayer } from "@/backend/identity";
import { ITN_MIN, ITN_SKALA_MAX } from "@/federation/rating/itn";
import type { OetvDrawMatchRow, OetvPlayerMatchRow, OetvTournamentRegistrationRow } from "@/federation/types";

// The federation's row of a doubles does not always tell the partner's ITN.

export interface PartnerItnResult {
  itn: number;
  /** Taken from the day of the match, or from the tournament's entries. */
  bezug: "partie" | "meldung";
}

export interface PartnerRequest {
  partnerName: string | null;
  partnerId: string | null;
  playedOn: string | null;
  tournamentId: string | null;
  draw: OetvDrawMatchRow | null;
  meineSeite: 1 | 2 | null;
}

const DAY_ROWS_MAX = 50;
const ENTRIES_MAX = 1000;

const istItn = (itn: number | null): itn is number => itn !== null && itn >= ITN_MIN && itn <= ITN_SKALA_MAX;

const onlyOne = <T>(values: readonly T[]): T | null => {
  const distinct = [...new Set(values)];
  return distinct.length === 1 ? distinct[0]! : null;
};

/** The partner's number, where the own side of the draw names him once. */
export function partnerAusAuslosung(
  draw: OetvDrawMatchRow | null,
  meineSeite: 1 | 2 | null,
  partnerName: string,
): string | null {
  const wanted = foldName(partnerName);
  if (!draw || !meineSeite || !wanted) return null;
  const [names, ids] =
    meineSeite === 1 ? [draw.side1_names, draw.side1_ids] : [draw.side2_names, draw.side2_ids];
  const found = (names ?? []).flatMap((name, i) => (foldName(name) === wanted && ids?.[i]) || []);
  return found.length === 1 ? found[0]! : null;
}

/** The one ITN that all of a day's rows agree on. */
export const itnAmSpieltag = (rows: readonly Pick<OetvPlayerMatchRow, "fed_rank">[]): number | null =>
  onlyOne(rows.map(({ fed_rank }) => fed_rank).filter(istItn));

type Entry = Pick<OetvTournamentRegistrationRow, "firstname" | "lastname" | "fed_rank">;

/** The one ITN that somebody of this name entered with. */
export function meldeItn(entries: readonly Entry[], partnerName: string): number | null {
  const wanted = foldName(partnerName);
  const own = entries.filter(
    ({ firstname, lastname }) => foldName([firstname, lastname].filter(Boolean).join(" ")) === wanted,
  );
  return onlyOne(own.map(({ fed_rank }) => fed_rank).filter(istItn));
}

async function itnOfDay(playerId: string, day: string): Promise<number | null> {
  const { data } = await backend
    .from("oetv_player_matches")
    .select("fed_rank")
    .eq("player_id", playerId)
    .eq("played_on", day)
    .limit(DAY_ROWS_MAX);
  return itnAmSpieltag(data ?? []);
}

async function itnOfEntry(tournamentId: string, partnerName: string): Promise<number | null> {
  const { data } = await backend
    .from("oetv_tournament_registrations")
    .select("firstname, lastname, fed_rank")
    .eq("tournament_id", tournamentId)
    .order("player_id")
    .limit(ENTRIES_MAX);
  return meldeItn(data ?? [], partnerName);
}

/** Never fails: without an ITN the match only shows less. */
export async function ladePartnerItn({
  partnerName,
  partnerId,
  playedOn,
  tournamentId,
  draw,
  meineSeite,
}: PartnerRequest): Promise<PartnerItnResult | null> {
  const name = partnerName?.trim();
  if (!name) return null;
  const unknown = () => null;
  const id =
    partnerId ??
    partnerAusAuslosung(draw, meineSeite, name) ??
    (await resolvePlayer(name).then(({ oetvPlayerId }) => oetvPlayerId, unknown));
  const ofDay = id && playedOn ? await itnOfDay(id, playedOn).catch(unknown) : null;
  if (ofDay !== null) return { itn: ofDay, bezug: "partie" };
  const ofEntry = tournamentId ? await itnOfEntry(tournamentId, name).catch(unknown) : null;
  return ofEntry === null ? null : { itn: ofEntry, bezug: "meldung" };
}
