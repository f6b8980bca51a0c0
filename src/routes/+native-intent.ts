interface SystemPath {
  path: string;
  initial: boolean;
}

/** A sign-in's return link is no address of the app: the session takes it, and the router leaves it alone. */
export function redirectSystemPath({ path, initial }: SystemPath): string | null {
  if (!path.startsWith("lobbit://auth-callback")) return path;
  return initial ? "/" : null;
}
