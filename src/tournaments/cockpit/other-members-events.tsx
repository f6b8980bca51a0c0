/*
 * Shows a card with the played and won matches for each personal event of a shared tournament that
 * is not the user's own, all of it read from the cache.
 */
import { dotted } from "@/common/dotted";
import { useT } from "@/i18n/provider";
import type { SharedTournamentCache } from "@/sync/shared-tournaments/shared-cache";
import { OHNE_WERT } from "@/ui/display";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";

/** How the other members of a shared tournament do in the events that they play alone. */
export function OtherMembersEvents({ cache, myId }: { cache: SharedTournamentCache; myId: string | null }) {
  const t = useT();
  const { structure, rows, members } = cache;
  // The default stands in for a missing scope, so an event without one counts as personal.
  const others = structure.events.filter(
    ({ scope = "personal", participant_profile_id: player }) => scope === "personal" && player !== myId,
  );
  return others.map(({ id, label, participant_profile_id: player }) => {
    // META rows are no matches: RR1 won, RR2 lost and a META row give 2 played and 1 won.
    const played = rows.filter(({ event_id, round }) => event_id === id && round !== "META");
    // `||` also catches an empty name, not only a member who is not in the list.
    const name = members.find(({ profile_id }) => profile_id === player)?.display_name || OHNE_WERT;
    const figures = { played: played.length, won: played.filter(({ won }) => won).length };
    return (
      <Card key={id} className="gap-1.5">
        <Txt variant="title">{t("shared.foreignEvent", { name })}</Txt>
        <Txt variant="caption">{dotted(label, t("tournament.playedWon", figures))}</Txt>
      </Card>
    );
  });
}
