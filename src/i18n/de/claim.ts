export const claim = {
  title: "",
  sectionRedeem: "",
  sectionRequests: "",
  introTitle: "",
  getStats: "",
  confirmTracker: "",
  accept: "",
  reject: "",
  checkCode: "",
  invalidCode: "",
};
