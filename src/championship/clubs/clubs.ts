import { eigeneKontoId, signedInAccount } from "@/backend/account";
import { backend } from "@/backend/client";
import { searchPattern } from "@/backend/filters";
import { Listeners } from "@/common/listeners";
import { meineMannschaften } from "../league/teams";

/** Two federations may use the same number. */
export interface ClubRef {
  fed: string;
  club_nr: string;
}

export interface ClubRow extends ClubRef {
  name: string | null;
}

const clubNews = new Listeners();

/** Hears when the account follows another club, or one less, or has handed its role in one back. */
export const onClubsChange = clubNews.subscribe;

/** Which teams the account sees or leads is to be read again. */
export function forgetTeams(): void {
  meineMannschaften.verwerfen();
  clubNews.tell();
}

const bookmarks = () => backend.from("mm_meine_vereine_extra");

/** Clubs whose name contains the text. */
export async function vereineSuchen(text: string, limit = 30): Promise<ClubRow[]> {
  const wanted = text.trim();
  if (wanted.length < 2) return [];
  const { data, error } = await backend
    .from("mm_clubs")
    .select("fed, club_nr, name")
    .regexIMatch("name", searchPattern(wanted))
    .order("name")
    .limit(limit);
  if (error) throw error;
  return data;
}

/** The clubs that the account follows besides its own. */
export async function merkvereine(): Promise<ClubRef[]> {
  const account = await eigeneKontoId();
  if (!account) return [];
  const { data, error } = await bookmarks().select("fed, club_nr").eq("user_id", account);
  if (error) throw error;
  return data;
}

export async function merkvereinDazu(fed: string, club_nr: string): Promise<void> {
  const bookmark = { user_id: await signedInAccount(), fed, club_nr };
  const { error } = await bookmarks().upsert(bookmark, { onConflict: "user_id,fed,club_nr" });
  if (error) throw error;
  forgetTeams();
}

export async function merkvereinWeg(fed: string, club_nr: string): Promise<void> {
  const { error } = await bookmarks()
    .delete()
    .match({ user_id: await signedInAccount(), fed, club_nr });
  if (error) throw error;
  forgetTeams();
}

/** Each club with its name, as far as the league knows it. */
export async function vereinsNamen<Club extends ClubRef>(
  clubs: readonly Club[],
): Promise<(Club & ClubRow)[]> {
  const numbers = [...new Set(clubs.map(({ club_nr }) => club_nr))];
  if (numbers.length === 0) return [];
  const { data, error } = await backend.from("mm_clubs").select("fed, club_nr, name").in("club_nr", numbers);
  if (error) throw error;
  return clubs.map((club) => ({
    ...club,
    name: data.find(({ fed, club_nr }) => fed === club.fed && club_nr === club.club_nr)?.name ?? null,
  }));
}
