export const official = {
  loading: "",
  errorTitle: "",
  errorBody: "",
  openProfile: "",
};
