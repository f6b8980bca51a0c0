import type { mod as de } from "@/i18n/de/mod";

export const mod: typeof de = {
  actions: "",
  reportPost: "",
  reportComment: "",
  block: "",
  reportTitle: "",
  reasonSpam: "",
  reasonOffensive: "",
  reasonHarassment: "",
  reasonOther: "",
  reported: "",
  blockConfirm: "",
  blocked: "",
  unblock: "",
  unblockConfirm: "",
  unblocked: "",
  blockedTitle: "",
  blockedEmpty: "",
  blockedEmptyBody: "",
  blockedHint: "",
};
