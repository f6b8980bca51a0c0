/** Whose competitions a player takes part in. */
export type Geschlecht = "herren" | "damen";

/** The federation writes "male", "M", "weiblich", "F" and more. */
export function geschlechtAusVerband(sex: string | null | undefined): Geschlecht | null {
  const letter = sex?.trim().charAt(0).toLowerCase();
  if (letter === "m") return "herren";
  return letter === "f" || letter === "w" ? "damen" : null;
}
