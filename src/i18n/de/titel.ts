export const titel = {
  einzel: "",
  doppel: "",
  gesamt: "",
  mit: "",
  unbenannt: "",
};
