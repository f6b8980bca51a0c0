// npm run gallery: every component of the design system in its states.
import { install, run } from "./project.mjs";

install();
// The gallery's addresses are not the app's: its start would write them into the project's own type settings.
const env = { LOBBIT_GALLERY: "1", EXPO_NO_TYPESCRIPT_SETUP: "1" };
const { code } = await run("expo", ["start", "--web"], { env });
process.exit(code);
