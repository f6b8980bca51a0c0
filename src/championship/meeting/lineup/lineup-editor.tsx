/*
 * Draws the lineup of one meeting from its props and reports taps through callbacks, without
 * keeping a lineup of its own. Each player is joined by id with the row that the check has worked
 * out for them, and becomes a line with a place box, rank, name, rating and answer. Whether the
 * user is a captain decides if the lines get handlers, and the missing handlers in turn make them
 * read-only. Below the players come the state of the lineup, the notes, the rule findings and, for
 * captains, the button that stores it.
 */
import { useRouter } from "expo-router";
import type { ReactNode } from "react";
import { View } from "react-native";
import { fmtItn } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { VA_RADIUS } from "@/ui/view-kit/constants";
import { FoldRow } from "@/ui/view-kit/fold-row";
import { InfoNote } from "@/ui/view-kit/info-note";
import { dossierZiel } from "@/ui/view-kit/navigation";
import { Panel } from "@/ui/view-kit/panel";
import { Pill } from "@/ui/view-kit/pill";
import { SpielerName } from "@/ui/view-kit/player-name";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";
import { SectionRow } from "@/ui/view-kit/section-header";
import type { PlayerNr } from "../../league/rows";
import { type LineupCheck, type LineupPlayer, type LineupRow, nachRang } from "./lineup-rules";
import { RuleList } from "./rule-list";

/**
 * The caller owns the state. After a tap, spieler and pruefung should change together, because a
 * line's frame follows the player's status while the text in its box comes from the check's rows.
 */
export interface LineupEditorProps {
  spieler: readonly LineupPlayer[];
  pruefung: LineupCheck;
  /** The user may set the lineup. */
  kapitaen: boolean;
  /** One is stored. */
  gesetzt: boolean;
  /** What is shown is not what is stored. */
  geaendert?: boolean;
  /** It was saved just now and not changed since. */
  gesendet?: boolean;
  speichert?: boolean;
  /** Players without an account, for whom a captain answers. */
  ohneApp?: ReadonlySet<PlayerNr> | null;
  onUmschalten: (player: PlayerNr) => void;
  /**
   * Reached only from lines of players without an account, since the others get no touchable
   * answer.
   */
  onAntwort: (player: PlayerNr) => void;
  onSetzen: () => void;
}

/** A team's players for one meeting: who can, who is in, and what the rules say. Captains choose here. */
export function Aufgebot({
  spieler,
  pruefung,
  kapitaen,
  gesetzt,
  geaendert = false,
  gesendet = false,
  speichert = false,
  ohneApp = null,
  onUmschalten,
  onAntwort,
  onSetzen,
}: LineupEditorProps) {
  const t = useT();
  const { tinte } = useGlas();
  // A resting player who is chosen, even as a reserve, leaves the fold and stands among the
  // others, so nobody who is in can be hidden by it.
  const isResting = ({ rolle, status }: LineupPlayer) => rolle === "ruhend" && status === "draussen";
  // Copied first, because sort works in place and would reorder the caller's array.
  const players = [...spieler].sort(nachRang);
  const resting = players.filter(isResting);
  // Shared by the open list and the fold, so both behave alike for captains. When ohneApp is null,
  // nobody counts as being without an account, and a missing answer shows as "?" instead of "○".
  const row = (player: LineupPlayer) => (
    <Row
      key={player.playerId}
      player={player}
      place={pruefung.zeilen.find(({ playerId }) => playerId === player.playerId)}
      isWithoutApp={ohneApp?.has(player.playerId) ?? false}
      onPress={kapitaen ? () => onUmschalten(player.playerId) : undefined}
      onAnswer={kapitaen ? () => onAntwort(player.playerId) : undefined}
    />
  );
  return (
    <View className="gap-3">
      <View>
        <SectionRow title={t("mm.aufgebot.titel")} count={t("mm.aufgebot.sagt")} />
        <Panel className="px-3 py-1">
          {players.filter((player) => !isResting(player)).map(row)}
          {resting.length > 0 ? (
            <FoldRow
              head={
                <>
                  <Icon name="sleep" size={18} color={tinte(0.6)} />
                  <GTxt variant="vaSub" className="flex-1">
                    {t("mm.aufgebot.ruhend", { n: resting.length })}
                  </GTxt>
                </>
              }
            >
              {resting.map(row)}
            </FoldRow>
          ) : null}
        </Panel>
      </View>
      <View className="flex-row">
        {gesetzt && !geaendert ? (
          <Pill tone="positive" label={t("mm.aufgebot.gesetzt")} />
        ) : (
          <Pill label={t(gesetzt ? "mm.aufgebot.geaendert" : "mm.aufgebot.offen")} />
        )}
      </View>
      {kapitaen ? null : <InfoNote text={t("mm.aufgebot.nichtKapitaen")} />}
      {kapitaen && pruefung.fehlendeEinzel > 0 ? (
        <InfoNote text={t("mm.aufgebot.zuWenige", { n: pruefung.fehlendeEinzel })} />
      ) : null}
      {gesendet ? <InfoNote text={t("mm.aufgebot.gesendet")} /> : null}
      <RuleList befunde={pruefung.befunde} />
      {kapitaen ? (
        <PrimaryButtonVA
          icon="check"
          label={t("mm.aufgebot.setzen")}
          loading={speichert}
          onPress={onSetzen}
        />
      ) : null}
    </View>
  );
}

/**
 * Trims first so that a leading blank does not become the letter; an empty text stays empty.
 */
const initial = (text: string): string => text.trim().charAt(0).toUpperCase();

