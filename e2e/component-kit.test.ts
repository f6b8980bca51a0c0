/*
 * Builds the gallery of components as a web app and checks each piece in a real browser: whether
 * texts fit, taps land, names are spoken, and keyboard and touch work. The first tests go through
 * the gallery section by section and run measuring functions inside the page, which return lists
 * of offenders that have to be empty. The later ones open a single section and operate one
 * component. The build has to be finished and its path set before the club opens.
 */
import { readdirSync, statSync } from "node:fs";
import { beforeAll, expect, it } from "vitest";
import { buildWeb, inRoot } from "../scripts/project.mjs";
import type { Phone } from "./app";
import { openClub } from "./club";

const SMALL = { width: 360, height: 780 };

beforeAll(async () => {
  // Any value builds the gallery; this one also tells an old build from a current one.
  const files = readdirSync(inRoot("gallery"), { recursive: true, encoding: "utf8" });
  // The newest modification time below the gallery serves as the value, so saving a file there
  // changes it, while untouched files give the same value as the last time.
  const changed = Math.max(...files.map((file) => statSync(inRoot("gallery", file)).mtimeMs));
  // Set in a hook registered ahead of the one in openClub, so that with hooks run in order the
  // variable is there when the club opens. The build gets three minutes, as it may take longer
  // than a hook normally has.
  process.env.LOBBIT_WEB = await buildWeb(inRoot(".lobbit", "gallery"), { LOBBIT_GALLERY: String(changed) });
}, 180_000);
const club = openClub();

/**
 * Whatever is passed as more goes straight behind the section, so it has to begin with "&". The
 * section buttons are awaited because eachSection counts them without waiting.
 */
async function open(phone: Phone, section: string, more = "") {
  await phone.open(`/?section=${section}${more}`);
  await phone.page.getByTestId("sections").waitFor();
}

/** Sets every text as large as a phone with large letters does. */
const enlarge = (phone: Phone) =>
  phone.page.evaluate(() => {
    // Texts marked by an earlier call are left out, otherwise a second call would enlarge them by
    // 1.69 instead of 1.3.
    const small = document.querySelectorAll<HTMLElement>("[dir=auto]:not([aria-hidden], [data-large])");
    // All sizes are read before the first one is written. A text that inherits 10px from another
    // would otherwise be measured at 13px once that one has grown, and end at 16.9px.
    const sizes = [...small].map((text) => {
      const { fontSize, lineHeight } = getComputedStyle(text);
      return { text, fontSize: Number.parseFloat(fontSize), lineHeight: Number.parseFloat(lineHeight) };
    });
    for (const { text, fontSize, lineHeight } of sizes) {
      text.dataset.large = "";
      text.style.fontSize = `${fontSize * 1.3}px`;
      // A line height of "normal" parses to NaN and is skipped; it follows the font size by
      // itself.
      if (lineHeight) text.style.lineHeight = `${lineHeight * 1.3}px`;
    }
  });

/** What the gallery's people and clubs are called with `&names=long`. */
const LONG_NAMES = "Grubenhofer|Eggenberger|Tennisgemeinschaft|Sportverein";

/**
 * Texts that end in "…", lose a line or stick out of the screen where nobody can scroll to them. Those with one of the
 * `names` may end in "…".
 */
const cutOff = (phone: Phone, names = "^$") =>
  phone.page.evaluate((names) => {
    // Climbs from the element to the root and stops at the first ancestor that scrolls sideways;
    // past the root it is null and the answer is false.
    const scrolls = (element: Element | null): boolean =>
      element !== null &&
      (/auto|scroll/.test(getComputedStyle(element).overflowX) || scrolls(element.parentElement));
    // Widths are whole numbers after rounding, so one pixel too many is no cut. In height ten
    // pixels are allowed, which is less than a lost line of normal text.
    const isCut = (text: Element) =>
      text.scrollWidth > text.clientWidth + 1 || text.scrollHeight > text.clientHeight + 10;
    const isOutside = (text: Element) =>
      text.getBoundingClientRect().right > innerWidth + 1 && !scrolls(text.parentElement);
    // Elements without a width of their own, such as hidden ones, are skipped. The names excuse
    // only a text that is cut, not one that sticks out of the screen. The default pattern matches
    // nothing but an empty text, so it excuses no words.
    return [...document.querySelectorAll("[dir=auto]:not([aria-hidden])")]
      .filter((text) => text.clientWidth > 0)
      .filter((text) => isOutside(text) || (isCut(text) && !RegExp(names).test(text.textContent)))
      .map((text) => text.textContent);
  }, names);

