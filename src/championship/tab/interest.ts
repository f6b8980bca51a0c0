import { eigeneKontoId, signedInAccount } from "@/backend/account";
import { backend } from "@/backend/client";
import { Listeners } from "@/common/listeners";
import type { CompetitionKey, PlayerNr } from "../league/rows";

export type InterestStatus = "dabei" | "nicht_dabei";
/** Accepted, for the second team, declined. */
export type InterestAnswer = "aufgenommen" | "zweier" | "abgesagt";

/** A player's wish to play one of a club's competitions in a coming season. */
export interface Interest {
  fed: string;
  club_nr: string;
  bewerb: CompetitionKey;
  zielsaison: string;
  status: InterestStatus;
  player_id: PlayerNr | null;
  /** To the captain. */
  notiz: string | null;
  angelegt: string;
}

/** The same as a captain sees it. */
export interface SignUp extends Interest {
  antwort: InterestAnswer | null;
  antwort_notiz: string | null;
  firstname: string | null;
  lastname: string | null;
  fed_rank: number | null;
  itn_saison: string | null;
  itn_stand: string | null;
  aktueller_verein: string | null;
  aktuelle_mannschaft: string | null;
  beantwortet_am: string | null;
}

const OWN = "fed, club_nr, bewerb, zielsaison, status, player_id, notiz, angelegt";
const SEEN = `${OWN}, antwort, antwort_notiz, firstname, lastname, fed_rank, itn_saison, itn_stand, aktueller_verein, aktuelle_mannschaft, beantwortet_am`;

const signUps = new Listeners();

/** Hears of the account's own sign-ups. */
export const onSignUp = signUps.subscribe;

const interests = () => backend.from("mm_interesse");

export const interesseSchluessel = (
  fed: string,
  clubNr: string,
  competition: string,
  season: string,
): string => [fed, clubNr, competition, season].join(":");

export const interestKey = ({ fed, club_nr, bewerb, zielsaison }: Interest): string =>
  interesseSchluessel(fed, club_nr, bewerb, zielsaison);

export async function meinInteresse(): Promise<Interest[]> {
  const account = await eigeneKontoId();
  if (!account) return [];
  const { data, error } = await interests()
    .select(OWN)
    .eq("user_id", account)
    .overrideTypes<Interest[], { merge: false }>();
  if (error) throw error;
  return data;
}

/** The note is always written: whoever changes the status alone passes the stored one on. */
export async function interesseSetzen(
  fed: string,
  clubNr: string,
  bewerb: CompetitionKey,
  zielsaison: string,
  status: InterestStatus = "dabei",
  note?: string | null,
): Promise<void> {
  const account = await signedInAccount();
  if (!zielsaison) throw new Error("ohne Saison kein Interesse");
  const row = {
    user_id: account,
    fed,
    club_nr: clubNr,
    bewerb,
    zielsaison,
    status,
    // The backend fills in the player behind the account.
    player_id: "",
    notiz: note?.trim() || null,
  };
  const { error } = await interests().upsert(row, { onConflict: "user_id,fed,club_nr,bewerb,zielsaison" });
  if (error) throw error;
  signUps.tell();
}

/** Who wants to play, the strongest first. */
export async function interessenten(
  fed: string,
  clubNr: string,
  bewerb: CompetitionKey,
  zielsaison?: string,
): Promise<SignUp[]> {
  const all = backend
    .from("mm_interesse_bewerb")
    .select(SEEN)
    .match({ fed, club_nr: clubNr, bewerb, ...(zielsaison ? { zielsaison } : {}) });
  const { data, error } = await all
    .order("fed_rank", { nullsFirst: false })
    .overrideTypes<SignUp[], { merge: false }>();
  if (error) throw error;
  return data;
}

/** Null takes the answer back. */
export async function interesseBeantworten(
  fed: string,
  clubNr: string,
  bewerb: CompetitionKey,
  playerId: PlayerNr,
  antwort: InterestAnswer | null,
  note?: string | null,
): Promise<void> {
  const answer = { antwort, ...(note === undefined ? {} : { antwort_notiz: note }) };
  const { error } = await interests()
    .update(answer)
    .match({ fed, club_nr: clubNr, bewerb, player_id: playerId });
  if (error) throw error;
}
