/**
 * Words both sides of handing over tracked stats: one player redeems an invitation code, while the
 * tracker confirms or refuses the request. confirmTracker names the requester in {name} and the
 * recorded guest in {guest}.
 */
export const claim = {
  title: "Stats übernehmen",
  sectionRedeem: "Code einlösen",
  sectionRequests: "Anfragen an dich",
  introTitle: "Deine Stats warten auf dich.",
  getStats: "Stats holen",
  confirmTracker: "{name} möchte die Stats von „{guest}“ übernehmen.",
  accept: "Übergeben",
  reject: "Ablehnen",
  checkCode: "Code prüfen",
  invalidCode: "Dieser Einladungscode ist ungültig oder abgelaufen. Prüf ihn und versuch es noch einmal.",
};
