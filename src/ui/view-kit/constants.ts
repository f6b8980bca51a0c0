/** Corner radii of the view kit, in px. */
export const VA_RADIUS = {
  panel: 22,
  karte: 18,
  suche: 14,
  knopf: 14,
  shortcut: 12,
  eingabe: 12,
  segmentTrack: 12,
  segment: 8,
  filter: 9,
  weltTrack: 9,
  weltSegment: 6,
  pill: 7,
  kachel: 8,
  formKachel: 6,
  sekundaer: 11,
  siegerPunkt: 2.5,
} as const;

export const VA_AVATAR_GROSS = 62;
/** The winner's dot on a score board. */
export const VA_SIEGERPUNKT = 5;
/** Least height of the secondary button. */
export const VA_SEKUNDAER_MIN = 42;
/** Least height of a screen's back header. */
export const VA_KOPF_MIN = 60;
