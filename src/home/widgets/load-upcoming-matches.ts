import { loadGltaFixturesOf, type SuggestedGltaFixture, stillToPlay } from "@/draw-matches/load-next-match";
import { loadRatedMatches } from "@/draw-matches/rated-matches";
import { getMyGltaPerson } from "@/federation/glta/link";
import { headToHead } from "@/federation/oetv/head-to-head";
import { listOetvMatches } from "@/federation/oetv/mirror";
import { ladeProfile } from "@/federation/rating/load-profiles";
import { baueBloecke, type UpcomingBlock } from "@/federation/upcoming-blocks";
import { heuteLokal } from "@/i18n/formats";

export const FIRST_SHOWN = 3;

/** Matches by tournament. */
export interface UpcomingMatches {
  anzahl: number;
  erste: UpcomingBlock[];
  alle: UpcomingBlock[];
}

/** The user's next ÖTV matches with the ratings and chances of everybody in them. */
export async function loadUpcomingItn(): Promise<UpcomingMatches> {
  const rated = await loadRatedMatches();
  if (!rated) return { anzahl: 0, erste: [], alle: [] };
  const [profiles, played] = await Promise.all([
    ladeProfile(rated.spieler, heuteLokal()).catch(() => null),
    listOetvMatches().catch(() => []),
  ]);
  const blocks = (partien: typeof rated.partien) =>
    baueBloecke({
      ...rated,
      partien,
      profil: (id) => profiles?.get(id),
      duelle: (id, name) => headToHead(played, name, id),
    });
  return {
    anzahl: rated.partien.length,
    erste: blocks(rated.partien.slice(0, FIRST_SHOWN)),
    alle: blocks(rated.partien),
  };
}

export async function loadUpcomingGlta(): Promise<SuggestedGltaFixture[]> {
  const me = await getMyGltaPerson();
  return me ? stillToPlay(await loadGltaFixturesOf(me), ({ vorschlag }) => vorschlag) : [];
}
