import type { useRouter } from "expo-router";
import { inTime } from "@/backend/in-time";
import type { PlayerSlot } from "@/engine/types";
import type { TextKey, Translate } from "@/i18n/translate";
import { confirm, tell } from "@/platform/dialogs";
import { haptics } from "@/platform/haptics";
import { keyValue } from "@/platform/key-value";
import { deleteMatchPhoto, persistMatchPhoto, pickPhoto } from "@/store/match-photos";
import { getMatch } from "@/store/matches";
import type { MatchRow } from "@/store/types";
import { discardMatch } from "@/sync/discard";
import type { LiveMatch } from "./live-match";
import type { PointEntry } from "./point-entry";
import { setupAgain, setupAnew } from "./setup-params";

/** What the actions beside the points work with. */
export interface MatchDesk {
  live: LiveMatch;
  entry: PointEntry;
  match: MatchRow;
  nameOf: (player: PlayerSlot) => string;
  router: ReturnType<typeof useRouter>;
  t: Translate;
  /** Ends the publication of the score and takes back what was published. */
  withdraw: () => Promise<void>;
  /** The match is about to be deleted; taking back its publication may take a moment. */
  setDiscarding: (isDiscarding: boolean) => void;
}

const TABS = "/(tabs)";
const HINT_KEY = "lb.liveMinimizeHintShown";
const HINT_MS = 1600;
const WITHDRAW_MS = 5000;

const areYouSure = (
  t: Translate,
  title: TextKey,
  message: string,
  destructive = false,
  no: TextKey = "common.cancel",
): Promise<boolean> =>
  confirm({ title: t(title), message, yes: t("common.confirm"), no: t(no), destructive });

/** Runs an entry that the screen does not report by itself, and says when it was not stored. */
const reported = ({ entry, t }: MatchDesk, work: () => Promise<boolean>): Promise<void> =>
  entry.safely(async () => {
    if (!(await work())) entry.showToast(t("common.error"));
  });

export async function confirmRetire(desk: MatchDesk, player: PlayerSlot): Promise<void> {
  const { t, live, nameOf } = desk;
  const message = t("live.retireConfirm", { name: nameOf(player) });
  if (await areYouSure(t, "live.retire", message, true)) await reported(desk, () => live.retire(player));
}

export async function confirmAbandon(desk: MatchDesk): Promise<void> {
  const { t, live, router } = desk;
  // "Abbrechen" would be taken for the match, not for the question.
  const isSure = await areYouSure(t, "live.abandon", t("live.abandonConfirm"), true, "live.resumeMatch");
  if (!isSure) return;
  await reported(desk, async () => {
    const isStored = await live.abandon();
    if (isStored) router.replace(TABS);
    return isStored;
  });
}

export async function confirmDiscard(desk: MatchDesk): Promise<void> {
  const { t, entry, match, router, withdraw, setDiscarding } = desk;
  if (!(await areYouSure(t, "live.discard", t("live.discardConfirm"), true))) return;
  setDiscarding(true);
  await entry.safely(async () => {
    // A publication on its way would bring the match back after it was deleted. One that stays on its way for long is
    // taken back when it has arrived.
    await inTime(withdraw(), WITHDRAW_MS);
    await discardMatch(match);
    router.replace({ pathname: "/setup", params: setupAnew(match) });
  });
  setDiscarding(false);
}

export async function confirmSettingsChange({ t, live, match, router }: MatchDesk): Promise<void> {
  const played = Math.max(0, live.current().state?.lastEventSeq ?? 0);
  const message =
    played > 0 ? t("live.settingsChangeConfirm", { n: played }) : t("live.settingsChangeConfirmNull");
  if (!(await areYouSure(t, "live.settingsChange", message))) return;
  router.replace({ pathname: "/setup", params: setupAgain(match) });
}

export async function onWhistle({ t, entry, live }: MatchDesk): Promise<void> {
  if (await areYouSure(t, "live.whistleTitle", t("live.whistleConfirm"))) {
    await entry.safely(() => live.whistle());
  }
}

export const swapServer = (desk: MatchDesk): Promise<void> =>
  reported(desk, () => desk.live.swapFirstServer());

export function correctServer({ entry, live }: MatchDesk, server: PlayerSlot): Promise<void> {
  entry.hideToast();
  return entry.safely(() => live.korrigiereAufschlag(server));
}

export const changeMatch = (desk: MatchDesk, patch: Partial<MatchRow>): Promise<void> =>
  reported(desk, () => desk.live.patchMatch(patch));

export async function capturePhoto(desk: MatchDesk): Promise<void> {
  const { t, entry, match, live } = desk;
  await entry.safely(async () => {
    const picked = await pickPhoto("camera");
    if (picked.status === "denied") {
      await tell(t("compose.photoDeniedTitle"), t("compose.photoDeniedBody"), t("common.confirm"));
    }
    if (picked.status !== "ok") return;
    const photo = await persistMatchPhoto(picked.uri, match.id);
    const previous = ((await getMatch(match.id)) ?? match).photo_uri;
    if (!(await live.patchMatch({ photo_uri: photo }))) {
      entry.showToast(t("common.error"));
      return;
    }
    if (previous && previous !== photo) await deleteMatchPhoto(previous);
    haptics.success();
    entry.showToast(t("live.photoSaved"));
  });
}

/** Leaves the match running. The first time it says so, and how to end it. */
export async function minimize({ t, entry, router }: MatchDesk): Promise<void> {
  if (await isHintDue()) {
    entry.showToast(t("live.minimizeHint"));
    await new Promise((resolve) => setTimeout(resolve, HINT_MS));
  }
  router.replace(TABS);
}

async function isHintDue(): Promise<boolean> {
  try {
    if ((await keyValue.get(HINT_KEY)) !== null) return false;
    await keyValue.set(HINT_KEY, "1");
    return true;
  } catch {
    return false;
  }
}
