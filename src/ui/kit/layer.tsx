import {
  createContext,
  type ReactNode,
  use,
  useEffect,
  useEffectEvent,
  useInsertionEffect,
  useRef,
} from "react";
import { Modal, type ModalProps, Platform } from "react-native";
import {
  initialWindowMetrics,
  SafeAreaInsetsContext,
  useSafeAreaInsets,
} from "react-native-safe-area-context";
import { holdBrowserBack } from "@/platform/browser-back";
import { holdFocus } from "@/platform/focus";
import { useReduceMotion } from "@/ui/primitives/use-device-wish";

export interface LayerProps extends Pick<ModalProps, "aria-label" | "transparent" | "animationType"> {
  open?: boolean;
  onClose: () => void;
  children?: ReactNode;
}

const CloseThen = createContext((action: () => void) => action());

/** For what is chosen in a layer: closes it, then runs the action. */
export const useCloseThen = () => use(CloseThen);

/** Lies over the whole screen until it is closed; the back button closes it. */
export function Layer({ open = true, onClose, children, animationType = "slide", ...rest }: LayerProps) {
  const isCalm = useReduceMotion();
  const insets = useSafeAreaInsets();
  // An iPhone's modal screen begins below the bar with the clock, but a layer over it does not.
  const top = Math.max(insets.top, initialWindowMetrics?.insets.top ?? 0);
  const next = useRef<(() => void) | null>(null);
  const returnFocus = useRef<(() => void) | null>(null);
  const proceed = () => {
    const action = next.current;
    next.current = null;
    action?.();
  };
  const closeThen = (action: () => void) => {
    next.current = action;
    onClose();
    // An iPhone opens nothing else, be it a sheet or the share menu, before this layer has gone.
    if (Platform.OS !== "ios") proceed();
  };

  const dismissed = () => {
    returnFocus.current?.();
    proceed();
  };

  // Before a field in the layer takes the focus.
  useInsertionEffect(() => {
    if (open) returnFocus.current = holdFocus();
  }, [open]);
  const back = useEffectEvent(onClose);
  useEffect(() => (open ? holdBrowserBack(() => back()) : undefined), [open]);
  const leave = useEffectEvent(dismissed);
  useEffect(() => () => leave(), []);

  return (
    <Modal
      {...rest}
      visible={open}
      animationType={isCalm && animationType === "slide" ? "fade" : animationType}
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
      onDismiss={dismissed}
    >
      <SafeAreaInsetsContext value={{ ...insets, top }}>
        <CloseThen value={closeThen}>{children}</CloseThen>
      </SafeAreaInsetsContext>
    </Modal>
  );
}
