import { foldName } from "@/backend/fold-name";
import type { Translate } from "@/i18n/translate";
import { confirm } from "@/platform/dialogs";
import { istSelbePerson } from "@/store/local-matches";
import { listMatches } from "@/store/matches";
import { deletePerson } from "@/store/people";
import type { MatchRow } from "@/store/types";
import { discardMatch } from "@/sync/discard";

/** The matches that go with a person; those in progress stay. A name without letters says nothing about who played. */
export async function matchesToDelete(name: string): Promise<MatchRow[]> {
  const folded = foldName(name);
  if (!folded) return [];
  return (await listMatches()).filter(
    ({ status, players }) =>
      status !== "live" && players.some(({ display_name }) => istSelbePerson(display_name, folded)),
  );
}

export async function deleteWithMatches(name: string, matches: readonly MatchRow[]): Promise<void> {
  for (const match of matches) await discardMatch(match);
  await deletePerson(name);
}

/** Asks, then deletes a person with all their ended matches. False when the user thinks better of it. */
export async function confirmDeletePlayer(name: string, t: Translate): Promise<boolean> {
  const matches = await matchesToDelete(name);
  const isSure = await confirm({
    title: t("player.deleteTitle", { name }),
    message: t("player.deleteBody", { count: matches.length }),
    yes: t("common.delete"),
    no: t("common.cancel"),
    destructive: true,
  });
  if (isSure) await deleteWithMatches(name, matches);
  return isSure;
}
