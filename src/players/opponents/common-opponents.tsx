/*
 * Shows how two players did against the opponents they both met: totals, a bar for each player's
 * rate and one row per opponent that unfolds into the matches behind its record. `CommonOpponents`
 * works out the two columns once and hands them down, so that bars, table heading and rows agree
 * in titles and widths. The numbers and their order come ready made in `common`; the state here
 * only holds what is unfolded. Whether `namen.mine` is set decides between addressing the user and
 * naming both players.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { surname } from "@/common/surname";
import { istKampflos } from "@/federation/rating/itn";
import { fmtDate, fmtProzent } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { gltaSpielerZiel } from "@/matches/card/glta-card";
import { anteil, OHNE_WERT, TABULAR, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { FitText } from "@/ui/primitives/fit-text";
import { textLink } from "@/ui/primitives/key-press";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { SILENT } from "@/ui/primitives/spoken";
import { Touchable } from "@/ui/primitives/touchable";
import { satzLuft, satzstandStil } from "@/ui/result-display";
import { useGlas } from "@/ui/theme/theme";
import { FoldArrow } from "@/ui/view-kit/fold-row";
import { dossierZiel } from "@/ui/view-kit/navigation";
import { ausgangKante, KANTE_ABSTAND, KANTE_BREITE } from "@/ui/view-kit/outcome";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import { TextLink } from "@/ui/view-kit/text-link";
import type { CommonGround, CommonMeeting, CommonOpponentEntry, CommonSide } from "./common-ground";

/**
 * A list of 8 is shown whole without a link; from 9 on the link reveals the rest, and nothing
 * folds it back.
 */
const SHOWN_FIRST = 8;
export interface CommonOpponentsProps {
  common: CommonGround | null;
  /** The opponents are players of the tour. */
  ofTour?: boolean;
  /** Without `mine` the first of the two is the user. */
  namen: { mine?: string; theirs: string };
}

/** How two players did against the same opponents. */
export function CommonOpponents({ common, ofTour = false, namen }: CommonOpponentsProps) {
  const t = useT();
  const [all, setAll] = useState(false);
  // Stands below the hooks because React needs them to run in the same order on each render, also
  // when there is nothing to show.
  if (!common || common.list.length === 0) return null;
  const { list, myTotal, theirTotal } = common;
  const n = list.length;
  // One match with a key is enough for the hint that matches can be tapped, since those without a
  // key open nothing.
  const hasMatchPage = list.some(({ mine, theirs }) =>
    [...mine.list, ...theirs.list].some(({ matchKey }) => matchKey),
  );
  const columns = columnsFor(namen, t);
  const [a, b] = columns;
  const totals = { mw: myTotal.wins, ml: myTotal.losses, tw: theirTotal.wins, tl: theirTotal.losses };
  const { mine, theirs } = namen;
  // Follows the same test on `mine` as the count and the totals, so the texts do not mix the two
  // ways of addressing.
  const legend = mine ? t("opp.commonLegendNamed", { a: mine, b: theirs }) : t("opp.commonLegend");
  return (
    <View className="gap-2">
      <SectionRow title={t("opp.common")} />
      <Panel className="gap-3">
        <View className="flex-row flex-wrap justify-between gap-x-3">
          <GTxt variant="vaSub">{t(mine ? "opp.commonCountNamed" : "opp.commonCount", { n })}</GTxt>
          <GTxt variant="vaSub" style={TABULAR}>
            {mine
              ? t("opp.commonTotalsNamed", { a: a.title, b: b.title, ...totals })
              : t("opp.commonTotals", { name: surname(theirs), ...totals })}
          </GTxt>
        </View>
        <Rates common={common} columns={columns} namen={namen} />
        <View>
          <View className="flex-row justify-end gap-2 pr-6" {...SILENT}>
            {columns.map(({ title, width }, i) => (
              <FitText key={i} variant="vaMeta" className={`${width} text-right`}>
                {title}
              </FitText>
            ))}
          </View>
          {(all ? list : list.slice(0, SHOWN_FIRST)).map((entry) => (
            <GegnerZeile key={entry.pid ?? entry.name} entry={entry} ofTour={ofTour} columns={columns} />
          ))}
        </View>
        {!all && n > SHOWN_FIRST ? (
          <TextLink label={t("opp.commonShowAll", { n })} onPress={() => setAll(true)} />
        ) : null}
      </Panel>
      <GTxt variant="vaMeta">
        {[legend, t("opp.commonTap"), hasMatchPage && t("opp.commonTapMatch")].filter(Boolean).join(" ")}
      </GTxt>
    </View>
  );
}

