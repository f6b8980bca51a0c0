/*
 * English names for singles and doubles, plus notes restricting something to one of them.
 */
import type { disziplin as de } from "@/i18n/de/disziplin";

export const disziplin: typeof de = {
  einzel: "Singles",
  doppel: "Doubles",
  nurEinzel: "Singles only.",
  nurDoppel: "Doubles only — with a partner who owns half of it.",
};
