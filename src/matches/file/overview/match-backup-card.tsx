/*
 * Shows whether a match is stored in the account and offers a button where the user can act. The
 * flags are first reduced to one state with icon, title, hint and perhaps a button, and the
 * colours then follow from that state and the flags together. The card keeps nothing itself: a
 * press only calls back, and the next props bring the new state.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import type { MatchRow } from "@/store/types";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { Button } from "@/ui/kit/button";
import { Icon, type IconName } from "@/ui/kit/icon";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { useThema } from "@/ui/theme/theme";
import { colors } from "@/ui/theme/tokens";

export interface MatchBackupCardProps {
  match: Pick<MatchRow, "synced">;
  isGuest: boolean;
  /** A backup is under way. */
  finalizing: boolean;
  /** The last one did not succeed. */
  failed: boolean;
  onRetry: () => void;
}

interface BackupState {
  icon: IconName;
  title: TextKey;
  hint: TextKey;
  /** Without one there is nothing to do. */
  button?: TextKey;
}

/**
 * The order of the checks decides when several flags are set. With synced and isGuest false but
 * finalizing and failed both true, the result is the saving state without a button, so a retry
 * hides the failure before it.
 */
function backupStateOf({ match, isGuest, finalizing, failed }: MatchBackupCardProps): BackupState {
  if (match.synced) return { icon: "cloud-check", title: "result.backupDone", hint: "result.backupDoneHint" };
  if (isGuest) {
    return { icon: "cloud-off-outline", title: "result.backupGuest", hint: "result.backupGuestHint" };
  }
  // Most matches are saved within a second. The card has its final height by then, so that nothing below it moves.
  if (finalizing) {
    // The hint of the finished state is rendered fully transparent here. It only holds the room
    // that the same text takes once the match is synced.
    return { icon: "cloud-sync-outline", title: "result.backupSaving", hint: "result.backupDoneHint" };
  }
  return failed
    ? {
        icon: "cloud-alert",
        title: "result.backupFailed",
        hint: "result.backupFailedHint",
        button: "result.backupRetry",
      }
    : {
        icon: "cloud-upload-outline",
        title: "result.backupOpen",
        hint: "result.backupOpenHint",
        button: "result.backupFinalize",
      };
}

/** Whether a match is safe in the user's account, and the way to get it there. */
export function MatchBackupCard(props: MatchBackupCardProps) {
  const t = useT();
  const { glas, semantik } = useThema();
  const isGlass = useGlassSkin();
  const { match, isGuest, finalizing, failed, onRetry } = props;
  const { icon, title, hint, button } = backupStateOf(props);
  // failed alone is not enough, because it may still be set for a match that is synced by now, for
  // a guest or during a retry. Those states have no button, and so they raise no alarm.
  const isAlarming = failed && button !== undefined;
  // A synced match shows its hint even if finalizing is still true.
  const isSaving = finalizing && !match.synced;
  const faint = isGlass ? glas.tinte(0.55) : colors.faint;
  const plain = isGuest ? faint : undefined;
  // Stays undefined for a signed-in user whose match is open or being saved; the title then gets
  // no colour of its own.
  const color = match.synced ? semantik.success : isAlarming ? semantik.errorOnContainer : plain;
  return (
    <Card className="gap-3" style={isAlarming && { backgroundColor: semantik.errorContainer }}>
      <View className="flex-row gap-3" accessibilityLiveRegion="polite">
        <Icon name={icon} size={22} color={color} />
        <View className="min-w-0 flex-1 gap-1">
          <Txt variant="bodyStrong" style={color !== undefined && { color }}>
            {t(title)}
          </Txt>
          <Txt
            variant="caption"
            aria-hidden={isSaving}
            style={[isAlarming && { color }, isSaving && { opacity: 0 }]}
          >
            {t(hint)}
          </Txt>
        </View>
      </View>
      {button ? <Button label={t(button)} onPress={onRetry} /> : null}
    </Card>
  );
}
