/*
 * Gathers what the page of one tournament shows, in two loads that are started separately: the
 * tournament with its competitions, and the entry lists with the user's own standing, link and
 * matches. The first is rejected as a whole when either part fails, while the second puts null or
 * an empty list in place of a part that fails. From the entries and matches the hook also works
 * out, on each render, which entered players the user has already met.
 */
import { foldName } from "@/backend/fold-name";
import { type CompetitionEntries, entryName, listTournamentEntries } from "@/federation/oetv/entries";
import { headToHead } from "@/federation/oetv/head-to-head";
import { getMyOetvLink, getOetvStanding, listOetvMatches } from "@/federation/oetv/mirror";
import type { OetvMatchRow } from "@/federation/types";
import { useBackOnline } from "@/loading/use-back-online";
import { useLoad } from "@/loading/use-load";
import { listOetvCompetitions } from "../calendar/tournaments";
import { loadTournament } from "./known-tournament";

async function loadHead(id: string) {
  const [tour, bewerbe] = await Promise.all([loadTournament(id), listOetvCompetitions(id)]);
  return { tour, bewerbe };
}

/** Everything else on the page does without what cannot be read; an unread entry list is null. */
async function loadEntries(id: string) {
  // Each promise gets its own catch, because a single rejection would make Promise.all drop the
  // other three results.
  const orElse = <T, E>(loading: Promise<T>, instead: E): Promise<T | E> => loading.catch(() => instead);
  const [blocks, standing, link, matches] = await Promise.all([
    orElse(listTournamentEntries(id), null),
    orElse(getOetvStanding(), null),
    orElse(getMyOetvLink(), null),
    orElse(listOetvMatches(), [] as OetvMatchRow[]),
  ]);
  return { blocks, standing, link, matches };
}

export interface MetBefore {
  wins: number;
  losses: number;
}

/** The user's singles against the entered players, by name. */
function playedBefore(
  blocks: readonly CompetitionEntries[],
  matches: readonly OetvMatchRow[],
): Map<string, MetBefore> {
  const known = new Map<string, MetBefore>();
  // Ids and folded names share one set, so an entry is recognised by either, and headToHead runs
  // only for players found in it.
  const opponents = new Set(matches.flatMap((row) => [row.opponent_id, foldName(row.opponent_name)]));
  for (const entry of blocks.flatMap(({ entries }) => entries)) {
    const name = entryName(entry);
    // A name entered in several competitions keeps the first result that was found.
    if (known.has(name)) continue;
    if (!opponents.has(entry.player_id) && !opponents.has(foldName(name))) continue;
    const { wins, losses } = headToHead(matches, name, entry.player_id);
    // Without a win or a loss nothing is stored, so whoever is in the map has at least one.
    if (wins + losses > 0) known.set(name, { wins, losses });
  }
  return known;
}

/**
 * One shared array, so that the blocks keep their identity between renders while there are none.
 */
const NO_BLOCKS: CompetitionEntries[] = [];

/** One ÖTV tournament: first what it is, then who plays and how the user stands to them. */
export function useTournament(id: string) {
  const head = useLoad(id || null, () => loadHead(id), "once");
  const entered = useLoad(id || null, () => loadEntries(id), "once");
  const data = entered.data ?? null;
  const blocks = data?.blocks ?? NO_BLOCKS;

  const reload = () => {
    void head.reload();
    void entered.reload();
  };
  const entriesLoading = !data && entered.loading;
  // Also true when the load came through but its entry list is null.
  const entriesFailed = !entriesLoading && !data?.blocks;
  // loadEntries swallows the error of an unread list, so that the load itself does not count as
  // failed; just this case is handed on here.
  useBackOnline(entriesFailed && !entered.failed, entered.reload);

  return {
    loading: !head.data && head.loading,
    failed: head.failed,
    tour: head.data?.tour ?? null,
    bewerbe: head.data?.bewerbe ?? [],
    entriesLoading,
    entriesFailed,
    blocks,
    meinePlayerId: data?.link?.nu_intern_nr ?? null,
    ich: {
      itn: data?.standing?.itn ?? null,
      sex: data?.link?.sex ?? null,
      birthDate: data?.link?.birthdate ?? null,
    },
    known: playedBefore(blocks, data?.matches ?? []),
    reload,
  };
}

export type TournamentPage = ReturnType<typeof useTournament>;
