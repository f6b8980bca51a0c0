/** A soft spot of colour over the base; the centre and the radius are fractions of the card's width. */
export interface Veil {
  cx: number;
  cy: number;
  r: number;
  farbe: string;
  alpha: number;
}

/** A background that a share card can be drawn on. */
export interface ShareBackground {
  id: string;
  name: string;
  /** Which ink reads on it. */
  tinte: "hell" | "dunkel";
  grund: string;
  /** Stops of a diagonal gradient: offset and colour. */
  verlauf?: readonly (readonly [offset: number, farbe: string])[];
  schleier?: readonly Veil[];
  /** Shows the corner of a court. */
  platzEck?: boolean;
}

/** A light background that runs from its base colour over a middle tone into a third one. */
function pastell(id: string, name: string, grund: string, [mitte, farbe]: [number, string], ende: string) {
  const verlauf = [[0, grund] as const, [mitte, farbe] as const, [1, ende] as const];
  return { id, name, tinte: "dunkel", grund, verlauf } satisfies ShareBackground;
}

const BLANK: ShareBackground = { id: "papier", name: "Blanko", tinte: "dunkel", grund: "#f6f1e6" };

export const STANDARD_HINTERGRUND = BLANK.id;

/** In the order of the picker. The ids are stored in the preferences. */
export const HINTERGRUENDE: readonly ShareBackground[] = [
  {
    id: "aurora-indigo",
    name: "Nacht",
    tinte: "hell",
    grund: "#0C1424",
    schleier: [
      { cx: 0.18, cy: 0.08, r: 0.55, farbe: "#5E76FF", alpha: 0.6 },
      { cx: 0.9, cy: 0.22, r: 0.55, farbe: "#38A3FF", alpha: 0.42 },
      { cx: 0.55, cy: 0, r: 0.45, farbe: "#8C78FF", alpha: 0.3 },
    ],
  },
  pastell("pfirsich", "Abend", "#ffd6a5", [0.55, "#ff9aa2"], "#c9a7ff"),
  pastell("himmel", "Himmel", "#cfe3ff", [0.6, "#d9f3ee"], "#b8ead6"),
  pastell("flieder", "Flieder", "#e6dcff", [0.55, "#c9c6ff"], "#a9b8ff"),
  pastell("creme", "Creme", "#fff4e0", [0.6, "#ffd9b8"], "#ffb6a3"),
  pastell("mint", "Mint", "#dff8f2", [0.55, "#b5ece0"], "#8fd8cf"),
  pastell("ball", "Ball", "#f5fbc8", [0.6, "#dff23a"], "#b9e04a"),
  pastell("rose", "Rosé", "#ffe0ec", [0.55, "#ffb3c9"], "#c9a7ff"),
  pastell("eis", "Eis", "#e8f0ff", [0.55, "#c5d6ff"], "#a3b6ff"),
  { ...BLANK, id: "papier-platz", name: "Papier", platzEck: true },
  BLANK,
];

const INKS = { hell: "#FFFFFF", dunkel: "#1E2F63" };

/** What reads on a background, or on a photo. */
export const shareInk = (tinte: ShareBackground["tinte"]): string => INKS[tinte];

/** The background with that id; the plain one when there is none. */
export function hintergrund(id: string | null | undefined): ShareBackground {
  return HINTERGRUENDE.find((eintrag) => eintrag.id === id) ?? BLANK;
}
