export interface Visitor {
  onboarded: boolean;
  /** Signed in or a guest. */
  isKnown: boolean;
}

/** Where someone must go who may not be at the first segment of a route yet, or any more. */
export function requiredRoute(
  { onboarded, isKnown }: Visitor,
  segment: string | undefined,
): "/onboarding" | "/(auth)/welcome" | "/(tabs)" | null {
  // The pop-up of a sign-in only hands its answer to the page that opened it, and a claim link keeps its code first.
  if (segment === "auth-callback" || segment === "c") return null;
  if (!onboarded) return segment === "onboarding" ? null : "/onboarding";
  if (!isKnown) return segment === "(auth)" ? null : "/(auth)/welcome";
  return segment === "onboarding" ? "/(tabs)" : null;
}

const ENTRANCES = ["(auth)", "onboarding", "profile-setup"];

/** Whether a link that leads here waits for whoever opened it to sign in. A claim's code is kept by itself. */
export const isWorthWaiting = (segment: string | undefined): boolean =>
  ![...ENTRANCES, "(tabs)", "claim"].includes(segment ?? "(tabs)");

/** Whether the target of a notification may open now. */
export const mayOpenTarget = ({ onboarded, isKnown }: Visitor, segment: string | undefined): boolean =>
  onboarded && isKnown && !ENTRANCES.includes(segment ?? "");
