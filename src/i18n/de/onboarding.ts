/**
 * Asks in German where the user plays, with counting matches only as the alternative to picking
 * federations. verbaendeGesperrt quotes the nurZaehlen label word for word, so the two change
 * together.
 */
export const onboarding = {
  zweckTitel: "Wo spielst du?",
  zweckUnter: "Wähle deine Verbände. Ändern kannst du das jederzeit.",
  nurZaehlen: "Nur Matches eintragen",
  nurZaehlenSub: "Ohne Verband und ohne Wertung",
  funBleibt: "Fun-Matches ohne Wertung kannst du trotzdem jederzeit eintragen.",
  verbaendeGesperrt: "Solange „Nur Matches eintragen“ gewählt ist, bleiben die Verbände abgewählt.",
  weiter: "Weiter",
  zweckSpaeter: "Nach der Anmeldung führen wir dich durch die Verknüpfung.",
  skip: "Überspringen",
};
