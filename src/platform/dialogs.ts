import { ask as show } from "./dialog-host";

export type DialogButton = { label: string; style?: "default" | "cancel" | "destructive" };

export type Dialog = { title: string; message?: string; buttons: DialogButton[] };

/**
 * Asks a question and resolves with the position of the pressed button. Closing without a choice counts
 * as the cancel button, or -1 where there is none.
 */
export const ask = (dialog: Dialog): Promise<number> => show(dialog);

/** Tells something that needs only to be read. */
export async function tell(title: string, message: string | undefined, ok: string): Promise<void> {
  await show({ title, message, buttons: [{ label: ok }] });
}

type Question = { title: string; message?: string; yes: string; no: string; destructive?: boolean };

/** Asks before something is done; true when the person agrees. */
export async function confirm({ title, message, yes, no, destructive }: Question): Promise<boolean> {
  const agree: DialogButton = { label: yes, style: destructive ? "destructive" : "default" };
  return (await show({ title, message, buttons: [{ label: no, style: "cancel" }, agree] })) === 1;
}
