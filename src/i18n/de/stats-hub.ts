export const statsHub = {
  gegner: "",
};
