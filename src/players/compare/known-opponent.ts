import { foldName } from "@/backend/fold-name";
import { resolvePlayer } from "@/backend/identity";
import { nachDisziplin } from "@/federation/discipline";
import { getMyGltaPerson } from "@/federation/glta/link";
import type { GltaPerson } from "@/federation/glta/person";
import { gltaEntryRankings, identified } from "@/federation/glta/players";
import { getOetvStanding } from "@/federation/oetv/mirror";
import { type WinChance, winChance } from "@/federation/rating/win-chance";
import type { GltaRankingRow } from "@/federation/types";
import { besteKategorie } from "@/matches/dossier/glta-figures";
import { gegnerMitNummer, type MyMatch } from "@/matches/history/my-match";
import { recordOf } from "@/matches/history/scope";
import { getPerson } from "@/store/people";
import { commonWith, loadOwnSide, type OwnSide } from "../opponents/load-opponent";
import { loadOpponentKurz, type OpponentSummary } from "../opponents/load-player";

// Somebody whom the user's recordings know, by name alone.

/** The user's matches in which this name stood on the other side. */
export function matchesAgainst(matches: readonly MyMatch[], name: string): MyMatch[] {
  const key = foldName(name);
  return key ? matches.filter(({ opponents }) => opponents.some((one) => foldName(one) === key)) : [];
}

/** A federation's number of that person; null where its matches name none, or several. */
export function numberOf(
  against: readonly MyMatch[],
  name: string,
  federation: "oetv" | "glta" = "oetv",
): string | null {
  const key = foldName(name);
  const numbers = against
    .filter(({ source }) => source === federation)
    .flatMap(gegnerMitNummer)
    .flatMap((opponent) => (foldName(opponent.name) === key && opponent.pid) || []);
  const [number, ...others] = new Set(numbers);
  return number && others.length === 0 ? number : null;
}

interface Rating {
  itn: number | null;
  /** Whether the federation counts the rating as secure. */
  sicher: boolean;
}

/** What the device and the ÖTV know about the user and the other one. */
export interface KnownRatings {
  mine: Rating;
  theirs: Rating;
  own: OwnSide;
  /** Null for somebody who is no known player of the ÖTV. */
  player: OpponentSummary | null;
}

async function loadPlayer(name: string, number: string | null): Promise<OpponentSummary | null> {
  const playerId = number ?? (await resolvePlayer(name)).oetvPlayerId;
  return playerId ? loadOpponentKurz(playerId) : null;
}

/** Never fails: without a connection the ratings on the device have to do. */
export async function loadKnownRatings(
  myName: string,
  name: string,
  number: string | null = null,
): Promise<KnownRatings> {
  const [me, other, standing, own, player] = await Promise.all([
    getPerson(myName).catch(() => null),
    getPerson(name).catch(() => null),
    getOetvStanding().catch(() => null),
    loadOwnSide(),
    loadPlayer(name, number).catch(() => null),
  ]);
  return {
    mine: { itn: me?.itn ?? standing?.itn ?? null, sicher: me?.itn_secure ?? true },
    theirs: { itn: other?.itn ?? player?.itn ?? null, sicher: other?.itn_secure ?? true },
    own,
    player,
  };
}

/** The chance that the user wins the next singles. `against` are all matches of the two. */
export function itnChanceAgainst(
  { mine, theirs, own, player }: KnownRatings,
  against: readonly MyMatch[],
): WinChance | null {
  return winChance({
    myItn: mine.itn,
    theirItn: theirs.itn,
    myGs: own.myForm?.wert,
    theirGs: player?.form?.wert,
    myBirthyear: own.myBirthyear,
    theirBirthyear: player?.birthyear,
    h2h: recordOf(nachDisziplin(against, "einzel").filter(({ source }) => source !== "glta")),
    common: player && commonWith(own, player.history).bereinigt,
  });
}

async function tourRankings(person: GltaPerson): Promise<GltaRankingRow[]> {
  const { guid } = await identified(person);
  return guid ? gltaEntryRankings(guid) : [];
}

/** Where the user and another one stand on the tour. */
export interface TourOutlook {
  mine: GltaRankingRow[];
  theirs: GltaRankingRow[];
  /** By their points; null where one of them has none. */
  chance: WinChance | null;
}

/** Null for accounts that the tour does not know. */
export async function loadTourOutlook(player: GltaPerson): Promise<TourOutlook | null> {
  const me = await getMyGltaPerson();
  if (!me) return null;
  const [mine, theirs] = await Promise.all([tourRankings(me), tourRankings(player)]);
  const chance = winChance({
    myGltaPoints: besteKategorie(mine)?.points,
    theirGltaPoints: besteKategorie(theirs)?.points,
  });
  return { mine, theirs, chance };
}
