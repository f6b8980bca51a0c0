import { backend } from "@/backend/client";

/** One run of the import that copies the league's data. */
export interface ImportRun {
  gestartet: string;
  /** Null when it was aborted. */
  beendet: string | null;
  /** A trial that wrote nothing. */
  dry: boolean;
  vereine: number | null;
  mannschaften: number | null;
  dauer_s: number | null;
  /** How much stayed without an answer. */
  leer: number | null;
  fehler: string | null;
}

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
