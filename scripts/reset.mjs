// npm run reset: empties the local backend, so that the next start begins with fresh demo data.
import { rmSync } from "node:fs";
import { inRoot } from "./project.mjs";

rmSync(process.env.LOBBIT_DATA ?? inRoot(".lobbit", "data"), { recursive: true, force: true });
console.log("The local backend is empty. The next start fills it with demo data.");
