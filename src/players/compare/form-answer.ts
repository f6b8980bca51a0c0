import { type FormValue, spieltWie } from "@/federation/rating/form";

/** What there is to say about the ITN that a player plays like. */
export type FormAnswer =
  { art: "unbekannt" | "zuWenig" | "wieWertung" | "ohneWertung" } | { art: "zahl"; wie: number };

export function formAuskunft(
  matches: number,
  form: Pick<FormValue, "anzeige"> | null,
  itn: number | null,
): FormAnswer {
  if (matches === 0) return { art: "unbekannt" };
  if (!form) return { art: "zuWenig" };
  if (form.anzeige === 0) return { art: "wieWertung" };
  const wie = spieltWie(itn, form);
  return wie === null ? { art: "ohneWertung" } : { art: "zahl", wie };
}
