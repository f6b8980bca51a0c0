import type { Translate } from "@/i18n/translate";
import { ask } from "@/platform/dialogs";
import { openSystemSettings } from "@/platform/links";
import type { PhotoSource } from "@/platform/photos";
import { pickPhoto } from "@/store/match-photos";

/** The picture that the user took or chose, or null. Where the app may not look for one, it says how to let it. */
export async function askForPhoto(source: PhotoSource, t: Translate): Promise<string | null> {
  const picked = await pickPhoto(source);
  if (picked.status === "ok") return picked.uri;
  if (picked.status === "denied") {
    const answer = await ask({
      title: t("compose.photoDeniedTitle"),
      message: t("compose.photoDeniedBody"),
      buttons: [{ label: t("common.cancel"), style: "cancel" }, { label: t("settings.title") }],
    });
    if (answer === 1) await openSystemSettings();
  }
  return null;
}
