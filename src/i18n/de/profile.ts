/**
 * Supplies the German wording for viewing and editing a profile. Local matches and stats hang on
 * the display name, which is why renaming offers two ways: renameBoth also renames the user's own
 * local entries, renameProfileOnly leaves them under the old name. Matches tracked for others stay
 * unchanged either way. photoPendingHint and discardBody both rest on edits counting only once
 * saved.
 */
export const profile = {
  guestBody:
    "Aufzeichnen geht auch ohne Konto. Melde dich an, um deine Matches zu sichern, Freunde zu finden und Stats zu übernehmen.",
  editProfile: "Profil bearbeiten",
  changePhoto: "Foto ändern",
  homeClub: "Verein",
  clubPlaceholder: "z. B. TC Sonnenplatz",
  bio: "Über mich",
  bioPlaceholder: "Linke Hand, Sandplatz, für ein Doppel immer zu haben …",
  editNeedsAccount: "Dafür brauchst du ein Konto.",
  nameRequired: "Bitte gib einen Namen ein.",
  renameTitle: "Anzeigename ändern?",
  renameBody:
    "Deine lokalen Matches und Stats hängen an deinem Namen. Wir können deine eigenen Einträge auf „{name}“ mit-umbenennen — Matches, die du für andere getrackt hast, bleiben unverändert.",
  renameBoth: "Auch lokale Matches umbenennen",
  renameProfileOnly: "Nur den Profilnamen ändern",
  discardTitle: "Änderungen verwerfen?",
  discardBody: "Deine Eingaben auf dieser Seite sind noch nicht gespeichert.",
  discardConfirm: "Verwerfen",
  discardKeep: "Weiter bearbeiten",
  photoPendingHint: "Neues Bild — wird beim Speichern übernommen.",
  signOut: "Abmelden",
};
