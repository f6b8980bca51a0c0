/**
 * Hears of uncaught errors and unhandled promise rejections through the window's events.
 */
export const runsOnHermes = (): boolean => false;

/**
 * An event without an error object passes on its message.
 */
export const onScriptError = (listener: (error: unknown, isFatal: boolean) => void): void =>
  window.addEventListener("error", ({ error, message }) => listener(error ?? message, false));

export const onUnhandledRejection = (listener: (reason: unknown) => void): void =>
  window.addEventListener("unhandledrejection", ({ reason }) => listener(reason));
