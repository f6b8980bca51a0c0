/*
 * Supplies the English texts for a friends list: search, requests and their answers, and the empty
 * states.
 */
import type { friends as de } from "@/i18n/de/friends";

/**
 * The German object sets the type, so a key missing here or added only here fails to compile.
 * Placeholder names inside the strings are not checked that way.
 */
export const friends: typeof de = {
  title: "Friends",
  yourFriends: "Your friends",
  requests: "Requests",
  add: "Add",
  noResults: "No players found.",
  searchByName: "Search name or handle…",
  accept: "Accept",
  decline: "Decline",
  pending: "Requested",
  empty: "Tennis is better with rivals.",
  tourPlayersHint: "Tour players live on the GLTA World Tour.",
};
