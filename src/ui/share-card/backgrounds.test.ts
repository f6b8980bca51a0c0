/*
 * Guards the list of backgrounds: unknown ids must lead to the plain one, and each base colour and
 * gradient stop must contrast with its ink.
 */
import { expect, it } from "vitest";
import { kontrastVerhaeltnis } from "@/ui/contrast";
import { HINTERGRUENDE, hintergrund } from "./backgrounds";

/**
 * The same values as `INKS` in backgrounds.ts; an ink changed there has to be changed here too.
 */
const TINTEN = { hell: "#FFFFFF", dunkel: "#1E2F63" };

it("falls back to the plain paper", () => {
  for (const id of ["papier", "papier2", "", null]) expect(hintergrund(id).name).toBe("Blanko");
  expect(hintergrund("papier-platz")).toMatchObject({ name: "Papier", platzEck: true });
});

it("offers only backgrounds on which the card's texts can be read", () => {
  for (const { tinte, grund, verlauf = [] } of HINTERGRUENDE) {
    const farben = [grund, ...verlauf.map(([, farbe]) => farbe)];
    for (const farbe of farben) expect(kontrastVerhaeltnis(TINTEN[tinte], farbe)).toBeGreaterThan(4.5);
  }
});
