/*
 * Draws who can play when: a head with the match days, then a row for each player with a cell for
 * each day. MatrixTable parts the active players from the resting ones, which stay folded away
 * until asked for, and draws both groups with the same helper. Head and player rows are laid out
 * separately, so the columns line up only because they share NAME_WIDTH, DAY_WIDTH and the same
 * rule for growing. Answers are not changed here; taps leave through onSpalte and onZelle.
 */
import { type ReactNode, useState } from "react";
import { ScrollView, View } from "react-native";
import { dotted } from "@/common/dotted";
import { fmtDayShort } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { FitText } from "@/ui/primitives/fit-text";
import { Spoken } from "@/ui/primitives/spoken";
import { Touchable } from "@/ui/primitives/touchable";
import { useThema } from "@/ui/theme/theme";
import { ActionRow } from "@/ui/view-kit/action-row";
import { kuerzel } from "../../planning/opponents/season-plan";
import { type CellAnswer, type MatrixCell, type MatrixColumn, type MatrixRow, zusagen } from "./matrix";

/**
 * Fixed, while the days grow to fill a wide screen. A long name wraps within it and does not push
 * its cells out of line.
 */
const NAME_WIDTH = 124;
/** At least this wide, which shows on the smallest phone that a third day follows. */
const DAY_WIDTH = 52;

export interface MatrixTableProps {
  /**
   * Runs side by side with the zellen of each row: the column at i belongs to the cell at i.
   */
  spalten: readonly MatrixColumn[];
  zeilen: readonly MatrixRow[];
  /** How many players a meeting needs. */
  plaetze: number;
  onSpalte: (column: MatrixColumn) => void;
  /** For captains, who may answer for players that have not done so themselves. */
  onZelle?: (row: MatrixRow, column: MatrixColumn, cell: MatrixCell) => void;
  /**
   * Bars the cells only, not the column heads or the fold.
   */
  disabled?: boolean;
}

/** Who can play when. It scrolls sideways as a whole. */
export function MatrixTable({ spalten, zeilen, plaetze, onSpalte, onZelle, disabled }: MatrixTableProps) {
  const t = useT();
  const [showsResting, setShowsResting] = useState(false);
  // Zero until the first layout has been measured.
  const [shownWidth, setShownWidth] = useState(0);
  // Only these are counted in the head, which matches gesamt: resting players are left out there
  // as well.
  const active = zeilen.filter(({ ruhend }) => !ruhend);
  const resting = zeilen.filter(({ ruhend }) => ruhend);
  const rows = (players: readonly MatrixRow[]) =>
    players.map((row) => (
      <Row key={row.playerId} label={<PlayerLabel row={row} />}>
        {spalten.map((column, i) => {
          // The assertion relies on each row having a cell for each column, in the same order. A
          // shorter row would break the next line.
          const cell = row.zellen[i]!;
          // A captain may fill a gap or change what a captain entered. A player's own "kann" with
          // vomKapitaen false gets no handler, so it cannot be overwritten from here.
          const isMine = cell.vomKapitaen || cell.antwort === "offen" || cell.antwort === "ohneApp";
          return (
            <Cell
              key={column.meetingId}
              name={row.name}
              spieltag={column.spieltag}
              cell={cell}
              disabled={disabled}
              onPress={onZelle && isMine ? () => onZelle(row, column, cell) : undefined}
            />
          );
        })}
      </Row>
    ));
  // The layout event measures the visible frame, not the content, which may be wider. The fold row
  // needs that width, as it would otherwise stretch across all days and end off the screen.
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerClassName="grow"
      onLayout={({ nativeEvent }) => setShownWidth(nativeEvent.layout.width)}
    >
      <View className="grow">
        <Row label={<GTxt variant="vaMeta">{t("mm.matrix.spieler", { n: active.length })}</GTxt>}>
          {spalten.map((column) => (
            <ColumnHead
              key={column.meetingId}
              column={column}
              isFull={zusagen(column) >= plaetze}
              onPress={() => onSpalte(column)}
            />
          ))}
        </Row>
        {rows(active)}
        {resting.length > 0 ? (
          // As wide as what shows of the table.
          <View style={{ width: shownWidth }}>
            <ActionRow
              icon="sleep"
              label={t("mm.matrix.ruhend", { n: resting.length })}
              caption={t("mm.matrix.ruhendCaption")}
              expanded={showsResting}
              divider={false}
              onPress={() => setShowsResting(!showsResting)}
            />
          </View>
        ) : null}
        {showsResting ? rows(resting) : null}
      </View>
    </ScrollView>
  );
}

/**
 * Sets the width of the label only. The children have to bring DAY_WIDTH themselves, or their
 * column slips.
 */
const Row = ({ label, children }: { label: ReactNode; children: ReactNode }) => (
  <View className="min-h-11 flex-row items-center border-gline-hair border-b">
    <View className="pr-2" style={{ width: NAME_WIDTH }}>
      {label}
    </View>
    {children}
  </View>
);

/**
 * Somebody without a rank shows the name alone; rank 3 puts "3" in front of it.
 */
