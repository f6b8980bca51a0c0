/**
 * Names the rating regions in German; placeholderLk shows the decimal comma, as in 18,4.
 */
export const rating = {
  lkLoserSame: "Verlierer bleibt unverändert (DTB-Modell).",
  regionItn: "Österreich (ÖTV)",
  regionLk: "Deutschland (DTB)",
  regionGlta: "GLTA World Tour",
  regionSwiss: "Schweiz (Swiss Tennis)",
  placeholderLk: "z. B. 18,4",
};
