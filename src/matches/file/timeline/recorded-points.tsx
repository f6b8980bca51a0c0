/*
 * Connects a recording's timeline with the list of games and the sheet for describing a point. It
 * holds two pieces of state, the unfolded games and the id of the point being edited, and derives
 * the rest from the record on each render. Pressing a point sets the id, which opens the sheet,
 * and closing the sheet clears it.
 */
import { useState } from "react";
import type { Annotation, PlayerSlot } from "@/engine/types";
import { pairByFirstNames } from "@/federation/first-names";
import { useT } from "@/i18n/provider";
import { isDoubles } from "@/store/local-matches";
import { playerToSide } from "@/store/match-config";
import { namenDerSeite, sideName } from "@/store/side-names";
import type { MatchRow } from "@/store/types";
import { ScopeNote } from "../frame/point-analysis";
import type { LocalRecordEvaluation } from "../resolve";
import { AnnotationSheet } from "./annotation-sheet";
import { gruppiereGames, offeneGames, satzKopf, umschalten } from "./games";
import { punktText } from "./point-text";
import { ReiterVerlauf } from "./timeline-tab";

export interface RecordedPointsProps {
  match: MatchRow;
  record: LocalRecordEvaluation;
  /** Without it the points can only be read. */
  onAnnotate?: (annotation: Annotation) => void;
}

/** The points of a recording on this device. */
export function RecordedPoints({ match, record, onAnnotate }: RecordedPointsProps) {
  const t = useT();
  const [chosen, setChosen] = useState<readonly string[] | null>(null);
  // The id is kept instead of the entry, so that after an annotation the lookup below finds the
  // entry of the new timeline and the open sheet shows the new choice.
  const [pointId, setPointId] = useState<string | null>(null);
  const groups = gruppiereGames(record.timeline);
  // Toggling starts from this list, not from the raw choice. With nothing chosen and 2:2 open by
  // default, a tap on 2:1 therefore gives 2:2 and 2:1, and a tap on 2:2 gives an empty list, which
  // counts as a choice and keeps everything folded.
  const open = offeneGames(chosen, groups);
  const point = record.timeline.find(({ eventId }) => eventId === pointId) ?? null;

  // Must stay below the hooks, which have to run in the same order on every render.
  if (record.pointsFollow) return <ScopeNote zeilen={[t("va.matchakte.analyse.folgt")]} />;

  const doppel = isDoubles(match);
  const nameP = (player: PlayerSlot) => sideName(match, player);
  const kurz = (player: PlayerSlot) => pairByFirstNames(nameP(player));
  // The order of these names matters: a point's person is an index into them, both in the text and
  // in the sheet.
  const mitglieder = (player: PlayerSlot) => namenDerSeite(match, playerToSide(player));
  return (
    <>
      <ReiterVerlauf
        gruppen={groups}
        offen={open}
        onToggle={(key) => setChosen(umschalten(open, key))}
        satzLabel={(setNo) => satzKopf(setNo, record.matchTb, t)}
        punktLabel={(entry) => punktText(entry, { t, nameP: kurz, doppel, mitglieder })}
        siegerName={kurz}
        momentum={record.momentum}
        nameA={nameP("P1")}
        nameB={nameP("P2")}
        onEdit={onAnnotate && (({ eventId }) => setPointId(eventId))}
      />
      {onAnnotate ? (
        <AnnotationSheet
          point={point}
          members={doppel && point?.actor ? mitglieder(point.actor) : []}
          onAnnotate={onAnnotate}
          onClose={() => setPointId(null)}
        />
      ) : null}
    </>
  );
}
