import { eigeneKontoId, signedInAccount } from "@/backend/account";
import { backend } from "@/backend/client";
import type { RowOf } from "@/backend/row-of";
import { Listeners } from "@/common/listeners";
import type { CompetitionKey, PlayerNr } from "../league/rows";

/** A sign-up as a captain sees it. The first note is the player's, the other one the answer's. */
export type SignUp = RowOf<"mm_interesse_bewerb", { bewerb: CompetitionKey; player_id: PlayerNr }>;

export type InterestStatus = SignUp["status"];
/** Accepted, for the second team, declined. */
export type InterestAnswer = NonNullable<SignUp["antwort"]>;

/** A player's wish to play one of a club's competitions in a coming season. */
export type Interest = Pick<
  SignUp,
  "fed" | "club_nr" | "bewerb" | "zielsaison" | "status" | "player_id" | "notiz" | "angelegt"
>;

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
