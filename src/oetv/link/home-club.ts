/*
 * Takes the club name of a linked player, finds the one known club it means, and makes that the
 * home club if there is none yet. The club is then followed, unless it is already among the user's
 * teams' clubs or followed ones.
 */
import { getMyProfile, updateMyProfile } from "@/backend/profiles";
import { type ClubRef, merkvereinDazu, merkvereine, vereineSuchen } from "@/championship/clubs/clubs";
import { meineMannschaften } from "@/championship/league/teams";
import type { OetvPlayerHit } from "@/federation/oetv/player-service";
import { vereinTreffer } from "./club-match";

const CLUBS_MAX = 10;

/** "schon": the club is among the user's already. */
export type ClubMemoryResult = "unbekannt" | "schon" | "gemerkt";

/**
 * Fills a gap only: a home club that is already set stays, while null and an empty text both count
 * as none.
 */
async function setHomeClub(name: string | null): Promise<void> {
  const profile = await getMyProfile();
  if (profile && !profile.home_club && name) await updateMyProfile({ home_club: name });
}

/**
 * A list that cannot be read counts as empty, so the other one is still used.
 */
async function loadOwnClubs(): Promise<ClubRef[]> {
  const none = () => [];
  const lists = await Promise.all([meineMannschaften().catch(none), merkvereine().catch(none)]);
  return lists.flat();
}

/** Makes the club of the linked player one of the user's clubs. */
export async function vereinAusVerknuepfungMerken({
  clubName,
  federation,
}: Pick<OetvPlayerHit, "clubName" | "federation">): Promise<ClubMemoryResult> {
  const name = clubName?.trim();
  if (!name) return "unbekannt";
  const club = vereinTreffer(name, federation, await vereineSuchen(name, CLUBS_MAX));
  if (!club) return "unbekannt";
  // Comes before the check for "schon", so a club that is already followed can still become the
  // home club. A failure here does not stop the following.
  await setHomeClub(club.name).catch(() => undefined);
  const own = await loadOwnClubs();
  if (own.some(({ fed, club_nr }) => fed === club.fed && club_nr === club.club_nr)) return "schon";
  await merkvereinDazu(club.fed, club.club_nr);
  return "gemerkt";
}
