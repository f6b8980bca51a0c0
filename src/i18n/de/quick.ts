export const quick = {
  title: "",
  scorePh: "",
  scoreHint: "",
  shortFormat: "",
  scoreInvalid: "",
  winnerMismatchTitle: "",
  winnerMismatchBody: "",
  winnerMismatchConfirm: "",
};
