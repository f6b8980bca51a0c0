import { type Address, coarseAddress } from "@/platform/location";

/** Town and country in short: "Graz, AT". */
export function placeText({ city, subregion, region, isoCountryCode, country }: Address): string | null {
  const parts = [city || subregion || region, isoCountryCode || country];
  return parts.flatMap((part) => part?.trim() || []).join(", ") || null;
}

/** Where the device roughly is, or null. Never fails: a match does not need its place. */
export async function captureApproxLocation(): Promise<string | null> {
  const address = await coarseAddress();
  return address && placeText(address);
}