const PlayerLabel = ({ row: { rang, name } }: { row: MatrixRow }) => (
  <GTxt variant="vaSub" className="text-gink" numberOfLines={2}>
    {dotted(rang === null ? null : String(rang), name)}
  </GTxt>
);

interface ColumnHeadProps {
  column: MatrixColumn;
  /**
   * Promises have reached the number of places; more than enough counts as well.
   */
  isFull: boolean;
  onPress: () => void;
}

function ColumnHead({ column, isFull, onPress }: ColumnHeadProps) {
  const { t, lang } = useI18n();
  const { semantik } = useThema();
  const { spieltag, gegner, gesamt, frist, fristTage, offen } = column;
  const datum = fmtDayShort(spieltag, lang);
  const zu = zusagen(column);
  // A deadline that has passed matters only while somebody still owes an answer: -1 days with one
  // open is late, -1 with none open is not.
  const isLate = fristTage < 0 && offen > 0;
  // The second number is the players who count, not the places. With 4 places, 5 promises among 9
  // players read "✓5/9".
  const coming = `${isFull ? "✓" : ""}${zu}/${gesamt}`;
  // The label says in words what the tick, the colours and the struck-out deadline tell only the
  // eye.
  return (
    <Touchable
      className="grow items-center gap-0.5 py-2"
      style={{ width: DAY_WIDTH }}
      accessibilityLabel={vorlese(
        t("mm.matrix.spalteVorlese", { datum, gegner: gegner ?? "", zu, gesamt }),
        isFull && t("mm.matrix.spalteVoll"),
        isLate && t("mm.matrix.spalteFristVorbei"),
      )}
      onPress={onPress}
    >
      <FitText variant="vaRow" min={0.6} className="max-w-full">
        {datum}
      </FitText>
      <GTxt variant="vaMeta" style={isFull && { color: semantik.success }}>
        {coming}
      </GTxt>
      <GTxt
        variant="vaMeta"
        className="text-[10px]"
        style={isLate && { color: semantik.error, textDecorationLine: "line-through" }}
      >
        {t("mm.matrix.fristKurz", { datum: fmtDayShort(frist, lang) })}
      </GTxt>
    </Touchable>
  );
}

/** "DO" */
export const useDoublesMark = (): string => kuerzel(useT()("mm.begegnung.doppel", { n: "" }));

/**
 * The words spoken for each mark. The Record makes the compiler ask for a text as soon as
 * CellAnswer gains a value.
 */
const WORDS = {
  kann: "mm.spieltage.kann",
  doppel: "mm.spieltage.doppel",
  nein: "mm.spieltage.nein",
  offen: "mm.spieltage.offen",
  ohneApp: "mm.aufgebot.ohneApp",
} as const satisfies Record<CellAnswer, TextKey>;

/**
 * Builds the marks for all answers and picks one, so the hooks run the same whatever the answer
 * is. The two muted marks stand for silence, with the app or without it; given answers have full
 * colour.
 */
function useZeichen(answer: CellAnswer): { mark: string; color: string } {
  const { glas, semantik } = useThema();
  const doubles = useDoublesMark();
  const muted = glas.tinte(0.7);
  return {
    kann: { mark: "✓", color: semantik.success },
    nein: { mark: "✕", color: semantik.error },
    doppel: { mark: doubles, color: glas.ink },
    ohneApp: { mark: "○", color: muted },
    offen: { mark: "?", color: muted },
  }[answer];
}

interface CellProps {
  name: string;
  spieltag: string;
  cell: MatrixCell;
  disabled?: boolean;
  /**
   * Missing where the cell may only be read.
   */
  onPress?: () => void;
}

function Cell({ name, spieltag, cell, disabled, onPress }: CellProps) {
  const { t, lang } = useI18n();
  const { glas } = useThema();
  const { antwort, vomKapitaen, aufgestellt } = cell;
  const { mark, color } = useZeichen(antwort);
  const label = vorlese(
    name,
    fmtDayShort(spieltag, lang),
    t(WORDS[antwort]),
    vomKapitaen && t("mm.aufgebot.vomKapitaen"),
  );
  // Three facts can be true at once, so each has its own sign: the mark for the answer, an
  // underline for one given by a captain, and a frame with bold type for a player in the lineup.
  const box = (
    <View
      className="size-7 items-center justify-center rounded-[8px]"
      style={aufgestellt && { borderWidth: 1.5, borderColor: glas.tinte(0.7) }}
    >
      <GTxt
        variant="vaSub"
        className={aufgestellt ? "font-manrope-extrabold" : ""}
        style={{ color, textDecorationLine: vomKapitaen ? "underline" : "none" }}
      >
        {mark}
      </GTxt>
    </View>
  );
  // Shared by both forms below, so that a cell keeps its size whether or not it can be tapped and
  // the columns stay straight.
  const place = { className: "min-h-11 grow items-center justify-center", style: { width: DAY_WIDTH } };
  // Without a handler the cell is no button, but a screen reader still gets the same label.
  return onPress ? (
    <Touchable {...place} disabled={disabled} accessibilityLabel={label} onPress={onPress}>
      {box}
    </Touchable>
  ) : (
    <Spoken {...place} label={label}>
      {box}
    </Spoken>
  );
}
