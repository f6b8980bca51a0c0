/** Asks the browser not to clear what the app has stored when it needs room. */
export function keepStorage(): void {
  navigator.storage?.persist?.().catch(() => undefined);
}
