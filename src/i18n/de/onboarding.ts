export const onboarding = {
  zweckTitel: "",
  zweckUnter: "",
  nurZaehlen: "",
  nurZaehlenSub: "",
  funBleibt: "Fun-Matches ohne Wertung kannst du trotzdem jederzeit eintragen.",
  verbaendeGesperrt: "Solange „Nur Matches eintragen“ gewählt ist, bleiben die Verbände abgewählt.",
  weiter: "",
  zweckSpaeter: "Nach der Anmeldung führen wir dich durch die Verknüpfung.",
  skip: "",
};
