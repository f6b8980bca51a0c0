import { type GltaFixtureContext, loadGltaFixture } from "@/draw-matches/load-glta-fixture";
import { getGltaDraw } from "@/federation/glta/draw-matches";
import type { GltaDrawMatchRow } from "@/federation/types";
import { heuteLokal } from "@/i18n/formats";
import { loadAndKeep, overTheWeekend } from "@/loading/last-known";
import type { GltaFixtureRef } from "@/store/types";

export interface DrawRef {
  guid: string;
  no: number;
}

export const drawKey = ({ guid, no }: DrawRef) => ["glta.draw", guid, no];

/** A draw names no days that are not planned yet. */
const lastDay = (rows: readonly GltaDrawMatchRow[]): string => (rows.length > 0 ? overTheWeekend() : "");

/** All matches of a draw. The device remembers them over the tournament. */
export const loadDraw = (draw: DrawRef): Promise<GltaDrawMatchRow[]> =>
  loadAndKeep(drawKey(draw), () => getGltaDraw(draw.guid, draw.no), lastDay);

export const matchKey = (fixture: GltaFixtureRef) => ["glta.match", fixture];

/** One match of a draw, null when it is not there any more. The device remembers it until the tournament is over. */
export const loadDrawMatch = (fixture: GltaFixtureRef): Promise<GltaFixtureContext | null> =>
  loadAndKeep(
    matchKey(fixture),
    () => loadGltaFixture(fixture),
    (found) => (found ? (found.tournament.date_to ?? heuteLokal()) : ""),
  );
