/*
 * Puts the state of `useDiscardGuard` on the screen as a question with two answers. Closing the
 * question counts as keeping, just like the second button, so `discard` runs from the danger
 * button alone. The guard gets `hasChanges` anew with each render.
 */
import { useT } from "@/i18n/provider";
import { useDiscardGuard } from "@/loading/use-discard-guard";
import { GlassSkin } from "../glass/glass-skin";
import { Button } from "../kit/button";
import { Question } from "../kit/question";

/** Asks before a screen is left with changes that would be lost. */
export function DiscardQuestion({ hasChanges }: { hasChanges: boolean }) {
  const t = useT();
  const { asking, keep, discard } = useDiscardGuard(hasChanges);
  return (
    <GlassSkin>
      <Question
        open={asking}
        onClose={keep}
        title={t("profile.discardTitle")}
        body={t("profile.discardBody")}
      >
        <Button variant="danger" label={t("profile.discardConfirm")} onPress={discard} />
        <Button variant="dark" label={t("profile.discardKeep")} onPress={keep} />
      </Question>
    </GlassSkin>
  );
}
