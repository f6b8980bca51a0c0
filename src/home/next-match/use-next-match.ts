import { useCallback, useState } from "react";
import { mitWertInWelt, type WorldStore, wertInWelt } from "@/recording/fixtures/match-origins";
import type { FixtureSuggestion } from "@/recording/fixtures/suggestions";
import { useAppWorld } from "@/shell/app-world";
import { useFocusReload } from "@/shell/focus-reload";
import type { AppWorld } from "@/shell/types";
import { ladeAusblick, type NextMatchSummary, NICHTS_GEPLANT, type Outlook } from "./load-next-match";

export interface NextMatchState {
  /** Undefined until known. */
  naechstes: NextMatchSummary | null | undefined;
  vorschlaege: readonly FixtureSuggestion[];
}

/** The user's next match in one world, and what to record next. On a bad connection the last answer stays. */
export function useNaechstesMatch(world: AppWorld): NextMatchState {
  const { available, ready } = useAppWorld();
  const linked = available[world];
  const [known, setKnown] = useState<WorldStore<Outlook>>({});

  const laden = useCallback(async () => {
    if (!ready) return;
    const answer = linked ? await ladeAusblick[world]().catch(() => null) : NICHTS_GEPLANT;
    setKnown((before) => mitWertInWelt(before, world, answer ?? wertInWelt(before, world) ?? NICHTS_GEPLANT));
  }, [ready, linked, world]);
  useFocusReload(laden);

  const { naechstes, vorschlaege = NICHTS_GEPLANT.vorschlaege } = wertInWelt(known, world) ?? {};
  return { naechstes, vorschlaege };
}
