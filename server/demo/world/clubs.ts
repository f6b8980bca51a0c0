/**
 * Builds the list of clubs from compact "name:zip city" texts per federation, deriving numbers and
 * streets from the position of an entry. Because of this, inserting or reordering entries changes
 * the numbers and addresses of the clubs after them; new ones belong at the end of a list. Club
 * names serve as keys for clubNamed, so they have to be unique across all federations.
 */
export interface Club {
  federation: string;
  nr: string;
  name: string;
  city: string;
  zip: string;
  street: string;
}

/** Invented clubs in the towns of each regional federation. */
const TOWNS: Record<string, string> = {
  TTV: `TC Lindenhof:6020 Innsbruck, TV Auwiesen:6060 Hall in Tirol, TC Rabensteg:6130 Schwaz,
    UTC Kaltenmühl:6300 Wörgl, TC Moosgrund:6330 Kufstein, TV Falkenleiten:6410 Telfs, TC Silberklamm:6460 Imst,
    TC Sonnleiten:9900 Lienz`,
  WTV: `TC Kirschgarten:1190 Wien, ATV Donauwiese:1220 Wien, TC Sternallee:1140 Wien, UTC Mohnfeld:1230 Wien`,
  NÖTV: "TC Weidenbruck:3100 St. Pölten, TC Ziegelried:2500 Baden, UTC Hasenschlag:3500 Krems an der Donau",
  OÖTV: "TC Quellengrund:4020 Linz, TV Buchenried:4600 Wels, UTC Steinerwehr:4400 Steyr",
  STV: "TC Rosenleiten:5020 Salzburg, TV Tannbühel:5400 Hallein, TC Seeklause:5700 Zell am See",
  STTV: "TC Erlenstein:8010 Graz, TV Rebenhang:8430 Leibnitz, UTC Eisenpark:8700 Leoben",
  KTV: "TC Seerosen:9020 Klagenfurt, TV Draubogen:9500 Villach",
  BTV: "TC Schilfwinkel:7000 Eisenstadt, TV Storchenau:7100 Neusiedl am See",
  VTV: "TC Rheinacker:6850 Dornbirn, TV Bodenlicht:6900 Bregenz",
};

/** Clubs that have only lately entered teams. */
const LATER_TOWNS: Record<string, string> = {
  TTV: "TC Ahornboden:6215 Achenkirch, TV Zirmwald:6450 Sölden",
};

const STREETS = ["Am Tennisplatz", "Sportplatzweg", "Auweg", "Gartenstraße", "Mühlweg"];

/** Every federation counts its clubs for itself, so that two clubs may have one number. */
const clubsIn = (towns: Record<string, string>, firstNr: number): Club[] =>
  Object.entries(towns).flatMap(([federation, list], region) =>
    list.split(",").map((entry, index): Club => {
      // Trimming matters because the longer lists run over several lines, which leaves breaks and
      // indents before a name.
      const [name = "", town = ""] = entry.trim().split(":");
      const [, zip = "", city = ""] = /^(\d+) (.*)$/.exec(town) ?? [];
      // The second club of the first federation has region 0 and index 1, so it gets
      // "Sportplatzweg 5" and, counting from 30000, the number 30007.
      const street = `${STREETS[(region + index) % STREETS.length]} ${index * 4 + region + 1}`;
      return { federation, nr: String(firstNr + index * 7), name, city, zip, street };
    }),
  );

export const FOUNDING_CLUBS: readonly Club[] = clubsIn(TOWNS, 30_000);
/**
 * The later clubs start at 31000, well clear of the founding ones of their federation, whose eight
 * numbers end at 30049.
 */
export const CLUBS: readonly Club[] = [...FOUNDING_CLUBS, ...clubsIn(LATER_TOWNS, 31_000)];

/** The regional federation whose team championship is told. */
export const CHAMPIONSHIP = "TTV";

/**
 * Throws on an unknown name, so a misspelt club stops the build at once instead of yielding
 * undefined.
 */
export function clubNamed(name: string): Club {
  const club = CLUBS.find((candidate) => candidate.name === name);
  if (!club) throw new Error(`No club is called ${name}`);
  return club;
}
