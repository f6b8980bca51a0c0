import type { OetvCompetitionRow, OetvTournamentRow } from "@/federation/types";

export interface AgeLimit {
  art: "mindest" | "hoechst";
  jahre: number;
}

export interface EligibilityFacts {
  itn: number | null;
  sex: string | null;
  birthDate: string | null;
}

type Band = Pick<OetvCompetitionRow, "fed_rank_from" | "fed_rank_to">;
type Aged = Pick<OetvCompetitionRow, "name" | "age_category">;
type Closing = Pick<OetvCompetitionRow | OetvTournamentRow, "registration_end">;

/** The federation writes a band's bounds in either order. What is unknown keeps nobody out. */
export function competitionFitsItn({ fed_rank_from: from, fed_rank_to: to }: Band, itn: number | null) {
  if (itn === null || from === null || to === null) return true;
  return Math.min(from, to) <= itn && itn <= Math.max(from, to);
}

const MEN = ["male", "männlich", "maennlich"];
const WOMEN = ["female", "weiblich"];

export function spielerGeschlecht(sex: string | null): "m" | "w" | null {
  const text = sex?.trim().toLowerCase() ?? "";
  if (MEN.includes(text)) return "m";
  return WOMEN.includes(text) ? "w" : null;
}

export function bewerbGeschlecht(name: string | null): "m" | "w" | "beide" | null {
  const text = name?.trim() ?? "";
  if (/^(herren|burschen|boys)/i.test(text)) return "m";
  if (/^(damen|mädchen|maedchen|girls)/i.test(text)) return "w";
  return /^mixed/i.test(text) ? "beide" : null;
}

export function geschlechtPasst(sex: string | null, bewerb: string | null): boolean {
  const player = spielerGeschlecht(sex);
  const wanted = bewerbGeschlecht(bewerb);
  return player === null || wanted === null || wanted === "beide" || player === wanted;
}

/** "Herren 45" is for those of 45 and older, "Burschen U12" for those of 12 and younger. */
export function bewerbAltersgrenze({ name, age_category }: Aged): AgeLimit | null {
  const isSenior = age_category === "seniors";
  if (!isSenior && age_category !== "juniors" && age_category !== "kids") return null;
  const [, digits] = (isSenior ? /\b(\d{2})\b/ : /\bU\s?(\d{1,2})\b/i).exec(name ?? "") ?? [];
  const jahre = Number(digits);
  const [least, most] = isSenior ? [30, 90] : [6, 20];
  return jahre >= least && jahre <= most ? { art: isSenior ? "mindest" : "hoechst", jahre } : null;
}

/** Age classes go by the year of birth, not by the birthday. */
export function alterPasst(birthDate: string | null, bewerb: Aged, now: Date = new Date()): boolean {
  const limit = bewerbAltersgrenze(bewerb);
  const born = Number(birthDate?.slice(0, 4) || Number.NaN);
  if (!limit || !(born >= 1900)) return true;
  const age = now.getFullYear() - born;
  return limit.art === "mindest" ? age >= limit.jahre : age <= limit.jahre;
}

/** The competition's own deadline counts before the tournament's. */
export function meldungOffen(bewerb: Closing, tour: Closing, now: Date = new Date()): boolean {
  return !(Date.parse(bewerb.registration_end ?? tour.registration_end ?? "") < now.getTime());
}

/** Whether the user may still enter. It takes a known ITN and a known band to say so. */
export function bewerbPasst(
  bewerb: Band & Aged & Closing,
  tour: Closing,
  { itn, sex, birthDate }: EligibilityFacts,
  now?: Date,
): boolean {
  if (itn === null || bewerb.fed_rank_from === null || bewerb.fed_rank_to === null) return false;
  return (
    competitionFitsItn(bewerb, itn) &&
    geschlechtPasst(sex, bewerb.name) &&
    alterPasst(birthDate, bewerb, now) &&
    meldungOffen(bewerb, tour, now)
  );
}
