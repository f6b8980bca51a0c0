export const fav = {
  title: "",
  add: "",
  remove: "",
};
