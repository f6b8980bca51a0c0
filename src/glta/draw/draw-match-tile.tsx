/*
 * Draws one match as a panel with a row for each side, the set scores and a line for status, day,
 * time and court. DrawMatchTile turns the match into props for each side, SideRow lays out names
 * and scores, and Players decides between a bye, an unknown side and the names. A press on the
 * panel leads to the match, a press on a name to that player within the same tournament.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { gltaFixtureParams, gltaFixtureRef } from "@/draw-matches/glta-fixture";
import { type GltaPerson, gltaPeople } from "@/federation/glta/person";
import type { GltaDrawMatchRow, GltaDrawSide } from "@/federation/types";
import { gltaUhrzeit24, unterzeile } from "@/i18n/dates";
import { fmtDayShort } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { gltaSpielerZiel } from "@/matches/card/glta-card";
import { OHNE_WERT, vorlese } from "@/ui/display";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Chip } from "@/ui/kit/chip";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { Spoken } from "@/ui/primitives/spoken";
import { VA_RADIUS } from "@/ui/view-kit/constants";
import { NameLine } from "../name-line";
import { gltaStatusText, zustandGlta } from "./match-state";

const pairName = (side: GltaDrawSide | null) =>
  gltaPeople(side)
    .map(({ name }) => name)
    .join(" / ");

/** Whether two known sides meet. */
const isPairing = ({ side_top, side_bottom }: GltaDrawMatchRow) =>
  [side_top, side_bottom].every((side) => !side?.bye && gltaPeople(side).length > 0);

/** One match of a draw. */
export function DrawMatchTile({ match }: { match: GltaDrawMatchRow }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const { side_top, side_bottom, sets, status, played_on, start_time, court } = match;
  // Used for the spoken label of the press layer, in the form "A / B – C / D".
  const paarung = [side_top, side_bottom].map(pairName).join(" – ");
  const label = zustandGlta(match) === "beendet" ? "zurMatchakte" : "zumMatch";
  const state = gltaStatusText(status, t);
  // A start time that cannot be put into the 24-hour form is shown as it was delivered.
  const time = gltaUhrzeit24(start_time) ?? start_time;
  const place = unterzeile(played_on && fmtDayShort(played_on, lang), time, court);
  // Turns the sets to one side's view. A set with 6 for top, 4 for bottom and won_by "top" gives
  // top a won 6 and bottom a 4 that is not won.
  const side = (key: "top" | "bottom") => ({
    games: sets.map((set) => ({ count: set[key], won: set.won_by === key })),
    onPlayer: (person: GltaPerson) => router.push(gltaSpielerZiel(person, match.tournament_guid)),
  });
  // The press layer exists only where both sides are known. With a bye or an open side the tile
  // does not lead to a match, but its names still lead to their players. It is a sibling of the
  // rows, not their parent.
  return (
    <GlassPanel radius={VA_RADIUS.karte}>
      {isPairing(match) ? (
        <PressLayer
          label={t(`va.turnierakte.auslosung.${label}`, { paarung })}
          onPress={() =>
            router.push({ pathname: "/gltaworld/fixture", params: gltaFixtureParams(gltaFixtureRef(match)) })
          }
        />
      ) : null}
      <View className="px-3 py-2" style={BETWEEN}>
        <SideRow side={side_top} {...side("top")} />
        {side_bottom ? <SideRow side={side_bottom} {...side("bottom")} /> : null}
        {state || place ? (
          <Through spoken className="pt-1">
            {state ? <GTxt variant="vaMeta">{state}</GTxt> : null}
            {place ? <GTxt variant="vaMeta">{place}</GTxt> : null}
          </Through>
        ) : null}
      </View>
    </GlassPanel>
  );
}

/**
 * The props of one row; games holds one item for each set, in the order of the match's sets, and a
 * count may be null.
 */
interface SideRowProps {
  side: GltaDrawSide;
  games: { count: number | null; won: boolean }[];
  onPlayer: (person: GltaPerson) => void;
}

function SideRow({ side, games, onPlayer }: SideRowProps) {
  const t = useT();
  // Joined for the spoken label, so that the scores are read out together with the names and the
  // winner. A null count leaves a gap in the text.
  const counts = games.map(({ count }) => count).join(" ");
  return (
    <View className="min-h-9 flex-row items-center gap-2" style={BETWEEN}>
      <Players side={side} onPlayer={onPlayer} />
      {games.length > 0 ? (
        <Spoken
          label={vorlese(pairName(side), counts, side.won && t("va.gemeinsam.scoreboard.sieger"))}
          className="pointer-events-none flex-row gap-1.5"
        >
          {games.map(({ count, won }, set) => (
            <GTxt
              key={set}
              variant="scoreSm"
              className={`min-w-[18px] text-right ${won ? "" : "text-gink/60"}`}
            >
              {count}
            </GTxt>
          ))}
        </Spoken>
      ) : null}
    </View>
  );
}

function Players({ side, onPlayer }: Pick<SideRowProps, "side" | "onPlayer">) {
  const t = useT();
  // A bye is settled before the names are looked at, so a side marked as one shows the chip
  // whatever else it holds.
  if (side.bye) {
    return (
      <Through spoken className="flex-1 flex-row">
        <Chip label={t("gw.bye").toUpperCase()} accessibilityLabel={t("gw.bye")} />
      </Through>
    );
  }
  const people = gltaPeople(side);
  if (people.length === 0) return <GTxt className="flex-1 text-gink/60">{OHNE_WERT}</GTxt>;
  // A side is dimmed unless it has won, so both are dimmed as long as there is no winner.
  return (
    <NameLine people={people} onPlayer={onPlayer} dimmed={!side.won}>
      {side.seed ? (
        <Through spoken className="ml-2">
          <Chip label={`[${side.seed}]`} />
        </Through>
      ) : null}
    </NameLine>
  );
}