/** One of the two players. */
interface Column {
  title: string;
  /**
   * Class for the width, shared by the heading, the bar's label and the record in each row, so
   * that they line up.
   */
  width: string;
  /** What stands above the player's matches. */
  meetings: string;
}

type Columns = readonly [Column, Column];

/**
 * Titles come in the order user or first player, then the other one. `CommonOpponents`, `Rates`
 * and `GegnerZeile` take the columns apart by this position, so it must not change.
 */
function columnsFor({ mine, theirs }: CommonOpponentsProps["namen"], t: Translate): Columns {
  const meetingsOf = (name: string) => t("chance.meetingsOf", { name });
  if (!mine) {
    return [
      { title: t("chance.colMine"), width: "w-12", meetings: t("chance.yourMeetings") },
      { title: t("chance.colTheirs"), width: "w-12", meetings: meetingsOf(theirs) },
    ];
  }
  // Two players called Huber would get the same title, so both keep their full names. Anna Huber
  // and Eva Maier are shortened to Huber and Maier.
  const isFamily = surname(mine) === surname(theirs);
  const column = (name: string): Column => ({
    title: isFamily ? name : surname(name),
    width: "w-13",
    meetings: meetingsOf(name),
  });
  return [column(mine), column(theirs)];
}

interface RatesProps extends Pick<CommonOpponentsProps, "namen"> {
  common: CommonGround;
  columns: Columns;
}

/** Who comes off better against the same people. */
function Rates({ common: { myTotal, theirTotal }, columns: [a, b], namen }: RatesProps) {
  const t = useT();
  const mine = anteil(myTotal.wins, myTotal.losses);
  const theirs = anteil(theirTotal.wins, theirTotal.losses);
  // A comparison needs a rate on both sides; if one is missing, the bars and the sentence are both
  // left out.
  if (mine === null || theirs === null) return null;
  const isFirst = mine > theirs;
  // Undefined only when the user is ahead and has no name here, which leads to the wording for
  // "you". At equal rates it holds the second name, but the text for a tie is chosen before it is
  // looked at.
  const better = isFirst ? namen.mine : namen.theirs;
  return (
    <View className="gap-1.5">
      <Rate column={a} rate={mine} better={isFirst} />
      <Rate column={b} rate={theirs} better={theirs > mine} />
      <GTxt variant="vaSub" className="text-gink">
        {mine === theirs
          ? t("opp.commonEven")
          : better
            ? t("opp.commonBetterNamed", { name: better })
            : t("opp.commonBetterYou")}
      </GTxt>
    </View>
  );
}

/**
 * `better` is false for both bars at equal rates, so neither is highlighted then.
 */
function Rate({ column, rate, better }: { column: Column; rate: number; better: boolean }) {
  const { lang } = useI18n();
  const { ink, tinte } = useGlas();
  // The bar and the figure use the same rounded number, while `Rates` compares the exact ones.
  // Rates of 0.667 and 0.67 both read 67, and the second is still marked as better.
  const percent = Math.round(rate * 100);
  return (
    <View className="flex-row items-center gap-2">
      <FitText variant="vaMeta" className={column.width}>
        {column.title}
      </FitText>
      <View className="h-1.5 flex-1 overflow-hidden rounded-full bg-gtrack">
        <View
          className="h-full"
          style={{ width: `${percent}%`, backgroundColor: better ? ink : tinte(0.35) }}
        />
      </View>
      <GTxt variant="vaMeta" className={`w-10 text-right ${better ? "text-gink" : ""}`} style={TABULAR}>
        {fmtProzent(percent, lang)}
      </GTxt>
    </View>
  );
}

/**
 * Wins come first, so three wins and one loss read 3:1.
 */
const recordOf = ({ wins, losses }: CommonSide) => `${wins}:${losses}`;

interface OpponentRowProps {
  entry: CommonOpponentEntry;
  ofTour: boolean;
  columns: Columns;
}

/**
 * The row has two targets: the press layer unfolds the matches, and the name, where it has a
 * destination, is a link of its own. The label of the press layer speaks the name and both
 * records, each with its column title.
 */
