/** "12–5" */
export const recordText = ({ wins, losses }: { wins: number; losses: number }): string => `${wins}–${losses}`;
