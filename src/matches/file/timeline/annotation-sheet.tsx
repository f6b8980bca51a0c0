/*
 * Turns taps on chips into annotation events for one recorded point. The parent opens the sheet by
 * passing a point and closes it by passing null. The chips hold no selection of their own: each
 * reads the point it is given, so a tap shows as selected once the parent hands in an updated
 * entry.
 */
import { useState } from "react";
import { View } from "react-native";
import { type Annotation, ERROR_SUBTYPES, type Member, STROKES, WINGS } from "@/engine/types";
import { useT } from "@/i18n/provider";
import { SelectChip } from "@/ui/kit/select-chip";
import { Sheet } from "@/ui/kit/sheet";
import type { TimelineEntry } from "../../evaluation/types";
import { directionLabel, shotLabel } from "../../shot-labels";

export interface AnnotationSheetProps {
  /** The point in question, as it is known by now. */
  point: TimelineEntry | null;
  /** In doubles, the players of the side that hit the shot. */
  members: readonly string[];
  /**
   * Called when a chip that is not yet selected is tapped. The sheet does not call onClose
   * afterwards, so several details can be picked in a row.
   */
  onAnnotate: (annotation: Annotation) => void;
  onClose: () => void;
}

/** Describes the shot of a recorded point more closely. */
export function AnnotationSheet({ point, onClose, ...choices }: AnnotationSheetProps) {
  const t = useT();
  // The sheet keeps its contents while it slides away.
  const [shown, setShown] = useState(point);
  // Setting state during render makes React render again at once with the new point. Null is
  // skipped, which keeps the last point on show while closing, and the inequality ends the
  // repetition.
  if (point && point !== shown) setShown(point);
  const title = shown?.action === "winner" ? "live.shotTitle" : "live.subtypeTitle";
  return (
    <Sheet open={point !== null} onClose={onClose} title={t(title)}>
      {shown ? <Choices point={shown} {...choices} /> : null}
    </Sheet>
  );
}

/**
 * The conditional type runs over each member of the union separately, so a kind stays tied to its
 * own values. A plain Pick on the union would let "wing" go with a stroke.
 */
type Detail<A = Annotation> = A extends Annotation ? Pick<A, "annotationKind" | "value"> : never;

interface Option {
  label: string;
  selected: boolean;
  detail: Detail;
}

function Choices({
  point,
  members,
  onAnnotate,
}: Omit<AnnotationSheetProps, "onClose"> & { point: TimelineEntry }) {
  const t = useT();
  const { action, person, wing, stroke, subtype } = point;
  const isStroke = action !== "forced_error";
  // Rows that do not apply stay as empty arrays and are left out below, which keeps each row's
  // index, and so its key, stable. A smash by a single player that won the point leaves just the
  // stroke row; a forced error has neither wing nor stroke.
  const groups: Option[][] = [
    members.map((label, index) => ({
      label,
      selected: person === index,
      detail: { annotationKind: "actor_player", value: index as Member },
    })),
    (isStroke && stroke !== "smash" ? WINGS : []).map((value) => ({
      label: t(shotLabel(value)),
      selected: wing === value,
      detail: { annotationKind: "wing", value },
    })),
    (isStroke ? STROKES : []).map((value) => ({
      label: t(shotLabel(value)),
      selected: stroke === value,
      detail: { annotationKind: "stroke", value },
    })),
    (action === "winner" ? [] : ERROR_SUBTYPES).map((value) => ({
      label: t(directionLabel(value)),
      selected: subtype === value,
      detail: { annotationKind: "error_subtype", value },
    })),
  ];
  return (
    <View className="gap-5 pt-1">
      {groups.map((options, i) =>
        options.length > 0 ? (
          <View key={i} className="flex-row flex-wrap gap-x-2 gap-y-3">
            {options.map(({ label, selected, detail }) => (
              <SelectChip
                key={String(detail.value)}
                label={label}
                selected={selected}
                onPress={() =>
                  !selected && onAnnotate({ type: "annotation", targetEventId: point.eventId, ...detail })
                }
              />
            ))}
          </View>
        ) : null,
      )}
    </View>
  );
}
