import { openURL } from "expo-linking";
import { openLink } from "./links";
import { mapSearch } from "./map-search";

/** Shows a place in the phone's map app, or on the web where there is none. */
export async function openMap(place: string): Promise<void> {
  try {
    await openURL(`geo:0,0?q=${encodeURIComponent(place)}`);
  } catch {
    await openLink(mapSearch(place));
  }
}
