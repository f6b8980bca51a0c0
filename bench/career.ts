import { browserPath } from "../scripts/browser.mjs";
import { buildWeb } from "../scripts/project.mjs";
import { DEMO_ACCOUNTS } from "../server/demo/accounts";

// What a long career costs: 27 years with 3,061 matches, on a phone four times as slow as this computer.

const ROUNDS = 5;
const SLOWER = 4;

/** What opens a screen from the first one, and what can be read once it is there. */
const SCREENS = [
  { name: "championship tab", button: "Liga", content: /Platz.\d von \d/ },
  { name: "analysis", button: "Meine Analyse", content: /Analyse vertiefen/ },
  { name: "season report", button: "Jahresbericht", content: /Saisonnote/ },
];

async function main(): Promise<void> {
  process.env.CHROMIUM ??= await browserPath();
  process.env.LOBBIT_WEB ??= await buildWeb();
  const { Club } = await import("../e2e/app");
  const club = await Club.open({ demo: true });
  for (const { name, button, content } of SCREENS) {
    const times: number[] = [];
    for (let round = 0; round < ROUNDS; round++) {
      const phone = await club.phone({ as: DEMO_ACCOUNTS.viktor.email });
      await phone.open("/");
      await phone.sees("Letzte Matches");
      await phone.page.waitForLoadState("networkidle");
      const processor = await phone.page.context().newCDPSession(phone.page);
      await processor.send("Emulation.setCPUThrottlingRate", { rate: SLOWER });
      const begin = performance.now();
      await phone.page.getByLabel(button).first().click();
      // Waiting for an element looks only twice a second.
      const isThere = (text: RegExp) => text.test(document.body.textContent);
      await phone.page.waitForFunction(isThere, content, { polling: 20 });
      times.push(performance.now() - begin);
      await phone.switchOff();
    }
    const median = times.toSorted((a, b) => a - b)[ROUNDS >> 1] ?? 0;
    console.log(`${name.padEnd(40)} ${median.toFixed(0).padStart(6)} ms`);
  }
  await club.close();
}

void main();
