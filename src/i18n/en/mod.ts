/*
 * Words reporting and blocking in the feed and in comments, from the menu through reason and
 * confirmation to the list of blocked people.
 */
import type { mod as de } from "@/i18n/de/mod";

/**
 * The block and unblock texts, question and result alike, need {name}; the questions also spell
 * out what happens to posts and comments. blockedEmptyBody says where people can be blocked and
 * where they can be unblocked, so it has to change if either place does.
 */
export const mod: typeof de = {
  actions: "Actions",
  reportPost: "Report post",
  reportComment: "Report comment",
  block: "Block user",
  reportTitle: "Why are you reporting this?",
  reasonSpam: "Spam or advertising",
  reasonOffensive: "Offensive or inappropriate",
  reasonHarassment: "Harassment or bullying",
  reasonOther: "Something else",
  reported: "Thanks. We’ll review this report.",
  blockConfirm: "Block {name}? You will no longer see posts or comments from this person.",
  blocked: "{name} has been blocked.",
  unblock: "Unblock",
  unblockConfirm: "Unblock {name}? You will see this person’s posts and comments again.",
  unblocked: "{name} is no longer blocked.",
  blockedTitle: "Blocked people",
  blockedEmpty: "Nobody blocked",
  blockedEmptyBody: "Anyone you block in the feed or in comments shows up here — and can be unblocked here.",
  blockedHint: "Once unblocked, you will see this person’s posts and comments again.",
};
