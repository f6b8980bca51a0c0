import { keyValue } from "@/platform/key-value";

// What someone began before there was an account to do it for. Whoever signs in first on this device goes on with it.

const CLAIM_KEY = "lb.deferredClaimCode";
const GLTA_KEY = "lb.gltaDeferredLink";
const GLTA_OFFERED_KEY = "lb.gltaDeferredLinkPrompted";

export interface DeferredGltaLink {
  name: string;
  memberId: string;
}

export async function saveDeferredClaimCode(code: string): Promise<void> {
  const kept = code.trim().toUpperCase();
  if (kept) await keyValue.set(CLAIM_KEY, kept);
}

/** The waiting claim code, given out once. */
export async function consumeDeferredClaimCode(): Promise<string | null> {
  const code = await keyValue.get(CLAIM_KEY);
  if (code === null) return null;
  await keyValue.remove(CLAIM_KEY);
  return code.trim() || null;
}

export const saveDeferredGltaLink = ({ name, memberId }: DeferredGltaLink): Promise<void> =>
  keyValue.set(GLTA_KEY, JSON.stringify({ name, memberId }));

function parseLink(stored: string): DeferredGltaLink | null {
  try {
    const { name, memberId } = JSON.parse(stored);
    return typeof name === "string" && typeof memberId === "string" ? { name, memberId } : null;
  } catch {
    return null;
  }
}

/** The waiting GLTA player. A device offers the link only once in its life. */
export async function consumeDeferredGltaLink(): Promise<DeferredGltaLink | null> {
  const [stored, offered] = await Promise.all([keyValue.get(GLTA_KEY), keyValue.get(GLTA_OFFERED_KEY)]);
  if (!stored || offered) return null;
  await keyValue.set(GLTA_OFFERED_KEY, "1");
  await keyValue.remove(GLTA_KEY);
  return parseLink(stored);
}
