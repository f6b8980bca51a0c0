/** Colours the browser's own bar; a phone has none. */
export const colourBrowserBar = (_colour: string): void => undefined;
