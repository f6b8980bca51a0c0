/** Those who want to hear of something. */
export class Listeners<News = void> {
  private readonly all = new Set<(news: News) => void>();

  /** Calls `listener` with all news until the returned function is called. */
  readonly subscribe = (listener: (news: News) => void): (() => void) => {
    this.all.add(listener);
    return () => void this.all.delete(listener);
  };

  tell(news: News): void {
    for (const listener of [...this.all]) listener(news);
  }
}
