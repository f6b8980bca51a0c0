/**
 * Sets the page's theme-color meta tag; without one nothing happens.
 */
export function colourBrowserBar(colour: string): void {
  document.querySelector('meta[name="theme-color"]')?.setAttribute("content", colour);
}
