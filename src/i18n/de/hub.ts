export const hub = {
  feedEmpty: "",
  findFriends: "",
};
