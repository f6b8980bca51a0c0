// A phone has all screens at hand.

export const fetchOverview = async (): Promise<void> => {};
export const fetchOtherScreens = async (): Promise<void> => {};
