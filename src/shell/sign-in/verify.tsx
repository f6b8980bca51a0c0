/*
 * Checks the one-time code typed for the address in the route's `email` parameter, and offers to
 * send another. Typing goes through `type`, which hands a full-length code to `submit` by itself,
 * and the confirm button hands in what stands in the field. Success navigates nowhere from
 * `submit`: `Verify` redirects once `useAuth` has a session. Check and resend each have their own
 * busy state, but both write to the one error line under the field.
 */
import { isAuthApiError } from "@supabase/auth-js";
import { Redirect, useLocalSearchParams } from "expo-router";
import { useEffect, useRef, useState } from "react";
import { ActivityIndicator, type TextInput, View } from "react-native";
import { failureText } from "@/backend/failure-text";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { useAction } from "@/loading/use-action";
import { useAuth } from "@/session/use-auth";
import { Button } from "@/ui/kit/button";
import { FormField } from "@/ui/kit/form-field";
import { Txt } from "@/ui/kit/text";
import { useGlas } from "@/ui/theme/theme";
import { CODE_LENGTH, CodeField } from "./code-field";
import { SignInStep } from "./sign-in-step";
import { useCountdown } from "./use-countdown";

/**
 * From this many digits on the confirm button shows. It is also the way to retry a full code that
 * stayed in the field after a lost connection.
 */
const SHORTEST_CODE = 6;
const RESEND_AFTER_S = 30;

/** Only the backend can say that a code is wrong; a lost connection or a full server says nothing about it. */
const isWrongCode = (error: unknown): boolean =>
  isAuthApiError(error) && error.status < 500 && error.status !== 429;

/**
 * An auth API error with status 403 gives the text for an invalid code; one with 429 or 500, or an
 * error of another kind, gets its words from `failureText`.
 */
const whyRefused = (error: unknown, t: Translate): string =>
  isWrongCode(error) ? t("auth.invalidCode") : failureText(error, t);

/** Takes the code from the mail. Once somebody is signed in, no link leads them to another account from here. */
export function Verify() {
  return useAuth().session ? <Redirect href="/(auth)/name" /> : <CodeCheck />;
}

/**
 * Apart from `Verify`, so that its state and the countdown exist only while there is no session.
 */
function CodeCheck() {
  const t = useT();
  const { ink } = useGlas();
  const { email = "" } = useLocalSearchParams<{ email?: string }>();
  const { verifyOtp } = useAuth();
  const [code, setCode] = useState("");
  const check = useAction(whyRefused);
  const input = useRef<TextInput>(null);

  // After a code that was not taken.
  useEffect(() => {
    // Runs on mount too, which focuses the empty field. After a check it has to wait for `busy` to
    // drop, because the field is disabled until then.
    if (!check.busy) input.current?.focus();
  }, [check.busy]);

  // Takes the digits as an argument: when `type` calls this right after `setCode`, `code` still
  // holds the value of the last render.
  const submit = (typed: string) =>
    void check.run(async () => {
      try {
        await verifyOtp(email, typed);
      } catch (error) {
        if (isWrongCode(error)) setCode("");
        // Passed on, or `check.run` would take the failed attempt for a success and show no error.
        throw error;
      }
    });

  const type = (typed: string) => {
    // Input during a check is dropped, so no second check starts from typing and the digits on
    // screen stay the ones being checked.
    if (check.busy) return;
    // A pasted "123 456" becomes "123456" before the cut to `CODE_LENGTH`.
    const digits = typed.replace(/\D/g, "").slice(0, CODE_LENGTH);
    check.setError(null);
    setCode(digits);
    if (digits.length === CODE_LENGTH) submit(digits);
  };

  return (
    <SignInStep title={t("auth.verify")} text={t("auth.codeSent", { email })}>
      <FormField label={t("auth.codeLabel")} error={check.error}>
        <CodeField
          ref={input}
          code={code}
          onChange={type}
          disabled={check.busy}
          wrong={check.error !== null}
        />
      </FormField>
      {check.busy ? <ActivityIndicator color={ink} /> : null}
      {!check.busy && code.length >= SHORTEST_CODE ? (
        <Button label={t("common.confirm")} onPress={() => submit(code)} />
      ) : null}
      <Resend email={email} disabled={check.busy} onError={check.setError} />
    </SignInStep>
  );
}

interface ResendProps {
  email: string;
  disabled: boolean;
  onError: (error: string | null) => void;
}

function Resend({ email, disabled, onError }: ResendProps) {
  const t = useT();
  const { sendOtp } = useAuth();
  // The wait begins on mount, so the first resend is possible 30 seconds after the form opens, and
  // each later one 30 seconds after the last success.
  const [left, restart] = useCountdown(RESEND_AFTER_S);
  const [resent, setResent] = useState(false);
  const sending = useAction();

  const resend = () =>
    void sending.run(async () => {
      try {
        await sendOtp(email);
        // These run only once the mail request went through. After a failure the countdown stays
        // at zero, so the button can be pressed again at once.
        onError(null);
        setResent(true);
        restart();
      } catch (error) {
        onError(failureText(error, t));
      }
    });

  return (
    <View className="items-center gap-1">
      {resent && left > 0 && !disabled ? (
        <Txt variant="caption" accessibilityLiveRegion="polite">
          {t("auth.codeResent")}
        </Txt>
      ) : null}
      <Button
        variant="ghost"
        size="sm"
        // The seconds are to be read, though not to be pressed.
        className={left > 0 ? "opacity-70" : undefined}
        label={left > 0 ? t("auth.resendIn", { s: left }) : t("auth.resend")}
        disabled={left > 0 || disabled}
        loading={sending.busy}
        onPress={resend}
      />
    </View>
  );
}
