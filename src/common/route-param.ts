export type RouteParam = string | readonly string[] | null | undefined;

/** One value of a route's parameter, which a link may give twice; blank is none. */
export function einParam(value: RouteParam): string | null {
  const one = typeof value === "string" ? value : value?.[0];
  return one?.trim() ? one : null;
}

/** The same without blanks around it; an empty text when there is none. */
export const textParam = (value: RouteParam): string => einParam(value)?.trim() ?? "";
