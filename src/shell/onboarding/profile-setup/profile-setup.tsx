/*
 * Asks a short run of questions and writes the answers as preferences at the end. The chosen kinds
 * decide through stepsFor which steps there are, and an index picks the one on screen. Answers
 * live in the parent of the steps, so they survive moving back and forth. Finishing marks the
 * setup as done and saves, skipping only marks, and both replace the route with the tabs.
 */
import { Redirect, useLocalSearchParams, useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { savePref } from "@/session/prefs";
import { useAuth } from "@/session/use-auth";
import { usePrefs } from "@/session/use-prefs";
import { Button } from "@/ui/kit/button";
import { IconButton } from "@/ui/kit/icon-button";
import { Screen } from "@/ui/kit/screen";
import { Txt } from "@/ui/kit/text";
import { FormFooter } from "@/ui/view-kit/form";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";
import { useStepBack } from "@/ui/view-kit/use-step-back";
import { toggled } from "../selection";
import { markProfileSetupDone } from "../setup-done";
import { type GltaLinkState, GltaStep } from "./glta-step";
import { KindStep } from "./kind-step";
import { type KindKey, stepsFor, withRatingSystems } from "./kinds";
import { LocationStep } from "./location-step";

/** A few questions after the first sign-in, about how someone plays. */
export function ProfileSetup() {
  const { flow } = useLocalSearchParams<{ flow?: string }>();
  // Only the exact text "1" opens the questions; a missing or different flow goes to the tabs
  // without running the hooks of Questions.
  return flow === "1" ? <Questions /> : <Redirect href="/(tabs)" />;
}

function Questions() {
  const t = useT();
  const router = useRouter();
  const signedIn = useAuth().session !== null;
  const { prefs } = usePrefs();
  const [kinds, setKinds] = useState<KindKey[]>([]);
  const [link, setLink] = useState<GltaLinkState>(null);
  // Null means not touched yet, which differs from false, a real answer.
  const [location, setLocation] = useState<boolean | null>(null);
  const [index, setIndex] = useState(0);
  const [finishing, setFinishing] = useState(false);

  const steps = stepsFor(kinds);
  // The list can get shorter when kinds change, so the index is held to its end: index 2 with two
  // steps left shows step 1.
  const at = Math.min(index, steps.length - 1);
  const step = steps[at];
  const isLast = at === steps.length - 1;
  // The stored preference shows until the switch is touched; `??` keeps an explicit false, which
  // `||` would replace with the stored value.
  const trackLocation = location ?? prefs.trackLocation;

  // Counts from the clamped position, so one press moves back from the step that is visible.
  const goBack = () => setIndex(at - 1);
  useStepBack(at > 0, goBack);

  // Does not wait for the mark and stores no answers.
  const skip = () => {
    void markProfileSetupDone(signedIn);
    router.replace("/(tabs)");
  };
  // The writes run one after the other, and the route changes only when the last one has resolved.
  const save = async () => {
    await markProfileSetupDone(signedIn);
    await savePref("ratingSystems", withRatingSystems(prefs.ratingSystems, kinds));
    await savePref("trackLocation", trackLocation);
    router.replace("/(tabs)");
  };
  const finish = () => {
    if (finishing) return;
    setFinishing(true);
    // Clears the loading state after a failure too, so the button can be pressed again.
    void save().finally(() => setFinishing(false));
  };

  return (
    <Screen glass keyboard>
      <View className="min-h-14 flex-row items-center gap-2 px-4">
        {at > 0 ? (
          <IconButton name="arrow-left" accessibilityLabel={t("common.back")} onPress={goBack} />
        ) : null}
        <Txt variant="title" className="min-w-0 flex-1">
          {t("psetup.title")}
        </Txt>
        <Button variant="ghost" size="sm" className="px-1" label={t("onboarding.skip")} onPress={skip} />
      </View>
      <Screen key={step} scroll edges={[]} contentClassName="gap-5">
        <Txt variant="label">{t("psetup.step", { n: at + 1, m: steps.length })}</Txt>
        {step === "kind" ? (
          <KindStep kinds={kinds} onToggle={(kind) => setKinds((before) => toggled(before, kind))} />
        ) : null}
        {step === "rating" ? <GltaStep link={link} onLink={setLink} /> : null}
        {step === "location" ? <LocationStep on={trackLocation} onChange={setLocation} /> : null}
      </Screen>
      <FormFooter>
        <PrimaryButtonVA
          label={t(isLast ? "psetup.finish" : "common.next")}
          loading={finishing}
          disabled={step === "kind" && kinds.length === 0}
          onPress={() => (isLast ? finish() : setIndex(at + 1))}
        />
      </FormFooter>
    </Screen>
  );
}
