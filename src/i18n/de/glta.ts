export const glta = {
  title: "",
  worldTourLink: "",
  booked: "",
  bookedEmpty: "",
  deferredPromptTitle: "",
  deferredPromptBody: "",
  deferredPromptLater: "",
};
