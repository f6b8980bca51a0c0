/** Everybody meets everybody: the pairs of each round. */
export function roundRobin<Entrant>(entrants: readonly Entrant[]): [home: Entrant, guest: Entrant][][] {
  const [first, ...others] = entrants as [Entrant, ...Entrant[]];
  return others.map((_, round) => {
    const turned = [first, ...others.slice(round), ...others.slice(0, round)];
    return turned.slice(0, turned.length / 2).map((entrant, i) => {
      const opponent = turned[turned.length - 1 - i] as Entrant;
      return (round + i) % 2 ? [opponent, entrant] : [entrant, opponent];
    });
  });
}
