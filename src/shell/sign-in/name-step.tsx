/*
 * Takes a name, saves it through setDisplayName and replaces itself with the screen that
 * firstScreen picks. It serves accounts and guests alike; with neither it leads back to the
 * welcome screen. A failed save shows at the field until the next keystroke.
 */
import { Redirect, useRouter } from "expo-router";
import { useState } from "react";
import { useT } from "@/i18n/provider";
import { useAction } from "@/loading/use-action";
import { useAuth } from "@/session/use-auth";
import { Button } from "@/ui/kit/button";
import { FormField } from "@/ui/kit/form-field";
import { Input } from "@/ui/kit/input";
import { firstScreen } from "../onboarding/setup-done";
import { NO_NAME } from "./names";
import { SignInStep } from "./sign-in-step";

const LONGEST_NAME = 30;

/** Asks for the name that others see. */
export function NameStep() {
  const t = useT();
  const router = useRouter();
  const { session, isGuest, displayName, setDisplayName } = useAuth();
  // Read at the first render only, so a displayName that arrives later does not overwrite what is
  // being typed. "Spieler" stands for no name and starts the field empty.
  const [name, setName] = useState(displayName === NO_NAME ? "" : displayName);
  const saving = useAction();
  const isEmpty = !name.trim();

  // The keyboard's done key comes here too and knows nothing of the disabled button, hence the
  // check. The name is written first: if that fails, nobody moves on.
  const save = () => {
    if (isEmpty) return;
    void saving.run(async () => {
      await setDisplayName(name);
      router.replace(await firstScreen(session !== null));
    });
  };
  const type = (typed: string) => {
    setName(typed);
    saving.setError(null);
  };

  // The session may have ended here. A name would make a guest of somebody who means to have an account.
  if (!session && !isGuest) return <Redirect href="/(auth)/welcome" />;
  return (
    <SignInStep title={t("auth.displayNameTitle")} isSignedIn={session !== null}>
      <FormField label={t("auth.displayNameLabel")} error={saving.error}>
        <Input
          value={name}
          onChangeText={type}
          error={saving.error !== null}
          placeholder={t("auth.displayNamePlaceholder")}
          maxLength={LONGEST_NAME}
          autoFocus
          autoCapitalize="words"
          autoComplete="name"
          autoCorrect={false}
          textContentType="name"
          returnKeyType="done"
          submitBehavior="submit"
          onSubmitEditing={save}
        />
      </FormField>
      <Button label={t("common.next")} disabled={isEmpty} loading={saving.busy} onPress={save} />
    </SignInStep>
  );
}
