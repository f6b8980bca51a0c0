export const link = {
  officialTitle: "",
  itnEffect: "",
  itnAfter: "",
  opponentItn: "",
  matchedBy: "",
};
