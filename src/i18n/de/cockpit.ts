export const cockpit = {
  monate: "",
};
