/** Everybody meets everybody: the pairs of each round. With an odd number one is free each time. */
export function roundRobin<Entrant>(entrants: readonly Entrant[]): [home: Entrant, guest: Entrant][][] {
  const free = entrants.length % 2 ? [null] : [];
  const [first, ...others] = [...entrants, ...free] as [Entrant, ...(Entrant | null)[]];
  return others.map((_, round) => {
    const turned = [first, ...others.slice(round), ...others.slice(0, round)];
    return turned.slice(0, turned.length / 2).flatMap((entrant, i) => {
      const opponent = turned[turned.length - 1 - i] ?? null;
      if (entrant === null || opponent === null) return [];
      return [(round + i) % 2 ? [opponent, entrant] : [entrant, opponent]] as [[Entrant, Entrant]];
    });
  });
}
