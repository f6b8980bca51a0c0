import { isAuthRetryableFetchError } from "@supabase/supabase-js";
import type { Translate } from "@/i18n/translate";

// Each engine has its own words for it, and the client one for server functions; the last ones are this app's.
const NO_ANSWER =
  /failed to (fetch|send a request)|network request failed|networkerror|load failed|aborterror|^offline$/i;

const messageOf = (error: unknown): string => {
  const message = (error as { message?: unknown } | null | undefined)?.message;
  return typeof message === "string" ? message.trim() : "";
};

/** Whether the backend could not be reached, so that it never said no. */
export const isConnectionFailure = (error: unknown): boolean =>
  isAuthRetryableFetchError(error) || NO_ANSWER.test(messageOf(error));

/** What a person is told of something that did not work. */
export const failureText = (error: unknown, t: Translate): string =>
  isConnectionFailure(error) ? t("common.offline") : messageOf(error) || t("common.error");
