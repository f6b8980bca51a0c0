import { getMyGltaLink } from "@/federation/glta/link";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { keyValue } from "@/platform/key-value";
import { ANGEBUNDEN, ladeVerbaende, storedList, VERBAENDE, type VerbandKey } from "./federations";

const PURPOSES = ["oetv", "glta", "fun"] as const;
/** Why someone uses the app. The federations among them are links still to be made. */
export type OnboardingPurpose = (typeof PURPOSES)[number];
export type LinkingStep = Exclude<OnboardingPurpose, "fun">;

const KEY = "lobbit.zweck";

export function zweckAus(keys: readonly VerbandKey[], nurZaehlen: boolean): OnboardingPurpose[] {
  const purposes: OnboardingPurpose[] = [];
  if (keys.includes("oetv")) purposes.push("oetv");
  if (keys.includes("glta")) purposes.push("glta");
  if (nurZaehlen || !keys.some((key) => ANGEBUNDEN.includes(key))) purposes.push("fun");
  return purposes;
}

export const speichereZweck = (purposes: readonly OnboardingPurpose[]): Promise<void> =>
  keyValue.set(KEY, JSON.stringify([...new Set(purposes)]));

export async function ladeZweck(): Promise<OnboardingPurpose[]> {
  const stored = await storedList(KEY);
  return PURPOSES.filter((purpose) => stored.includes(purpose));
}

export async function schrittErledigt(step: OnboardingPurpose): Promise<void> {
  await speichereZweck((await ladeZweck()).filter((purpose) => purpose !== step));
}

/** Offers a link again, or notes that fun matches are played too. */
export const ergaenzeZweck = async (purpose: OnboardingPurpose): Promise<void> =>
  speichereZweck([...(await ladeZweck()), purpose]);

const isLinked: Record<LinkingStep, () => Promise<boolean>> = {
  oetv: async () => !!(await getMyOetvLink())?.nu_intern_nr,
  glta: async () => !!(await getMyGltaLink())?.glta_player_name,
};

/** The first link that the person wants and has not made yet. */
export async function naechsterSchritt(): Promise<LinkingStep | null> {
  const purposes = await ladeZweck();
  try {
    for (const step of ["oetv", "glta"] as const) {
      if (!purposes.includes(step)) continue;
      if (!(await isLinked[step]())) return step;
      await schrittErledigt(step);
    }
  } catch {
    // Asked again at the next start.
  }
  return null;
}

/** The chosen federations together with those that the account is linked to. */
export async function ladeVerbaendeMitVerknuepfung(): Promise<VerbandKey[]> {
  const none = () => null;
  const [chosen, oetv, glta] = await Promise.all([
    ladeVerbaende(),
    getMyOetvLink().catch(none),
    getMyGltaLink().catch(none),
  ]);
  const linked = { oetv: !!oetv, glta: !!glta?.glta_player_ref };
  return VERBAENDE.map(({ key }) => key).filter(
    (key) => chosen.includes(key) || (key in linked && linked[key as LinkingStep]),
  );
}
