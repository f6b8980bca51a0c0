import { useEffect } from "react";
import { View } from "react-native";
import { handBackSignIn } from "@/platform/auth-browser";

/** The page a sign-in in the browser returns to. It hands the answer to the app and closes. */
export function SignInReturnPage() {
  useEffect(handBackSignIn, []);
  return <View />;
}
