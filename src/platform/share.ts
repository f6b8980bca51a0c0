import { isAvailableAsync, shareAsync } from "expo-sharing";
import { Share } from "react-native";

export type ShareOutcome = "shared" | "dismissed" | "unavailable";

export async function shareText(text: string, title?: string): Promise<ShareOutcome> {
  try {
    const { action } = await Share.share({ message: text, title });
    return action === Share.dismissedAction ? "dismissed" : "shared";
  } catch {
    return "unavailable";
  }
}

export type SharedFile = { uri: string; name: string; mimeType: string };

/** Hands a file to the system's share sheet. Browsers that cannot share files download it instead. */
export async function shareFile({ uri, name, mimeType }: SharedFile): Promise<ShareOutcome> {
  if (!(await isAvailableAsync())) return "unavailable";
  await shareAsync(uri, { dialogTitle: name, mimeType });
  return "shared";
}
