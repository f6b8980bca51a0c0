// Draws name countries by their Olympic codes, tournaments by an English name.

/** Olympic code and ISO 3166-1 alpha-2 code; parts of a country have a subdivision code. */
const IOC_TO_ISO = `
  ALB:AL AND:AD ARM:AM AUT:AT AZE:AZ BEL:BE BIH:BA BLR:BY BUL:BG CRO:HR CYP:CY CZE:CZ DEN:DK ESP:ES EST:EE
  FIN:FI FRA:FR FRO:FO GBR:GB GEO:GE GER:DE GIB:GI GRE:GR GGY:GG HUN:HU IOM:IM IRL:IE ISL:IS ITA:IT JEY:JE
  KOS:XK LAT:LV LIE:LI LTU:LT LUX:LU MDA:MD MKD:MK MLT:MT MNE:ME MON:MC NED:NL NOR:NO POL:PL POR:PT ROM:RO
  ROU:RO RUS:RU SMR:SM SRB:RS SLO:SI SVK:SK SUI:CH SWE:SE TUR:TR UKR:UA VAT:VA ENG:gbeng SCO:gbsct
  WAL:gbwls AIA:AI ANT:AG ARG:AR ARU:AW BAH:BS BAR:BB BER:BM BIZ:BZ BOL:BO BRA:BR CAN:CA CAY:KY CHI:CL
  COL:CO CRC:CR CUB:CU CUW:CW DMA:DM DOM:DO ECU:EC ESA:SV GRN:GD GUA:GT GUY:GY HAI:HT HON:HN ISV:VI IVB:VG
  JAM:JM LCA:LC MEX:MX NCA:NI PAN:PA PAR:PY PER:PE PUR:PR SKN:KN SUR:SR TCA:TC TRI:TT URU:UY USA:US VEN:VE
  VIN:VC AFG:AF BAN:BD BHU:BT BRN:BH BRU:BN CAM:KH CHN:CN HKG:HK INA:ID IND:IN IRI:IR IRQ:IQ ISR:IL JOR:JO
  JPN:JP KAZ:KZ KGZ:KG KOR:KR KSA:SA KUW:KW LAO:LA LIB:LB MAC:MO MAS:MY MDV:MV MGL:MN MYA:MM NEP:NP OMA:OM
  PAK:PK PHI:PH PLE:PS PRK:KP QAT:QA SIN:SG SRI:LK SYR:SY THA:TH TJK:TJ TKM:TM TLS:TL TPE:TW UAE:AE UZB:UZ
  VIE:VN YEM:YE ASA:AS AUS:AU COK:CK FIJ:FJ FSM:FM GUM:GU KIR:KI MHL:MH NFK:NF NMP:MP NRU:NR NZL:NZ PLW:PW
  PNG:PG PYF:PF SAM:WS SOL:SB TGA:TO TUV:TV VAN:VU ALG:DZ ANG:AO BDI:BI BEN:BJ BOT:BW BUR:BF CAF:CF CGO:CG
  CIV:CI CMR:CM COD:CD COM:KM CPV:CV DJI:DJ EGY:EG ERI:ER ESW:SZ ETH:ET GAB:GA GAM:GM GBS:GW GEQ:GQ GHA:GH
  GUI:GN KEN:KE LBA:LY LBR:LR LES:LS MAD:MG MAR:MA MAW:MW MLI:ML MOZ:MZ MRI:MU MTN:MR NAM:NA NGR:NG NIG:NE
  REU:RE RSA:ZA RWA:RW SEN:SN SEY:SC SLE:SL SOM:SO SSD:SS STP:ST SUD:SD TAN:TZ TCH:TD TOG:TG TUN:TN UGA:UG
  ZAM:ZM ZIM:ZW
`;

/** Codes without a flag of their own. */
export const IOC_OHNE_FLAGGE: ReadonlySet<string> = new Set(["NIR", "HAW", "EOR", "RTF", "YUG", "MGO"]);

/**
 * Filled by the first lookup and kept for later ones.
 */
let isoCodes: Map<string, string> | undefined;

/**
 * Expects the code trimmed and in capitals, as `flaggeAusIoc` passes it. Unknown codes give
 * undefined.
 */
function isoFrom(ioc: string): string | undefined {
  // Trimming first matters: the line breaks at both ends of the table would otherwise split into
  // pairs without a value.
  isoCodes ??= new Map(
    IOC_TO_ISO.trim()
      .split(/\s+/)
      .map((pair) => pair.split(":") as [string, string]),
  );
  return isoCodes.get(ioc);
}

/**
 * Unicode's regional indicator for the letter A; B to Z follow directly, and a pair of them is
 * shown as a flag.
 */
const REGIONAL_A = 0x1f1e6;
/**
 * Base character for the flags of parts of a country.
 */
const BLACK_FLAG = 0x1f3f4;
/**
 * Tag characters repeat ASCII at this offset.
 */
const TAG_BASE = 0xe0000;
/**
 * Closes a tag sequence.
 */
const CANCEL_TAG = 0xe007f;

const codesOf = (text: string) => [...text].map((char) => char.charCodeAt(0));

/**
 * The length of the code found decides how the flag is built: two letters for countries, more for
 * parts of a country.
 */
export function flaggeAusIoc(code: string | null | undefined): string | null {
  const iso = isoFrom(code?.trim().toUpperCase() ?? "");
  if (!iso) return null;
  // GER leads to DE. D is 68, so 68 - 65 = 3 gives 0x1f1e9, and E gives 0x1f1ea; together they are
  // the German flag.
  if (iso.length === 2) return String.fromCodePoint(...codesOf(iso).map((char) => REGIONAL_A + char - 65));
  // ENG leads to `gbeng`, whose letters must be lower case here: g is 0x67 and becomes 0xe0067.
  return String.fromCodePoint(BLACK_FLAG, ...codesOf(iso).map((char) => TAG_BASE + char), CANCEL_TAG);
}

/**
 * Names have to be in lower case, because `continentOf` lowers its input before comparing.
 * Spellings of the same country are listed separately.
 */
const CONTINENTS = {
  northamerica: ["u.s.a.", "usa", "united states", "canada", "mexico"],
  southamerica: ["brazil", "argentina", "chile", "colombia"],
  oceania: ["australia", "new zealand"],
  europe: [
    ...["germany", "austria", "switzerland", "italy", "spain", "france", "belgium", "netherlands", "poland"],
    ...["malta", "great britain", "england", "scotland", "wales", "ireland", "czechia", "czech republic"],
    ...["croatia", "portugal", "denmark", "sweden", "norway", "finland", "greece", "hungary", "slovakia"],
    ...["slovenia", "iceland"],
  ],
  asia: [
    ...["indonesia", "hong kong", "chinese taipei", "taiwan", "thailand", "japan", "singapore"],
    ...["philippines", "india"],
  ],
  africa: ["south africa"],
} as const;

export type Continent = keyof typeof CONTINENTS;

/**
 * Compares the whole name, so a country that is not listed, such as Kenya, gives null.
 */
export function continentOf(country: string | null | undefined): Continent | null {
  const name = country?.trim().toLowerCase() ?? "";
  // `Object.entries` types the keys as plain strings; the cast restores the continent names and
  // lets `includes` take any string.
  const entries = Object.entries(CONTINENTS) as [Continent, readonly string[]][];
  return entries.find(([, countries]) => countries.includes(name))?.[0] ?? null;
}