/** Controls that are covered by another one near their edges: a tap there would reach the wrong one. */
const stolenTaps = (phone: Phone) =>
  phone.page.evaluate(() => {
    const CONTROL = "a, button, input, [role=button], [role=link], [role=switch], [role=tab]";
    const name = (control: Element) => control.getAttribute("aria-label") ?? control.textContent;
    const holds = (outer: DOMRect, inner: DOMRect) =>
      inner.left >= outer.left - 1 &&
      inner.right <= outer.right + 1 &&
      inner.top >= outer.top - 1 &&
      inner.bottom <= outer.bottom + 1;
    return [...document.querySelectorAll(CONTROL)]
      .filter((control) => !control.closest("[aria-hidden=true], [aria-disabled=true], :disabled"))
      .flatMap((control) => {
        const box = control.getBoundingClientRect();
        const [x, y] = [box.left + box.width / 2, box.top + box.height / 2];
        // Four points, each 4 pixels inside the middle of an edge. The centre is not tried, since
        // an overlap shows at the edges first.
        const points = [
          [box.left + 4, y],
          [box.right - 4, y],
          [x, box.top + 4],
          [x, box.bottom - 4],
        ] as const;
        // A point outside the window hits nothing and counts as fine, so only what is on the
        // screen is checked. That is why the test for taps uses a phone 7000 pixels high.
        const thief = points
          .map((point) => document.elementFromPoint(...point)?.closest(CONTROL))
          // A panel that is pressed may have controls of its own.
          .find((hit) => hit && hit !== control && !holds(box, hit.getBoundingClientRect()));
        // flatMap drops the empty array, so only covered controls remain, in the form "covered <
        // covering".
        return thief ? `${name(control)} < ${name(thief)}` : [];
      });
  });

/** Shows one section after the other. */
async function eachSection(phone: Phone, look: () => Promise<void>) {
  const sections = phone.page.getByTestId("sections").getByRole("button");
  const count = await sections.count();
  // Without this, a gallery that shows no sections would pass, because the loop would never run.
  expect(count).toBeGreaterThan(5);
  for (let index = 0; index < count; index++) {
    await sections.nth(index).click();
    await phone.page.waitForTimeout(150);
    await look();
  }
}

it.each(["dark", "light"] as const)("every text fits a small phone in the %s theme", async (theme) => {
  const phone = await club.phone({ size: SMALL });
  await open(phone, "texts", `&theme=${theme}`);
  await eachSection(phone, async () => {
    // A soft expectation records the failure and goes on, so one run reports the misfits of all
    // sections.
    expect.soft(await cutOff(phone), phone.page.url()).toEqual([]);
    await enlarge(phone);
    await phone.page.waitForTimeout(150);
    expect.soft(await cutOff(phone), `${phone.page.url()} in large letters`).toEqual([]);
  });
});

it("long names push nothing aside, and a tap inside a control reaches that control", async () => {
  const phone = await club.phone({ size: { width: 320, height: 7000 } });
  await open(phone, "texts", "&names=long");
  await eachSection(phone, async () => {
    expect.soft(await cutOff(phone, LONG_NAMES), phone.page.url()).toEqual([]);
    expect.soft(await stolenTaps(phone), phone.page.url()).toEqual([]);
  });
});

