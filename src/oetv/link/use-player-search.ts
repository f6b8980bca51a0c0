import { useState } from "react";
import { type OetvPlayerSearchResult, searchOetvPlayers } from "@/federation/oetv/player-service";
import { useAction } from "@/loading/use-action";

/** The shortest name that the federation can look for. */
const MIN_LETTERS = 2;

export interface PlayerSearch {
  names: { lastname: string; firstname: string };
  setNames: (change: Partial<PlayerSearch["names"]>) => void;
  /** Null before the first search. */
  result: OetvPlayerSearchResult | null;
  busy: boolean;
  /** Enough is typed to look for. */
  isReady: boolean;
  search: () => void;
}

/** Finds players of the federation by the names that were typed. */
export function usePlayerSearch(): PlayerSearch {
  const [names, setNames] = useState({ lastname: "", firstname: "" });
  const [result, setResult] = useState<OetvPlayerSearchResult | null>(null);
  const { busy, run } = useAction();
  const isReady = Object.values(names).some((name) => name.trim().length >= MIN_LETTERS);

  return {
    names,
    setNames: (change) => setNames((before) => ({ ...before, ...change })),
    result,
    busy,
    isReady,
    search: () => {
      if (isReady) void run(async () => setResult(await searchOetvPlayers(names.lastname, names.firstname)));
    },
  };
}
