type ErrorHandler = (error: unknown, isFatal?: boolean) => void;

interface Engine {
  ErrorUtils?: {
    getGlobalHandler(): ErrorHandler | undefined;
    setGlobalHandler(handler: ErrorHandler): void;
  };
  HermesInternal?: {
    enablePromiseRejectionTracker?(options: {
      allRejections: boolean;
      onUnhandled: (id: number, reason: unknown) => void;
    }): void;
  };
}

const engine = globalThis as Engine;

export const runsOnHermes = (): boolean => !!engine.HermesInternal;

/** Hears of every error that nothing caught, before the system's own handling. */
export function onScriptError(listener: (error: unknown, isFatal: boolean) => void): void {
  const before = engine.ErrorUtils?.getGlobalHandler();
  engine.ErrorUtils?.setGlobalHandler((error, isFatal) => {
    listener(error, isFatal === true);
    before?.(error, isFatal);
  });
}

/** Development builds replace this with their own red box. */
export function onUnhandledRejection(listener: (reason: unknown) => void): void {
  engine.HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_id, reason) => listener(reason),
  });
}
