/** Plain order of characters: right for days, timestamps and keys, not for names people read. */
export const compareText = (a: string, b: string) => (a < b ? -1 : a > b ? 1 : 0);
