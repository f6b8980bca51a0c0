/**
 * Fills the empty friends feed and leads on to finding friends.
 */
export const hub = {
  feedEmpty: "Hier siehst du bald die Matches deiner Freunde.",
  findFriends: "Freunde finden",
};
