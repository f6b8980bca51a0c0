/*
 * Shows a team's coming match days as a table and as a list, and lets captains remind players or
 * answer for them. The screen loads the matrix once the gate is ready and hands it to Inhalt,
 * which keeps the open sheets and the results of reminders in its own state. A tap on a day opens
 * ColumnSheet, a tap on a cell CellSheet. Answers travel back up through onWrite, which writes
 * first and reloads after, so the table shows what the backend holds. Reminders change no answers
 * and go without the reload.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { einParam } from "@/common/route-param";
import { fmtDayShort } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useOneAction } from "@/loading/use-one-action";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { ActionRow } from "@/ui/view-kit/action-row";
import { AktionenSheet } from "@/ui/view-kit/actions";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import { mmFormat, placesOf } from "../../league/competition";
import { begegnungZiel } from "../../links";
import { fuerSpielerAntworten, fuerSpielerZuruecknehmen, type MatchDayAnswer } from "../match-days";
import { type AvailabilityMatrix, antwortEinholen, matrixLaden } from "./load-matrix";
import { engeSpieltage, type MatrixCell, type MatrixColumn, type MatrixRow, zusagen } from "./matrix";
import { MatrixTable, useDoublesMark } from "./matrix-table";

/** Who of a team can play when, and who still has to say so. */
export function MmMatrixScreen() {
  const t = useT();
  const teamId = einParam(useLocalSearchParams<{ teamId?: string }>().teamId) ?? "";
  const gate = useWeltTor("itn");
  // Without a key there is nothing to load, which holds the request back until the gate is ready.
  // The team id is part of the key so that one team's matrix is not taken for another's.
  const load = useLoad(gate.bereit ? ["mm.matrix", teamId] : null, () => matrixLaden(teamId), "shared");
  const { busy, run } = useOneAction();
  const team = load.data?.team;
  return (
    <DataScreen
      gate={gate}
      load={load}
      title={t("mm.matrix.titel")}
      titleLines={2}
      subtitle={[team?.club_name, team?.name].filter(Boolean).join(" ")}
      errorTitle={t("va.gemeinsam.fehler")}
      fallback="/(tabs)/meisterschaft"
    >
      {(data) =>
        data && !missingPart(data) ? (
          <Inhalt
            data={data}
            busy={busy !== null}
            onWrite={(work) =>
              void run("answer", async () => {
                // The write has to be through before the reload, or the table could come back with
                // the old answer. If it fails, the error goes to run and the reload is skipped.
                await work();
                await load.reload();
              })
            }
          />
        ) : (
          <EmptyState
            inline
            icon="calendar-blank-outline"
            title={t("mm.matrix.titel")}
            body={t((data && missingPart(data)) || "mm.matrix.leer")}
          />
        )
      }
    </DataScreen>
  );
}

/** Says why there is nobody to ask, or nothing to ask about. The dates may be known before the list. */
function missingPart({ seesAnswers, spalten, zeilen }: AvailabilityMatrix) {
  // Asked first, because a reader who may not see the answers would otherwise be told about
  // missing dates or players. Null at the end means that the table can be drawn.
  if (!seesAnswers) return "mm.matrix.nurMannschaft";
  if (spalten.length === 0) return "mm.matrix.leer";
  return zeilen.length === 0 ? "mm.kader.leer" : null;
}

interface MatrixContentProps {
  data: AvailabilityMatrix;
  /**
   * True while an answer is being written. It disables the cells of the table; days can still be
   * opened.
   */
  busy: boolean;
  /**
   * Takes the work itself, not its promise, so that the screen starts it and can reload once it is
   * done.
   */
  onWrite: (work: () => Promise<void>) => void;
}

/**
 * Row and column go along because a cell by itself names neither the player nor the date.
 */
interface OpenCell {
  row: MatrixRow;
  column: MatrixColumn;
  cell: MatrixCell;
}

/** What a sheet is about. It stays while the sheet goes. */
interface Sheet<Subject> {
  open: boolean;
  /**
   * Null only until the first opening, since closing leaves it in place.
   */
  subject: Subject | null;
}

const CLOSED = { open: false, subject: null };
/**
 * Passed to the state setters as an updater, so it changes the sheet as it stands at that moment
 * and not a copy from an earlier render.
 */
