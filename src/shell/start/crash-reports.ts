import { device } from "@/platform/device";
import { settings } from "@/platform/settings";

// Everything here runs before or in place of the screens, so it uses neither the backend client nor the storage.

type Source = "boot-js" | "js-fatal" | "js-unhandled-rejection" | "js-render" | "google-signin-fail";

const MAX_LENGTH = 39_000;
const NO_STACK = "(kein Stack)";

const isMissing = (value: unknown): value is null | undefined => value === null || value === undefined;
const cut = (value: unknown, length: number): string => String(value).slice(0, length);

const stackOf = (error: unknown): string | null => {
  const stack = (error as { stack?: unknown } | null | undefined)?.stack;
  return typeof stack === "string" && stack ? stack : null;
};

/** An error in words. A refusal of the backend is a plain object; its details may name people, so they stay here. */
function textOf(error: unknown): string {
  if (isMissing(error) || error instanceof Error) return String(error);
  const { code, message } = error as { code?: unknown; message?: unknown };
  return message ? [code, message].filter(Boolean).join(" ") : String(error);
}

/** Sends a report in the background. One that cannot be sent is lost. */
export function sendReport(source: Source, report: unknown): void {
  const { backendUrl, backendKey } = settings;
  try {
    fetch(`${backendUrl}/rest/v1/crash_reports`, {
      method: "POST",
      headers: {
        "Content-Type": "application/json",
        apikey: backendKey,
        Authorization: `Bearer ${backendKey}`,
        Prefer: "return=minimal",
      },
      body: JSON.stringify({ source, report: cut(report, MAX_LENGTH) }),
    }).catch(() => undefined);
  } catch {
    // A report must never be the next error.
  }
}

export function bootReport(onHermes: boolean): string {
  const { appVersion, androidVersionCode, iosBuildNumber } = device;
  return `${appVersion}-a${androidVersionCode}-i${iosBuildNumber}: App-Code startet hermes=${onHermes}`;
}

export function scriptErrorReport(error: unknown, isFatal: boolean): string {
  const message = (error as { message?: unknown } | null | undefined)?.message ?? error;
  return `fatal=${isFatal} ${message}\n${stackOf(error) ?? NO_STACK}`;
}

export const rejectionReport = (reason: unknown): string => stackOf(reason) ?? textOf(reason);

/** What a person can be shown of an error; empty when it says nothing. */
export function fehlerZeile(error: unknown): string {
  if (typeof error === "string") return error.trim();
  return error instanceof Error ? String(error.message ?? "").trim() : "";
}

export const fehlerBericht = (error: unknown, path?: string | null): string =>
  cut(
    `pfad=${path || "(unbekannt)"} ${fehlerZeile(error) || textOf(error)}\n${stackOf(error) ?? NO_STACK}`,
    MAX_LENGTH,
  );

/** Reports that a screen could not be drawn. */
export const meldeAbsturz = (error: unknown, path?: string | null): void =>
  sendReport("js-render", fehlerBericht(error, path));

/** Reports a Google sign-in that came back without a session. */
export function reportGoogleFailure(code: unknown, message: unknown, weg?: string): void {
  const { osVersion, model, appVersion, nativeBuild } = device;
  const parts = [
    `code=${isMissing(code) ? "?" : cut(code, 120)}`,
    `msg=${isMissing(message) ? "" : cut(message, 300)}`,
    `os=${device.platform}${osVersion}`,
    `weg=${weg ? cut(weg, 20) : "?"}`,
    `model=${model || "?"}`,
    `app=${appVersion || "?"}`,
    `build=${nativeBuild || "?"}`,
  ];
  sendReport("google-signin-fail", parts.join(" "));
}
