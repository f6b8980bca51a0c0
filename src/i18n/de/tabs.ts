/**
 * Labels the match tab with the German verb for playing.
 */
export const tabs = {
  match: "Spielen",
};
