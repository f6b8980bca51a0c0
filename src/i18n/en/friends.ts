import type { friends as de } from "@/i18n/de/friends";

export const friends: typeof de = {
  title: "",
  yourFriends: "",
  requests: "",
  add: "",
  noResults: "",
  searchByName: "",
  accept: "",
  decline: "",
  pending: "",
  empty: "",
  tourPlayersHint: "",
};
