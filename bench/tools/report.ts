export const median = (values: number[]): number => values.toSorted((a, b) => a - b)[values.length >> 1] ?? 0;

/** Prints how long something took. Of several rounds the middle one counts. */
export function report(what: string, rounds: number | number[], note = ""): void {
  const ms = typeof rounds === "number" ? rounds : median(rounds);
  console.log(`${what.padEnd(64)} ${ms.toFixed(ms < 10 ? 2 : 0).padStart(6)} ms  ${note}`.trimEnd());
}
