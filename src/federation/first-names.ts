type Name = string | null | undefined;

/** The first name; a pair keeps both of its names. */
export function vorname(name: Name): string {
  const full = name?.trim() ?? "";
  return full.includes(" / ") ? full : (full.split(" ")[0] ?? "");
}

/** A pair by its first names, for places that its full ones don't fit; a single player as given. */
export function pairByFirstNames(name: string): string {
  const players = name.split(" / ");
  return players.length > 1 ? players.map(vorname).join(" / ") : name;
}

/** Two players by their first names, or by their full names where those would be the same. */
export function duellNamen(own: Name, opponent: Name): { ich: string; gegner: string } {
  const [ich, gegner] = [vorname(own), vorname(opponent)];
  if (ich && gegner && ich.toLowerCase() !== gegner.toLowerCase()) return { ich, gegner };
  return { ich: own?.trim() ?? "", gegner: opponent?.trim() ?? "" };
}
