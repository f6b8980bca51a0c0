/*
 * Turns the reasons for a refused action into sentences for the user, covering sign-in, rights,
 * too many attempts, friend requests, blocked people and team planning. One text is taken from the
 * claim texts instead of being written twice.
 */
import type { refusal as de } from "@/i18n/de/refusal";
import { claim } from "./claim";

/**
 * invalidCode is read from claim while this module loads, so claim must not import this module
 * back, or the value could be read before it exists. tooManyTries asks for an hour and tooOften
 * for a minute, so they are not interchangeable. youBlocked and askedYou quote headings the user
 * has to find, “Blocked people” and “Friends”, and must follow them when they are renamed.
 * notOnClubLists needs {details} to say whom it concerns.
 */
export const refusal: typeof de = {
  signedOut: "You need to be signed in for this.",
  administratorsOnly: "Only administrators can do this.",
  tooManyTries: "Too many attempts. Try again in an hour.",
  tooOften: "That was too often in a row. Wait a minute, then try again.",
  memberNumberNeeded: "A GLTA profile can only be linked with the member number.",
  oetvLinkNeeded: "Link your ÖTV account first.",
  foreignMatch: "This match belongs to another account.",
  guestTaken: "This guest already belongs to an account.",
  invalidCode: claim.invalidCode,
  ownCode: "This is your own code. Give it to your opponent.",
  requestGone: "This request no longer exists.",
  noRequestNow: "You can’t send this person a request right now.",
  youBlocked: "You’ve blocked this person. First unblock them in your account under “Blocked people”.",
  askedYou: "This person has already sent you a request. Open “Friends” again to accept it.",
  postGone: "This post was deleted, or you’re no longer allowed to see it.",
  tournamentOwnerOnly: "Only the person who created the tournament can invite.",
  captainsOnly: "Only the team’s captains can do this.",
  captainsDecide: "Only the team’s captains decide on this.",
  federationCaptainsOnly: "Only captains in this federation can enter deadlines.",
  entryMoved: "An entry stays with its club and event.",
  notOnClubLists: "No longer on your club’s lists: {details}. Pick somebody else instead.",
  lineupChanged: "Somebody has changed the line-up in the meantime.",
  planChanged: "Somebody has changed the plan in the meantime. This is how it stands now.",
  noMeeting: "The team doesn’t play on that day.",
  malformed: "This is too long, too far in the future or not in the expected form.",
  popupBlocked:
    "Your browser is blocking the sign-in window. Allow pop-ups for this page, or use the login code by email — it leads to the same account.",
  carFull: "There is no seat left in this car.",
};
