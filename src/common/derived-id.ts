/** An id that follows from two others, so that every device gives the same one to the same thing. */
export function derivedId(id: string, from: string): string {
  // One digit further on, because an id taken with itself would give zeros.
  const digitOf = (at: number) => Number.parseInt(from[(at + 1) % from.length] ?? "", 16);
  return id.replace(/[\da-f]/g, (digit, at: number) =>
    (Number.parseInt(digit, 16) ^ digitOf(at)).toString(16),
  );
}
