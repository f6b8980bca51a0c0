/*
 * Checks who may enter which world, and which link parameters are accepted. The three constants
 * are accounts linked to no world, to ITN only and to GLTA only.
 */
import { expect, test } from "vitest";
import { gepruefteQuelle, gepruefteWelt, oetvKalenderZiel, weltTorZustand } from "./world-access";

const NONE = { itn: false, glta: false };
const ITN = { itn: true, glta: false };
const GLTA = { itn: false, glta: true };

test.each([
  [NONE, "bereit", "gesperrt"],
  [ITN, "bereit", "gesperrt"],
  [GLTA, "gesperrt", "bereit"],
  [{ itn: true, glta: true }, "bereit", "bereit"],
])("with %o the ITN world is %s and the GLTA world %s", (available, itn, glta) => {
  expect([weltTorZustand("itn", available, true), weltTorZustand("glta", available, true)]).toEqual([
    itn,
    glta,
  ]);
  // Until availability is known the answer is "laedt", even for an account that turns out to have
  // access.
  expect(weltTorZustand("glta", available, false)).toBe("laedt");
});

test("a link opens no world that the account may not see", () => {
  expect(gepruefteWelt(["glta", "itn"], GLTA)).toBe("glta");
  expect(gepruefteWelt("glta", ITN)).toBeNull();
  // The name is compared with the two worlds before the lookup; `available["constructor"]` alone
  // would find an inherited, truthy value.
  expect(gepruefteWelt("constructor", ITN)).toBeNull();
  expect(gepruefteQuelle("oetv", ITN)).toBe("oetv");
  // "itn" is a world, not a source; its source is called "oetv".
  expect(gepruefteQuelle("itn", ITN)).toBeUndefined();
  expect([oetvKalenderZiel(["1"]), oetvKalenderZiel("0")].map((href) => href.includes("neu"))).toEqual([
    true,
    false,
  ]);
});
