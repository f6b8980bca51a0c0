// A phone has all screens at hand.

export const fetchOverview = async (): Promise<void> => {};
export const fetchOtherScreens = async (): Promise<void> => {};
export const fetchAgain = async (_failure: unknown): Promise<boolean> => false;
