const BEFORE = /^(von|van|vom|zu|zum|zur|de|del|della|der|den|di|da|dos|du|la|le|ten|ter)$/i;
const AFTER = /^((jun|sen|jr|sr)\.?|junior|senior|I{2,3}|IV|\d+)$/i;

/** A person's last name with all that belongs to it: "Gruber", "von der Weiden", "Huber jun.". */
export function surname(name: string): string {
  const words = name.trim().split(/\s+/);
  let first = words.length - 1;
  while (first > 0 && AFTER.test(words[first]!)) first -= 1;
  while (first > 1 && BEFORE.test(words[first - 1]!)) first -= 1;
  return words.slice(first).join(" ");
}
