/*
 * Words the account page: the invitation to guests, profile editing, renaming and signing out.
 */
import type { profile as de } from "@/i18n/de/profile";

/**
 * Local matches are tied to the player's name, so a new display name has two outcomes: renameBoth
 * also changes the user's own local entries, renameProfileOnly leaves them under the old name. The
 * discard texts protect unsaved edits, and photoPendingHint says that a new photo takes effect
 * only on saving.
 */
export const profile: typeof de = {
  guestBody:
    "Recording works without an account. Sign in to back up your matches, find friends and claim your stats.",
  editProfile: "Edit profile",
  changePhoto: "Change photo",
  homeClub: "Home club",
  clubPlaceholder: "e.g. Sunny Court TC",
  bio: "About me",
  bioPlaceholder: "Left-handed, loves clay, always up for doubles…",
  editNeedsAccount: "This needs an account.",
  nameRequired: "Please enter a name.",
  renameTitle: "Change display name?",
  renameBody:
    "Your local matches and stats are tied to your name. We can rename your own entries to “{name}” — matches you tracked for others stay untouched.",
  renameBoth: "Also rename local matches",
  renameProfileOnly: "Change profile name only",
  discardTitle: "Discard changes?",
  discardBody: "Your edits on this page have not been saved yet.",
  discardConfirm: "Discard",
  discardKeep: "Keep editing",
  photoPendingHint: "New photo — applied when you save.",
  signOut: "Sign out",
};
