/** The key of the result card of a match recorded on this device; an empty id gives what all of them begin with. */
export const lokalerResultKey = (matchId: string): string => `match:${matchId}`;
