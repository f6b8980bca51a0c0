/*
 * Lays out the ways into the app: a code by mail, Google, or going on without an account. The mail
 * way moves on to the verify screen itself, while the Google way does no navigation here. Someone
 * who already is a guest gets other wording and goes back to where they came from instead of on to
 * the name step. `EmailCard` owns its action, but those for Google and the guest start both live
 * in `OtherWays`, because they share one error line.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { failureText } from "@/backend/failure-text";
import { useT } from "@/i18n/provider";
import { useAction } from "@/loading/use-action";
import { featureAktiv } from "@/session/prefs";
import { useAuth } from "@/session/use-auth";
import { Button } from "@/ui/kit/button";
import { FormField } from "@/ui/kit/form-field";
import { Input } from "@/ui/kit/input";
import { Screen } from "@/ui/kit/screen";
import { LoadingState } from "@/ui/kit/states";
import { Card, Divider } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { backOr } from "@/ui/view-kit/navigation";
import { isEmailAddress } from "./email-address";
import { sendFirstOtp } from "./email-code";
import { CourtFloor, Lob } from "./lob";
import { NO_NAME } from "./names";

/** Asks how someone wants to sign in. */
export function Welcome() {
  const t = useT();
  const { session, isGuest } = useAuth();
  // The route guard is finding out where to go on.
  if (session) {
    // The session replaces the whole form, so no second sign-in can be started from here in the
    // meantime.
    return (
      <Screen glass>
        <LoadingState />
      </Screen>
    );
  }
  return (
    <Screen glass keyboard scroll contentClassName="grow gap-5 pb-0">
      <View className="min-h-32 grow basis-0 items-center justify-end gap-2 pb-3">
        <Lob />
        <Txt variant="caption" className="text-center">
          {t("auth.subtitle")}
        </Txt>
        {isGuest ? (
          <Txt variant="caption" className="max-w-[320px] text-center">
            {t("va.konto.gast.uebernahme")}
          </Txt>
        ) : null}
      </View>
      <EmailCard />
      <View className="flex-row items-center gap-3">
        <Divider className="flex-1 self-center" />
        <Txt variant="caption">{t("auth.or")}</Txt>
        <Divider className="flex-1 self-center" />
      </View>
      <OtherWays />
      <CourtFloor />
    </Screen>
  );
}

function EmailCard() {
  const t = useT();
  const router = useRouter();
  const [typed, setTyped] = useState("");
  const request = useAction();
  const isValid = isEmailAddress(typed);

  const send = () => {
    // The button is disabled for an invalid address, but the keyboard's send key still gets here,
    // so this says why nothing was sent.
    if (!isValid) return request.setError(t("auth.invalidEmail"));
    void request.run(async () => {
      // Awaited before the move: if the request fails, the error shows under the field and the
      // typed address stays to be sent again.
      await sendFirstOtp(typed);
      // Pushed, not replaced, so going back from the code returns to this form. The verify screen
      // knows the address from this parameter alone.
      router.push({ pathname: "/(auth)/verify", params: { email: typed.trim() } });
    });
  };
  const type = (next: string) => {
    setTyped(next);
    // A complaint belongs to the text it was made about, so any edit takes it away; validity is
    // looked at again on the next send.
    request.setError(null);
  };

  return (
    <Card className="gap-1">
      <FormField label={t("auth.emailLabel")} error={request.error}>
        <Input
          icon="email-outline"
          value={typed}
          onChangeText={type}
          error={request.error !== null}
          placeholder={t("auth.emailPlaceholder")}
          autoCapitalize="none"
          autoComplete="email"
          autoCorrect={false}
          inputMode="email"
          textContentType="emailAddress"
          returnKeyType="send"
          submitBehavior="submit"
          onSubmitEditing={send}
        />
      </FormField>
      <Button
        label={t("auth.sendCode")}
        icon="email-fast-outline"
        disabled={!isValid}
        loading={request.busy}
        onPress={send}
      />
    </Card>
  );
}

function OtherWays() {
  const t = useT();
  const { signInWithGoogle } = useAuth();
  const google = useAction((error, t) => failureText(error, t, "auth.googleFehlgeschlagen"));
  const guest = useAction();
  // Google's error comes first when both are set. Each start therefore clears the other's error,
  // or an old Google failure would hide a newer one from the guest start.
  const error = google.error ?? guest.error;
  return (
    <View className="gap-3">
      <Button
        variant="outline"
        icon="google"
        label={t("auth.google")}
        loading={google.busy}
        onPress={() => {
          // Otherwise an old guest error would show through `??` whenever Google has none.
          guest.setError(null);
          void google.run(signInWithGoogle);
        }}
      />
      {error ? (
        <Txt variant="caption" className="text-center text-error" accessibilityLiveRegion="polite">
          {error}
        </Txt>
      ) : null}
      <WithoutAccount
        start={(work) => {
          google.setError(null);
          void guest.run(work);
        }}
        busy={guest.busy}
      />
    </View>
  );
}

interface WithoutAccountProps {
  /**
   * Runs the work inside the parent's guest action, so its busy state and its failure are kept in
   * `OtherWays`, next to those of Google.
   */
  start: (work: () => Promise<void>) => void;
  busy: boolean;
}

/**
 * With the guest feature on, this starts a guest or lets one continue. With it off, nobody can
 * become a guest here, but someone who already is one still gets a button to leave the sign-in for
 * later.
 */
function WithoutAccount({ start, busy }: WithoutAccountProps) {
  const t = useT();
  const router = useRouter();
  const { isGuest, displayName, startGuest } = useAuth();

  // Stands after the hooks, which have to run in the same order on every render.
  if (!featureAktiv("gast")) {
    if (!isGuest) return null;
    return <Button variant="ghost" label={t("va.konto.gast.spaeter")} onPress={() => backOr(router)} />;
  }

  const begin = async () => {
    // A present guest keeps their name; a new one starts with `NO_NAME` and is sent to the name
    // step. If this fails, neither navigation below happens.
    await startGuest(isGuest ? displayName : NO_NAME);
    if (isGuest) backOr(router);
    else router.replace("/(auth)/name");
  };
  return (
    <View className="gap-2">
      <Button
        variant="dark"
        label={isGuest ? t("auth.guestContinue", { name: displayName }) : t("auth.guestStart")}
        loading={busy}
        onPress={() => start(begin)}
      />
      <Txt variant="caption" className="text-center">
        {t("auth.guestHint")}
      </Txt>
    </View>
  );
}
