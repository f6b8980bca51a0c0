/*
 * Words the life of a shared tournament in English, from invite code and joining to leaving,
 * ending and deleting. Owner and member get separate texts because their actions differ: an owner
 * ends sharing for the whole group, a member only leaves it.
 */
import type { shared as de } from "@/i18n/de/shared";

/**
 * The 72 hours and the remark that the code is not stored appear in both codeBody and codeHint, so
 * change them together. Only codeBody carries {code}. The delete texts promise an order: sharing
 * is ended or left first, then the local copy is removed.
 */
export const shared: typeof de = {
  title: "Shared tournament",
  roleOwner: "You share",
  roleMember: "Joined",
  shareBtn: "Invite team",
  codeTitle: "Invite code",
  codeBody:
    "Code: {code}\n\nValid for 72\u00a0hours. Your partner enters it under Tournaments → Join. For security the code is not stored — just generate a new one when needed.",
  codeHint:
    "Valid for 72\u00a0hours. Your partner enters it under Tournaments → Join. The code is not stored — just generate a new one when needed.",
  shareCode: "Share code",
  joinTitle: "Join a shared tournament",
  joinBtn: "Join",
  codePh: "ABCD2345",
  joinFailed: "Join failed — wrong/expired code or no connection.",
  leaveTitle: "Leave tournament?",
  leaveBody: "Your local data and points are kept — you just stop seeing the others’ results.",
  leaveBtn: "Leave",
  endTitle: "Stop sharing for everyone?",
  endBody: "The shared tournament is deleted. Every member keeps their local copy including points.",
  endBtn: "Stop sharing",
  detachedTitle: "No longer shared",
  detachedBody: "This tournament is no longer shared (ended or access revoked). All your data is kept.",
  conflictTitle: "Team mismatch",
  adopt: "Adopt",
  foreignEvent: "{name}’s event",
  you: "you",
  loginToJoin: "You need an account to join.",
  leaveFailed: "Not possible right now (offline?) — please try again later.",
  deleteOwnerBody:
    "This tournament is shared. Deleting stops sharing for ALL members (everyone keeps their local copy) and then removes your copy.",
  deleteMemberBody:
    "This tournament is shared. Deleting leaves the group first, then removes your local copy.",
  endAndDelete: "Stop sharing & delete",
  leaveAndDelete: "Leave & delete",
};
