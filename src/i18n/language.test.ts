/*
 * Checks how the language is settled at a start: by the stored choice if it is one of ours, else
 * by the device's locales. Each case goes through `freshStart`, which prepares locales and storage
 * before it imports the code under test.
 */
import { describe, expect, it, vi } from "vitest";

async function freshStart(locales: [language: string, region: string | null][], stored?: string) {
  // `./language` remembers the language in a module variable, which would otherwise carry over
  // into the next case.
  vi.resetModules();
  const { keyValue } = await import("@/platform/key-value");
  const platform = (await import(
    "@/platform/locales"
  )) as unknown as typeof import("@/platform/locales.node");
  platform.setDeviceLocales(locales.map(([language, region]) => ({ language, region })));
  if (stored) await keyValue.set("lb.lang", stored);
  return { keyValue, ...(await import("./language")) };
}

describe("the language at the first start", () => {
  it.each([
    [
      [
        ["en", "GB"],
        ["de", "DE"],
      ],
      "de",
    ],
    [[["en", "AT"]], "de"],
    [[["fr", "FR"]], "en"],
    [[], "en"],
  ] as [[string, string][], string][])("for a device set to %j is %s", async (locales, expected) => {
    const { loadLang, gemerkteSprache } = await freshStart(locales);
    expect(gemerkteSprache()).toBe(expected);
    expect(await loadLang()).toBe(expected);
  });
});

describe("a chosen language", () => {
  it("wins over the device, unless it is none of ours", async () => {
    expect(await (await freshStart([["de", "AT"]], "en")).loadLang()).toBe("en");
    // "EN" is not exactly "en", so the device decides.
    expect(await (await freshStart([["de", "AT"]], "EN")).loadLang()).toBe("de");
  });

  it("holds at once, also while the old one is still being read", async () => {
    const { loadLang, saveLang, gemerkteSprache } = await freshStart([["de", "AT"]], "de");
    // Not awaited: `saveLang` sets the remembered language before the read returns, and `loadLang`
    // then drops the stored "de".
    const loading = loadLang();
    const saving = saveLang("en");
    expect(gemerkteSprache()).toBe("en");
    await Promise.all([loading, saving]);
    expect(gemerkteSprache()).toBe("en");
  });
});
