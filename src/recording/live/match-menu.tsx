/*
 * Builds the sheet of actions for a running match. The score state decides which entries appear,
 * and a tap hands the desk to one of the functions of match-actions, except for pausing, which
 * goes back to the caller through onPause. Nothing is kept here between renders, so the list
 * follows the state it is given.
 */
import { other } from "@/engine/player-slot";
import type { ScoreState } from "@/engine/types";
import { Sheet, type SheetAction } from "@/ui/kit/sheet";
import {
  capturePhoto,
  confirmAbandon,
  confirmDiscard,
  confirmRetire,
  confirmSettingsChange,
  correctServer,
  type MatchDesk,
  swapServer,
} from "./match-actions";

/** The settings may be changed until so many entries; later too much would be lost. */
const SETTINGS_UNTIL = 12;

export interface MatchMenuProps {
  open: boolean;
  onClose: () => void;
  desk: MatchDesk;
  state: ScoreState;
  isPaused: boolean;
  onPause: () => void;
}

export function MatchMenu({ open, onClose, desk, state, isPaused, onPause }: MatchMenuProps) {
  const { t, nameOf } = desk;
  const { lastEventSeq, phase, server } = state;
  const returner = other(server);
  const retire = (player: "P1" | "P2"): SheetAction => ({
    label: `${t("live.retire")} — ${nameOf(player)}`,
    icon: "flag-outline",
    // The promise is dropped, so nothing here would catch a failure of the action.
    onPress: () => void confirmRetire(desk, player),
  });

  // An entry whose condition fails stands here as false and is filtered out before the sheet gets
  // the list.
  const actions: (SheetAction | false)[] = [
    { label: t("live.takePhoto"), icon: "camera-outline", onPress: () => void capturePhoto(desk) },
    isPaused
      ? { label: t("live.resumeMatch"), icon: "play", onPress: onPause }
      : { label: t("live.pauseAction"), icon: "pause", onPress: onPause },
    retire("P1"),
    retire("P2"),
    lastEventSeq <= 0 && {
      label: t("live.swapServer"),
      icon: "swap-vertical",
      // Offered up to sequence number 0; from 1 on the next entry takes over, so the two never
      // stand together.
      onPress: () => void swapServer(desk),
    },
    lastEventSeq > 0 &&
      phase === "in_game" && {
        label: t("live.serveNow", { name: nameOf(returner) }),
        icon: "tennis-ball",
        // Passes the player who is to serve now: with P1 as the server, that is P2.
        onPress: () => void correctServer(desk, returner),
      },
    lastEventSeq <= SETTINGS_UNTIL && {
      label: t("live.settingsChange"),
      icon: "tune-variant",
      // Still offered at sequence number 12, gone at 13.
      onPress: () => void confirmSettingsChange(desk),
    },
    {
      label: t("live.abandon"),
      icon: "close-circle-outline",
      destructive: true,
      onPress: () => void confirmAbandon(desk),
    },
    {
      label: t("live.discard"),
      icon: "trash-can-outline",
      destructive: true,
      onPress: () => void confirmDiscard(desk),
    },
  ];
  return (
    <Sheet
      open={open}
      onClose={onClose}
      title={t("live.endMenu")}
      actions={actions.filter((action) => action !== false)}
    />
  );
}
