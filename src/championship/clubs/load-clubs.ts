import { type ClubRef, type ClubRow, merkvereine, vereinsNamen } from "./clubs";

export const clubKey = ({ fed, club_nr }: ClubRef): string => `${fed}:${club_nr}`;

/** The clubs that the account follows. Without their names they are still worth showing. */
export async function loadClubs(): Promise<ClubRow[]> {
  const clubs = await merkvereine();
  return vereinsNamen(clubs).catch(() => clubs.map((club) => ({ ...club, name: null })));
}
