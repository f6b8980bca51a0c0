import { Redirect, useLocalSearchParams } from "expo-router";
import { resultParams } from "./setup-params";

/** Addresses from before the setup took results as well. */
export function QuickResult() {
  return <Redirect href={{ pathname: "/setup", params: resultParams(useLocalSearchParams()) }} />;
}
