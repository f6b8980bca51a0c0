/*
 * Turns a GLTA draw row into a match card as one player sees it, or into null where there is no
 * card to show. The player's own side is looked up first; that side then decides which names go on
 * top, which half of each set count goes with them and which row is the winner's. No rating is
 * filled in.
 */
import type { Href } from "expo-router";
import { dotted } from "@/common/dotted";
import { gltaEigeneSeite, hasWinner, partieDatum } from "@/federation/glta/draw-matches";
import { istConsolationDraw } from "@/federation/glta/draws";
import { type GltaPerson, gltaPeople, isSamePerson } from "@/federation/glta/person";
import type { GltaDrawMatchRow, GltaTournamentRow } from "@/federation/types";
import { type CardPerson, endMark, type MatchCardModel } from "./card-model";

/** A GLTA player's page, from which the way back may lead to a tournament. */
export const gltaSpielerZiel = ({ name, guid }: GltaPerson, tournamentGuid?: string | null): Href => ({
  pathname: "/gltaworld/player",
  params: { name, ...(guid && { guid }), ...(tournamentGuid && { tguid: tournamentGuid }) },
});

/** The card of a GLTA draw match from one player's view; null where nobody played against that player. */
export function ausGltaPartie(
  row: GltaDrawMatchRow,
  tournament: Pick<GltaTournamentRow, "title" | "date_from"> | null | undefined,
  player: GltaPerson | null,
  labels: { consolation?: string | null; runde?: string | null } = {},
): MatchCardModel | null {
  const side = gltaEigeneSeite(row, player);
  const others = gltaPeople(side?.gegner);
  // No card for a player who is on neither side, against a bye, or against a side without people.
  // The lines below rely on side being present.
  if (!side || side.gegner?.bye || others.length === 0) return null;

  const onCard = (person: GltaPerson): CardPerson =>
    isSamePerson(person, player)
      ? { name: person.name, ich: true }
      : { name: person.name, ziel: gltaSpielerZiel(person, row.tournament_guid) };
  // The keys follow the draw, the rows follow the player. For a player in the bottom half, a set
  // of 6 top and 2 bottom puts 2 in the upper row and 6 in the lower one.
  const [mine, theirs] = side.oben ? (["top", "bottom"] as const) : (["bottom", "top"] as const);
  const status = row.status?.toLowerCase() ?? "";
  const consolation = istConsolationDraw(row.draw_no) ? labels.consolation : null;
  return {
    datum: partieDatum(row, tournament),
    turnier: dotted(tournament?.title, consolation, labels.runde) || null,
    itn: null,
    gestrichen: false,
    aufgabe: endMark(status.includes("walkover"), status.includes("retire")),
    oben: { namen: gltaPeople(side.self).map(onCard), saetze: countsOf(row, mine) },
    unten: { namen: others.map(onCard), saetze: countsOf(row, theirs) },
    sieger: hasWinner(row) ? (side.self.won ? "oben" : "unten") : null,
    ziel: {
      pathname: "/gltaworld/draw",
      params: { guid: row.tournament_guid, no: String(row.draw_no) },
    },
  };
}

/**
 * A missing count becomes an empty string, so the set keeps its column in both rows; a count of 0
 * stays "0".
 */
const countsOf = ({ sets }: GltaDrawMatchRow, side: "top" | "bottom"): string[] =>
  sets.map((set) => String(set[side] ?? ""));
