import type { board as de } from "@/i18n/de/board";

export const board: typeof de = {
  title: "",
  hint: "",
};
