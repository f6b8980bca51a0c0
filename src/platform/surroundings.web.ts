/**
 * Passes the ground colour to the page's theme-color tag, if it has one.
 */
export function colourSurroundings(ground: string, _isLight: boolean): void {
  document.querySelector('meta[name="theme-color"]')?.setAttribute("content", ground);
}
