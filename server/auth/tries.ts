const WINDOW_MS = 60 * 60 * 1000;
const MAX_TRIES = 30;

/** Counts how often somebody tries at a secret, whether it is a new one or the same. */
export class Tries {
  private counts = new Map<string, number>();
  private since = Date.now();

  /** False when this hour's tries are used up. */
  take(key: string): boolean {
    if (Date.now() - this.since > WINDOW_MS) {
      this.counts = new Map();
      this.since = Date.now();
    }
    const count = (this.counts.get(key) ?? 0) + 1;
    this.counts.set(key, count);
    return count <= MAX_TRIES;
  }
}
