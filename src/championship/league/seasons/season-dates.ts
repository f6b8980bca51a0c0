import { backend } from "@/backend/client";
import type { SeasonDate } from "../rows";

/** A federation's coming dates. */
export async function naechsteTermine(fed: string): Promise<SeasonDate[]> {
  const { data, error } = await backend
    .rpc("mm_naechster_termin", { p_fed: fed })
    .overrideTypes<SeasonDate[], { merge: false }>();
  if (error) throw error;
  return data;
}
