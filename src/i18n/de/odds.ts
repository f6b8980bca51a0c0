export const odds = {
  title: "",
  titleField: "",
  player: "",
  qf: "",
  sf: "",
  win: "",
  tiny: "",
  withForm: "",
  ratingOnly: "",
  groupsUnsupported: "",
  delta: "",
  caveat: "",
};
