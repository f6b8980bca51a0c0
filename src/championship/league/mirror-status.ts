import { backend } from "@/backend/client";
import type { RowOf } from "@/backend/row-of";

/**
 * One run of the import that copies the league's data. It was aborted where `beendet` is null, and a trial that wrote
 * nothing where it was `dry`; `leer` counts what stayed without an answer.
 */
export type ImportRun = Pick<
  RowOf<"mm_importlaeufe">,
  "gestartet" | "beendet" | "dry" | "vereine" | "mannschaften" | "dauer_s" | "leer" | "fehler"
>;

export interface MirrorStatus {
  /** The last clean run. */
  zuletzt: string | null;
  stunden_her: number | null;
  /** Newest first. */
  laeufe: ImportRun[];
}

/** How fresh the league's data are; null for everybody but administrators. */
export async function spiegelStand(): Promise<MirrorStatus | null> {
  const { data, error } = await backend.rpc("mm_spiegel_stand");
  if (error) throw error;
  return data as MirrorStatus | null;
}
