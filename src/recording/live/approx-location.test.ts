/*
 * Checks how an address becomes a short place text, with the missing fields filled in as null.
 */
import { expect, test } from "vitest";
import { placeText } from "./approx-location";

const NOWHERE = { city: null, subregion: null, region: null, isoCountryCode: null, country: null };

// The blank subregion is chosen first and then trimmed away, which leaves the country.
test.each([
  [{ city: "Graz", region: "Steiermark", isoCountryCode: "AT", country: "Österreich" }, "Graz, AT"],
  [{ region: "Steiermark", isoCountryCode: "AT" }, "Steiermark, AT"],
  [{ city: "Graz" }, "Graz"],
  [{ subregion: " ", country: "Österreich" }, "Österreich"],
  [{}, null],
])("%o reads %s", (address, text) => {
  expect(placeText({ ...NOWHERE, ...address })).toBe(text);
});
