export const upNext = {
  fieldPending: "",
  more: "",
  less: "",
};
