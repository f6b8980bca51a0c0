// npm start: the app with its local backend and demo data, on one address of this machine.
import { buildWeb, install, run } from "./project.mjs";

install();
const web = await buildWeb();
const { code } = await run("tsx", ["server/main.ts"], { env: { LOBBIT_WEB: web } });
process.exit(code);
