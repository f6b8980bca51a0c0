import * as Location from "expo-location";

export type Address = Pick<
  Location.LocationGeocodedAddress,
  "city" | "subregion" | "region" | "isoCountryCode" | "country"
>;

/** The address near the device; null when the person does not allow it or the device cannot tell. */
export async function coarseAddress(): Promise<Address | null> {
  try {
    if (!(await Location.requestForegroundPermissionsAsync()).granted) return null;
    const { coords } = await Location.getCurrentPositionAsync({ accuracy: Location.Accuracy.Low });
    const [address] = await Location.reverseGeocodeAsync(coords);
    return address ?? null;
  } catch {
    return null;
  }
}
