import { meineVereinsrollen } from "./club-roles";
import { type ClubRef, merkvereine, vereinsNamen } from "./clubs";

export const clubKey = ({ fed, club_nr }: ClubRef): string => `${fed}:${club_nr}`;

/** Without their names they are still worth showing. */
const withNames = <Club extends ClubRef>(clubs: readonly Club[]) =>
  vereinsNamen(clubs).catch(() => clubs.map((club) => ({ ...club, name: null })));

/** The clubs that the account follows. */
export const loadClubs = async () => withNames(await merkvereine());

/** The account's parts in clubs, also in those that it doesn't follow. */
export const loadRoles = async () => withNames(await meineVereinsrollen());
