/*
 * Puts a bar, a heading, an optional text and the content of one step into a scrolling screen. It
 * holds no state; the caller decides through isSignedIn whether the bar gets a back arrow.
 */
import { useRouter } from "expo-router";
import type { ReactNode } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { AppBar } from "@/ui/kit/app-bar";
import { IconButton } from "@/ui/kit/icon-button";
import { Screen } from "@/ui/kit/screen";
import { Txt } from "@/ui/kit/text";
import { backOr } from "@/ui/view-kit/navigation";

export interface SignInStepProps {
  title: string;
  text?: string;
  /** There is no way back: whoever stands here is signed in. */
  isSignedIn?: boolean;
  children: ReactNode;
}

/** The frame of the steps after the welcome screen. */
export function SignInStep({ title, text, isSignedIn = false, children }: SignInStepProps) {
  const t = useT();
  const router = useRouter();
  const back = isSignedIn ? null : (
    <IconButton
      name="arrow-left"
      accessibilityLabel={t("common.back")}
      onPress={() => backOr(router, "/(auth)/welcome")}
    />
  );
  // The bar's -mx-4 takes back four of the five steps of px-5, so it begins one step from the edge
  // while heading and children keep all five.
  return (
    <Screen glass keyboard scroll edges={["top", "bottom"]} contentClassName="gap-5 px-5 pt-0">
      <View className="-mx-4">
        <AppBar left={back} />
      </View>
      <View className="gap-2">
        <Txt variant="headline" accessibilityRole="header" aria-level={1}>
          {title}
        </Txt>
        {text ? <Txt variant="caption">{text}</Txt> : null}
      </View>
      {children}
    </Screen>
  );
}
