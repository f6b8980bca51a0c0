/*
 * Looks among the local matches for the user's recordings of one federation match and offers a row
 * for each way to go on. An earlier recording found by fruehereAufzeichnung comes first, then
 * either the user's own recording or, if there is none and canStart allows it, a row that opens
 * the setup.
 */
import { useRouter } from "expo-router";
import {
  existingRecording,
  type FixtureAnchor,
  fruehereAufzeichnung,
  laeuftNoch,
} from "@/draw-matches/own-recording";
import type { Pairing } from "@/draw-matches/pairing";
import { recordingHref, setupFor } from "@/draw-matches/suggestions";
import { useT } from "@/i18n/provider";
import { useLocalMatches } from "@/matches/use-local-matches";
import { useDrawsAtHand } from "@/recording/setup/use-draws-at-hand";
import { useAuth } from "@/session/use-auth";
import { GTxt } from "@/ui/glass/glass-text";
import { ActionRow, type ActionRowProps } from "@/ui/view-kit/action-row";

export interface ContextRecordingActionProps {
  context: FixtureAnchor;
  /** Who meets in the match now. */
  aktuell: Pairing | null;
  /**
   * Matters just while no recording of the user's own is found; an existing one can be opened
   * regardless.
   */
  canStart: boolean;
  /** What recording this match means for others. */
  hint?: string;
}

/** The ways to the user's recording of a federation match: to begin, to go on, or to look at it. */
export function ContextRecordingAction({ context, aktuell, canStart, hint }: ContextRecordingActionProps) {
  const t = useT();
  const router = useRouter();
  const owner = useAuth().session?.user.id ?? null;
  const { matches, loading, error } = useLocalMatches();
  const own = existingRecording(matches, context, owner, aktuell);
  // Has to stand above the early return, since hooks must run on every render. The list stays
  // empty until the local matches are read and show that a new recording could be started.
  useDrawsAtHand(canStart && !loading && !own ? [context] : []);
  // Without the list of matches, own would be missing for the wrong reason and a second recording
  // would be offered.
  if (loading || error) return null;

  const earlier = fruehereAufzeichnung(matches, context, owner, aktuell);
  const rows: ActionRowProps[] = [];
  if (earlier) {
    rows.push({
      icon: "history",
      label: t("va.geplant.umlosung.titel"),
      caption: t("va.geplant.umlosung.text"),
      onPress: () => router.push(recordingHref(earlier)),
    });
  }
  if (own) {
    const running = laeuftNoch(own.status);
    rows.push({
      icon: running ? "play-outline" : "history",
      label: t(running ? "va.gemeinsam.aufzeichnungFortsetzen" : "va.geplant.aufzeichnungOeffnen"),
      caption: t(running ? "va.geplant.aufzeichnungFortsetzenText" : "va.geplant.aufzeichnungOeffnenText"),
      onPress: () => router.push(recordingHref(own)),
    });
  } else if (canStart) {
    rows.push({
      icon: "record-circle-outline",
      label: t("va.gemeinsam.aufzeichnen.diesesMatch"),
      caption: t("va.gemeinsam.aufzeichnen.diesesMatchText"),
      onPress: () => router.push(setupFor(context)),
    });
  }
  // An earlier recording alone brings no hint. The hint draws its own bottom border, so the row
  // right above it goes without a divider: of two rows with a hint, the first has one and the
  // second has none.
  const shownHint = own || canStart ? hint : undefined;
  return (
    <>
      {rows.map((row, i) => (
        <ActionRow key={row.label} {...row} divider={!shownHint || i < rows.length - 1} />
      ))}
      {shownHint ? (
        <GTxt variant="vaMeta" className="border-gline-hair border-b pb-3">
          {shownHint}
        </GTxt>
      ) : null}
    </>
  );
}