const close = <Subject,>(sheet: Sheet<Subject>) => ({ ...sheet, open: false });

/**
 * Stored in the same map as the counts, where 0 is a real result: the reminder went through and no
 * message was sent. Failure therefore needs a number below it.
 */
const NUDGE_FAILED = -1;

/**
 * What a captain may do is settled here by leaving handlers out: without onZelle the cells are
 * read-only, without onNudge the sheet of a day has no entry for reminders. Everybody else who
 * gets this far can still open the days.
 */
function Inhalt({ data, busy, onWrite }: MatrixContentProps) {
  const { team, kapitaen, spalten, zeilen } = data;
  const { t, lang } = useI18n();
  const doubles = useDoublesMark();
  const [openColumn, setOpenColumn] = useState<Sheet<MatrixColumn>>(CLOSED);
  const [openCell, setOpenCell] = useState<Sheet<OpenCell>>(CLOSED);
  /** How many messages went out for a match day. */
  const [nudged, setNudged] = useState<ReadonlyMap<string, number>>(new Map());
  // One number for both uses, the note on tight days and the tick on a full column, so that the
  // two cannot disagree about how many players are needed.
  const places = placesOf(mmFormat(team.fed, team.name, team.season_name));
  const tight = engeSpieltage(spalten, places);
  const day = (date: string) => fmtDayShort(date, lang);
  const showColumn = (subject: MatrixColumn) => setOpenColumn({ open: true, subject });
  const nudge = async ({ spieltag }: MatrixColumn) => {
    // Failure becomes a value here, so the sheet can let the promise go and the row of the day
    // still tells what happened.
    const sent = await antwortEinholen(team.team_id, spieltag).catch(() => NUDGE_FAILED);
    // React notices a new map, not a changed one. Starting from before keeps the result of another
    // reminder that came back in the meantime. The key is the date, as antwortEinholen asks by
    // date too.
    setNudged((before) => new Map(before).set(spieltag, sent));
  };
  return (
    <>
      {tight.length > 0 ? (
        <InfoNote
          text={t("mm.matrix.eng", {
            n: tight.length,
            tage: tight.map(({ spieltag }) => day(spieltag)).join(", "),
            plaetze: places,
          })}
        />
      ) : null}
      <Panel className="gap-3">
        <SectionRow title={t("mm.matrix.tabelle")} count={t("mm.matrix.spieltage", { n: spalten.length })} />
        <MatrixTable
          spalten={spalten}
          zeilen={zeilen}
          plaetze={places}
          disabled={busy}
          onSpalte={showColumn}
          onZelle={
            kapitaen
              ? (row, column, cell) => setOpenCell({ open: true, subject: { row, column, cell } })
              : undefined
          }
        />
        <GTxt variant="vaMeta">{t("mm.matrix.legende", { d: doubles })}</GTxt>
      </Panel>
      <View>
        <SectionRow title={t("mm.matrix.sonntage")} />
        <ListCard>
          {spalten.map((column) => (
            <DayRow
              key={column.meetingId}
              column={column}
              nudged={nudged.get(column.spieltag)}
              onPress={() => showColumn(column)}
            />
          ))}
        </ListCard>
      </View>
      {kapitaen ? null : <InfoNote text={t("mm.matrix.nurLesen")} />}
      <ColumnSheet
        {...openColumn}
        teamId={team.team_id}
        onClose={() => setOpenColumn(close)}
        onNudge={kapitaen ? nudge : undefined}
      />
      <CellSheet {...openCell} teamId={team.team_id} onClose={() => setOpenCell(close)} onWrite={onWrite} />
    </>
  );
}

interface DayRowProps {
  column: MatrixColumn;
  /**
   * Undefined until a reminder for this date has come back, then the count or NUDGE_FAILED.
   */
  nudged?: number;
  onPress: () => void;
}

