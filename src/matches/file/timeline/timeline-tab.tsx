/*
 * Shows a match's points as foldable games under set headings, with the momentum curve above them
 * when there is enough of it. The component keeps no state: which games are open, how points are
 * worded and what a press does come in as props and are passed down to the games and their points.
 * Groups and entries are expected newest first, because headings and game results are read from
 * their position.
 */
import { View } from "react-native";
import type { PlayerSlot } from "@/engine/types";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { EmptyState } from "@/ui/kit/states";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";
import { FoldRow } from "@/ui/view-kit/fold-row";
import { Panel } from "@/ui/view-kit/panel";
import type { MomentumCurve, TimelineEntry } from "../../evaluation/types";
import type { GameGroup } from "./games";
import { MomentumKurve } from "./momentum-curve";

/**
 * Takes over the props of a game except the two that differ from game to game, so whatever is
 * added to GameProps reaches the games through the rest object without being listed again.
 */
export interface TimelineTabProps extends Omit<GameProps, "group" | "isOpen"> {
  gruppen: readonly GameGroup[];
  /** The keys of the unfolded games. */
  offen: readonly string[];
  /**
   * Called with the set number at each place where a new set begins in the list.
   */
  satzLabel: (setNo: number) => string;
  momentum: MomentumCurve | null;
  nameA: string;
  nameB: string;
}

/** The points of a match, game by game. */
export function ReiterVerlauf({
  gruppen,
  offen,
  satzLabel,
  momentum,
  nameA,
  nameB,
  ...game
}: TimelineTabProps) {
  const t = useT();
  // Without groups even a given momentum curve is left out.
  if (gruppen.length === 0) return <NoPoints />;
  // The curve needs at least two values to form a line. A set heading appears where the set number
  // differs from that of the group before; the first group has none before it, so it gets a
  // heading too. For 2:2, 2:1, 1:6 the headings stand above 2:2 and 1:6.
  return (
    <>
      {momentum && momentum.werte.length > 1 ? (
        <Panel className="gap-3">
          <GTxt variant="vaSection" accessibilityRole="header">
            {t("va.matchakte.verlauf.momentum")}
          </GTxt>
          <MomentumKurve kurve={momentum} nameA={nameA} nameB={nameB} />
        </Panel>
      ) : null}
      <Panel className="py-2">
        {gruppen.map((group, i) => (
          <View key={group.key}>
            {group.setNo === gruppen[i - 1]?.setNo ? null : (
              <GTxt
                variant="vaKicker"
                className={`pt-3 pb-1 ${i > 0 ? "mt-2 border-gline-hair border-t" : ""}`}
                accessibilityRole="header"
              >
                {satzLabel(group.setNo)}
              </GTxt>
            )}
            <Game {...game} group={group} isOpen={offen.includes(group.key)} />
          </View>
        ))}
      </Panel>
    </>
  );
}

/** Stands there for a match without recorded points. */
export function NoPoints() {
  const t = useT();
  return (
    <EmptyState
      inline
      tone="neutral"
      icon="chart-timeline-variant"
      title={t("matchDetail.timelineEmptyTitle")}
      body={t("matchDetail.timelineEmptyBody")}
    />
  );
}

interface GameProps {
  group: GameGroup;
  isOpen: boolean;
  onToggle: (key: string) => void;
  punktLabel: (entry: TimelineEntry) => string;
  siegerName: (player: PlayerSlot) => string;
  /** Without it no point can be described more closely. */
  onEdit?: (entry: TimelineEntry) => void;
}

/**
 * Colours follow the player slot, P1 with a and any other with b, in line with the sides of the
 * curve.
 */
const ofPlayer = (series: { a: string; b: string }, player: PlayerSlot) =>
  player === "P1" ? series.a : series.b;

function Game({ group, isOpen, onToggle, punktLabel, siegerName, onEdit }: GameProps) {
  const t = useT();
  const { series, track } = useGlas();
  // The first entry is the latest point of the game, so it tells whether the game is over and what
  // the score in games is after it.
  const [last] = group.entries;
  // A game still in progress has no winner: its dot takes the neutral track colour and the name
  // stays blank.
  const winner = last?.gameWon ? last.winner : null;
  return (
    <FoldRow
      open={isOpen}
      onToggle={() => onToggle(group.key)}
      className="min-h-11 gap-2.5"
      head={
        <>
          <Dot color={winner ? ofPlayer(series, winner) : track} />
          <GTxt variant="vaRow">
            {group.tiebreak ? t("matchDetail.tiebreak") : t("matchDetail.gameN", { n: group.gameNo })}
          </GTxt>
          <GTxt variant="vaSub" className="min-w-0 flex-1" numberOfLines={1}>
            {winner ? siegerName(winner) : null}
          </GTxt>
          <GTxt variant="scoreSm">{last?.gamesAfter}</GTxt>
        </>
      }
    >
      {group.entries.map((entry) => (
        <Point key={entry.eventId} entry={entry} label={punktLabel(entry)} onEdit={onEdit} />
      ))}
    </FoldRow>
  );
}

interface PointProps {
  entry: TimelineEntry;
  label: string;
  onEdit?: (entry: TimelineEntry) => void;
}

function Point({ entry, label, onEdit }: PointProps) {
  const t = useT();
  const { series, tinte } = useGlas();
  // Both are needed: a handler from the parent and an entry that allows editing. This also covers
  // the check for onEdit before the press handler below calls it.
  const canEdit = onEdit !== undefined && entry.editable;
  // The point that ends a game shows the word for "game" in place of a score. The last point of a
  // tiebreak keeps its score, since that is what the result is read from.
  const endsGame = entry.gameWon && !entry.tiebreak;
  // Shared by the plain and the pressable row. The icon's column keeps its width when empty, so
  // the scores line up whether or not a point can be edited.
  const content = (
    <>
      <Dot color={ofPlayer(series, entry.winner)} />
      <GTxt variant="vaSub" className="min-w-0 flex-1 text-gink">
        {label}
      </GTxt>
      <GTxt variant="vaSub" style={{ fontVariant: ["tabular-nums"] }}>
        {endsGame ? t("live.game") : entry.score}
      </GTxt>
      <View className="w-4">
        {canEdit ? <Icon name="pencil-outline" size={14} color={tinte(0.6)} /> : null}
      </View>
    </>
  );
  const row = "min-h-10 flex-row items-center gap-2.5 py-1.5 pl-4";
  // A point that cannot be edited is a plain view, so it does not react to presses.
  if (!canEdit) return <View className={row}>{content}</View>;
  return (
    <Touchable className={row} onPress={() => onEdit(entry)}>
      {content}
    </Touchable>
  );
}

function Dot({ color }: { color: string }) {
  return <View className="size-2 rounded-full" style={{ backgroundColor: color }} />;
}
