export const saisonExtras = {
  titel: "",
  staerkste: "",
  itnBesiegter: "",
  itnBesiegterSub: "",
  eng: "",
  engSub: "",
  glatt: "",
  glattSub: "",
  bagels: "",
  bagelsSub: "",
  chancenlosTitel: "",
  chancenlos: "",
};
