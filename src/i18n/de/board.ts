export const board = {
  title: "",
  hint: "",
};
