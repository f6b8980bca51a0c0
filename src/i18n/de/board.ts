/**
 * Titles the friends ranking and explains that players without a linked federation account are
 * left out.
 */
export const board = {
  title: "Unter Freunden",
  hint: "Gereiht nach der offiziellen ITN. Wer sein ÖTV-Konto nicht verknüpft hat, steht nicht auf der Liste.",
};
