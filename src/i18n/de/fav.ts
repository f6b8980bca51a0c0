/**
 * Labels the favourites list and the two directions of its toggle.
 */
export const fav = {
  title: "Favoriten",
  add: "Als Favorit markieren",
  remove: "Aus Favoriten entfernen",
};
