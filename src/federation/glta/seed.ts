import { ladeMeinProfil } from "@/backend/my-profile";
import { getMeta, setMeta } from "@/store/meta";
import { decodeSeedEnvelope, encodeSeedEnvelope } from "./seed-list";

const META_KEY = "glta_seed";

/** Copies the account's earlier GLTA results to a device that has none. Never fails. */
export async function restoreGltaSeed(accountId: string): Promise<void> {
  try {
    if (await getMeta(META_KEY)) return;
    const profile = await ladeMeinProfil(accountId, ["glta_seed"]);
    const ledger = decodeSeedEnvelope(profile?.glta_seed);
    if (ledger.singles.length + ledger.doubles.length === 0) return;
    await setMeta(META_KEY, JSON.stringify(encodeSeedEnvelope(ledger)));
  } catch {
    // The next sign-in tries again.
  }
}
