import type { Href } from "expo-router";
import { foldName } from "@/backend/fold-name";
import { gltaEigeneSeite, hasWinner } from "@/federation/glta/draw-matches";
import { istConsolationDraw } from "@/federation/glta/draws";
import type { GltaDrawMatchRow, GltaTournamentRow } from "@/federation/types";
import { type CardPerson, endMark, type MatchCardModel } from "./card-model";

/** A GLTA player's page; the tournament tells players of the same name apart. */
export const gltaSpielerZiel = (name: string, tournamentGuid?: string | null): Href => ({
  pathname: "/gltaworld/player",
  params: tournamentGuid ? { name, tguid: tournamentGuid } : { name },
});

/** The card of a GLTA draw match from one player's view; null where nobody played against that player. */
export function ausGltaPartie(
  row: GltaDrawMatchRow,
  tournament: Pick<GltaTournamentRow, "title" | "date_from"> | null | undefined,
  ownName: string | null,
  labels: { consolation?: string | null; runde?: string | null } = {},
): MatchCardModel | null {
  const side = gltaEigeneSeite(row, ownName);
  const others = side?.gegner?.names?.filter(Boolean) ?? [];
  if (!side || side.gegner?.bye || others.length === 0) return null;

  const person = (name: string): CardPerson =>
    foldName(name) === foldName(ownName)
      ? { name, ich: true }
      : { name, ziel: gltaSpielerZiel(name, row.tournament_guid) };
  const [mine, theirs] = side.oben ? (["top", "bottom"] as const) : (["bottom", "top"] as const);
  const status = row.status?.toLowerCase() ?? "";
  const consolation = istConsolationDraw(row.draw_no) ? labels.consolation : null;
  return {
    datum: row.played_on || tournament?.date_from || null,
    turnier: [tournament?.title, consolation, labels.runde].filter(Boolean).join(" · ") || null,
    itn: null,
    gestrichen: false,
    aufgabe: endMark(status.includes("walkover"), status.includes("retire")),
    oben: { namen: (side.self.names ?? []).map(person), saetze: countsOf(row, mine) },
    unten: { namen: others.map(person), saetze: countsOf(row, theirs) },
    sieger: hasWinner(row) ? (side.self.won ? "oben" : "unten") : null,
    ziel: {
      pathname: "/gltaworld/draw",
      params: { guid: row.tournament_guid, no: String(row.draw_no) },
    },
  };
}

const countsOf = ({ sets }: GltaDrawMatchRow, side: "top" | "bottom"): string[] =>
  sets.map((set) => String(set[side] ?? ""));