function GegnerZeile({ entry, ofTour, columns: [a, b] }: OpponentRowProps) {
  const router = useRouter();
  const { name, pid, mine, theirs } = entry;
  // A tour player can be reached by name even without a number. A federation player needs the
  // number; without one the name is drawn as plain text.
  const ziel = ofTour ? gltaSpielerZiel({ name, guid: pid }) : pid && dossierZiel(pid);
  // Held by each row for itself, so several opponents can be open at once.
  const [open, setOpen] = useState(false);
  return (
    <View className="border-gline-hair border-t">
      <View className="min-h-11 flex-row items-center gap-2" style={BETWEEN}>
        <PressLayer
          label={vorlese(name, `${a.title} ${recordOf(mine)}`, `${b.title} ${recordOf(theirs)}`)}
          expanded={open}
          onPress={() => setOpen(!open)}
        />
        <View className="min-w-0 flex-1 items-start" style={BETWEEN}>
          {ziel ? (
            <GTxt
              variant="vaRow"
              className="underline"
              numberOfLines={3}
              {...textLink(() => router.push(ziel))}
            >
              {name}
            </GTxt>
          ) : (
            <Through>
              <GTxt variant="vaRow" numberOfLines={3}>
                {name}
              </GTxt>
            </Through>
          )}
        </View>
        <Through className="flex-row items-center gap-2">
          <GTxt variant="vaRow" className={`${a.width} text-right`} style={TABULAR}>
            {recordOf(mine)}
          </GTxt>
          <GTxt variant="vaRow" className={`${b.width} text-right`} style={TABULAR}>
            {recordOf(theirs)}
          </GTxt>
          <FoldArrow open={open} />
        </Through>
      </View>
      {open ? (
        <View className="gap-3 pb-3">
          <Begegnungen titel={a.meetings} meetings={mine.list} />
          <Begegnungen titel={b.meetings} meetings={theirs.list} />
        </View>
      ) : null}
    </View>
  );
}

/**
 * Matches are keyed by their position, since `matchKey` may be null and the list arrives already
 * in its final order.
 */
function Begegnungen({ titel, meetings }: { titel: string; meetings: readonly CommonMeeting[] }) {
  return (
    <View className="gap-1">
      <GTxt variant="vaMeta" accessibilityRole="header">
        {titel}
      </GTxt>
      {meetings.map((meeting, i) => (
        <Begegnung key={i} meeting={meeting} />
      ))}
    </View>
  );
}

function Begegnung({ meeting }: { meeting: CommonMeeting }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const glas = useGlas();
  // `historiePid` is set only for a match out of another player's list; for the user's own it is
  // null.
  const { matchKey, historiePid, won, result, discarded } = meeting;
  const walkover = istKampflos(result);
  // Only a match that was played and lost keeps the plain tone. Wins, walkovers and unknown
  // outcomes get the stronger one.
  const strong = won === false && !walkover ? "" : "text-gink";
  // An unknown outcome gets no coloured edge but a padding of the edge's width plus its gap, which
  // keeps the text in line with the other rows.
  const edge =
    won === null ? { paddingLeft: KANTE_BREITE + KANTE_ABSTAND } : ausgangKante(won, walkover, glas);
  // A missing or empty event shows the placeholder, and a discarded match is marked as such behind
  // it.
  const event = dotted(meeting.event || OHNE_WERT, discarded && t("oetvMatch.discarded"));
  // Handed to the row only when there is a `matchKey`, so the empty fallback satisfies the type
  // and is never navigated to. `pid` is left out altogether for the user's own matches.
  const open = () =>
    router.push({
      pathname: "/oetv/match/[key]",
      params: { key: matchKey ?? "", ...(historiePid ? { pid: historiePid } : {}) },
    });
  return (
    <Touchable
      className="min-h-9 flex-row items-center gap-2 py-1"
      style={edge}
      accessibilityRole={matchKey ? "button" : "text"}
      onPress={matchKey ? open : undefined}
    >
      <GTxt variant="vaMeta" className="w-[68px]" style={TABULAR}>
        {meeting.playedOn ? fmtDate(meeting.playedOn, lang) : OHNE_WERT}
      </GTxt>
      <GTxt variant="vaMeta" className={`min-w-0 flex-1 ${strong}`} numberOfLines={1}>
        {event}
      </GTxt>
      <GTxt variant="vaMeta" className={strong} style={satzstandStil(discarded, TABULAR)}>
        {walkover ? t("chance.walkover") : (satzLuft(result) ?? OHNE_WERT)}
      </GTxt>
    </Touchable>
  );
}
