/*
 * Drives one sheet through two stages: the choice between reporting and blocking, then the reasons
 * for a report. A caller passes a target to `openModeration` and renders the returned element;
 * target, stage and visibility are state of the hook. Reporting and blocking share one `run`, and
 * the closing message appears just when that gives a truthy answer.
 */
import { type ReactElement, useState } from "react";
import { useT } from "@/i18n/provider";
import { useOneAction } from "@/loading/use-one-action";
import { confirm, tell } from "@/platform/dialogs";
import { Sheet, type SheetAction } from "@/ui/kit/sheet";
import { blockUser } from "./blocks";
import { removeAuthor } from "./posts/changes";
import { reportContent } from "./posts/reactions";
import { useAccountRequired } from "./use-account-required";

/** A post or a comment that somebody takes offence at. */
export interface ModerationTarget {
  postId?: string;
  commentId?: string;
  authorId: string;
  authorName: string;
}

const REASONS = [
  { reason: "spam", label: "mod.reasonSpam" },
  { reason: "offensive", label: "mod.reasonOffensive" },
  { reason: "harassment", label: "mod.reasonHarassment" },
  { reason: "other", label: "mod.reasonOther" },
] as const;

export interface Moderation {
  openModeration: (target: ModerationTarget) => void;
  /** Stands once on the screen. */
  sheets: ReactElement;
}

/** Lets people report what others write, and block them. Posts of blocked people leave all screens by themselves. */
export function useModeration(onBlocked?: (target: ModerationTarget) => void): Moderation {
  const t = useT();
  const hasAccount = useAccountRequired();
  const { run } = useOneAction();
  // What the sheet shows stays while it slides away.
  const [target, setTarget] = useState<ModerationTarget | null>(null);
  // Picks both the title and the list of actions, so the two stages can't get out of step.
  const [isReport, setReport] = useState(false);
  const [open, setOpen] = useState(false);

  const report = async ({ authorId, postId, commentId }: ModerationTarget, reason: string) => {
    const content = { postId, commentId, reportedProfileId: authorId, reason };
    if (!(await run("report", () => reportContent(content)))) return;
    await tell(t("mod.reported"), undefined, t("common.close"));
  };
  const block = async (wanted: ModerationTarget) => {
    const name = wanted.authorName;
    const agreed = await confirm({
      title: t("mod.block"),
      message: t("mod.blockConfirm", { name }),
      yes: t("mod.block"),
      no: t("common.cancel"),
      destructive: true,
    });
    // A refusal or an unsuccessful block ends here, so the author's posts stay and `onBlocked`
    // isn't called.
    if (!agreed || !(await run("block", () => blockUser(wanted.authorId)))) return;
    removeAuthor(wanted.authorId);
    onBlocked?.(wanted);
    await tell(t("mod.blocked", { name }), undefined, t("common.close"));
  };

  const actions = (chosen: ModerationTarget): SheetAction[] => [
    {
      icon: "flag-outline",
      label: t(chosen.commentId ? "mod.reportComment" : "mod.reportPost"),
      // Sends nothing yet; it turns the same sheet to the reasons. Opening it again matters if the
      // sheet has called `onClose` for this press beforehand.
      onPress: () => {
        setReport(true);
        setOpen(true);
      },
    },
    {
      icon: "account-cancel-outline",
      label: t("mod.block"),
      destructive: true,
      onPress: () => void block(chosen),
    },
  ];
  const reasons = (chosen: ModerationTarget): SheetAction[] =>
    REASONS.map(({ reason, label }) => ({
      icon: "flag-outline",
      label: t(label),
      onPress: () => void report(chosen, reason),
    }));

  return {
    openModeration: (chosen) => {
      // Without an account the check itself tells the user, and the sheet stays as it was.
      if (!hasAccount()) return;
      setTarget(chosen);
      // The last target may have ended at the reasons; a new one has to start at the actions.
      setReport(false);
      setOpen(true);
    },
    sheets: (
      <Sheet
        open={open}
        onClose={() => setOpen(false)}
        title={t(isReport ? "mod.reportTitle" : "mod.actions")}
        actions={target ? (isReport ? reasons : actions)(target) : []}
      />
    ),
  };
}
