import { clamp } from "@/common/numbers";
import { noteColors } from "@/ui/theme/tokens";
import { NOTEN, notendeckkraft, notenfarbe } from "./grade";
import type { GradeBar, GradeWindow, SeasonGrade, SeasonReport, SeasonStart } from "./types";

/** The grade's colour in the dark theme, as #RRGGBBaa. */
export function notenFarbwert(kuerzel: string): string {
  const opacity = Math.round(255 * clamp(notendeckkraft(kuerzel), 0, 1));
  return noteColors[notenfarbe(kuerzel)] + opacity.toString(16).padStart(2, "0");
}

export function notenleiste({ index, spanne }: SeasonGrade, { von, bis }: GradeWindow): GradeBar {
  const max = NOTEN.length - 1;
  return {
    index,
    min: 0,
    max,
    erlaubt: { von, bis },
    spanne,
    vonKuerzel: NOTEN[von]!,
    bisKuerzel: NOTEN[bis]!,
    offen: von <= 0 && bis >= max,
  };
}

/** How much of the way to a grade is done, 0 to 1. */
export const auftaktAnteil = (auftakt: SeasonStart | null): number =>
  auftakt && auftakt.noetig > 0 ? clamp(auftakt.partien / auftakt.noetig, 0, 1) : 0;

/** The season can still get its grade. */
export const auftaktOffen = ({ auftakt, laufend }: SeasonReport): boolean => auftakt !== null && laufend;
