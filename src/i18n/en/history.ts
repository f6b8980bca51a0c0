import type { history as de } from "@/i18n/de/history";

export const history: typeof de = {
  searchOpponents: "",
  empty: "",
  filterEmptyTitle: "",
  filterEmptyBody: "",
  filterFun: "",
  tracker: "",
  won: "",
  lost: "",
  unsynced: "",
};
