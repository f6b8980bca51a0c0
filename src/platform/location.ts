import * as Location from "expo-location";

export type Place = { latitude: number; longitude: number; name: string | null };

/** Asks once for coarse location; false when the person says no. */
export async function allowLocation(): Promise<boolean> {
  try {
    return (await Location.requestForegroundPermissionsAsync()).granted;
  } catch {
    return false;
  }
}

/** Where the device roughly is, with the town's name where the system knows it; null when it cannot tell. */
export async function coarsePlace(): Promise<Place | null> {
  try {
    if (!(await Location.getForegroundPermissionsAsync()).granted) return null;
    const { coords } = await Location.getCurrentPositionAsync({ accuracy: Location.Accuracy.Low });
    const [address] = await Location.reverseGeocodeAsync(coords).catch(() => []);
    const name = address?.city ?? address?.subregion ?? address?.region ?? null;
    return { latitude: coords.latitude, longitude: coords.longitude, name };
  } catch {
    return null;
  }
}
