import { AuthApiError, AuthRetryableFetchError } from "@supabase/supabase-js";
import { expect, test } from "vitest";
import { type Translate, translate } from "@/i18n/translate";
import { failureText } from "./failure-text";

const t: Translate = (key, params) => translate("de", key, params);
const OFFLINE = t("common.offline");

test.each<[unknown, string]>([
  [new AuthRetryableFetchError("Failed to fetch", 0), OFFLINE],
  [new AuthRetryableFetchError("{}", 503), OFFLINE],
  [{ message: "TypeError: Network request failed", code: "" }, OFFLINE],
  [{ message: "AbortError: offline" }, OFFLINE],
  [{ message: "Failed to send a request to the Edge Function" }, OFFLINE],
  [new AuthApiError("Email rate limit exceeded", 429, "x"), "Email rate limit exceeded"],
  [{ message: "  " }, t("common.error")],
  [null, t("common.error")],
])("%o", (error, text) => {
  expect(failureText(error, t)).toBe(text);
});
