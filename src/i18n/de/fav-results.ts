export const favResults = {
  gegen: "",
  title: "",
  laeuft: "",
  mit: "",
  ohneNamen: "",
  emptyTitle: "",
  emptyBody: "",
  siege: "{s, #\u00a0Sieg, #\u00a0Siege}",
  pleiten: "{n, #\u00a0Niederlage, #\u00a0Niederlagen}",
};
