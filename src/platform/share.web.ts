/*
 * Shares a text or a file through the browser's share sheet. Where there is no sheet, or it fails,
 * the text is copied and the file downloaded instead. Closing the sheet counts as an answer, so
 * that nothing is then copied or saved against the user's wish.
 */
import { copyText } from "./clipboard";
import type { SharedFile, ShareOutcome } from "./share";

const wasDismissed = (error: unknown): boolean =>
  error instanceof DOMException && error.name === "AbortError";

/** Without a share sheet the text goes to the clipboard, from where it can be pasted anywhere. */
export async function shareText(text: string, title?: string): Promise<ShareOutcome> {
  if (navigator.share) {
    try {
      await navigator.share({ text, title });
      return "shared";
    } catch (error) {
      if (wasDismissed(error)) return "dismissed";
    }
  }
  return (await copyText(text)) ? "copied" : "unavailable";
}

function download(blob: Blob, name: string): void {
  const link = document.createElement("a");
  link.href = URL.createObjectURL(blob);
  link.download = name;
  link.click();
  // The click only starts the download. Revoked at once, the address could be gone before the
  // browser has read the blob.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}

export async function shareFile({ uri, name, mimeType }: SharedFile): Promise<ShareOutcome> {
  const blob = await (await fetch(uri)).blob();
  const file = new File([blob], name, { type: mimeType });
  if (navigator.canShare?.({ files: [file] })) {
    try {
      await navigator.share({ files: [file] });
      return "shared";
    } catch (error) {
      if (wasDismissed(error)) return "dismissed";
    }
  }
  download(blob, name);
  return "shared";
}