function DayRow({ column, nudged, onPress }: DayRowProps) {
  const { t, lang } = useI18n();
  const { spieltag, gegner, heim, gesamt, offen, frist, fristTage } = column;
  // Both deadline texts take the same values. The day of the deadline itself has fristTage 0 and
  // still counts as in time; from -1 on the text says that it has passed.
  const due = { datum: fmtDayShort(frist, lang), n: fristTage };
  // Compared with undefined because 0 messages is a result worth showing, which a test for truth
  // would swallow.
  const sent =
    nudged !== undefined &&
    t(nudged === NUDGE_FAILED ? "mm.matrix.angestupstFehler" : "mm.matrix.angestupst", { n: nudged });
  return (
    <ActionRow
      icon={heim ? "home-outline" : "car-outline"}
      label={t("mm.matrix.gegen", { datum: fmtDayShort(spieltag, lang), gegner: gegner ?? "" })}
      caption={dotted(
        t("mm.matrix.stand", { zu: zusagen(column), gesamt, offen }),
        t(fristTage >= 0 ? "mm.matrix.frist" : "mm.matrix.fristVorbei", due),
        sent,
      )}
      wholeCaption
      onPress={onPress}
    />
  );
}

interface ColumnSheetProps extends Sheet<MatrixColumn> {
  teamId: string;
  onClose: () => void;
  /**
   * Left out for readers who are not captains; its entry then becomes undefined in the list.
   */
  onNudge?: (column: MatrixColumn) => Promise<void>;
}

function ColumnSheet({ open, subject: column, teamId, onClose, onNudge }: ColumnSheetProps) {
  const { t, lang } = useI18n();
  const router = useRouter();
  // Nothing has been opened so far. The hooks stand above this return because React needs them in
  // the same order on each render, with or without a column.
  if (!column) return null;
  const { spieltag, gegner, meetingId, offen } = column;
  return (
    <AktionenSheet
      open={open}
      onClose={onClose}
      titel={t("mm.matrix.gegen", { datum: fmtDayShort(spieltag, lang), gegner: gegner ?? "" })}
      eintraege={[
        {
          label: t("mm.matrix.begegnung"),
          caption: t("mm.matrix.begegnungCaption"),
          icon: "clipboard-list-outline",
          onPress: () => router.push(begegnungZiel(meetingId, teamId)),
        },
        onNudge && {
          label: t("mm.matrix.anstupsen", { n: offen }),
          caption: t("mm.matrix.anstupsenCaption"),
          icon: "bell-ring-outline",
          disabled: offen === 0,
          onPress: () => void onNudge(column),
        },
      ]}
    />
  );
}

interface CellSheetProps extends Sheet<OpenCell> {
  teamId: string;
  onClose: () => void;
  onWrite: MatrixContentProps["onWrite"];
}

/**
 * In the order of the sheet. Each answer also completes a text key, "kann" giving
 * "mm.spieltage.kann", so the literals must survive, which as const sees to. The check against
 * MatchDayAnswer catches a wrong word but not a missing one: a new answer has to be added here by
 * hand.
 */
const CHOICES = [
  ["kann", "check"],
  ["doppel", "account-multiple-outline"],
  ["nein", "close"],
] as const satisfies [MatchDayAnswer, string][];

/** A captain answers for a player. */
function CellSheet({ open, subject, teamId, onClose, onWrite }: CellSheetProps) {
  const { t, lang } = useI18n();
  if (!subject) return null;
  const { row, column, cell } = subject;
  const { spieltag } = column;
  return (
    <AktionenSheet
      open={open}
      onClose={onClose}
      titel={dotted(row.name, fmtDayShort(spieltag, lang))}
      eintraege={[
        ...CHOICES.map(([answer, icon]) => ({
          label: t(`mm.spieltage.${answer}`),
          icon,
          // The backend keeps one captain's answer for a player and date, so choosing again
          // replaces the former choice.
          onPress: () => onWrite(() => fuerSpielerAntworten(teamId, row.playerId, spieltag, answer)),
        })),
        cell.vomKapitaen && {
          label: t("mm.matrix.zuruecknehmen"),
          caption: t("mm.aufgebot.vomKapitaen"),
          icon: "undo-variant",
          // Offered only where the answer came from a captain, since the delete works on captains'
          // answers alone. Once it is gone, the reload shows what is left for that day.
          onPress: () => onWrite(() => fuerSpielerZuruecknehmen(row.playerId, spieltag)),
        },
      ]}
    />
  );
}
