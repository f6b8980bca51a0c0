// npm run dev: the app with hot reload, and the local backend beside it.
import { install, run } from "./project.mjs";

install();
const port = process.env.PORT ?? "8080";
const backend = run("tsx", ["watch", "server/main.ts"], { env: { PORT: port } });
const app = run("expo", ["start", "--web"], { env: { LOBBIT_BACKEND_URL: `http://localhost:${port}` } });
await Promise.race([backend, app]);
process.exit();
