export const scope = {
  counts: "",
  crossSource: "",
  emptyTitle: "",
  emptyBody: "",
  onlyOetv: "",
  oetvAndTracked: "",
};
