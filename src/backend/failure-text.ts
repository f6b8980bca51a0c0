import { isAuthRetryableFetchError } from "@supabase/auth-js";
import { isTextKey, type TextKey, type Translate } from "@/i18n/translate";

// Each engine has its own words for it; the last ones are this app's.
const NO_ANSWER =
  /failed to fetch|fetch failed|network request failed|networkerror|load failed|aborterror|^offline$/i;

interface Refusal {
  name?: unknown;
  message?: unknown;
  code?: unknown;
  /** The backend's own reason, when it is one of those that the app has a text for. */
  hint?: unknown;
  /** Whom or what that reason is about. */
  details?: unknown;
  status?: unknown;
}

const refusalIn = (error: unknown): Refusal => (error as Refusal | null | undefined) ?? {};

/** Whether the backend could not be reached, so that it never said no. */
export function isConnectionFailure(error: unknown): boolean {
  const { name, message } = refusalIn(error);
  if (isAuthRetryableFetchError(error) || name === "AbortError") return true;
  return typeof message === "string" && NO_ANSWER.test(message.trim());
}

/** Why something did not work, where the app can say it in the person's language. */
export function failureReason(error: unknown, t: Translate): string | null {
  if (isConnectionFailure(error)) return t("common.offline");
  const { code, hint, details, status } = refusalIn(error);
  const reason = `refusal.${hint}`;
  if (isTextKey(reason)) return t(reason, { details: String(details) });
  return code === "PT429" || status === 429 ? t("refusal.tooOften") : null;
}

/** What a person is told of something that did not work. What a machine wrote about it is never shown. */
export const failureText = (error: unknown, t: Translate, otherwise: TextKey = "common.error"): string =>
  failureReason(error, t) ?? t(otherwise);
