// What every command needs before it can begin. Uses Node alone, so that it runs on a fresh clone.
import { spawn, spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from "node:fs";
import path from "node:path";
import { fileURLToPath } from "node:url";

export const root = fileURLToPath(new URL("..", import.meta.url));
export const inRoot = (...parts) => path.join(root, ...parts);

const tool = (name) => inRoot("node_modules", ".bin", process.platform === "win32" ? `${name}.cmd` : name);

const readStamp = (file) => (existsSync(file) ? readFileSync(file, "utf8") : "");

/** Installs the packages when there are none yet or the lock file has changed since. */
export function install() {
  const stamp = inRoot("node_modules", ".installed-lock");
  const lock = createHash("sha256")
    .update(readFileSync(inRoot("package-lock.json")))
    .digest("hex");
  if (readStamp(stamp) === lock) return;
  console.log("Installing packages …");
  // With packages there already, only the difference is fetched; `ci` would first delete them all.
  const command = existsSync(inRoot("node_modules")) ? "install" : "ci";
  const { status } = spawnSync("npm", [command, "--no-audit", "--no-fund", "--loglevel=error"], {
    cwd: root,
    stdio: ["ignore", "ignore", "inherit"],
    shell: process.platform === "win32",
  });
  if (status !== 0) throw new Error("The packages could not be installed.");
  writeFileSync(stamp, lock);
}

/** Runs one of the project's tools; resolves with its exit code and what it printed. */
export function run(name, args, { env, quiet = false } = {}) {
  return new Promise((resolve) => {
    const child = spawn(tool(name), args, {
      cwd: root,
      env: { ...process.env, ...env },
      stdio: ["ignore", quiet ? "pipe" : "inherit", quiet ? "pipe" : "inherit"],
      shell: process.platform === "win32",
    });
    let output = "";
    child.stdout?.on("data", (chunk) => {
      output += chunk;
    });
    child.stderr?.on("data", (chunk) => {
      output += chunk;
    });
    child.on("close", (code) => resolve({ code: code ?? 1, output }));
  });
}

function* filesIn(entry) {
  if (!existsSync(entry)) return;
  if (!statSync(entry).isDirectory()) {
    yield entry;
    return;
  }
  for (const name of readdirSync(entry).sort()) yield* filesIn(path.join(entry, name));
}

/** One text that changes whenever a file of the web app does. */
function webFingerprint(extra) {
  const hash = createHash("sha256").update(extra);
  const sources = [
    "src",
    "public",
    "assets",
    "app.config.ts",
    "metro.config.js",
    "package-lock.json",
    "tsconfig.json",
  ];
  for (const source of sources) {
    for (const file of filesIn(inRoot(source))) {
      if (/\.(test|node)\.ts$/.test(file)) continue;
      hash.update(path.relative(root, file)).update(readFileSync(file));
    }
  }
  return hash.digest("hex");
}

/** The web app asks the backend that serves it, also where a hosted one is set for the phone's. */
const OWN_BACKEND = { LOBBIT_BACKEND_URL: "", LOBBIT_BACKEND_KEY: "" };

/** Builds the web app into `folder` unless the one there is up to date. */
export async function buildWeb(folder = inRoot(".lobbit", "web"), env = {}) {
  const stamp = `${folder}.stamp`;
  const fingerprint = webFingerprint(JSON.stringify(env));
  if (readStamp(stamp) === fingerprint && existsSync(path.join(folder, "index.html"))) return folder;
  console.log("Building the web app …");
  mkdirSync(path.dirname(folder), { recursive: true });
  rmSync(stamp, { force: true });
  const args = ["export", "--platform", "web", "--output-dir", folder];
  const { code, output } = await run("expo", args, {
    quiet: true,
    env: { CI: "1", EXPO_NO_TELEMETRY: "1", ...OWN_BACKEND, ...env },
  });
  if (code !== 0) throw new Error(`The web app could not be built.\n${output}`);
  writeFileSync(stamp, fingerprint);
  return folder;
}
