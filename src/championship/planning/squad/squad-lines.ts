/*
 * Builds the lines of text for a player and sorts players into their roles. The line functions
 * hand dotted a list of parts in which false or undefined stands for one that does not apply.
 * playersIn picks the players by the roles it is given, so pending changes count if the caller's
 * map has them, and orders them with strongestFirst.
 */
import { dotted } from "@/common/dotted";
import { formAlsWertung } from "@/federation/rating/form";
import { fmtItn, fmtSpieltWie } from "@/federation/rating/itn";
import { zusammen } from "@/i18n/formats";
import type { Translate } from "@/i18n/translate";
import type { SquadPlayer } from "./load-squad";
import type { Role, SquadRole } from "./roles";
import { abgleich, type WishState } from "./wishes";

/** "6,250 · Form 5,980" */
export function wertungUndForm(
  { itn, form }: Pick<SquadPlayer, "itn"> & Partial<Pick<SquadPlayer, "form">>,
  label: string,
): string {
  // Without a rating the form is not shown either, even if there is one.
  if (itn === null) return "—";
  const playsLike = formAlsWertung(itn, form);
  // A form of another kind than "wertung" adds no second part.
  return dotted(fmtItn(itn), playsLike?.art === "wertung" && zusammen(label, fmtSpieltWie(playsLike.wert)));
}

/** What the figures say about a player. */
export function playerLine(player: SquadPlayer, isSuggested: boolean, t: Translate): string {
  const { einsaetze: n, herkunft } = player;
  const saison = player.saison ?? "";
  return dotted(
    wertungUndForm(player, t("mm.kader.formLabel")),
    herkunft.length > 0 && t("mm.kader.auch", { teams: herkunft.join(", ") }),
    n > 0 ? t("mm.kader.einsaetze", { n, saison }) : t("mm.kader.ohneEinsatz", { saison }),
    isSuggested && t("mm.kader.vorschlag"),
  );
}

/** What a player wants, and whether the captain plans that way. */
export const wishLine = (wish: WishState | undefined, role: Role, t: Translate): string =>
  dotted(
    wish && t(`mm.bereit.wunsch.${wish.wunsch}`),
    wish?.vomKapitaen && t("mm.bereit.vomKapitaen"),
    t(`mm.bereit.abgleich.${abgleich(wish?.wunsch, role)}`),
  );

/** The players of one role, the strongest first. */
export const playersIn = (
  role: Role,
  players: readonly SquadPlayer[],
  roles: ReadonlyMap<string, SquadRole>,
): SquadPlayer[] =>
  players.filter(({ playerId }) => roles.get(playerId)?.rolle === role).sort(strongestFirst);

/**
 * Stands in for a missing rating when sorting. The order is ascending, so 5.2 against none gives
 * 5.2 - 99 = -93.8 and comes first; two players without a rating compare as equal and keep their
 * order.
 */
const NO_ITN = 99;

export const strongestFirst = (a: SquadPlayer, b: SquadPlayer): number =>
  (a.itn ?? NO_ITN) - (b.itn ?? NO_ITN);
