/*
 * Loads the user's next matches for the two federations. In both cases the detailed data goes
 * through read with overTheWeekend, while loadMatchesToPlay says which matches are still to be
 * played. The details are then cut down to those, so a kept block does not bring back a match that
 * is no longer due.
 */
import {
  loadGltaFixturesOf,
  loadMatchesToPlay,
  type SuggestedGltaFixture,
} from "@/draw-matches/load-next-match";
import { loadRatedMatches } from "@/draw-matches/rated-matches";
import { getMyGltaPerson } from "@/federation/glta/link";
import { headToHead } from "@/federation/oetv/head-to-head";
import { listOetvMatches } from "@/federation/oetv/mirror";
import { ladeProfile } from "@/federation/rating/load-profiles";
import { baueBloecke, narrowed, type UpcomingBlock } from "@/federation/upcoming-blocks";
import { heuteLokal } from "@/i18n/formats";
import { overTheWeekend, type Read } from "@/loading/last-known";

async function loadItn(): Promise<UpcomingBlock[]> {
  const rated = await loadRatedMatches();
  if (!rated) return [];
  // Profiles and past matches are extras: if one of them fails, the matches still appear without
  // it. A failure of loadRatedMatches is not caught and fails the load.
  const [profiles, played] = await Promise.all([
    ladeProfile(rated.spieler, heuteLokal()).catch(() => null),
    listOetvMatches().catch(() => []),
  ]);
  return baueBloecke({
    ...rated,
    profil: (id) => profiles?.get(id),
    // baueBloecke asks with id first, headToHead wants the name before the id.
    duelle: (id, name) => headToHead(played, name, id),
  });
}

/** The user's next ÖTV matches by tournament, with the ratings and chances of everybody in them. */
export async function loadUpcomingItn(read: Read): Promise<UpcomingBlock[]> {
  const [blocks, toPlay] = await Promise.all([
    read(["upcoming.itn"], loadItn, overTheWeekend),
    loadMatchesToPlay("itn", read),
  ]);
  // A draw match is identified by tournament and match key together, so both go into the text
  // compared below. Entries from another world or without kontext drop out.
  const keys = toPlay.flatMap(({ kontext }) =>
    kontext?.world === "itn" ? `${kontext.tournamentId} ${kontext.matchKey}` : [],
  );
  return narrowed(blocks, ({ key }, { tournamentId }) => keys.includes(`${tournamentId} ${key}`));
}

async function loadGlta(): Promise<SuggestedGltaFixture[]> {
  const me = await getMyGltaPerson();
  // Without a linked person the result is an empty list, not an error.
  return me ? loadGltaFixturesOf(me) : [];
}

export async function loadUpcomingGlta(read: Read): Promise<SuggestedGltaFixture[]> {
  const [fixtures, toPlay] = await Promise.all([
    read(["upcoming.glta"], loadGlta, overTheWeekend),
    loadMatchesToPlay("glta", read),
  ]);
  const ids = toPlay.map(({ id }) => id);
  return fixtures.filter(({ vorschlag }) => ids.includes(vorschlag.id));
}