/** What stands in a player's box, and what it means. */
function placeTexts(place: LineupRow | undefined, t: Translate): [box: string, spoken: string] {
  // No row in the check means the player is out: the box stays empty and only the spoken text says
  // so.
  if (!place) return ["", t("mm.aufgebot.draussen")];
  switch (place.rolle) {
    case "ersatz":
      return [initial(t("mm.aufgebot.ersatz")), t("mm.aufgebot.ersatz")];
    case "doppel":
      return [doublesLetter(t), t("mm.aufgebot.nurDoppel")];
    case "einzel":
      // A single on board 2 shows "2". Without a position the player is in but has no board yet,
      // which the dot stands for.
      return place.position
        ? [String(place.position), t("mm.begegnung.einzel", { n: place.position })]
        : ["·", t("mm.aufgebot.drin")];
  }
}

/**
 * The number is left blank because only the first letter of the label is used. The same letter
 * marks a doubles place in the box and a doubles answer at the end of the line.
 */
const doublesLetter = (t: Translate): string => initial(t("mm.begegnung.doppel", { n: "" }));

/**
 * Gives the sign, its colour and the word that is read aloud in its place. A given answer wins
 * over the missing account, so once a captain has answered for somebody, their "○" turns into that
 * answer.
 */
function useAnswerMark({ antwort }: LineupPlayer, isWithoutApp: boolean) {
  const t = useT();
  const { ink, tinte } = useGlas();
  const { success, error } = useSemantik();
  if (antwort) {
    // Both tables and the translation key below are looked up by the answer itself, so a further
    // kind of answer needs an entry in each and a text under mm.spieltage.
    const mark = { kann: "✓", doppel: doublesLetter(t), nein: "✕" }[antwort];
    const color = { kann: success, doppel: ink, nein: error }[antwort];
    return { mark, color, word: t(`mm.spieltage.${antwort}`) };
  }
  return isWithoutApp
    ? { mark: "○", color: tinte(0.7), word: t("mm.aufgebot.ohneApp") }
    : { mark: "?", color: tinte(0.7), word: t("mm.spieltage.offen") };
}

interface RowProps {
  player: LineupPlayer;
  place: LineupRow | undefined;
  isWithoutApp: boolean;
  onPress?: () => void;
  onAnswer?: () => void;
}

/**
 * With onPress the line is a control: a tap changes the status, and a long press leads to the
 * player. Without it the name itself becomes a SpielerName, and no selected state is passed on.
 */
function Row({ player, place, isWithoutApp, onPress, onAnswer }: RowProps) {
  const t = useT();
  const router = useRouter();
  const { playerId, name, rang, itn, status } = player;
  const { mark, color, word } = useAnswerMark(player, isWithoutApp);
  const [box, spokenPlace] = placeTexts(place, t);
  // Spoken with its label, since the bare number in the line would mean little when heard. A
  // player without a rating has this part left out.
  const spokenItn = itn === null ? null : `${t("oetv.itn")} ${fmtItn(itn)}`;
  // Built once because it lands in one of two wrappers below: a touchable if a captain may answer
  // for this player, otherwise plain content of the line.
  const answer = (
    <GTxt variant="vaRow" className="w-9 text-center" style={{ color }}>
      {mark}
    </GTxt>
  );
  return (
    <View className="min-h-12 flex-row items-center gap-2.5 border-gline-hair border-b" style={BETWEEN}>
      <PressLayer
        label={vorlese(rang, name, spokenItn, word, spokenPlace)}
        selected={onPress && status !== "draussen"}
        onPress={onPress}
        // A link in the middle of the row would catch the captain's taps.
        onLongPress={() => router.push(dossierZiel(playerId))}
      />
      <Through className="flex-row items-center gap-2.5">
        <StatusBox isIn={status !== "draussen"}>{box}</StatusBox>
        <GTxt variant="vaSub" className="w-5 text-center" style={{ fontVariant: ["tabular-nums"] }}>
          {rang ?? "—"}
        </GTxt>
      </Through>
      <View className="min-w-0 flex-1 items-start" style={BETWEEN}>
        {onPress ? (
          <Through>
            <GTxt variant="vaRow" numberOfLines={3}>
              {name}
            </GTxt>
          </Through>
        ) : (
          <SpielerName name={name} playerId={playerId} numberOfLines={3} />
        )}
      </View>
      <Through>
        <GTxt variant="vaSub" style={{ fontVariant: ["tabular-nums"] }}>
          {itn === null ? null : fmtItn(itn)}
        </GTxt>
      </Through>
      {isWithoutApp && onAnswer ? (
        <Touchable
          className="-mx-1 min-h-11 justify-center px-1"
          slop={{ vertical: 2 }}
          accessibilityLabel={vorlese(t("mm.aufgebot.fuerIhnAntworten"), name, word)}
          onPress={onAnswer}
        >
          {answer}
        </Touchable>
      ) : (
        <Through>{answer}</Through>
      )}
    </View>
  );
}

/**
 * Reserves count as in here too, so they get the solid border and the filled background; the
 * letter in the box tells them apart. Dashed and unfilled means out.
 */
function StatusBox({ isIn, children }: { isIn: boolean; children: ReactNode }) {
  const { line, panel, tinte } = useGlas();
  return (
    <View
      className={`size-8 items-center justify-center border ${isIn ? "" : "border-dashed"}`}
      style={{
        borderRadius: VA_RADIUS.pill,
        borderColor: isIn ? tinte(0.7) : line.mid,
        backgroundColor: isIn ? panel.mid : undefined,
      }}
    >
      <GTxt variant="vaRow">{children}</GTxt>
    </View>
  );
}
