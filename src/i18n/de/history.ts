export const history = {
  searchOpponents: "",
  empty: "",
  filterEmptyTitle: "",
  filterEmptyBody: "",
  filterFun: "",
  tracker: "",
  won: "",
  lost: "",
  unsynced: "",
};
