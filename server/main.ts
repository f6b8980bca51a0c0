import { randomInt } from "node:crypto";
import { startBackend } from "./backend";
import { DEMO_ACCOUNTS } from "./demo/accounts";

const {
  PORT = "8080",
  LOBBIT_DATA = ".lobbit/data",
  LOBBIT_WEB,
  LOBBIT_DEMO,
  LOBBIT_REVIEW_EMAIL = "review@lobbit.example",
  LOBBIT_REVIEW_PASSWORD = String(randomInt(10_000_000, 100_000_000)),
} = process.env;

/**
 * Starts the backend, with demo data unless `LOBBIT_DEMO` is 0, and the web app beside it when `LOBBIT_WEB` names its
 * folder.
 */
async function main(): Promise<void> {
  const demo = LOBBIT_DEMO !== "0";
  const backend = await startBackend({
    port: Number(PORT),
    dataDir: LOBBIT_DATA,
    staticDir: LOBBIT_WEB,
    demo,
    // The app's code field takes digits only.
    reviewer: { email: LOBBIT_REVIEW_EMAIL, password: LOBBIT_REVIEW_PASSWORD },
    log: console.log,
  });
  for (const signal of ["SIGINT", "SIGTERM"] as const) {
    process.once(signal, () => backend.close().finally(() => process.exit(0)));
  }
  console.log(`
Lobbit is running at ${backend.url}
Sign in ${demo ? `as ${DEMO_ACCOUNTS.lena.email} or ` : ""}with any address: the code appears here.
${LOBBIT_REVIEW_EMAIL} takes ${LOBBIT_REVIEW_PASSWORD} instead of a code.
`);
}

main().catch((error: Error) => {
  console.error(error.message);
  process.exit(1);
});
