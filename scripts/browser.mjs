/*
 * Finds a Chromium for the browser tests and installs one only if the search fails. Each attempt
 * to install is followed by a new search, which alone decides whether it worked.
 */
import { spawnSync } from "node:child_process";
import { existsSync } from "node:fs";
import path from "node:path";
import { run } from "./project.mjs";

const NAMES = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "chrome"];

/**
 * Goes folder by folder: with a PATH of /a and /b, all the names are tried in /a first.
 */
const onPath = () =>
  (process.env.PATH ?? "")
    .split(path.delimiter)
    .flatMap((folder) => NAMES.map((name) => path.join(folder, name)))
    .find(existsSync);

const ofPlaywright = async () => {
  const { chromium } = await import("playwright-core");
  return existsSync(chromium.executablePath()) ? chromium.executablePath() : undefined;
};

/**
 * A path in CHROMIUM wins and is not checked for existence.
 */
const find = async () => process.env.CHROMIUM ?? onPath() ?? (await ofPlaywright());

function installWithApt() {
  // Windows has no getuid, so the comparison fails there and apt is skipped.
  if (process.getuid?.() !== 0 || !existsSync("/usr/bin/apt-get")) return;
  const quiet = {
    stdio: ["ignore", "ignore", "inherit"],
    env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" },
  };
  spawnSync("apt-get", ["update", "-qq"], quiet);
  spawnSync("apt-get", ["install", "-y", "-qq", "chromium"], quiet);
}

/** The path of a Chromium, installed first where the machine has none. */
export async function browserPath() {
  const found = await find();
  if (found) return found;
  console.log("Installing a browser for the tests …");
  installWithApt();
  if (!(await find())) await run("playwright-core", ["install", "chromium"]);
  const installed = await find();
  if (!installed) throw new Error("No Chromium found. Install one, or name it in the variable CHROMIUM.");
  return installed;
}
