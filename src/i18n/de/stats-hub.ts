export const statsHub = {
  gegner: "Gegner",
};
