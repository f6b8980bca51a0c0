/*
 * Turns the stored recordings of a draw match into the entries that the list shows: score, caption
 * and what a press does. It keeps no list of its own. After a deletion it calls `reload`, and the
 * row disappears once the caller passes in the new recordings.
 */
import { useRouter } from "expo-router";
import { dotted } from "@/common/dotted";
import {
  gehoertZurFrueherenPaarung,
  paarungAusAufzeichnung,
  paarungAusAuslosung,
} from "@/draw-matches/pairing";
import { kennungenAus } from "@/federation/recording-summary";
import { deleteRecording } from "@/federation/recordings";
import type { OetvDrawMatchRow, OetvMatchRecordingRow } from "@/federation/types";
import { useT } from "@/i18n/provider";
import { useOneAction } from "@/loading/use-one-action";
import { ausSichtDerAuslosung } from "@/matches/history/set-text";
import { confirm } from "@/platform/dialogs";
import { useAuth } from "@/session/use-auth";
import { OHNE_WERT } from "@/ui/display";
import { satzLuft } from "@/ui/result-display";
import type { RecordingListEntry } from "./recordings";

export interface RecordingsOfMatch {
  row: OetvDrawMatchRow;
  recordings: readonly OetvMatchRecordingRow[];
  /** After a recording was withdrawn. */
  reload: () => Promise<void>;
}

/** The recordings of a draw match as its page lists them. */
export function useRecordingEntries({ row, recordings, reload }: RecordingsOfMatch): RecordingListEntry[] {
  const t = useT();
  const router = useRouter();
  const account = useAuth().session?.user.id;
  const { run } = useOneAction();
  // The pairing as the draw has it now, against which the pairing of each recording is held below.
  const drawn = paarungAusAuslosung(row);

  const withdraw = async (id: string) => {
    const agreed = await confirm({
      title: t("draw.removeTitle"),
      message: t("draw.removeBody"),
      yes: t("common.delete"),
      no: t("common.cancel"),
      destructive: true,
    });
    // Declining ends here, before anything is deleted or reloaded. If the deletion itself fails,
    // the rejection skips the reload and goes to `run`.
    if (!agreed) return;
    await deleteRecording(id);
    await reload();
  };

  return recordings.map((recording) => {
    const { id, live, score_summary, recorder_name, recorded_by } = recording;
    // Whoever recorded may have had the sides the other way round from the draw, so the score is
    // turned by the ids of both before it is shown.
    const stand = ausSichtDerAuslosung(score_summary, kennungenAus(recording), row.side1_ids, row.side2_ids);
    // Parts that do not apply are `false`. An empty recorder name counts as missing, because `||`
    // replaces it too.
    const zeile = [
      live && t("draw.liveNow"),
      gehoertZurFrueherenPaarung(drawn, paarungAusAufzeichnung(recording)) && t("va.geplant.frueherePaarung"),
      t("draw.by", { name: recorder_name || t("draw.someone") }),
    ];
    // Deleting is offered where the recorder is the signed-in account. Without a session `account`
    // is undefined, which a null `recorded_by` does not strictly equal, so no button appears then.
    return {
      id,
      live,
      stand: satzLuft(stand) ?? OHNE_WERT,
      zeile: dotted(...zeile),
      onOeffnen: () => router.push({ pathname: "/oetv/recording/[id]", params: { id } }),
      onLoeschen: recorded_by === account ? () => void run(id, () => withdraw(id)) : undefined,
    };
  });
}
