import { consumeDeferredClaimCode, consumeDeferredGltaLink, type DeferredGltaLink } from "@/session/deferred";

/** What someone began before there was an account: a claim to finish, or a GLTA player to link. */
export type DeferredOffer = { claimCode: string } | { gltaLink: DeferredGltaLink };

async function take(): Promise<DeferredOffer | null> {
  const claimCode = await consumeDeferredClaimCode();
  if (claimCode) return { claimCode };
  const gltaLink = await consumeDeferredGltaLink();
  return gltaLink && { gltaLink };
}

let taken: Promise<DeferredOffer | null> | null = null;

/**
 * The one thing to offer next. The device gives it out only once, so an offer that came too late for its screen waits
 * here for the next one.
 */
export async function nextOffer(isWanted: () => boolean): Promise<DeferredOffer | null> {
  taken ??= take().catch(() => null);
  const own = taken;
  const offer = await own;
  if (offer && !isWanted()) return null;
  if (taken !== own) return null;
  taken = null;
  return offer;
}
