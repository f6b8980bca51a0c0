/** Joins a component's classes with its caller's, which win: on a phone, the later class does. */
export function mergeClasses(own: string, callers?: string): string {
  return callers ? `${own} ${callers}` : own;
}
