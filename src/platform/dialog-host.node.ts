import type { Dialog } from "./dialogs";

/** Nobody is there to answer. */
export const ask = async (_dialog: Dialog): Promise<number> => -1;
