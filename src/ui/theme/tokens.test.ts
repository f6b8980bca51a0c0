/*
 * Keeps global.css and tokens.ts in step, since the same colours and font names are written by
 * hand in both. The style sheet is read as text, its variables are collected block by block, and
 * both sides are brought to one notation before they are compared. The remaining tests cover the
 * functions that derive a colour or a class for a theme.
 */
import { readFileSync } from "node:fs";
import { describe, expect, it } from "vitest";
import {
  colors,
  fonts,
  glasDunkel,
  glasHell,
  glassFonts,
  notenTonImThema,
  semantiken,
  type ThemeName,
  themen,
  variantenJeThema,
} from "./tokens";

const css = readFileSync(new URL("../../global.css", import.meta.url), "utf8");

/**
 * Cuts out the text from the block's opening brace to the next closing one, so a block with braces
 * inside would be cut short. `--color-gink: #F1F4FA;` becomes the entry "color-gink" with
 * "#f1f4fa". A block that is not found gives an empty record, and the comparisons then fail.
 */
function variables(block: string): Record<string, string> {
  const body = css.split(`${block} {`)[1]?.split("}")[0] ?? "";
  const pairs = [...body.matchAll(/--([\w-]+):\s*([^;]+);/g)];
  return Object.fromEntries(pairs.map(([, name, value]) => [name, plain(value ?? "")]));
}

const plain = (value: string) => value.replaceAll(/[\s"]/g, "").toLowerCase();
/**
 * Style sheet names have hyphens: `tileHigh` is looked up as "tile-high".
 */
const kebab = (name: string) => name.replaceAll(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);

describe("class tokens", () => {
  it.each([
    ["dunkel", "@variant dark"],
    ["hell", "@variant light"],
  ] as [ThemeName, string][])("have the colours of the theme %s", (theme, block) => {
    const { ground, ink, panel, line, cta, track, fallback } = themen[theme];
    const semantik = semantiken[theme];
    const expected = {
      gground: ground,
      gink: ink,
      gcta: cta,
      gtrack: track,
      gsheet: fallback.active,
      ...Object.fromEntries(Object.entries(panel).map(([tier, value]) => [`gpanel-${tier}`, value])),
      ...Object.fromEntries(Object.entries(line).map(([tier, value]) => [`gline-${tier}`, value])),
      error: semantik.error,
      success: semantik.success,
      "error-container": semantik.errorContainer,
      "error-oncontainer": semantik.errorOnContainer,
    };
    const found = variables(block);
    for (const [name, value] of Object.entries(expected)) {
      // A missing variable is replaced by its bare name, which matches no colour and so shows up
      // in the failure. `expect.soft` goes on after a mismatch, so one run lists them all.
      expect.soft(alpha(found[`color-${name}`] ?? name), name).toBe(alpha(plain(value)));
    }
  });

  it("have the classic colours and the faces", () => {
    const found = variables("@theme");
    // The success and error colours differ by theme and are compared in the test above.
    const themed = ["white", "success", "error", "errorContainer", "errorOnContainer"];
    const classic = Object.entries(colors).filter(
      ([name]) => !themed.includes(name) && !name.startsWith("chart"),
    );
    for (const [name, value] of classic) expect.soft(found[`color-${kebab(name)}`], name).toBe(plain(value));
    expect(found["font-lexend-semibold"]).toBe(plain(fonts.semibold));
    expect(found["font-manrope"]).toBe(plain(glassFonts.regular));
    expect(found["font-manrope-extrabold"]).toBe(plain(glassFonts.extrabold));
  });
});

// 0.20 and 0.2 are the same opacity.
function alpha(value: string): string {
  // Expects a value without spaces, as `plain` leaves it: "rgba(30,47,99,0.20)" ends in ",0.2)"
  // afterwards, while a hex colour passes unchanged.
  return value.replace(/,([\d.]+)\)$/, (_, share: string) => `,${Number(share)})`);
}

it("gives ink and ground an opacity", () => {
  expect(glasDunkel.tinte(0.45)).toBe("rgba(241,244,250,0.45)");
  expect(glasHell.tinte(1)).toBe("rgba(30,47,99,1)");
  expect(glasHell.grund(0.5)).toBe("rgba(241,244,251,0.5)");
});

// The rows stand for input in small letters, an opacity suffix that is kept, and a colour that is
// no grade colour.
it.each([
  ["#4fd1c5", "dunkel", "#4FD1C5"],
  ["#4FD1C5CC", "hell", "#175852CC"],
  ["#FFFFFF", "hell", "#FFFFFF"],
] as const)("shows the grade colour %s in the theme %s as %s", (colour, theme, shown) => {
  expect(notenTonImThema(colour, theme)).toBe(shown);
});

it("strengthens only secondary text in the light theme", () => {
  const table = { label: "text-[11px] text-gink/55", body: "text-gink/80" };
  expect(variantenJeThema(table)).toEqual({
    dunkel: table,
    hell: { label: "text-[11px] text-gink/70", body: "text-gink/80" },
  });
});
