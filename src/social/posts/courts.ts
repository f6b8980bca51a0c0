/*
 * Finds courts by name and adds new ones. Both paths select the same columns, so what they return
 * fits Court, and both throw what the backend refuses.
 */
import { backend } from "@/backend/client";
import { searchPattern } from "@/backend/filters";
import { requireUser } from "@/backend/own-user";
import { check } from "./failure";

/** A place where matches are played. */
export interface Court {
  id: string;
  name: string;
  surface: string | null;
}

const MAX_HITS = 20;
const COLUMNS = "id, name, surface";

/** The courts whose name contains the text, by name. */
export async function searchCourts(text: string): Promise<Court[]> {
  const all = backend.from("courts").select(COLUMNS);
  // Blank text sets no filter and gives the first 20 courts by name.
  const wanted = text.trim();
  const { data, error } = await (wanted ? all.regexIMatch("name", searchPattern(wanted)) : all)
    .order("name")
    .limit(MAX_HITS);
  check(error);
  return data ?? [];
}

export async function createCourt(name: string, surface: string | null): Promise<Court> {
  const row = { name: name.trim(), surface, created_by: await requireUser() };
  // maybeSingle answers with null instead of an error when no row comes back, which the check
  // below turns into a failure.
  const { data, error } = await backend.from("courts").insert(row).select(COLUMNS).maybeSingle<Court>();
  check(error);
  if (!data) throw new Error("insert_failed");
  return data;
}
