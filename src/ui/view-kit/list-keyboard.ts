import { Platform } from "react-native";

/**
 * Dragging a list closes the keyboard, which covers its last rows. In a browser every scrolling would, also that of a list
 * which gets shorter as one types.
 */
export const KEYBOARD_DISMISS_MODE = Platform.OS === "web" ? "none" : "on-drag";
