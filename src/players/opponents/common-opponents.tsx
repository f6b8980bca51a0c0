import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { istKampflos } from "@/federation/rating/itn";
import { satzLuft, satzstandStil } from "@/federation/result-display";
import { fmtDate, fmtProzent } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { gltaSpielerZiel } from "@/matches/card/glta-card";
import { anteil, OHNE_WERT, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { textLink } from "@/ui/primitives/key-press";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { SILENT } from "@/ui/primitives/spoken";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";
import { FoldArrow } from "@/ui/view-kit/fold-row";
import { dossierZiel } from "@/ui/view-kit/navigation";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import { TextLink } from "@/ui/view-kit/text-link";
import type { CommonGround, CommonMeeting, CommonOpponentEntry, CommonSide } from "./common-ground";

const SHOWN_FIRST = 8;
const DIGITS = { fontVariant: ["tabular-nums" as const] };

export interface CommonOpponentsProps {
  common: CommonGround | null;
  /** The opponents are players of the tour. */
  ofTour?: boolean;
}

/** How the user and a player did against the same opponents. */
export function CommonOpponents({ common, ofTour = false }: CommonOpponentsProps) {
  const t = useT();
  const [all, setAll] = useState(false);
  if (!common || common.list.length === 0) return null;
  const { list, myTotal, theirTotal } = common;
  const hasMatchPage = list.some(({ mine, theirs }) =>
    [...mine.list, ...theirs.list].some(({ matchKey }) => matchKey),
  );
  return (
    <View className="gap-2">
      <SectionRow title={t("opp.common")} />
      <Panel className="gap-3">
        <View className="flex-row flex-wrap justify-between gap-x-3">
          <GTxt variant="vaSub">{t("opp.commonCount", { n: list.length })}</GTxt>
          <GTxt variant="vaSub" style={DIGITS}>
            {t("opp.commonTotals", {
              mw: myTotal.wins,
              ml: myTotal.losses,
              tw: theirTotal.wins,
              tl: theirTotal.losses,
            })}
          </GTxt>
        </View>
        <Rates common={common} />
        <View>
          <View className="flex-row justify-end gap-2 pr-6" {...SILENT}>
            <GTxt variant="vaMeta" className="w-12 text-right">
              {t("chance.colMine")}
            </GTxt>
            <GTxt variant="vaMeta" className="w-12 text-right">
              {t("chance.colTheirs")}
            </GTxt>
          </View>
          {(all ? list : list.slice(0, SHOWN_FIRST)).map((entry) => (
            <GegnerZeile key={entry.pid ?? entry.name} entry={entry} ofTour={ofTour} />
          ))}
        </View>
        {!all && list.length > SHOWN_FIRST ? (
          <TextLink label={t("opp.commonShowAll", { n: list.length })} onPress={() => setAll(true)} />
        ) : null}
      </Panel>
      <GTxt variant="vaMeta">
        {[t("opp.commonLegend"), t("opp.commonTap"), hasMatchPage && t("opp.commonTapMatch")]
          .filter(Boolean)
          .join(" ")}
      </GTxt>
    </View>
  );
}

/** Who comes off better against the same people. */
function Rates({ common: { myTotal, theirTotal } }: { common: CommonGround }) {
  const t = useT();
  const mine = anteil(myTotal.wins, myTotal.losses);
  const theirs = anteil(theirTotal.wins, theirTotal.losses);
  if (mine === null || theirs === null) return null;
  const better = mine > theirs ? "opp.commonBetterYou" : "opp.commonBetterThem";
  return (
    <View className="gap-1.5">
      <Rate label={t("chance.colMine")} rate={mine} better={mine > theirs} />
      <Rate label={t("chance.colTheirs")} rate={theirs} better={theirs > mine} />
      <GTxt variant="vaSub" className="text-gink">
        {t(mine === theirs ? "opp.commonEven" : better)}
      </GTxt>
    </View>
  );
}

function Rate({ label, rate, better }: { label: string; rate: number; better: boolean }) {
  const { lang } = useI18n();
  const { ink, tinte } = useGlas();
  const percent = Math.round(rate * 100);
  return (
    <View className="flex-row items-center gap-2">
      <GTxt variant="vaMeta" className="w-10">
        {label}
      </GTxt>
      <View className="h-1.5 flex-1 overflow-hidden rounded-full bg-gtrack">
        <View
          className="h-full"
          style={{ width: `${percent}%`, backgroundColor: better ? ink : tinte(0.35) }}
        />
      </View>
      <GTxt variant="vaMeta" className={`w-10 text-right ${better ? "text-gink" : ""}`} style={DIGITS}>
        {fmtProzent(percent, lang)}
      </GTxt>
    </View>
  );
}

const recordOf = ({ wins, losses }: CommonSide) => `${wins}:${losses}`;

function GegnerZeile({ entry, ofTour }: { entry: CommonOpponentEntry; ofTour: boolean }) {
  const t = useT();
  const router = useRouter();
  const { name, pid, mine, theirs } = entry;
  const ziel = ofTour ? gltaSpielerZiel({ name, guid: pid }) : pid && dossierZiel(pid);
  const [open, setOpen] = useState(false);
  return (
    <View className="border-gline-hair border-t">
      <View className="min-h-11 flex-row items-center gap-2" style={BETWEEN}>
        <PressLayer
          label={vorlese(
            name,
            `${t("chance.colMine")} ${recordOf(mine)}`,
            `${t("chance.colTheirs")} ${recordOf(theirs)}`,
          )}
          expanded={open}
          onPress={() => setOpen(!open)}
        />
        <View className="min-w-0 flex-1 items-start" style={BETWEEN}>
          {ziel ? (
            <GTxt
              variant="vaRow"
              className="underline"
              numberOfLines={1}
              {...textLink(() => router.push(ziel))}
            >
              {name}
            </GTxt>
          ) : (
            <Through>
              <GTxt variant="vaRow" numberOfLines={1}>
                {name}
              </GTxt>
            </Through>
          )}
        </View>
        <Through className="flex-row items-center gap-2">
          {[mine, theirs].map((side, i) => (
            <GTxt key={i} variant="vaRow" className="w-12 text-right" style={DIGITS}>
              {recordOf(side)}
            </GTxt>
          ))}
          <FoldArrow open={open} />
        </Through>
      </View>
      {open ? (
        <View className="gap-3 pb-3">
          <Begegnungen titel={t("chance.yourMeetings")} meetings={mine.list} />
          <Begegnungen titel={t("chance.theirMeetings")} meetings={theirs.list} />
        </View>
      ) : null}
    </View>
  );
}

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
  const { series, track, line } = useGlas();
  const { matchKey, historiePid, won, result, discarded } = meeting;
  const walkover = istKampflos(result);
  const strong = won === false && !walkover ? "" : "text-gink";
  const edge = walkover ? line.hair : won ? series.a : track;
  const event = dotted(meeting.event || OHNE_WERT, discarded && t("oetvMatch.discarded"));
  const open = () =>
    router.push({
      pathname: "/oetv/match/[key]",
      params: { key: matchKey ?? "", ...(historiePid ? { pid: historiePid } : {}) },
    });
  return (
    <Touchable
      className="min-h-9 flex-row items-center gap-2 py-1"
      accessibilityRole={matchKey ? "button" : "text"}
      onPress={matchKey ? open : undefined}
    >
      <View
        className="mr-1 w-[3px] self-stretch"
        style={{ backgroundColor: won === null ? "transparent" : edge }}
      />
      <GTxt variant="vaMeta" className="w-[68px]" style={DIGITS}>
        {meeting.playedOn ? fmtDate(meeting.playedOn, lang) : OHNE_WERT}
      </GTxt>
      <GTxt variant="vaMeta" className={`min-w-0 flex-1 ${strong}`} numberOfLines={1}>
        {event}
      </GTxt>
      <GTxt variant="vaMeta" className={strong} style={satzstandStil(discarded, DIGITS)}>
        {walkover ? t("chance.walkover") : (satzLuft(result) ?? OHNE_WERT)}
      </GTxt>
    </Touchable>
  );
}
