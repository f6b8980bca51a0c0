import "expo";
import { ctx } from "expo-router/_ctx";
import { loadLang } from "@/i18n/language";
import { loadTexts } from "@/i18n/tables";
import { loadFonts } from "@/platform/fonts";
import { whenIdle } from "@/platform/idle";
import { keyValue } from "@/platform/key-value";
import { getDb } from "@/store/database";
import { classicFaces, firstFaces } from "@/ui/theme/font-faces";

// In the browser each screen is a file of its own, so that a start fetches little. React keeps a screen that it had to
// wait for back for 300 ms, and without a connection there is nothing to wait for: so no screen begins before its file
// is there, as far as that can be foreseen.

type Load = (file: string) => Promise<void>;

// Put there by the import of "expo"; whatever the app imports while it runs comes this way.
const bundler = globalThis as unknown as { __loadBundleAsync: Load };
const load = bundler.__loadBundleAsync;
// Named by the build, see metro.config.js. A development server has no such file, and all screens in the first one.
const sharedCode = document.getElementById("shared-code")?.getAttribute("href");
let isForTexts = false;
let hasShared = false;

/** The code that screens share, and the texts. The browser's first file has only what a new device shows first. */
async function loadShared(): Promise<void> {
  const code = sharedCode ? load(sharedCode) : null;
  const lang = await loadLang();
  isForTexts = true;
  const texts = loadTexts(lang);
  isForTexts = false;
  await Promise.all([code, texts]);
  hasShared = true;
}

/** Lets the browser fetch a file that will be read later. */
function announce(file: string): void {
  const link = Object.assign(document.createElement("link"), { rel: "preload", as: "script", href: file });
  document.head.append(link);
}

// A screen finds both there, or does not arrive itself. Only the texts' own file needs neither.
bundler.__loadBundleAsync = async (file) => {
  if (!isForTexts) {
    if (!hasShared) announce(file);
    await loadShared();
  }
  await load(file);
};

const idle = () => new Promise<void>((done) => whenIdle(done));

/** The screen at an address. More than one file may fit, as a name also fits in the place of an id. */
function loadScreen(address: string): Promise<unknown> {
  const files = ctx.keys().filter((file: string) => {
    const path = file.slice(1, file.lastIndexOf(".")).replaceAll(/\/\(\w+\)|\/index$/g, "");
    return new RegExp(`^${path.replaceAll(/\[.+?\]/g, "[^/]+") || "/"}$`).test(address);
  });
  return Promise.all([loadShared(), ...files.map(ctx)]);
}

/** What has to be there before the first screen. */
export async function loadFirstFiles(): Promise<void> {
  const { Icons, ...textFaces } = firstFaces;
  const icons = loadFonts({ Icons });
  if (sharedCode && !(await keyValue.get("lb.onboarded"))) {
    // A new device shows its first text at once, in a face of its own.
    await icons;
    void loadFonts(textFaces, classicFaces);
    return;
  }
  // Its files go first: a browser keeps few connections to one server, and requests that hang may take them all.
  void getDb().catch(() => undefined);
  const screen = loadScreen(window.location.pathname);
  await Promise.all([icons, loadFonts(textFaces, classicFaces), screen]);
}

/** One after another and in idle moments: what the user does meanwhile goes first. */
export async function fetchOtherScreens(): Promise<void> {
  for (const screen of ctx.keys()) {
    await idle();
    await Promise.resolve(ctx(screen)).catch(() => undefined);
  }
  // The other language can then be chosen without a connection.
  await Promise.allSettled([loadTexts("de"), loadTexts("en")]);
}

/**
 * React asks for a screen's file once. Where that failed, the page begins anew as soon as its server answers; false
 * when something else has failed.
 */
export async function fetchAgain(failure: unknown): Promise<boolean> {
  const { name, request } = Object(failure) as { name?: string; request?: string };
  if (name !== "AsyncRequireError" || !request) return false;
  await fetch(request).then(
    () => window.location.reload(),
    () => undefined,
  );
  return true;
}
