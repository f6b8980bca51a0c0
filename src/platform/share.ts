import { File, Paths } from "expo-file-system";
import { isAvailableAsync, shareAsync } from "expo-sharing";
import { Share } from "react-native";

/** A browser without a share sheet copies a text instead, which the user has to be told. */
export type ShareOutcome = "shared" | "copied" | "dismissed" | "unavailable";

export async function shareText(text: string, title?: string): Promise<ShareOutcome> {
  try {
    const { action } = await Share.share({ message: text, title });
    return action === Share.dismissedAction ? "dismissed" : "shared";
  } catch {
    return "unavailable";
  }
}

export type SharedFile = {
  uri: string;
  name: string;
  mimeType: string;
  /** Heads the share sheet. */
  title?: string;
};

/** Hands a file to the system's share sheet. Browsers that cannot share files download it instead. */
export async function shareFile({ uri, name, mimeType, title = name }: SharedFile): Promise<ShareOutcome> {
  if (!(await isAvailableAsync())) return "unavailable";
  // Whoever receives the file sees the name that it has on the device.
  const named = new File(Paths.cache, name);
  if (uri !== named.uri) await new File(uri).copy(named, { overwrite: true });
  await shareAsync(named.uri, { dialogTitle: title, mimeType });
  return "shared";
}
