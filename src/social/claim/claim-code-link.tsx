import { Redirect, useLocalSearchParams } from "expo-router";
import { useEffect, useState } from "react";
import { View } from "react-native";
import { saveDeferredClaimCode } from "@/session/deferred";
import { useAuth } from "@/session/use-auth";

/**
 * Where a claim link leads. Someone without an account is asked for one first, so the code is kept before anything
 * else happens.
 */
export function ClaimCodeLink() {
  const { code = "" } = useLocalSearchParams<{ code?: string }>();
  const { ready, session } = useAuth();
  const [isKept, setIsKept] = useState(false);
  const mustKeep = ready && !session && code !== "";

  useEffect(() => {
    if (!mustKeep) return;
    const goOn = () => setIsKept(true);
    saveDeferredClaimCode(code).then(goOn, goOn);
  }, [mustKeep, code]);

  if (!ready || (mustKeep && !isKept)) return <View />;
  return <Redirect href={code ? { pathname: "/claim", params: { code } } : "/claim"} />;
}
