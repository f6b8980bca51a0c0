export const authReturnUrl = (): string => "lobbit://auth-callback";
export const LATE_ANSWER_MS = 5_000;

let visit: (url: string) => Promise<string | null> = async () => null;

/** Tests sign in, or close the browser, in the person's place. */
export function useBrowser(by: (url: string) => Promise<string | null>): void {
  visit = by;
}

export const openSignInPage = (url: string): Promise<string | null> => visit(url);
export const handBackSignIn = (): void => undefined;
