/*
 * Shows a meeting's boards as a panel with a row for each: our names on the left, the sets in the
 * middle, theirs on the right. A line's result sets colour and face in its row. Rating movements
 * are looked up by match and then by player, so a board or a player without one just shows less. A
 * press layer at the start of each row carries the board's text as one label.
 */
import { View } from "react-native";
import { fmtItn, fmtItnDelta } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { OHNE_WERT, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { itnDeltaStil } from "@/ui/result-display";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { Panel } from "@/ui/view-kit/panel";
import { Pill } from "@/ui/view-kit/pill";
import { SpielerName } from "@/ui/view-kit/player-name";
import type { PlayerNr } from "../league/rows";
import type { BoardLine } from "../league/strength/meeting-score";
import type { BoardMovements } from "./load-meeting";

export interface BoardsProps {
  zeilen: readonly BoardLine[];
  /**
   * Looked up by match number, then by player number. Without it the names stand alone, with no
   * rating below.
   */
  bewegungen?: BoardMovements;
}

/** A meeting's boards, the own side on the left. */
export function Brett({ zeilen, bewegungen }: BoardsProps) {
  if (zeilen.length === 0) return null;
  return (
    <Panel className="px-3 py-1">
      {zeilen.map((line, i) => (
        <Row key={line.matchNo} line={line} movements={bewegungen?.get(line.matchNo)} isFirst={i === 0} />
      ))}
    </Panel>
  );
}

type Movements = ReturnType<BoardMovements["get"]>;

/**
 * A won board has our names in the success colour and theirs faint; a lost one has ours in the
 * error colour and theirs in full ink. Until it is decided, ours are in ink and theirs faint.
 */
function Row({ line, movements, isFirst }: { line: BoardLine; movements: Movements; isFirst: boolean }) {
  const t = useT();
  const { ink } = useGlas();
  const { success, error } = useSemantik();
  const faint = useTextInk()(0.7);
  const { doppel, position, matchNo, eigene, fremde, saetze, gewonnen } = line;
  // A position of 0 counts as none as well, since || then falls back to the match number.
  const place = position || matchNo;
  // The narrow first column shows only the first letter of this label and the place: if the
  // translation reads "Doppel 2", the cell says D2. Singles and doubles can be told apart there
  // only if their translations start with different letters.
  const label = t(doppel ? "mm.begegnung.doppel" : "mm.begegnung.einzel", { n: place });
  const marks = (isWalkover: boolean, isPenalty: boolean) => [
    ...(isWalkover ? [t("mm.begegnung.wo")] : []),
    ...(isPenalty ? [t("mm.begegnung.strafe")] : []),
  ];
  // Worked out before the markup because they are used twice, in the press layer's label and as
  // pills. The row of pills is left out when both lists are empty.
  const ownMarks = marks(line.eigeneWo, line.eigeneStrafe);
  const otherMarks = marks(line.fremdeWo, line.fremdeStrafe);
  return (
    <View className={`gap-1.5 py-3 ${isFirst ? "" : "border-gline-hair border-t"}`} style={BETWEEN}>
      <PressLayer
        label={vorlese(
          label,
          eigene.join(" / "),
          saetze.join(" "),
          fremde.join(" / "),
          ...ownMarks,
          ...otherMarks,
        )}
      />
      <View className="flex-row items-start gap-2" style={BETWEEN}>
        <Through className="w-6">
          <GTxt variant="vaMeta" className="leading-[19px]">
            {label.trim().charAt(0).toUpperCase()}
            {place}
          </GTxt>
        </Through>
        <Side
          names={eigene}
          ids={line.eigeneIds}
          movements={movements}
          color={gewonnen === null ? ink : gewonnen ? success : error}
          isWinner={gewonnen === true}
        />
        <Through className="min-w-9 items-center">
          {saetze.map((set, i) => (
            <GTxt key={i} variant="vaRow" style={{ fontVariant: ["tabular-nums"] }}>
              {set}
            </GTxt>
          ))}
        </Through>
        <Side
          names={fremde}
          ids={line.fremdeIds}
          movements={movements}
          color={gewonnen === false ? ink : faint}
          isWinner={gewonnen === false}
          isRight
        />
      </View>
      {ownMarks.length + otherMarks.length > 0 ? (
        <Through className="flex-row flex-wrap justify-between gap-2 pl-8">
          <Marks words={ownMarks} />
          <Marks words={otherMarks} />
        </Through>
      ) : null}
    </View>
  );
}

/**
 * Drawn for both sides even when one has no words: the empty view keeps its place, so that
 * justify-between still pushes the opponents' marks to the right. The words are the keys, so a
 * list must not repeat one.
 */
const Marks = ({ words }: { words: readonly string[] }) => (
  <View className="flex-row flex-wrap gap-1.5">
    {words.map((word) => (
      <Pill key={word} label={word} />
    ))}
  </View>
);

interface SideProps {
  names: readonly string[];
  /**
   * Runs parallel to names: the same index means the same player.
   */
  ids: readonly (PlayerNr | null)[];
  movements: Movements;
  color: string;
  isWinner: boolean;
  isRight?: boolean;
}

function Side({ names, ids, movements, color, isWinner, isRight = false }: SideProps) {
  const align = isRight ? "items-end" : "items-start";
  // A board that is not decided has no winner, so both sides get the medium face then.
  const face = isWinner ? "" : "font-manrope-medium";
  return (
    <View className={`min-w-0 flex-1 gap-1 ${align}`} style={BETWEEN}>
      {names.length === 0 ? (
        <Through>
          <GTxt variant="vaRow" style={{ color }}>
            {OHNE_WERT}
          </GTxt>
        </Through>
      ) : null}
      {names.map((name, i) => {
        const movement = movements?.get(ids[i] ?? "");
        return (
          <View key={i} className={`max-w-full ${align}`} style={BETWEEN}>
            <SpielerName
              name={name}
              playerId={ids[i]}
              // A rating under the name keeps the partner's at a distance.
              isCrowded={names.length > 1 && !movement}
              numberOfLines={3}
              className={`${face} ${isRight ? "text-right" : ""}`}
              style={{ color }}
            />
            <Movement movement={movement} isRight={isRight} />
          </View>
        );
      })}
    </View>
  );
}

interface MovementProps {
  movement: ReturnType<NonNullable<Movements>["get"]>;
  isRight: boolean;
}

/**
 * The rating before and the change are shown independently, so a delta appears even where the
 * earlier rating is null.
 */
function Movement({ movement, isRight }: MovementProps) {
  const semantic = useSemantik();
  if (!movement) return null;
  const { vorher, delta } = movement;
  return (
    <Through className={`max-w-full flex-row flex-wrap gap-x-1 ${isRight ? "justify-end" : ""}`}>
      {vorher === null ? null : <GTxt variant="vaMeta">{fmtItn(vorher)}</GTxt>}
      {delta === null ? null : (
        <GTxt variant="vaMeta" style={itnDeltaStil(delta, semantic)}>
          {fmtItnDelta(delta)}
        </GTxt>
      )}
    </Through>
  );
}
