import { list, record, text } from "@/common/values";
import type { MatchPlayerRow, MatchRow, Side } from "@/store/types";
import type { OetvMatchRecordingRow } from "./types";

type PublishedPlayer = Pick<MatchPlayerRow, "side" | "display_name" | "oetv_player_id">;

const TEXTS = [
  "oetv_tournament_name",
  "oetv_competition",
  "oetv_round",
  "finished_at",
  "location_name",
] as const satisfies readonly (keyof MatchRow)[];

/** What a published recording tells of its match beside the score. */
export type PublishedMatch = Record<(typeof TEXTS)[number], string | null> & { players: PublishedPlayer[] };

const isSide = (side: unknown): side is Side => side === "A" || side === "B";

function playersFrom(players: unknown): PublishedPlayer[] {
  return list(players).flatMap((player) => {
    const { side, display_name, oetv_player_id } = record(player);
    if (!isSide(side)) return [];
    return [
      { side, display_name: text(display_name) ?? "", oetv_player_id: text(oetv_player_id) ?? undefined },
    ];
  });
}

/** The match in a published recording. Another device wrote it, so nothing about it is sure. */
export function publishedMatch({ payload }: Pick<OetvMatchRecordingRow, "payload">): PublishedMatch {
  const match = record(record(payload).match);
  const texts = Object.fromEntries(TEXTS.map((field) => [field, text(match[field])]));
  return { ...(texts as Record<(typeof TEXTS)[number], string | null>), players: playersFrom(match.players) };
}
