// The ranking names its players' countries in English. All of Great Britain plays under one flag there.

const IOC_BY_COUNTRY = `
  u.s.a.:usa, usa:usa, united states:usa, united states of america:usa, great britain:gbr
  united kingdom:gbr, england:gbr, scotland:gbr, wales:gbr, czechia:cze, czech republic:cze
  chinese taipei:tpe, taiwan:tpe, turkey:tur, türkiye:tur, south korea:kor, korea:kor, canada:can
  mexico:mex, brazil:bra, argentina:arg, chile:chi, colombia:col, australia:aus, new zealand:nzl
  germany:ger, austria:aut, switzerland:sui, italy:ita, spain:esp, france:fra, belgium:bel
  netherlands:ned, poland:pol, malta:mlt, ireland:irl, croatia:cro, portugal:por, denmark:den, sweden:swe
  norway:nor, finland:fin, greece:gre, hungary:hun, slovakia:svk, slovenia:slo, iceland:isl, indonesia:ina
  hong kong:hkg, thailand:tha, japan:jpn, singapore:sgp, philippines:phi, india:ind, south africa:rsa
  israel:isr, luxembourg:lux, romania:rou, bulgaria:bul, serbia:srb, ukraine:ukr, estonia:est, latvia:lat
  lithuania:ltu, cyprus:cyp, china:chn, malaysia:mas, vietnam:vie, peru:per, uruguay:uru, costa rica:crc
  puerto rico:pur, dominican republic:dom, egypt:egy, morocco:mar, kenya:ken, united arab emirates:uae
  qatar:qat
`;

/** Olympic codes with the ISO 3166-1 alpha-2 code of the same country. */
const ISO_BY_IOC = `
  afg:AF alb:AL alg:DZ and:AD ang:AO arg:AR arm:AM aus:AU aut:AT aze:AZ bah:BS ban:BD bar:BB bel:BE ben:BJ
  ber:BM bih:BA blr:BY bol:BO bot:BW bra:BR bul:BG cam:KH can:CA chi:CL chn:CN civ:CI cmr:CM col:CO crc:CR
  cro:HR cub:CU cyp:CY cze:CZ den:DK dom:DO ecu:EC egy:EG esa:SV esp:ES est:EE eth:ET fin:FI fra:FR gab:GA
  gbr:GB geo:GE ger:DE gha:GH gre:GR gua:GT hai:HT hkg:HK hon:HN hun:HU ina:ID ind:IN iri:IR irl:IE irq:IQ
  isl:IS isr:IL ita:IT jam:JM jor:JO jpn:JP kaz:KZ ken:KE kgz:KG kor:KR ksa:SA kuw:KW lat:LV lbn:LB lie:LI
  ltu:LT lux:LU mad:MG mar:MA mas:MY mda:MD mex:MX mgl:MN mkd:MK mlt:MT mne:ME mon:MC mri:MU nam:NA ned:NL
  nep:NP ngr:NG nor:NO nzl:NZ oma:OM pak:PK pan:PA par:PY per:PE phi:PH pol:PL por:PT pur:PR qat:QA rou:RO
  rsa:ZA rus:RU sen:SN sgp:SG slo:SI smr:SM srb:RS sri:LK sui:CH svk:SK swe:SE syr:SY tai:TW tpe:TW tha:TH
  tjk:TJ tkm:TM tto:TT tun:TN tur:TR uae:AE uga:UG ukr:UA uru:UY usa:US uzb:UZ ven:VE vie:VN zam:ZM zim:ZW
`;

/**
 * Turns "a:b" pairs into a map. The trim matters because the texts begin and end with a line
 * break, which would otherwise add empty entries. The cast holds as long as each pair has exactly
 * one colon, and a key listed twice keeps its last value.
 */
const tableOf = (text: string, separator: RegExp): ReadonlyMap<string, string> =>
  new Map(
    text
      .trim()
      .split(separator)
      .map((pair) => pair.split(":") as [string, string]),
  );

/**
 * Both maps are built at the first lookup and then kept, so loading the module costs no parsing.
 */
let iocCodes: ReadonlyMap<string, string> | undefined;
let isoCodes: ReadonlyMap<string, string> | undefined;

/**
 * Lets callers pass a missing country or code straight through.
 */
type Text = string | null | undefined;

/**
 * The table keys are lower case and must stay so, because each lookup goes through here. Null and
 * undefined become an empty string, which neither table has as a key, so the lookup misses.
 */
const normal = (text: Text) => text?.trim().toLowerCase() ?? "";

/** From "A" to the symbol that flags are spelled with. */
const REGIONAL = 127_397;

/**
 * Takes the three-letter code, not a country name. " AUT " becomes "aut", then "AT"; A is 65 and T
 * is 84, giving the code points 127462 and 127481, which are shown together as the Austrian flag.
 * An unknown code gives null.
 */
export function laenderflagge(code: Text): string | null {
  isoCodes ??= tableOf(ISO_BY_IOC, /\s+/);
  const iso = isoCodes.get(normal(code));
  return iso ? String.fromCodePoint(...[...iso].map((letter) => letter.charCodeAt(0) + REGIONAL)) : null;
}

export function landFlagge(country: Text): string | null {
  // Country names contain spaces, as "hong kong" does, so this table is cut at commas and line
  // breaks, unlike the code table, which is cut at any blank.
  iocCodes ??= tableOf(IOC_BY_COUNTRY, /\s*[,\n]\s*/);
  // An unknown country passes undefined on, which ends as null.
  return laenderflagge(iocCodes.get(normal(country)));
}

/**
 * Keeps the name as it was spelled, just trimmed, and puts the flag before it. A name without a
 * flag stands alone, and a blank one gives null.
 */
export function landMitFlagge(country: Text): string | null {
  const name = country?.trim();
  if (!name) return null;
  const flag = landFlagge(name);
  return flag ? `${flag} ${name}` : name;
}
