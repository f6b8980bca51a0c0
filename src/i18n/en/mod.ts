import type { mod as de } from "@/i18n/de/mod";

export const mod: typeof de = {
  actions: "",
  reportPost: "",
  reportComment: "",
  block: "",
  reportTitle: "",
  reasonSpam: "Spam oder Werbung",
  reasonOffensive: "Beleidigend oder unangemessen",
  reasonHarassment: "Belästigung oder Mobbing",
  reasonOther: "Etwas anderes",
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
