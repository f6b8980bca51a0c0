/*
 * Checks `failureText` from the outside, comparing errors of many shapes with the text a person
 * should read. A second test reads the backend's schema files as plain text, collects the reasons
 * named there and looks each one up in the German `refusal` table. A reason added to the schema
 * without a German text therefore fails here.
 */
import { readdirSync, readFileSync } from "node:fs";
import { AuthApiError, AuthRetryableFetchError } from "@supabase/auth-js";
import { expect, test } from "vitest";
import { refusal } from "@/i18n/de/refusal";
import { type Translate, translate } from "@/i18n/translate";
import { failureText } from "./failure-text";

const t: Translate = (key, params) => translate("de", key, params);
const OFFLINE = t("common.offline");

// A null hint turns into the key `refusal.null`, which has no text, so the 42501 row ends at the
// general message.
test.each<[unknown, string]>([
  [new AuthRetryableFetchError("Failed to fetch", 0), OFFLINE],
  [new AuthRetryableFetchError("{}", 503), OFFLINE],
  [{ message: "TypeError: Network request failed", code: "" }, OFFLINE],
  [{ message: "AbortError: offline" }, OFFLINE],
  [new DOMException("signal is aborted without reason", "AbortError"), OFFLINE],
  [new AuthApiError("you can only request this after 41 seconds", 429, "x"), t("refusal.tooOften")],
  [{ message: "tooManyTries", code: "PT429", hint: "tooManyTries" }, t("refusal.tooManyTries")],
  [{ message: "ownCode", code: "P0001", hint: "ownCode" }, t("refusal.ownCode")],
  [{ message: "new row violates row-level security", code: "42501", hint: null }, t("common.error")],
  [{ message: "functions/v1/delete-account: 500", status: 500 }, t("common.error")],
  [null, t("common.error")],
])("%o", (error, text) => {
  expect(failureText(error, t)).toBe(text);
});

test("every reason that the backend gives has its text", () => {
  const folder = new URL("../../server/schema/", import.meta.url);
  const sources = readdirSync(folder).map((name) => readFileSync(new URL(name, folder), "utf8"));
  const reasons = [...sources.join().matchAll(/(?:private\.reject\(|hint = )'(\w+)'/g)].map(
    ([, reason]) => reason,
  );
  // Without this line, a pattern that no longer matches the schema would give an empty list, and
  // the next check would pass unnoticed.
  expect(reasons.length).toBeGreaterThan(0);
  expect(reasons.filter((reason = "") => !Object.hasOwn(refusal, reason))).toEqual([]);
});
