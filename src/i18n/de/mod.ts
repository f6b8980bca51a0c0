/**
 * Words moderation: reporting a post or comment with a reason, and blocking a person. Blocking
 * hides that person's posts and comments and unblocking brings them back, so the confirmations for
 * both state the same effect in opposite directions. The empty blocked list explains where
 * blocking happens, as nothing can be blocked from there.
 */
export const mod = {
  actions: "Aktionen",
  reportPost: "Beitrag melden",
  reportComment: "Kommentar melden",
  block: "Person blockieren",
  reportTitle: "Warum meldest du das?",
  reasonSpam: "Spam oder Werbung",
  reasonOffensive: "Beleidigend oder unangemessen",
  reasonHarassment: "Belästigung oder Mobbing",
  reasonOther: "Etwas anderes",
  reported: "Danke. Wir schauen uns das an.",
  blockConfirm: "{name} blockieren? Du siehst dann keine Beiträge und Kommentare dieser Person mehr.",
  blocked: "{name} ist blockiert.",
  unblock: "Blockierung aufheben",
  unblockConfirm:
    "{name} nicht mehr blockieren? Du siehst dann wieder die Beiträge und Kommentare dieser Person.",
  unblocked: "{name} ist nicht mehr blockiert.",
  blockedTitle: "Blockierte Personen",
  blockedEmpty: "Niemand blockiert",
  blockedEmptyBody:
    "Wen du im Feed oder in den Kommentaren blockierst, findest du hier — und kannst die Blockierung wieder aufheben.",
  blockedHint: "Hebst du eine Blockierung auf, siehst du die Beiträge und Kommentare dieser Person wieder.",
};
