import { useRouter } from "expo-router";
import { useEffect } from "react";
import { View } from "react-native";
import { handBackSignIn } from "@/platform/auth-browser";

/** The page a sign-in in the browser returns to. It hands the answer to the app and closes. */
export function SignInReturnPage() {
  const router = useRouter();
  useEffect(() => {
    if (!handBackSignIn()) router.replace("/");
  }, [router]);
  return <View />;
}
