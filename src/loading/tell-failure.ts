import { failureReason } from "@/backend/failure-text";
import type { Translate } from "@/i18n/translate";
import { tell } from "@/platform/dialogs";

/** Tells in a dialog that something did not work, and why if that is known. Only then is trying again no advice. */
export function tellFailure(error: unknown, t: Translate): Promise<void> {
  const reason = failureReason(error, t);
  return tell(t(reason ? "common.errorTitle" : "common.error"), reason ?? undefined, t("common.close"));
}
