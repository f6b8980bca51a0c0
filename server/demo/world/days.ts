import { tagPlus } from "@/common/days";

/**
 * The Tuesday that the world is played out around. Its days become real ones only when everything has happened, so
 * that the same people have played the same matches whenever somebody starts the backend.
 */
export const TODAY = "2021-06-01";

export const dayAfter = (day: string, days: number): string => tagPlus(day, days) as string;

/** So many days from now; negative ones have passed. */
export const inDays = (days: number): string => dayAfter(TODAY, days);

/** A moment by the clocks of Vienna. */
export const atClock = (day: string, clock: string): string => `${day}T${clock}:00.000Z`;

/** How the federation writes that only the day is settled. */
export const TIME_OPEN = "23:59";
