/**
 * Holds the pools of first and last names from which people can be made up, one for Austria and
 * one for each of the other nations. Every pool is written as plain text and split here at any
 * white space, so line breaks and indentation inside a text do no harm, but a single name cannot
 * contain a space. An empty text would give a list with one blank name instead of an empty list.
 * The accents matter, because some entry lists of the tour write the names without them and so
 * differ from the other tables.
 */
const words = (text: string): string[] => text.trim().split(/\s+/);

/**
 * Also serves as the key of the first names in each pool, so a value added here needs a list in
 * every nation.
 */
export type Sex = "m" | "w";

/** Names as they are heard on Austrian courts. */
export const AUSTRIAN_NAMES = {
  w: words(`Anna Astrid Barbara Birgit Carina Claudia Clara Daniela Doris Elena Elisabeth Emma Eva Franziska Gerda
    Hannah Helene Ines Iris Jana Johanna Judith Julia Karin Katharina Laura Leonie Lisa Luisa Magdalena Marlene Martina
    Melanie Nadine Nina Paula Petra Raphaela Regina Sabine Sarah Silvia Simone Stefanie Theresa Ulrike Valerie Verena
    Viktoria Yvonne`),
  m: words(`Alexander Andreas Anton Armin Benjamin Bernhard Christian Christoph Clemens Daniel David Dietmar Dominik
    Elias Emil Erik Fabian Felix Florian Gabriel Georg Gregor Günther Hannes Harald Jonas Julian Karl Klaus Lorenz Lukas
    Manuel Markus Martin Mathias Maximilian Michael Moritz Niklas Oliver Oskar Patrick Peter Philipp Raphael Reinhard
    Robert Roland Samuel Simon Stefan Theodor Thomas Ulrich Vinzenz Werner Wolfgang`),
  last: words(`Achleitner Aigner Altmann Amon Angerer Asamer Bachler Baumgartner Berghammer Brandstätter Brugger
    Burgstaller Czerny Dachler Danninger Doppler Eberharter Eder Egger Eichinger Enzinger Fasching Feichtner Fellner
    Fink Forstner Freudenthaler Fuchsberger Gamsjäger Gasser Geisler Glantschnig Gmeiner Grabner Greiner Gschwandtner
    Haberl Hacker Hagleitner Haider Haslinger Hechenberger Heigl Hinterleitner Hochreiter Hofstätter Holzinger Horvath
    Huemer Innerhofer Jelinek Jungwirth Kainz Kaltenegger Karner Kastner Kirchmair Klammer Kogler Kollmann Königshofer
    Krenn Kreuzer Lackner Landauer Lechleitner Leitgeb Lindner Loidl Mairhofer Marinković Mitterer Moosbrugger Nagl
    Neuhauser Niederegger Novotny Oberhofer Obermoser Ortner Pacher Pallhuber Peham Perktold Pichlmair Plank Pointner
    Prantl Puchinger Rainer Ranftl Rauchegger Reindl Riegler Rosenkranz Sailer Salzmann Schachinger Schatzl Schider
    Schnabl Schönthaler Seebacher Seidl Sinnhuber Spitaler Stadlbauer Steinlechner Stockinger Strasser Streicher
    Tauber Thurner Tischler Trattnig Unterberger Vogler Wachter Waldhör Wechselberger Weissenböck Widmoser Wimmer
    Wurzinger Yıldırım Zangerl Zechner Ziegler Zwerger`),
} as const;

/**
 * Austria is not among the nations below; its names have a constant of their own, without code and
 * country.
 */
export interface Nation {
  code: string;
  /** As the tour writes it. */
  country: string;
  /**
   * First names by sex, and last names shared by both. The lists differ in length from nation to
   * nation, so an index must be taken from the list at hand.
   */
  names: Record<Sex | "last", string[]>;
}

/**
 * All five parameters are strings, so the compiler does not notice when lists are swapped. Men
 * come before women here, while the Austrian pool begins with the women.
 */
const nation = (code: string, country: string, m: string, w: string, last: string): Nation => ({
  code,
  country,
  names: { m: words(m), w: words(w), last: words(last) },
});

/**
 * Small pools give few different people: Portugal has two first names for men and two last names,
 * which makes four full names, while Poland has three of each and makes nine. Whoever needs more
 * people of one nation than that gets the same name twice. `readonly` protects the outer list
 * only, not the names inside, so shuffle a copy.
 */
export const NATIONS: readonly Nation[] = [
  nation(
    "GER",
    "Germany",
    "Jan Sven Till Ole",
    "Maike Silke Antje Jule",
    "Brinkmeyer Hollenbach Ohlsen Tiedgen",
  ),
  nation(
    "SUI",
    "Switzerland",
    "Beat Reto Urs Nando",
    "Seraina Flurina Corina",
    "Aeschlimann Bürgisser Caduff",
  ),
  nation(
    "ITA",
    "Italy",
    "Marco Fabio Dario Elio",
    "Chiara Ilaria Marta",
    "Bellandi Carbonari Fossati Trevisin",
  ),
  nation(
    "FRA",
    "France",
    "Théo Loïc Rémi Yann",
    "Maëlle Zoé Élodie",
    "Beauvallet Charrier Delacourt Marchepont",
  ),
  nation("ESP", "Spain", "Iker Álvaro Nacho", "Inés Nerea Lucía", "Arizmendi Cabrerizo Peñalosa Urrutxi"),
  nation(
    "GBR",
    "Great Britain",
    "Alfie Callum Rhys",
    "Imogen Freya Bethan",
    "Ashcombe Fairweather Thornbury",
  ),
  nation("NED", "Netherlands", "Joost Sem Thijs", "Fenna Lotte Sanne", "Boschveld Hoekzema Zuidhof"),
  nation("POL", "Poland", "Łukasz Piotr Wojciech", "Agnieszka Małgorzata", "Dąbrówka Jędrysiak Wróblik"),
  nation("CZE", "Czechia", "Ondřej Radek Vít", "Zdeňka Šárka Eliška", "Havlíčan Kolářík Řehořek"),
  nation("CRO", "Croatia", "Ante Zvonimir Luka", "Ivana Petra Marija", "Babogredac Jurčević Vuković"),
  nation("DEN", "Denmark", "Søren Mikkel Rasmus", "Freja Signe Mette", "Bjørnholt Kjærsgård Østerby"),
  nation("POR", "Portugal", "Tiago Rui", "Beatriz Marta", "Carvalhal Quintelas"),
  nation("USA", "U.S.A.", "Tyler Marcus Wade", "Kayla Brooke Dana", "Calloway Hartwick Lindqvist Ramsdell"),
  nation("CAN", "Canada", "Owen Liam", "Maude Claire", "Beauchemin Tremblett"),
  nation("MEX", "Mexico", "Emilio Rodrigo", "Ximena Paola", "Cárdenas Zepeda"),
  nation("ARG", "Argentina", "Facundo Matías", "Agustina Sol", "Echeverri Pereyra"),
  nation("AUS", "Australia", "Lachlan Bailey", "Matilda Kirra", "Coolidge Wattlebury"),
  nation("JPN", "Japan", "Haruto Kenji", "Aiko Misaki", "Kuronuma Shirasaki"),
  nation("THA", "Thailand", "Anan Kittipong", "Malee Siriporn", "Chaiyasit Rattanakul"),
  nation("RSA", "South Africa", "Pieter Thabo", "Lerato Annelie", "Nkosana Vermeulen"),
];
