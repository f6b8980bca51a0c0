/*
 * Sorts an error from linking into one of five problems and gives each its text key, so a caught
 * error leads straight to a message.
 */
import { gltaLinkSonderfall } from "@/federation/glta/link";
import type { TextKey } from "@/i18n/translate";

export type LinkProblem = "noMatch" | "taken" | "tooMany" | "expired" | "failed";

export const LINK_PROBLEM_TEXTS: Record<LinkProblem, TextKey> = {
  noMatch: "gw.linkNoMatch",
  taken: "gw.linkTaken",
  tooMany: "gw.linkTooMany",
  expired: "gw.linkExpired",
  failed: "gw.linkVerifyError",
};

/** Why a link was not made. */
export function fehlerArt(error: unknown): LinkProblem {
  const known = gltaLinkSonderfall(error);
  if (known) return known;
  // 23505 is PostgreSQL's code for a unique violation. The optional chaining lets null and
  // undefined through to "failed".
  return (error as { code?: unknown } | null | undefined)?.code === "23505" ? "taken" : "failed";
}
