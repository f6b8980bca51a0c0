import { useCallback, useMemo, useState } from "react";
import { drawFor } from "@/federation/draw-matches";
import type { CompetitionEntries } from "@/federation/oetv/entries";
import { ladeProfile } from "@/federation/rating/load-profiles";
import type { PlayerModelProfile } from "@/federation/rating/profiles";
import { liveNow, recordingCounts } from "@/federation/recordings";
import type { OetvTournamentRow } from "@/federation/types";
import { heuteLokal } from "@/i18n/formats";
import { useViennaToday } from "@/i18n/use-today";
import { useBackOnline } from "@/loading/use-back-online";
import { useLoad } from "@/loading/use-load";
import { useLocalMatches } from "@/matches/use-local-matches";
import { useFavorites } from "@/social/favorites/use-favorites";
import { type IsCurrent, useWatched } from "../../use-watched";
import {
  drawShape,
  entryRatings,
  hasPlayer,
  openMatchesOf,
  type RatedDrawData,
  type TournamentDrawData,
} from "./draw-data";

const REFRESH_MS = 30_000;

type Draws = Pick<TournamentDrawData, "geladen" | "failed" | "draw" | "counts" | "live">;

const START: Draws = { geladen: false, draw: [], counts: new Map(), live: new Map(), failed: false };

/** The draw with what is being recorded, looked at again and again while the page is in use. */
function useCurrentDraws(tournamentId: string, active: boolean) {
  const [state, setState] = useState(START);

  const look = useCallback(
    async (isCurrent: IsCurrent) => {
      const [draw, counts, live] = await Promise.all([
        drawFor(tournamentId).catch(() => null),
        recordingCounts(tournamentId).catch(() => null),
        liveNow(tournamentId).catch(() => null),
      ]);
      if (!isCurrent()) return;
      setState((before) => {
        // Equal rows stay the same list, so that nothing is worked out anew.
        const isNew = draw !== null && JSON.stringify(draw) !== JSON.stringify(before.draw);
        return {
          geladen: before.geladen || draw !== null,
          draw: isNew ? draw : before.draw,
          counts: counts ?? before.counts,
          // The newest recording of a match comes first and counts.
          live: live ? new Map(live.map((row) => [row.match_key, row] as const).reverse()) : before.live,
          failed: !draw,
        };
      });
    },
    [tournamentId],
  );
  const load = useWatched(look, REFRESH_MS, active);
  useBackOnline(active && state.failed, load);
  return { ...state, reload: load };
}

/** The tournament and who entered it, as the page has loaded them. */
export interface Entered {
  tour: OetvTournamentRow | null;
  blocks: readonly CompetitionEntries[];
  meinePlayerId: string | null;
  /** False while it is being loaded. */
  bereit: boolean;
  failed: boolean;
}

const NOBODY: ReadonlyMap<string, PlayerModelProfile> = new Map();

/** The draws of a tournament, with the ratings its players entered with. */
export function useAuslosung(
  tournamentId: string,
  { tour, blocks, meinePlayerId, bereit, failed }: Entered,
  active = true,
): TournamentDrawData {
  const current = useCurrentDraws(tournamentId, active);
  const { draw } = current;
  const { favorites } = useFavorites();
  const { matches } = useLocalMatches();
  const today = useViennaToday();

  // Kept by hand: the title odds are played out anew with every other object, which a live score must not cause.
  const shape = useMemo(() => drawShape(draw), [draw]);
  const wertungen = useMemo(() => entryRatings(blocks.flatMap(({ entries }) => entries)), [blocks]);
  const gemerkt = favorites.flatMap(({ ref_type, ref_key }) => (ref_type === "oetv" ? ref_key : []));
  return {
    ...shape,
    ...current,
    wertungen,
    wertungenBereit: bereit,
    isComplete: !failed,
    meinePlayerId,
    naechste: openMatchesOf(meinePlayerId, draw, tour, matches, today),
    gemerkteNamen: new Set(gemerkt.flatMap((id) => shape.nameJeId.get(id) ?? [])),
    binDrin: (row) => hasPlayer(row, meinePlayerId),
  };
}

/** The draws with the form of those who play in one competition. Nobody asks for it before that is unfolded. */
export function useRatedDraw(daten: TournamentDrawData, comp: string): RatedDrawData {
  const rows = (daten.felderJeComp.get(comp) ?? []).flatMap(([, zeilen]) => zeilen);
  const ids = [...new Set(rows.flatMap((row) => [...(row.side1_ids ?? []), ...(row.side2_ids ?? [])]))]
    .flatMap((id) => id || [])
    .sort();
  const profile = useLoad(ids.join() || null, () => ladeProfile(ids, heuteLokal(), { streng: true }), "once");
  return {
    ...daten,
    profile: profile.data ?? NOBODY,
    wertungenBereit: daten.wertungenBereit && (profile.data !== undefined || !profile.loading),
    isComplete: daten.isComplete && !profile.failed,
  };
}
