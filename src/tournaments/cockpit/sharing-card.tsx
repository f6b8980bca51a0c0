/*
 * Lets the user share a tournament and, once it is shared, shows the members and the way out. An
 * unshared tournament has just the invite button, and only for signed-in users; on the card of a
 * shared one the owner can invite or end it, and a member can leave. Both buttons go through one
 * `useOneAction`, so `busy` locks them while either action runs. A fetched code goes into `code`,
 * which opens the sheet.
 */
import { useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { useT } from "@/i18n/provider";
import { shareOrCopy } from "@/loading/share-or-copy";
import { useOneAction } from "@/loading/use-one-action";
import { confirm, tell } from "@/platform/dialogs";
import type { Tournament } from "@/store/tournament";
import type { SharedMember } from "@/sync/shared-tournaments/shared-cache";
import { leaveShared, rotateInvite, shareTournament } from "@/sync/shared-tournaments/sharing";
import { OHNE_WERT } from "@/ui/display";
import { Button } from "@/ui/kit/button";
import { Chip } from "@/ui/kit/chip";
import { Sheet } from "@/ui/kit/sheet";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { InviteCode } from "@/ui/view-kit/invite-code";

export interface SharingCardProps {
  tournament: Tournament;
  members: readonly SharedMember[];
  isSignedIn: boolean;
  /** The tournament is shared now. */
  onShared: () => void;
}

/** Who plays the tournament together, and the way to invite, to end it or to leave. */
export function SharingCard({ tournament, members, isSignedIn, onShared }: SharingCardProps) {
  const t = useT();
  const { busy, run } = useOneAction();
  // Null keeps the sheet closed, and closing it sets null again.
  const [code, setCode] = useState<string | null>(null);
  const { shared } = tournament;
  const isOwner = shared?.role === "owner";

  // Throws when no tournament comes back, so that `run` meets a failure and nothing below happens.
  // `onShared` is called before the code is asked for, because sharing has succeeded even if that
  // fails. `rotateInvite` gets `next`, as the `tournament` of this render is still the unshared
  // one.
  const startSharing = async () => {
    const next = await shareTournament(tournament);
    if (!next) throw new Error();
    onShared();
    // Without a code the tournament is shared all the same, and the owner's button asks for another one.
    setCode(await rotateInvite(next).catch(() => null));
  };
  // Here the code is the whole purpose, so unlike in `startSharing` a rejection is not caught but
  // passed on to `run`.
  const showNewCode = async () => {
    const next = await rotateInvite(tournament);
    if (!next) throw new Error();
    setCode(next);
  };
  const confirmLeave = async () => {
    const isWanted = await confirm({
      title: t(isOwner ? "shared.endTitle" : "shared.leaveTitle"),
      message: t(isOwner ? "shared.endBody" : "shared.leaveBody"),
      yes: t(isOwner ? "shared.endBtn" : "shared.leaveBtn"),
      no: t("common.cancel"),
      destructive: true,
    });
    if (!isWanted) return;
    // The question is asked before `run`, so the buttons get busy only after a yes. A rejected
    // call becomes "failed" and ends in the same message as any other outcome than "ok".
    await run("leave", async () => {
      const outcome = await leaveShared(tournament).catch(() => "failed");
      if (outcome !== "ok") await tell(t("shared.leaveFailed"), undefined, t("common.close"));
    });
  };

  // One element for two places: on the card for the owner, and alone while the tournament is not
  // shared. `shared` picks the action.
  const invite = (
    <Button
      icon="account-plus-outline"
      label={t("shared.shareBtn")}
      loading={busy === "invite"}
      disabled={busy !== null}
      onPress={() => void run("invite", shared ? showNewCode : startSharing)}
    />
  );
  return (
    <>
      {shared ? (
        <Card className="gap-3">
          <View className="flex-row items-center justify-between gap-3">
            <Txt variant="title" className="shrink">
              {t("shared.title")}
            </Txt>
            <Chip label={t(isOwner ? "shared.roleOwner" : "shared.roleMember")} />
          </View>
          {members.length > 0 ? (
            <Txt variant="caption" numberOfLines={2}>
              {dotted(...members.map(({ display_name }) => display_name || OHNE_WERT))}
            </Txt>
          ) : null}
          {isOwner ? invite : null}
          <Button
            variant="outline"
            label={t(isOwner ? "shared.endBtn" : "shared.leaveBtn")}
            loading={busy === "leave"}
            disabled={busy !== null}
            onPress={() => void confirmLeave()}
          />
        </Card>
      ) : isSignedIn ? (
        invite
      ) : null}
      <CodeSheet code={code} onClose={() => setCode(null)} />
    </>
  );
}

function CodeSheet({ code, onClose }: { code: string | null; onClose: () => void }) {
  const t = useT();
  // The sheet stays in the tree with a null code, so the button checks for one before sharing.
  const shareInvite = async () => {
    if (code) await shareOrCopy(t("shared.codeBody", { code }), t);
  };
  return (
    <Sheet open={code !== null} onClose={onClose} title={t("shared.codeTitle")}>
      <View className="gap-3">
        {code ? <InviteCode code={code} /> : null}
        <Button icon="share-variant" label={t("shared.shareCode")} onPress={() => void shareInvite()} />
        <Txt variant="caption">{t("shared.codeHint")}</Txt>
      </View>
    </Sheet>
  );
}
