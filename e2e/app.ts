import { createClient } from "@supabase/supabase-js";
import { type Browser, type BrowserContext, type CDPSession, chromium, type Page } from "playwright-core";
import { type Backend, startBackend } from "../server/backend";

const PHONE = { width: 390, height: 844 };

export interface PhoneOptions {
  language?: "de" | "en";
  theme?: "dark" | "light";
  /** Signed in as this address, past the sign-in screens. Without one the phone is fresh from the shop. */
  as?: string;
  /** The name an account gets when it is new. */
  name?: string;
  size?: { width: number; height: number };
  timeZone?: string;
}

export interface ClubOptions {
  /** The backend is full of the demo accounts' tennis; otherwise it is empty. */
  demo?: boolean;
}

/** A backend of its own and a browser, in which each phone is one device with its own storage. */
export class Club {
  backend!: Backend;
  browser!: Browser;
  readonly phones: Phone[] = [];

  async open({ demo = false }: ClubOptions = {}): Promise<void> {
    const { CHROMIUM, LOBBIT_WEB } = process.env;
    if (!CHROMIUM || !LOBBIT_WEB) throw new Error("Run the browser tests with: npm run test:e2e");
    this.backend = await startBackend({ staticDir: LOBBIT_WEB, demo });
    this.browser = await chromium.launch({
      executablePath: CHROMIUM,
      args: ["--disable-background-networking", "--disable-component-update", "--disable-sync"],
    });
  }

  async phone(options: PhoneOptions = {}): Promise<Phone> {
    const { language = "de", theme = "dark", size = PHONE, timeZone = "Europe/Vienna" } = options;
    const context = await this.browser.newContext({
      viewport: size,
      hasTouch: true,
      isMobile: true,
      deviceScaleFactor: 2,
      locale: language === "de" ? "de-AT" : "en-GB",
      timezoneId: timeZone,
      colorScheme: theme,
    });
    await remember(context, { "lb.thema": theme });
    if (options.as) {
      const session = await this.signIn(options.as, options.name);
      await remember(context, { "lb.onboarded": "1", "lb.profileSetupDone": "1", ...session });
    }
    const phone = await Phone.switchOn(context, this.backend);
    this.phones.push(phone);
    return phone;
  }

  /** What a device keeps of a sign-in, made without the screens. */
  private async signIn(email: string, name?: string): Promise<Record<string, string>> {
    const kept = new Map<string, string>();
    const client = createClient(this.backend.url, "lobbit-local", {
      auth: {
        autoRefreshToken: false,
        storageKey: "lb.session",
        storage: {
          getItem: (key) => kept.get(key) ?? null,
          setItem: (key, value) => void kept.set(key, value),
          removeItem: (key) => void kept.delete(key),
        },
      },
      realtime: { transport: class {} as unknown as typeof WebSocket },
    });
    await client.auth.signInWithOtp({ email });
    const { error } = await client.auth.verifyOtp({
      email,
      token: this.backend.codes.get(email) ?? "",
      type: "email",
    });
    if (error) throw error;
    if (name) {
      const { data } = await client.auth.updateUser({ data: { display_name: name } });
      await client.from("profiles").update({ display_name: name }).eq("id", data.user?.id);
    }
    return Object.fromEntries(kept);
  }

  /** Types the code that was sent to this address, once the app asks for it. */
  async enterCode({ page }: Phone, email: string): Promise<void> {
    const field = page.getByRole("textbox", { name: "Login-Code" });
    await field.waitFor();
    await field.fill(this.backend.codes.get(email) ?? "");
  }

  async close(): Promise<void> {
    await this.browser?.close();
    await this.backend?.close();
  }
}

/** Puts values on the device before its first start; what the app changes later stays. */
async function remember(context: BrowserContext, values: Record<string, string>): Promise<void> {
  await context.addInitScript((entries) => {
    for (const [key, value] of Object.entries(entries)) {
      const mark = `e2e.${key}`;
      if (localStorage.getItem(mark)) continue;
      localStorage.setItem(mark, "1");
      localStorage.setItem(key, value);
    }
  }, values);
}

const FAILED_REQUEST = /^(Failed to load resource|AbortError: offline)/;

export class Phone {
  /** Everything the app complained about in the console. A journey ends with none. */
  readonly complaints: string[] = [];
  private offline = false;

  private constructor(
    readonly page: Page,
    private readonly network: CDPSession,
    private readonly address: string,
  ) {}

  static async switchOn(context: BrowserContext, backend: Backend): Promise<Phone> {
    const page = await context.newPage();
    const phone = new Phone(page, await context.newCDPSession(page), backend.url);
    page.on("pageerror", (error) => phone.complaints.push(String(error)));
    page.on("console", (message) => {
      // A failed request is a remark of the browser's and the client's; what the app makes of it is on the screen.
      if (message.type() !== "error" || FAILED_REQUEST.test(message.text())) return;
      phone.complaints.push(message.text());
    });
    // A new document believes itself online.
    page.on("framenavigated", () => {
      if (phone.offline) phone.setOffline(true).catch(() => undefined);
    });
    await page.route(/\/(rest|auth|storage|functions)\/v1\//, (route) =>
      phone.offline ? route.abort("internetdisconnected") : route.fallback(),
    );
    return phone;
  }

  /** Opens the app at an address, as a cold start does. */
  async open(path = "/"): Promise<void> {
    await this.page.goto(this.address + path);
  }

  /** Puts the app into the background and comes back to it, as a look at another app does. */
  async wake(): Promise<void> {
    await this.page.evaluate(() => {
      for (const state of ["hidden", "visible"]) {
        Object.defineProperty(document, "visibilityState", { configurable: true, get: () => state });
        document.dispatchEvent(new Event("visibilitychange"));
      }
    });
  }

  /** Cuts the line to the backend. The app's own files stay, as they do on a phone. */
  async goOffline(): Promise<void> {
    await this.setOffline(true);
  }

  async goOnline(): Promise<void> {
    await this.setOffline(false);
  }

  private async setOffline(offline: boolean): Promise<void> {
    // Requests never fail while the page believes itself online.
    this.offline &&= offline;
    await this.network.send("Network.enable");
    await this.network.send("Network.overrideNetworkState", {
      offline,
      latency: 0,
      downloadThroughput: -1,
      uploadThroughput: -1,
    });
    this.offline = offline;
  }

  /** Presses what carries this text or label. */
  async tap(name: string | RegExp): Promise<void> {
    await this.page.getByRole("button", { name }).first().click();
  }

  /** A blank stands for any, as in a string: many of those on the screen don't break. */
  async sees(text: string | RegExp): Promise<void> {
    const shown =
      typeof text === "string" ? text : new RegExp(text.source.replaceAll(" ", "\\s"), text.flags);
    await this.page.getByText(shown).first().waitFor({ state: "visible" });
  }

  /** Where the phone is and what it offers, as a screen reader would read it. */
  async describe(): Promise<string> {
    const screen = await this.page.locator("body").ariaSnapshot({ timeout: 5000 }).catch(String);
    return `${this.page.url()}\n${screen}`;
  }

  async switchOff(): Promise<void> {
    await this.page.context().close();
  }
}
