import type { OneTimeCodes } from "./auth/codes";
import type { Fault, Faults } from "./faults";
import { type Call, json, MAX_BYTES, type Reply } from "./http";

/**
 * What tests in another process may do: `GET control/codes/<address>` reads the mail,
 * `PUT` and `DELETE control/faults/<name>` switch failures on and off.
 */
export async function controlTests(call: Call, faults: Faults, codes: OneTimeCodes): Promise<Reply> {
  const [, subject, name = ""] = /^control\/(codes|faults)\/?(.*)$/s.exec(call.path) ?? [];
  const action = `${call.method} ${subject}`;
  if (action === "GET codes") return json(200, { code: codes.get(name) ?? null });
  if (action === "PUT faults")
    faults.set(name, JSON.parse((await call.body(MAX_BYTES.form)).toString("utf8")) as Fault);
  else if (action === "DELETE faults") faults.clear(name);
  else return json(404, { message: "Not found" });
  return json(200, {});
}
