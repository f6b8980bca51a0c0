import { getStringAsync, setStringAsync } from "expo-clipboard";

/** Puts a text on the clipboard; false when the system refuses. */
export async function copyText(text: string): Promise<boolean> {
  try {
    return await setStringAsync(text);
  } catch {
    return false;
  }
}

export async function pasteText(): Promise<string> {
  try {
    return await getStringAsync();
  } catch {
    return "";
  }
}
