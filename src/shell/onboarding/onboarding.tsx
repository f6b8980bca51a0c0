/*
 * Asks which federations someone plays in, or whether they only want to count, and stores the
 * answer before moving on to the welcome screen. The selection lives here as one object; the
 * functions from `./selection` work out the next selection and decide what is locked and whether
 * the hint shows. Nothing is saved until the button is pressed.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { speichereNurZaehlen, speichereVerbaende } from "@/session/federations";
import { speichereZweck, zweckAus } from "@/session/purpose";
import { useAuth } from "@/session/use-auth";
import { AppBar } from "@/ui/kit/app-bar";
import { Screen } from "@/ui/kit/screen";
import { Txt } from "@/ui/kit/text";
import { FormFooter } from "@/ui/view-kit/form";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";
import {
  funHinweisSichtbar,
  nurZaehlenWaehlen,
  type OnboardingSelection,
  verbaendeWaehlbar,
  verbandUmschalten,
} from "./selection";
import { VerbandsListe } from "./verbands-liste";

/** The first screen of all: where someone plays. */
export function Onboarding() {
  const t = useT();
  const router = useRouter();
  const { completeOnboarding } = useAuth();
  // Both answers share one state, so a change to one can also adjust the other. `oetv` is ticked
  // at the start.
  const [selection, setSelection] = useState<OnboardingSelection>({ verbaende: ["oetv"], nurZaehlen: false });
  const { verbaende, nurZaehlen } = selection;

  // Each step waits for the one before, so choice, counting mode and the purpose derived from both
  // are stored before onboarding counts as complete.
  const goOn = async () => {
    await speichereVerbaende(verbaende);
    await speichereNurZaehlen(nurZaehlen);
    await speichereZweck(zweckAus(verbaende, nurZaehlen));
    completeOnboarding();
    // Replaces the route, so going back does not return to this screen.
    router.replace("/(auth)/welcome");
  };

  return (
    <Screen glass>
      <AppBar wordmark />
      <Screen scroll edges={[]}>
        <View className="gap-1">
          <Txt variant="headline" accessibilityRole="header" aria-level={1}>
            {t("onboarding.zweckTitel")}
          </Txt>
          <Txt variant="caption">{t("onboarding.zweckUnter")}</Txt>
        </View>
        <VerbandsListe
          gewaehlt={verbaende}
          onToggle={(key) => setSelection((before) => verbandUmschalten(before, key))}
          nurZaehlen={nurZaehlen}
          onNurZaehlen={(on) => setSelection((before) => nurZaehlenWaehlen(before, on))}
          gesperrt={!verbaendeWaehlbar(selection)}
          nurZaehlenOben
        />
        {funHinweisSichtbar(selection) ? <Txt variant="caption">{t("onboarding.funBleibt")}</Txt> : null}
      </Screen>
      <FormFooter hint={t("onboarding.zweckSpaeter")}>
        <PrimaryButtonVA label={t("onboarding.weiter")} onPress={() => void goOn()} />
      </FormFooter>
    </Screen>
  );
}
