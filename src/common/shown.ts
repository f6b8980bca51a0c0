import { Listeners } from "./listeners";

/** Something that screens show and that lives apart from them: `useSyncExternalStore` reads it. */
export class Shown<View> {
  private readonly listeners = new Listeners();

  constructor(private view: View) {}

  readonly current = (): View => this.view;

  readonly subscribe = this.listeners.subscribe;

  protected set(view: View): void {
    this.view = view;
    this.listeners.tell();
  }

  protected show(change: Partial<View>): void {
    this.set({ ...this.view, ...change });
  }
}

/** A single value that anybody may change. */
export class ShownValue<Value> extends Shown<Value> {
  override set(value: Value): void {
    super.set(value);
  }
}
