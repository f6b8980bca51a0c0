import { useNavigation } from "expo-router";
import { usePreventRemove } from "expo-router/react-navigation";
import { useBrowserBack } from "@/loading/use-browser-back";

const BACK = ["GO_BACK", "POP"];

/** Lets the device's way back lead to the step before, while there is one, instead of out of the screen. */
export function useStepBack(hasStepBefore: boolean, goBack: () => void): void {
  const navigation = useNavigation();
  usePreventRemove(hasStepBefore, ({ data: { action } }) => {
    if (BACK.includes(action.type)) goBack();
    else navigation.dispatch(action);
  });
  useBrowserBack(hasStepBefore, goBack);
}
