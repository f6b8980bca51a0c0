export type PersonNameField = string | { firstname?: string | null; lastname?: string | null };

/** The federation writes a name as text, as a record of first and last name, or as that record in JSON. */
export function personName(value: PersonNameField | null | undefined): string | null {
  if (value == null) return null;
  if (typeof value !== "string") return joined(value);
  const text = value.trim();
  return text.startsWith("{") ? joined(parsed(text)) : text || null;
}

function parsed(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return null;
  }
}

function joined(record: unknown): string | null {
  const { firstname, lastname } = (record ?? {}) as Record<string, unknown>;
  const parts = [firstname, lastname].filter((part) => typeof part === "string");
  return parts.join(" ").trim() || null;
}
