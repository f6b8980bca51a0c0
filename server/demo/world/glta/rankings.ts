/*
 * Turns the tour's players into ranking rows, one for each category a player belongs to. Every
 * category is sorted and ranked on its own, from the points that the players have at the moment of
 * the call. A caller that wants an earlier state therefore has to call before further results come
 * in.
 */
import { gltaMinDivision } from "@/federation/glta/points";
import type { GltaRankingRow } from "@/federation/types";
import type { Discipline } from "@/store/types";
import type { Sex } from "../names";
import { ratingOf, type TourPlayer } from "./players";

interface Category {
  number: number;
  label: string;
  sex?: Sex;
  discipline: Discipline;
}

const categories = (first: number, hasMixed: boolean): Category[] =>
  [
    { label: "Men's Singles", sex: "m", discipline: "singles" } as const,
    { label: "Men's Doubles", sex: "m", discipline: "doubles" } as const,
    { label: "Women's Singles", sex: "w", discipline: "singles" } as const,
    { label: "Women's Doubles", sex: "w", discipline: "doubles" } as const,
    ...(hasMixed ? [{ label: "Mixed Doubles", discipline: "doubles" } as const] : []),
  ].map((category, index) => ({ ...category, number: first + index }));

/**
 * One publication of the tour's rankings. Old ones list other categories, and divisions that their points do not
 * stand for.
 */
export function publish(
  players: readonly TourPlayer[],
  pub: number,
  isOld = false,
): Omit<GltaRankingRow, "name_gefaltet">[] {
  // Current categories are numbered 1 to 5, old ones 21 to 24, as those lack the mixed one.
  return categories(isOld ? 21 : 1, !isOld).flatMap(({ number, label, sex, discipline }) => {
    // Filtering gives a new array, so the sort leaves the caller's order alone. Mixed Doubles has
    // no sex and takes everybody. Equal points keep the players' order but still get different
    // ranks.
    const ranked = players
      .filter((player) => !sex || player.sex === sex)
      .map((player) => ({ player, points: ratingOf(player, discipline) }))
      .sort((a, b) => b.points - a.points);
    return ranked.map(({ player, points }, index) => ({
      pub,
      category: number,
      category_label: label,
      level: isOld ? "a" : gltaMinDivision(points),
      points,
      rank: index + 1,
      name: player.name,
      country: player.country,
      profile_guid: player.guid,
      player_no: player.memberId,
      tournaments: Math.min(4, player.results[discipline].length),
    }));
  });
}
