import { dotted } from "@/common/dotted";
import { type DecidedDrawRow, finishAus } from "@/federation/finals";
import { istCoup } from "@/federation/rating/win-chance";
import type { LabelRef } from "@/federation/rounds";
import type { Translate } from "@/i18n/translate";
import { siegchanceProzent } from "@/ui/view-kit/win-chance";
import type { MyMatch } from "../history/my-match";
import { gltaNebenbewerb, nebenbewerbBeschriftung, ortNebenNamen, rundenBeschriftung } from "../round-labels";

/** The chance that the ratings gave the user before the match. */
export function siegchance({ won, erwartung }: MyMatch, t: Translate): string | null {
  const p = siegchanceProzent(erwartung);
  if (erwartung == null || p === null) return null;
  return t(istCoup(won, erwartung) ? "feed.duellCoup" : "feed.duellErwartung", { p });
}

/** How far the match was in its tournament: the title, the final or the round, and in which draw. */
function stufe(match: MyMatch, row: DecidedDrawRow | null, t: Translate): (string | null)[] {
  const text = (label: LabelRef | null) => label && t(label.key, label.params);
  if (!row) return [text(match.source === "glta" ? gltaNebenbewerb(match.consolation) : null)];
  const finish = finishAus({ ...row, eigenerAusgang: match.won });
  return [
    text(nebenbewerbBeschriftung(row.field, "itn")),
    finish ? t(`finish.${finish}`) : text(rundenBeschriftung(row.roundInfo)),
  ];
}

export const joined = (...parts: (string | null | undefined | false)[]) => dotted(...parts) || null;

/** Where the match was played, and how far into the tournament. `row` is its decided draw match. */
export const tournamentLine = (
  match: MyMatch,
  row: DecidedDrawRow | null,
  turnier: string | null,
  t: Translate,
): string | null => joined(turnier, ...stufe(match, row, t), ortNebenNamen(match.ort, turnier));
