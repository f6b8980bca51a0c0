import { openLink } from "./links";
import { mapSearch } from "./map-search";

// A browser does not tell whether anything answers to "geo:".
export async function openMap(place: string): Promise<void> {
  await openLink(mapSearch(place));
}
