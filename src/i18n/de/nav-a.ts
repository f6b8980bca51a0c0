export const navA = {
  overview: "",
  players: "",
  tournaments: "",
  matches: "",
  fixtureUnavailable: "",
  entriesError: "",
};
