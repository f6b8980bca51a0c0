// With `&names=long` in the address, the components show how they bear long names.
const isLong = new URLSearchParams(globalThis.location?.search).get("names") === "long";

export const MARLENE = isLong ? "Marlene-Theresia Grubenhofer-Lindenthaler" : "Marlene Gruber";
export const VALENTINA = isLong ? "Valentina-Sophie Eggenberger-Hohenwarter" : "Valentina Egger";
export const CLUB = isLong ? "Tennisgemeinschaft Sonnberg-Untermühldorf am See" : "TC Sonnberg";
export const OTHER_CLUB = isLong ? "Allgemeiner Sportverein Weiden an der Traisen" : "Union Weiden";
