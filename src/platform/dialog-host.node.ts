import type { Dialog } from "./dialogs";

let answer: (dialog: Dialog) => number = () => -1;

/** Tests answer in the person's place. */
export function answerDialogs(by: (dialog: Dialog) => number): void {
  answer = by;
}

export const ask = async (dialog: Dialog): Promise<number> => answer(dialog);
