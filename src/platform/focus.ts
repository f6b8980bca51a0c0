// A phone's screen reader finds its way by itself.

export const holdFocus = (): (() => void) => () => undefined;
export const moveFocusInto =
  (_layer: unknown): (() => void) =>
  () =>
    undefined;