it("whatever a screen reader stops at has a name", async () => {
  const phone = await club.phone({ size: SMALL });
  await open(phone, "texts");
  await eachSection(phone, async () => {
    const spoken = (await phone.page.locator("body").ariaSnapshot()).split("\n");
    // Matches a line of the snapshot where the role is followed by a state, a colon or nothing,
    // such as "- button [pressed]" or "- link:". A named one reads "- button "Save"" and does not
    // match.
    const nameless = /^ *- (button|link|tab|switch|checkbox|textbox|heading)( \[|:?$)/;
    expect
      .soft(
        spoken.filter((line) => nameless.test(line)),
        phone.page.url(),
      )
      .toEqual([]);
  });
});

it("a sheet holds the focus, closes with Escape or back and gives the focus back", async () => {
  const page = await opened("sheets");
  const opener = page.getByRole("button", { name: "Few actions" });
  const sheet = page.getByRole("dialog", { name: "Match" });
  await opener.press("Enter");
  await sheet.waitFor();
  for (let presses = 0; presses < 8; presses++) {
    await page.keyboard.press("Tab");
    // Counts the focused elements inside the sheet; once the focus has slipped out behind it, this
    // is 0.
    expect(await sheet.locator(":focus").count()).toBe(1);
  }
  await page.keyboard.press("Escape");
  await sheet.waitFor({ state: "detached" });
  expect(await opener.evaluate((button) => button === document.activeElement)).toBe(true);

  // Puts an entry into the history before the sheet opens. Going back has to close the sheet and
  // still leave "#next" in the address, so the sheet needs an entry of its own to use up.
  await page.evaluate(() => history.pushState(history.state, "", "#next"));
  await opener.click();
  await sheet.waitFor();
  await page.goBack();
  await sheet.waitFor({ state: "detached" });
  expect(page.url()).toContain("#next");
});

it("switches, choices and links answer the keyboard and tell their state", async () => {
  const page = await opened("fields");
  const live = page.getByRole("switch", { name: "Live" });
  await live.press("Space");
  expect(await live.getAttribute("aria-checked")).toBe("false");
  // The pressed state is part of what is looked for, so finding the button already proves its
  // state.
  const chosen = (pressed: boolean) => page.getByRole("button", { name: "Saison", pressed });
  await chosen(false).press("Enter");
  await chosen(true).waitFor();
  await page.getByRole("button", { name: "match-header" }).click();
  await page.getByRole("link", { name: "Marlene Gruber" }).first().press("Enter");
  await page.getByText("BilanzVerlaufKarte").waitFor();
});

it("a list of a thousand rows draws those near the screen", async () => {
  const page = await opened("long-list");
  await page.getByText("Player 1", { exact: true }).waitFor();
  await page.waitForTimeout(500);
  expect(await page.getByText(/^Player/).count()).toBeLessThan(100);
});

it("a long card list draws a changed row again and no other", async () => {
  const page = await opened("va-long-list");
  const drawn = async () => {
    await page.getByRole("button", { name: "Zählen" }).click();
    await page.waitForTimeout(300);
    return Number(await page.getByTestId("drawn").textContent());
  };
  // The first count is thrown away, so that whatever the first press sets off is not in the number
  // compared.
  await drawn();
  const before = await drawn();
  expect(before).toBeLessThan(100);
  await page.getByRole("button", { name: "Eine ändern" }).click();
  // If 20 rows were drawn before, 21 is right; drawing them all again would give about 40.
  expect(await drawn()).toBe(before + 1);
});

it("tabs keep what was typed in them", async () => {
  const page = await opened("va-controls");
  const tab = (name: string) => page.getByRole("tab", { name }).first();
  await page.getByPlaceholder("meine").fill("Hub");
  await tab("Gemerkt").click();
  await page.getByPlaceholder("gemerkt").waitFor();
  expect(await page.getByPlaceholder("meine").isVisible()).toBe(false);
  await tab("Meine Turniere").click();
  expect(await page.getByPlaceholder("meine").inputValue()).toBe("Hub");
});

it("a chart follows a finger sideways and lets the page scroll", async () => {
  const page = await opened("charts");
  const chosen = page.getByTestId("chosen");
  await chosen.scrollIntoViewIfNeeded();
  const { y = 0 } = (await chosen.boundingBox()) ?? {};
  // Playwright's touchscreen can only tap, so the finger's way is sent through Chromium's own
  // protocol.
  const finger = await page.context().newCDPSession(page);
  const drag = async (path: { x: number; y: number }[]) => {
    for (const [i, point] of path.entries()) {
      const type = i ? "touchMove" : "touchStart";
      await finger.send("Input.dispatchTouchEvent", { type, touchPoints: [point] });
      await page.waitForTimeout(20);
    }
    await finger.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] });
  };

  // Ends at 359, the last column of a screen 360 wide, where the choice has to be "59".
  await drag([60, 150, 250, 359].map((x) => ({ x, y: y + 80 })));
  expect(await chosen.textContent()).toBe("59");
  // The finger stays at 150 and climbs 140 pixels; the page has to follow by more than 50.
  await drag([0, 20, 60, 100, 140].map((up) => ({ x: 150, y: y + 80 - up })));
  await page.waitForTimeout(300);
  expect((await chosen.boundingBox())?.y).toBeLessThan(y - 50);
});

it("a chart says where its line begins and ends", async () => {
  const page = await opened("charts");
  const charts = page.getByRole("img", { name: /^\d+,\d\d bis \d+,\d\d$/ });
  await charts.first().waitFor();
  await page.getByRole("img", { name: "50\u00a0%", exact: true }).waitFor();
});

async function opened(section: string) {
  const phone = await club.phone({ size: SMALL });
  await open(phone, section);
  return phone.page;
}
