import { keyValue } from "@/platform/key-value";
import { requiredRoute } from "./guard-rules";

/**
 * The first start always leads to the onboarding. Said before the router reads the address, nothing is begun at
 * another one.
 */
async function begin(): Promise<void> {
  const [, segment] = window.location.pathname.split("/");
  const onboarded = (await keyValue.get("lb.onboarded")) !== null;
  const required = onboarded ? null : requiredRoute({ onboarded, isKnown: false }, segment);
  if (required) window.history.replaceState(null, "", required);
  require("expo-router/entry");
}

void begin();
