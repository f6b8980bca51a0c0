// npm test: everything that must hold before a change lands, on a fresh clone too.
import { existsSync, mkdtempSync, readFileSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import path from "node:path";
import { stripVTControlCharacters } from "node:util";
import { browserPath } from "./browser.mjs";
import { buildWeb, inRoot, install, run } from "./project.mjs";

install();
const scratch = mkdtempSync(path.join(tmpdir(), "lobbit-test-"));
const total = { passed: 0, failed: 0 };
const repeated = [];

function count(passed, failed) {
  total.passed += passed;
  total.failed += failed;
}

async function check(title, tool, args) {
  const { code, output } = await run(tool, args, { quiet: true, env: { CI: "1" } });
  console.log(`${code === 0 ? "✓" : "✗"} ${title}`);
  if (code !== 0) console.log(output);
  count(code === 0 ? 1 : 0, code === 0 ? 0 : 1);
}

/** The errors that belong to no test, but for those that came during `files`: a crash that nobody waited for, a worker's end. */
function crashesBeside(files, output) {
  const text = stripVTControlCharacters(output);
  const all = Number(/^ +Errors +(\d+) error/m.exec(text)?.[1] ?? 0);
  const during = [...text.matchAll(/This error originated in "(.+?)" test file/g)];
  return all - during.filter(([, file]) => files.includes(inRoot(file))).length;
}

async function vitest(title, args, { env = {}, tries = 1 } = {}) {
  const report = path.join(scratch, `${title}.json`);
  const reporters = ["--reporter=default", "--reporter=json", `--outputFile.json=${report}`];
  const { code, output } = await run("vitest", ["run", ...args, ...reporters], { quiet: true, env });
  if (!existsSync(report)) {
    count(0, 1);
    console.log(`✗ ${title}: did not run`);
    console.log(output);
    return;
  }
  const { numPassedTests, numFailedTests, testResults } = JSON.parse(readFileSync(report, "utf8"));
  console.log(`${code === 0 ? "✓" : "✗"} ${title}: ${numPassedTests} passed, ${numFailedTests} failed`);
  if (code !== 0) console.log(output);
  const failed = testResults.filter(({ status }) => status === "failed");
  const files = failed.map(({ name }) => name);
  if (failed.length > 0 && tries > 1) {
    const again = failed.flatMap(({ assertionResults }) => assertionResults);
    // What crashed in another file is not made good by repeating these.
    const crashes = crashesBeside(files, output);
    count(numPassedTests - again.filter(({ status }) => status === "passed").length, crashes);
    repeated.push(...files.map((file) => path.basename(file)));
    await vitest(`${title}, second try`, [...args, ...files], { env, tries: tries - 1 });
    return;
  }
  // A file that could not even be loaded fails without a failed test.
  count(numPassedTests, code === 0 ? 0 : Math.max(1, numFailedTests));
}

const bundle = (platform) =>
  check(`${platform} bundle`, "expo", [
    "export",
    "--platform",
    platform,
    "--output-dir",
    path.join(scratch, platform),
  ]);

// Which addresses there are, for the type check.
await run("expo", ["customize", "tsconfig.json"], { quiet: true, env: { CI: "1" } });
await Promise.all([
  check("types", "tsc", ["--noEmit"]),
  check("lint", "biome", ["check", "--error-on-warnings", "."]),
]);
await vitest("unit tests", []);
try {
  const env = { CHROMIUM: await browserPath(), LOBBIT_WEB: await buildWeb() };
  // A busy machine can be too slow for a journey: the files that failed run once more, on their own.
  await vitest("browser tests", ["--config", "vitest.e2e.config.mts"], { env, tries: 2 });
} catch (error) {
  count(0, 1);
  console.log(`✗ browser tests: ${error.message}`);
}
await bundle("android");
await bundle("ios");

rmSync(scratch, { recursive: true, force: true });
if (repeated.length > 0) console.log(`At the second try: ${repeated.join(", ")}`);
console.log(`${total.passed} passed, ${total.failed} failed`);
process.exit(total.failed === 0 ? 0 : 1);
