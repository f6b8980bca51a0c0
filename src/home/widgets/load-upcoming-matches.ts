import { getMyGltaPerson } from "@/federation/glta/link";
import { ladeProfile } from "@/federation/rating/load-profiles";
import { baueBloecke, type UpcomingBlock } from "@/federation/upcoming-blocks";
import { heuteLokal } from "@/i18n/formats";
import { loadGltaFixturesOf, type SuggestedGltaFixture } from "../next-match/load-next-match";
import { loadRatedMatches } from "../next-match/rated-matches";

export interface UpcomingMatches {
  anzahl: number;
  /** The first so many matches, by tournament. */
  bloecke: (max: number) => UpcomingBlock[];
}

/** The user's next ÖTV matches with the ratings and chances of everybody in them. */
export async function loadUpcomingItn(): Promise<UpcomingMatches> {
  const rated = await loadRatedMatches();
  if (!rated) return { anzahl: 0, bloecke: () => [] };
  const profiles = await ladeProfile(rated.spieler, heuteLokal()).catch(() => null);
  return {
    anzahl: rated.partien.length,
    bloecke: (max) =>
      baueBloecke({ ...rated, partien: rated.partien.slice(0, max), profil: (id) => profiles?.get(id) }),
  };
}

export async function loadUpcomingGlta(): Promise<SuggestedGltaFixture[]> {
  const me = await getMyGltaPerson();
  return me ? loadGltaFixturesOf(me) : [];
}
