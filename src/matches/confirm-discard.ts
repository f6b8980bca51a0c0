import type { Translate } from "@/i18n/translate";
import { confirm } from "@/platform/dialogs";

/** Asks whether a recorded match shall go for good. */
export const confirmDiscard = (t: Translate): Promise<boolean> =>
  confirm({
    title: t("matchDetail.deleteTitle"),
    message: t("matchDetail.deleteBody"),
    yes: t("common.delete"),
    no: t("common.cancel"),
    destructive: true,
  });
