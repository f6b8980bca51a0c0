/**
 * Supplies the German wording for a tournament shared by a team. Owner and member have separate
 * texts because their exits differ: the owner ends sharing for everyone, a member only leaves, and
 * in both cases local data stays. Deleting is worded as two steps, first ending or leaving, then
 * removing the user's own copy. codeBody and codeHint both state the 72 hours and that the code is
 * not stored, so a changed lifetime touches both. joinFailed names three possible causes because
 * it does not tell them apart.
 */
export const shared = {
  title: "Geteiltes Turnier",
  roleOwner: "Du teilst",
  roleMember: "Beigetreten",
  shareBtn: "Team einladen",
  codeTitle: "Einladungs-Code",
  codeBody:
    "Code: {code}\n\nGilt 72\u00a0Stunden. Dein Partner gibt ihn unter Turniere → Beitreten ein. Aus Sicherheitsgründen wird der Code nicht gespeichert — bei Bedarf einfach einen neuen erzeugen.",
  codeHint:
    "Gilt 72\u00a0Stunden. Dein Partner gibt ihn unter Turniere → Beitreten ein. Der Code wird nicht gespeichert — erzeug bei Bedarf einfach einen neuen.",
  shareCode: "Code teilen",
  joinTitle: "Geteiltem Turnier beitreten",
  joinBtn: "Beitreten",
  codePh: "ABCD2345",
  joinFailed: "Beitritt fehlgeschlagen — Code falsch, abgelaufen oder kein Internet.",
  leaveTitle: "Turnier verlassen?",
  leaveBody:
    "Deine lokalen Daten und Punkte bleiben erhalten — du siehst nur die Ergebnisse der anderen nicht mehr.",
  leaveBtn: "Verlassen",
  endTitle: "Teilen für alle beenden?",
  endBody: "Das geteilte Turnier wird gelöscht. Jedes Mitglied behält seine lokale Kopie samt Punkten.",
  endBtn: "Teilen beenden",
  detachedTitle: "Nicht mehr geteilt",
  detachedBody:
    "Dieses Turnier wird nicht mehr geteilt (beendet oder Zugriff entzogen). Deine Daten bleiben vollständig erhalten.",
  conflictTitle: "Widerspruch im Team",
  adopt: "Übernehmen",
  foreignEvent: "Bewerb von {name}",
  you: "du",
  loginToJoin: "Zum Beitreten brauchst du ein Konto.",
  leaveFailed: "Gerade nicht möglich (offline?) — bitte später erneut versuchen.",
  deleteOwnerBody:
    "Dieses Turnier ist geteilt. Löschen beendet das Teilen für ALLE Mitglieder (jeder behält seine lokale Kopie) und entfernt danach deine Kopie.",
  deleteMemberBody:
    "Dieses Turnier ist geteilt. Löschen verlässt zuerst die Runde und entfernt dann deine lokale Kopie.",
  endAndDelete: "Teilen beenden & löschen",
  leaveAndDelete: "Verlassen & löschen",
};
