/**
 * Supplies the German wording for sharing a match, inviting the opponent and recommending the app.
 * The invitation code hands over stats from this match and from earlier ones the user recorded,
 * and inviteHowTo names the menu entry where it is typed in. In app, the Android texts carry their
 * step numbers: joining the test group comes first, becoming a tester second, installing third, so
 * reordering them means renumbering the strings.
 */
export const share = {
  title: "Match teilen",
  asImage: "Als Bild teilen",
  addPhoto: "Foto hinzufügen",
  changePhoto: "Foto ändern",
  viewScore: "Ergebnis",
  inviteTitle: "Gegner einladen",
  inviteBody:
    "Mit dem Code bekommt {name} die Stats aus diesem Match — und aus allen früheren, die du aufgezeichnet hast.",
  code: "Einladungscode",
  copy: "Code kopieren",
  photoHint: "Das Foto bleibt auf diesem Gerät, bis du die Karte teilst.",
  notAvailable: "Teilen ist auf diesem Gerät nicht verfügbar.",
  chanceVorher: "Siegchance vorher {p}\u00a0%",
  wertungBewegt: "{delta} ITN",
  postResult: "Ergebnis posten",
  waitingConfirm: "{name} muss das noch bestätigen",
  app: {
    untertitel: "iPhone sofort, Android in drei Schritten",
    ios: "iPhone und iPad",
    gruppe: "Android, Schritt 1 — der Testgruppe beitreten (einmalig, mit deinem Google-Konto):",
    tester: "Android, Schritt 2 — dort auf „Tester werden“ tippen:",
    android: "Android, Schritt 3 — danach die App installieren:",
    titel: "Lobbit teilen",
    kopf: "Schau dir Lobbit an — Ergebnisse, ITN und Meisterschaft in einer App.",
  },
  inviteHowTo:
    "So geht’s: {name} installiert Lobbit und gibt den Code im Konto unter „Stats übernehmen“ ein.",
};
