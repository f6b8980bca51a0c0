/** What happens, in the order of its days. What happens may bring about more, on the same day or later. */
export class Timeline {
  private readonly events: { day: string; run: () => void }[] = [];

  add(day: string, run: () => void): void {
    const next = this.events.findLastIndex((event) => event.day <= day) + 1;
    this.events.splice(next, 0, { day, run });
  }

  run(): void {
    for (let event = this.events.shift(); event; event = this.events.shift()) event.run();
  }
}
