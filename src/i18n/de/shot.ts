export const shot = {
  forehand: "",
  backhand: "",
  topspin: "",
  volley: "",
  smash: "",
  dropshot: "",
  lob: "",
  slice: "",
};
