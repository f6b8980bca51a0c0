/*
 * Puts a player's places on a match day into one short text. The wording is passed in, so choosing
 * what to say needs no translation function.
 */
import { dotted } from "@/common/dotted";
import type { Translate } from "@/i18n/translate";
import type { LineupPlace } from "./lineups";

export interface LineupTexts {
  einzel: (position: number) => string;
  doppel: (board: number) => string;
  ersatz: string;
  dabei: string;
}

export const lineupTexts = (t: Translate): LineupTexts => ({
  einzel: (n) => t("mm.begegnung.einzel", { n }),
  doppel: (n) => t("mm.begegnung.doppel", { n }),
  ersatz: t("mm.aufgebot.ersatz"),
  dabei: t("mm.aufgebot.drin"),
});

/** Where a player is lined up on one match day: "Einzel 3 · Doppel 2". */
export function aufstellungsSatz(
  entries: readonly Omit<LineupPlace, "player_id">[],
  texts: LineupTexts,
): string | null {
  // Null tells a player who is in no lineup from one who is in without a board.
  if (entries.length === 0) return null;
  const single = entries.find(({ rolle, position }) => rolle === "einzel" && position !== null)?.position;
  const board = entries.find(({ doppel_brett }) => doppel_brett !== null)?.doppel_brett;
  // A singles row without a number adds nothing here and, without a doubles board, ends as "dabei"
  // below.
  const places = [single ? texts.einzel(single) : "", board ? texts.doppel(board) : ""].filter(Boolean);
  if (places.length > 0) return dotted(...places);
  return entries.some(({ rolle }) => rolle === "ersatz") ? texts.ersatz : texts.dabei;
}
