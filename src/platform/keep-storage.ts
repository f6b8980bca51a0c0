/** A phone keeps what an app has stored. */
export const keepStorage = (): void => undefined;
