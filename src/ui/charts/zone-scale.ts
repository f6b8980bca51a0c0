export interface CareerPoint {
  datum: string;
  itn: number;
}

/** A player's ratings in the order of time, and the best one reached. */
export interface CareerCurve {
  punkte: readonly CareerPoint[];
  best: CareerPoint;
}

const LEFT = 34;
const RIGHT = 310;

/** Where dates and ratings lie in a zone chart, and its bands of whole ratings from the top. */
export function zoneScale({ punkte, best }: CareerCurve, hoehe: number) {
  const werte = punkte.map(({ itn }) => itn);
  const tief = Math.floor(werte.reduce((a, b) => Math.min(a, b), best.itn) - 0.2);
  const hoch = Math.ceil(werte.reduce((a, b) => Math.max(a, b)) + 0.2);
  const floor = hoehe - 22;
  const y = (itn: number) => ((hoch - itn) / (hoch - tief)) * (floor - 12) + 6;

  const [von, bis] = [Date.parse(punkte[0]?.datum ?? ""), Date.parse(punkte.at(-1)?.datum ?? "")];
  const x = (datum: string) => LEFT + ((Date.parse(datum) - von) / Math.max(1, bis - von)) * (RIGHT - LEFT);

  const bands = Array.from({ length: hoch - tief }, (_, i) => {
    const wert = hoch - 1 - i;
    return { wert, oben: y(wert + 1), unten: y(wert) };
  });
  return { x, y, bands, links: LEFT, rechts: RIGHT };
}
