/*
 * Holds the device's languages in a variable that a test can replace.
 */
import type { DeviceLocale } from "./locales";

let locales: DeviceLocale[] = [{ language: "de", region: "AT" }];

export const deviceLocales = (): DeviceLocale[] => locales;

export function setDeviceLocales(value: DeviceLocale[]): void {
  locales = value;
}
