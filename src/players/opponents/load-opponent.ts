import { foldName } from "@/backend/fold-name";
import { spanne } from "@/backend/measure";
import { todayUtc } from "@/common/days";
import { keepLast } from "@/common/keep-last";
import { yieldToScreen } from "@/common/slices";
import { type GltaProfile, gltaProfileForName } from "@/federation/glta/players";
import { doppelGegen, type HeadToHeadRecord, headToHead } from "@/federation/oetv/head-to-head";
import { getMyOetvLink, listOetvMatches } from "@/federation/oetv/mirror";
import { type FormValue, formWert } from "@/federation/rating/form";
import { eigeneAlsFormPartie } from "@/federation/rating/form-match";
import type { OetvMatchRow, OetvPlayerMatchRow } from "@/federation/types";
import { mergeAll } from "@/matches/history/merge";
import { fromLocalRow, fromTour, type MyMatch } from "@/matches/history/my-match";
import { oetvToTourMatch } from "@/matches/tour-stats/tour-match";
import { listMatches } from "@/store/matches";
import {
  type CommonGround,
  commonOpponents,
  historyEncounters,
  ownEncounters,
  recordedEncounters,
} from "./common-ground";
import { loadOpponentKurz, nachziehen, type OpponentSummary } from "./load-player";

/** An ÖTV player, and everything that the user has to do with them. */
export interface OpponentDossier extends OpponentSummary {
  /** Null while the user's own matches cannot be read; so is `doppel`. */
  h2h: HeadToHeadRecord | null;
  doppel: HeadToHeadRecord | null;
  /** Singles that only the user's own recordings know. */
  h2hLocal: { wins: number; losses: number } | null;
  common: CommonGround;
  myForm: FormValue | null;
  myFormUnbekannt: boolean;
  myBirthyear: number | null;
  glta: GltaProfile | null;
}

// --- The user's side ---

export function jahrgangAusDatum(date: string | null | undefined): number | null {
  const year = Number.parseInt((date ?? "").slice(0, 4), 10);
  return year > 1800 ? year : null;
}

/** The recorded singles that the federation does not list, so that no match counts twice. */
export function recordedOnly(recorded: readonly MyMatch[], official: readonly OetvMatchRow[]): MyMatch[] {
  if (recorded.length === 0) return [];
  const keyOf = (day: string | null, name: string | null | undefined) =>
    `${(day ?? "").slice(0, 10)}|${foldName(name)}`;
  const listed = new Set(official.map((row) => keyOf(row.played_on, row.opponent_name)));
  // One that was begun from a draw is known for its match on another day as well.
  const drawn = recorded.filter(({ isDrawn }) => isDrawn);
  const events = new Set(drawn.map(({ event }) => event?.trim()));
  const inEvents = official.filter(({ tournament }) => events.has(tournament?.trim()));
  const played = inEvents.map((row) => fromTour(oetvToTourMatch(row)));
  const unlisted = new Set(mergeAll(played, drawn));
  return recorded.filter(
    (match) =>
      match.single === true &&
      (!match.isDrawn || unlisted.has(match)) &&
      !listed.has(keyOf(match.playedOn, match.opponents[0])),
  );
}

/** What the user brings to a comparison with any player. */
export interface OwnSide {
  /** Null when they cannot be read. */
  official: OetvMatchRow[] | null;
  /** The singles that the federation does not list. */
  recorded: MyMatch[];
  myForm: FormValue | null;
  myFormUnbekannt: boolean;
  myBirthyear: number | null;
}

/** Players are looked up one after another, and the user's own form stays the same meanwhile. */
const ownForm = keepLast((official: readonly OetvMatchRow[], stichtag: string) =>
  formWert(official.map(eigeneAlsFormPartie), stichtag),
);

export async function loadOwnSide(stichtag = todayUtc()): Promise<OwnSide> {
  const [official, recordings, link] = await Promise.all([
    listOetvMatches().catch(() => null),
    listMatches().catch(() => []),
    getMyOetvLink().catch(() => null),
  ]);
  const recorded = recordings.flatMap((row) => fromLocalRow(row) ?? []);
  return {
    official,
    recorded: recordedOnly(recorded, official ?? []),
    myForm: official && ownForm(official, stichtag),
    myFormUnbekannt: !official?.length,
    myBirthyear: jahrgangAusDatum(link?.birthdate),
  };
}

/** Whom the user and a player both met. */
export const commonWith = (
  { official, recorded }: OwnSide,
  history: readonly OetvPlayerMatchRow[],
): CommonGround =>
  commonOpponents(
    [...(official ?? []).flatMap(ownEncounters), ...recorded.flatMap(recordedEncounters)],
    history.flatMap(historyEncounters),
  );

function recordAgainst(recorded: readonly MyMatch[], name: string): OpponentDossier["h2hLocal"] {
  const key = foldName(name);
  const duels = recorded.filter(({ opponents }) => key !== "" && foldName(opponents[0]) === key);
  const wins = duels.filter(({ won }) => won === true).length;
  return duels.length > 0 ? { wins, losses: duels.length - wins } : null;
}

type Named = Pick<OpponentSummary, "playerId" | "name">;

/**
 * The singles of two players that only the user's recordings know, from the first one's side. Null where neither of them
 * is the user.
 */
export async function recordedBetween(one: Named, other: Named): Promise<OpponentDossier["h2hLocal"]> {
  const link = await getMyOetvLink().catch(() => null);
  const isMe = ({ playerId }: Named) => playerId === link?.nu_intern_nr;
  if (isMe(one) === isMe(other)) return null;
  const { official, recorded } = await loadOwnSide();
  const duels = official && recordAgainst(recorded, isMe(one) ? other.name : one.name);
  return duels && isMe(other) ? { wins: duels.losses, losses: duels.wins } : duels;
}

// --- Both sides ---

/** Null for a player whom the mirror does not know. Fails when it could not be asked. */
export const loadOpponent = (playerId: string, stichtag = todayUtc()): Promise<OpponentDossier | null> =>
  spanne("loadOpponent", async () => {
    const [player, own] = await Promise.all([loadOpponentKurz(playerId, stichtag), loadOwnSide(stichtag)]);
    if (!player) return null;
    const { official, recorded, myForm, myFormUnbekannt, myBirthyear } = own;
    // Two long careers are compared next.
    await yieldToScreen();
    return {
      ...player,
      h2h: official && headToHead(official, player.name, playerId),
      doppel: official && doppelGegen(official, player.name, playerId),
      h2hLocal: official && recordAgainst(recorded, player.name),
      common: commonWith(own, player.history),
      myForm,
      myFormUnbekannt,
      myBirthyear,
      glta: await gltaProfileForName(player.name).catch(() => null),
    };
  });

export const dossierNachziehen = (
  playerId: string,
  loaded: OpponentDossier | null,
): Promise<OpponentDossier | null> => nachziehen(playerId, loaded, loadOpponent);

export const loadOpponentDeep = async (playerId: string): Promise<OpponentDossier | null> =>
  dossierNachziehen(playerId, await loadOpponent(playerId));
