import type { profile as de } from "@/i18n/de/profile";

export const profile: typeof de = {
  guestBody: "",
  editProfile: "",
  changePhoto: "",
  homeClub: "",
  clubPlaceholder: "",
  bio: "",
  bioPlaceholder: "",
  editNeedsAccount: "",
  nameRequired: "",
  renameTitle: "",
  renameBody: "",
  renameBoth: "",
  renameProfileOnly: "",
  discardTitle: "",
  discardBody: "",
  discardConfirm: "",
  discardKeep: "",
  photoPendingHint: "",
  signOut: "",
};
