/** Something that a screen shows and that lives apart from it: `useSyncExternalStore` reads it. */
export class Shown<View extends object> {
  private readonly listeners = new Set<() => void>();

  constructor(private view: View) {}

  readonly current = (): View => this.view;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  protected show(change: Partial<View>): void {
    this.view = { ...this.view, ...change };
    for (const listener of this.listeners) listener();
  }
}
