import { onScriptError, onUnhandledRejection, runsOnHermes } from "@/platform/error-hooks";
import { bootReport, rejectionReport, scriptErrorReport, sendReport } from "./crash-reports";

// Loaded by the entry before any screen. Whatever fails here must not keep the app from starting.
try {
  onScriptError((error, isFatal) => sendReport("js-fatal", scriptErrorReport(error, isFatal)));
  onUnhandledRejection((reason) => sendReport("js-unhandled-rejection", rejectionReport(reason)));
  sendReport("boot-js", bootReport(runsOnHermes()));
} catch {}
