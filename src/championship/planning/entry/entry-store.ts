import { backend } from "@/backend/client";
import type { RowOf } from "@/backend/row-of";
import type { CompetitionKey, PlayerNr } from "../../league/rows";

/** Which team each player is planned for; null for none. An added team has an id of its own, "neu:" and its number. */
export type Assignment = Record<PlayerNr, string | null>;

/** A player who stands on no list yet. */
export interface Newcomer {
  player_id: PlayerNr;
  name: string;
  itn: number | null;
  /** The present club. */
  herkunft: string | null;
}

/** A team that is added to the plan, or was withdrawn from it once. */
export interface PlannedTeam {
  id: string;
  name: string;
  zurueckgezogen: boolean;
}

/** What a club means to enter for one competition and season. */
export type EntryPlan = Pick<
  RowOf<
    "mm_meldeplaene_mit_name",
    {
      bewerb: CompetitionKey;
      zuordnung: Assignment;
      zugaenge: Newcomer[] | null;
      felder: PlannedTeam[] | null;
    }
  >,
  | "fed"
  | "club_nr"
  | "bewerb"
  | "zielsaison"
  | "zuordnung"
  | "notiz"
  | "zugaenge"
  | "felder"
  | "geaendert_name"
  | "geaendert_am"
>;

export async function meldeplanLaden(
  fed: string,
  clubNr: string,
  bewerb: CompetitionKey,
  zielsaison: string,
): Promise<EntryPlan | null> {
  const { data, error } = await backend
    .from("mm_meldeplaene_mit_name")
    .select("*")
    .match({ fed, club_nr: clubNr, bewerb, zielsaison })
    .maybeSingle<EntryPlan>();
  if (error) throw error;
  return data;
}

/**
 * Stores the assignment over `read`, the plan as it was read just before. What is left out of `extras` stays as it is
 * stored. False when another captain was faster: then nothing is stored.
 */
export async function meldeplanSichern(
  fed: string,
  clubNr: string,
  bewerb: CompetitionKey,
  zielsaison: string,
  zuordnung: Assignment,
  extras: Partial<Pick<EntryPlan, "notiz" | "zugaenge" | "felder">>,
  read: EntryPlan | null,
): Promise<boolean> {
  const key = { fed, club_nr: clubNr, bewerb, zielsaison };
  const plan = { zuordnung, ...extras };
  const plans = backend.from("mm_meldeplaene");
  const { data, error } = await (read
    ? plans
        .update(plan)
        .match({ ...key, geaendert_am: read.geaendert_am })
        .select("bewerb")
    : plans
        .upsert({ ...key, ...plan }, { onConflict: "fed,club_nr,bewerb,zielsaison", ignoreDuplicates: true })
        .select("bewerb"));
  if (error) throw error;
  return data.length > 0;
}
