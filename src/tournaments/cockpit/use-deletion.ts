/*
 * Deletes in a fixed order: ask, leave the sharing, discard, report to the caller; a refusal or a
 * failed leaving stops before anything is discarded.
 */
import { useT } from "@/i18n/provider";
import { useOneAction } from "@/loading/use-one-action";
import { confirm, tell } from "@/platform/dialogs";
import type { Tournament } from "@/store/tournament";
import { discardTournament } from "@/sync/discard";
import { leaveShared } from "@/sync/shared-tournaments/sharing";

/** Asks and deletes a tournament. One that is shared has to be left first, so that it does not come back. */
export function useDeletion(onDeleted: () => void): (tournament: Tournament) => Promise<void> {
  const t = useT();
  const { run } = useOneAction();
  return async (tournament) => {
    const role = tournament.shared?.role;
    const texts = {
      owner: ["shared.deleteOwnerBody", "shared.endAndDelete"],
      member: ["shared.deleteMemberBody", "shared.leaveAndDelete"],
      alone: ["tournament.deleteBody", "common.delete"],
    } as const;
    // Without a role the tournament is not shared and takes the "alone" texts; each pair holds the
    // message, then the confirming button.
    const [message, yes] = texts[role ?? "alone"];
    const isWanted = await confirm({
      title: t("tournament.deleteTitle"),
      message: t(message),
      yes: t(yes),
      no: t("common.cancel"),
      destructive: true,
    });
    if (!isWanted) return;
    await run("delete", async () => {
      // This also runs for a tournament that is not shared, so `leaveShared` has to answer "ok"
      // there too, or nothing could be deleted.
      if ((await leaveShared(tournament)) !== "ok") {
        await tell(t("shared.leaveFailed"), undefined, t("common.close"));
        return;
      }
      await discardTournament(tournament.id);
      onDeleted();
    });
  };
}
