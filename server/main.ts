import { startBackend } from "./backend";

/** Starts the backend, with the web app beside it when its folder is named: `tsx server/main.ts dist`. */
async function main(): Promise<void> {
  const { PORT, LOBBIT_DATA, LOBBIT_WEB } = process.env;
  const backend = await startBackend({
    port: Number(PORT ?? 4100),
    dataDir: LOBBIT_DATA ?? ".lobbit/data",
    staticDir: process.argv[2] ?? LOBBIT_WEB,
    log: console.log,
  });
  console.log(`Lobbit is running at ${backend.url}`);
  for (const signal of ["SIGINT", "SIGTERM"] as const) {
    process.once(signal, () => backend.close().finally(() => process.exit(0)));
  }
}

main().catch((error: Error) => {
  console.error(error.message);
  process.exit(1);
});
