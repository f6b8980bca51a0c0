/*
 * Words elapsed time in English, bare for labels and under ago for use inside a sentence.
 */
import type { time as de } from "@/i18n/de/time";

export const time: typeof de = {
  justNow: "just now",
  minutes: "{n} min",
  hours: "{n} h",
  today: "today",
  yesterday: "yesterday",
  days: "{n}\u00a0days",
  ago: {
    minutes: "{n} min ago",
    hours: "{n} h ago",
    days: "{n}\u00a0days ago",
    date: "on {day}",
  },
};
