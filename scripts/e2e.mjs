// npm run test:e2e -- name: browser tests, all of them or those whose file name contains the word.
import { browserPath } from "./browser.mjs";
import { buildWeb, install, run } from "./project.mjs";

install();
const env = { CHROMIUM: await browserPath(), LOBBIT_WEB: await buildWeb() };
const { code } = await run("vitest", ["run", "--config", "vitest.e2e.config.mts", ...process.argv.slice(2)], {
  env,
});
process.exit(code);
