import { useRouter } from "expo-router";
import { useEffect } from "react";
import { View } from "react-native";
import { handBackSignIn } from "@/platform/auth-browser";

const CLOSED_WITHIN_MS = 1_500;

/** The page a sign-in in the browser returns to. It hands the answer to the app and closes. */
export function SignInReturnPage() {
  const router = useRouter();
  useEffect(() => {
    handBackSignIn();
    // Who came here by a link is in a window that cannot be closed.
    const timer = setTimeout(() => router.replace("/"), CLOSED_WITHIN_MS);
    return () => clearTimeout(timer);
  }, [router]);
  return <View />;
}
