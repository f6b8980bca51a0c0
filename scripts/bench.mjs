// npm run bench: how fast the app is. It measures and never fails a build.
import { readdirSync } from "node:fs";
import { inRoot, install, run } from "./project.mjs";

install();
const wanted = process.argv[2] ?? "";
for (const file of readdirSync(inRoot("bench")).sort()) {
  if (!file.endsWith(".ts") || !file.includes(wanted)) continue;
  console.log(`\n${file.replace(".ts", "")}`);
  await run("tsx", [`bench/${file}`]);
}
