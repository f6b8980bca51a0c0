export const tally = {
  title: "",
  pending: "",
  more: "",
  less: "",
};
