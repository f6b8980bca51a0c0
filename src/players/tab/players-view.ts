export type PlayersView = "suchen" | "gemerkt";

/** The view that a link to the tab names. */
export function reiterAus(ansicht: string | readonly string[] | undefined): PlayersView {
  const name = typeof ansicht === "string" ? ansicht : ansicht?.[0];
  return name === "gemerkt" || name === "aktivitaeten" ? "gemerkt" : "suchen";
}
