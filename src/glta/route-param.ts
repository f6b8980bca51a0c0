/** One value of a route's parameter; blank is none. */
export function einParam(value: string | readonly string[] | null | undefined): string | null {
  const one = typeof value === "string" ? value : value?.[0];
  return one?.trim() ? one : null;
}
