import type { RefObject } from "react";
import type { View } from "react-native";
import type { Translate } from "@/i18n/translate";
import { capturePng } from "@/platform/capture";
import { tell } from "@/platform/dialogs";
import { shareFile } from "@/platform/share";

/** Sharp on every screen, and small enough to send from a court. */
const PICTURE_WIDTH = 1080;

/** Shares a view as a picture, or says that this device cannot. A failure is for `useOneAction` to tell. */
export async function sharePicture(view: RefObject<View | null>, t: Translate): Promise<void> {
  const uri = await capturePng(view, PICTURE_WIDTH);
  const picture = { uri, name: "lobbit.png", mimeType: "image/png", title: t("share.title") };
  if ((await shareFile(picture)) !== "unavailable") return;
  await tell(t("share.notAvailable"), undefined, t("common.close"));
}
