export const tabs = {
  match: "",
};
