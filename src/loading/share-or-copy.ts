import type { Translate } from "@/i18n/translate";
import { tell } from "@/platform/dialogs";
import { shareText } from "@/platform/share";
import { tellFailure } from "./tell-failure";

/** Shares a text, and tells in a dialog where it was copied instead, or where neither worked. */
export async function shareOrCopy(text: string, t: Translate): Promise<void> {
  const outcome = await shareText(text);
  if (outcome === "copied") await tell(t("common.copied"), t("common.copiedHint"), t("common.close"));
  if (outcome === "unavailable") await tellFailure(null, t);
}
