/*
 * Shows a tournament's draws: the user's next match beside the tally, the match list of one
 * competition, and a fold-out list of several competitions. The loaded draw comes in from outside
 * as one daten object that is handed down through the components. AuslosungBewerb alone extends
 * it, adding the players' form for its competition through useRatedDraw. DrawBlock puts an
 * AuslosungBewerb into each of its rows, and both NextMatch and MatchLine lead to the match route
 * through useOpenMatch.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { sideLabel } from "@/federation/draw-matches";
import { rundenName } from "@/federation/rounds";
import type { OetvDrawMatchRow } from "@/federation/types";
import { unterzeile } from "@/i18n/dates";
import { useI18n, useT } from "@/i18n/provider";
import { vorlese } from "@/ui/display";
import { FormPille } from "@/ui/form-view/form-pill";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { WhenNear } from "@/ui/primitives/when-near";
import { satzLuft } from "@/ui/result-display";
import { useGlas } from "@/ui/theme/theme";
import { BlockFehler } from "@/ui/view-kit/block-parts";
import { FoldRow } from "@/ui/view-kit/fold-row";
import { ListCard } from "@/ui/view-kit/list-card";
import { dossierZiel } from "@/ui/view-kit/navigation";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import { shortTimeText, timeText } from "../scheduled";
import { hasResult, opponentsOf, type RatedDrawData, type TournamentDrawData } from "./draw-data";
import { DrawOddsBlock } from "./draw-odds-block";
import { TallySkeleton, TournamentTally } from "./tournament-tally";
import { useRatedDraw } from "./use-draws";

interface DrawProps {
  tournamentId: string;
  daten: TournamentDrawData;
}

/**
 * Returns a press handler instead of navigating itself, because a hook may not be called inside a
 * callback. The route gets the match key as its path part and the tournament id as tid.
 */
function useOpenMatch(tournamentId: string) {
  const router = useRouter();
  return ({ match_key }: OetvDrawMatchRow) =>
    router.push({ pathname: "/oetv/draw/[key]", params: { key: match_key, tid: tournamentId } });
}

/** The user's next match and everybody's record so far, which there is once the tournament `hasBegun`. */
export function AuslosungUeberblick({ tournamentId, daten, hasBegun }: DrawProps & { hasBegun: boolean }) {
  const t = useT();
  const router = useRouter();
  const { tally, gemerkteNamen, idJeName } = daten;
  // Only the first open match is shown; with an empty list next is undefined and the panel is left
  // out.
  const [next] = daten.naechste;
  // Tally rows carry a name but no id, so the id is looked up here. A name without an id makes the
  // press do nothing.
  const openPlayer = (name: string) => {
    const id = idJeName.get(name);
    if (id) router.push(dossierZiel(id));
  };
  // The error takes the place of the content only while no draw has ever arrived. Once geladen is
  // true it stays so, and a later failed refresh leaves the last known rows on screen.
  if (!daten.geladen && daten.failed) {
    return (
      <Panel>
        <BlockFehler text={t("draw.loadFailed")} onErneut={daten.reload} />
      </Panel>
    );
  }
  // Before the tournament has begun no record is expected, so no room is held for one.
  if (!daten.geladen) return hasBegun ? <TallySkeleton /> : null;
  return (
    <>
      <TournamentTally rows={tally} favorites={gemerkteNamen} onPlayer={openPlayer} />
      {next ? <NextMatch row={next} tournamentId={tournamentId} daten={daten} /> : null}
    </>
  );
}

function NextMatch({ row, tournamentId, daten }: DrawProps & { row: OetvDrawMatchRow }) {
  const { t, lang } = useI18n();
  const openMatch = useOpenMatch(tournamentId);
  // An empty text from opponentsOf also falls back to the wording for an open opponent, hence ||
  // and not ??.
  const gegner = opponentsOf(row, daten.meinePlayerId) || t("draw.gegnerOffen");
  // Used twice, as visible text and within the spoken label, so that both say the same.
  const caption = unterzeile(
    timeText(row.scheduled, lang) || t("draw.zeitOffen"),
    row.court_name,
    row.competition,
  );
  return (
    <Panel
      hero
      className="gap-1"
      accessibilityLabel={unterzeile(t("draw.meineNaechste"), gegner, caption)}
      onPress={() => openMatch(row)}
    >
      <GTxt variant="label">{t("draw.meineNaechste")}</GTxt>
      <GTxt variant="vaSection">{gegner}</GTxt>
      <GTxt variant="vaSub">{caption}</GTxt>
    </Panel>
  );
}

/**
 * Given to WhenNear as the height of one MatchLine. It is a single value for all lines, although a
 * line without a caption is lower, so it needs another look when the layout of MatchLine changes.
 */
const LINE_HEIGHT = 111;

/** The matches of one competition, and how far its players may get. */
export function AuslosungBewerb({ tournamentId, comp, daten: draws }: DrawProps & { comp: string }) {
  const t = useT();
  // Has to stay above the early return below, since hooks must run in the same order on each
  // render. A competition without rows passes through it too and gives an empty list of ids.
  const daten = useRatedDraw(draws, comp);
  const openMatch = useOpenMatch(tournamentId);
  const rows = daten.byComp.get(comp) ?? [];
  // Pairs of a field's name and its rows. The name is passed on to DrawOddsBlock only if there are
  // at least two fields; a single one gets null.
  const felder = daten.felderJeComp.get(comp) ?? [];
  if (rows.length === 0) return null;
  return (
    <View className="gap-4">
      <SectionRow title={t("draw.title")} count={t("draw.matches", { n: rows.length })} />
      {felder.map(([feld, zeilen]) => (
        <DrawOddsBlock key={feld} zeilen={zeilen} daten={daten} feld={felder.length > 1 ? feld : null} />
      ))}
      <View>
        {rows.map((row) => (
          <WhenNear key={row.match_key} height={LINE_HEIGHT}>
            {() => <MatchLine row={row} daten={daten} onPress={() => openMatch(row)} />}
          </WhenNear>
        ))}
      </View>
    </View>
  );
}

interface MatchLineProps {
  row: OetvDrawMatchRow;
  daten: RatedDrawData;
  onPress: () => void;
}

function MatchLine({ row, daten, onPress }: MatchLineProps) {
  const { t, lang } = useI18n();
  // A result in the row outranks a recording: even if the live map still holds the match, the line
  // then shows the result and no live mark.
  const live = hasResult(row) ? undefined : daten.live.get(row.match_key);
  const recorded = daten.counts.get(row.match_key) ?? 0;
  // A round that rundenName does not recognise is shown with its raw round_info.
  const runde = rundenName(row.round_info);
  const round = unterzeile(runde ? t(runde.key, runde.params) : row.round_info, row.field);
  // Live comes before the count. A match with two recordings, one of them live, reads as live and
  // does not mention the two; with neither, state is null and its corner stays empty.
  const state = live ? t("draw.liveNow") : recorded > 0 ? t("draw.recorded", { n: recorded }) : null;
  // Adds the word for the winner to the side that won. The screen tells this by font weight alone,
  // which cannot be heard.
  const spokenSide = (names: OetvDrawMatchRow["side1_names"], side: 1 | 2) =>
    vorlese(sideLabel(names), row.winner_side === side && t("va.gemeinsam.scoreboard.sieger"));
  const caption = unterzeile(
    satzLuft(live ? live.score_summary : row.result),
    shortTimeText(row.scheduled, lang),
    row.court_name,
    live?.recorder_name && t("draw.by", { name: live.recorder_name }),
  );
  // The label of PressLayer speaks for the whole line, so a text added below has to be added there
  // as well.
  return (
    <View className="gap-1 border-gline-hair border-t py-3">
      <PressLayer
        label={unterzeile(
          spokenSide(row.side1_names, 1),
          spokenSide(row.side2_names, 2),
          caption,
          round,
          state,
        )}
        onPress={onPress}
      />
      <Through className="flex-row items-center justify-between gap-2">
        <GTxt variant="vaMeta" className="shrink">
          {round}
        </GTxt>
        {state ? (
          <View className="flex-row items-center gap-1.5">
            {live ? <View className="size-2 rounded-full bg-error" /> : null}
            <GTxt variant="vaMeta">{state}</GTxt>
          </View>
        ) : null}
      </Through>
      <Seite names={row.side1_names} ids={row.side1_ids} isWinner={row.winner_side === 1} daten={daten} />
      <Seite names={row.side2_names} ids={row.side2_ids} isWinner={row.winner_side === 2} daten={daten} />
      {caption ? (
        <Through>
          <GTxt variant="vaSub">{caption}</GTxt>
        </Through>
      ) : null}
    </View>
  );
}

interface SideProps {
  names: OetvDrawMatchRow["side1_names"];
  ids: OetvDrawMatchRow["side1_ids"];
  isWinner: boolean;
  daten: RatedDrawData;
}

/**
 * One side of a match, with a star for favourites and, for a single player, the form pill.
 */
function Seite({ names, ids, isWinner, daten }: SideProps) {
  const { tinte } = useGlas();
  // In a pair, one favourite is enough for the star. Names can be null, as a list or one by one.
  const isFavorite = names?.some((name) => name !== null && daten.gemerkteNamen.has(name));
  // The pill describes one person, so a pair gets none: ids ["a", "b"] give null, ["a"] gives "a".
  const id = ids?.length === 1 ? ids[0] : null;
  return (
    <View className="flex-row items-center gap-2" style={BETWEEN}>
      <Through className="shrink flex-row items-center gap-1.5">
        {isFavorite ? <Icon name="star" size={13} color={tinte(0.8)} /> : null}
        <GTxt variant="vaRow" className={`shrink ${isWinner ? "" : "font-manrope-medium"}`}>
          {sideLabel(names)}
        </GTxt>
      </Through>
      {id ? (
        <FormPille
          form={daten.profile.get(id)?.form ?? null}
          wertung={daten.wertungen.get(id) ?? null}
          selbst={id === daten.meinePlayerId}
        />
      ) : null}
    </View>
  );
}

/** The draws that belong to no competition of the page. The one that the user plays in is open at first. */
export function DrawBlock({ tournamentId, daten, namen }: DrawProps & { namen: readonly string[] }) {
  const t = useT();
  // Null means that the user has not touched a row yet, while { name: null } means that they
  // closed the open one. Merging the two would make the user's own competition spring open again
  // after closing it.
  const [chosen, setChosen] = useState<{ name: string | null } | null>(null);
  const matchesOf = (name: string) => daten.byComp.get(name) ?? [];
  if (!daten.geladen) return null;
  // Nothing at all is known of the draw here. The check of namen further down covers another case:
  // there are draws, but none is left for this block.
  if (daten.byComp.size === 0) {
    return (
      <Panel className="gap-1">
        <GTxt variant="vaRow" accessibilityRole="header">
          {t("draw.title")}
        </GTxt>
        <GTxt variant="vaSub">{t("draw.notMirrored")}</GTxt>
      </Panel>
    );
  }
  if (namen.length === 0) return null;
  // Searched in the order of namen, so a user who plays in two of them finds the first one open.
  const mine = namen.find((name) => matchesOf(name).some(daten.binDrin)) ?? null;
  // One name is held, so opening a competition closes the one that was open before.
  const open = chosen ? chosen.name : mine;
  const total = namen.reduce((sum, name) => sum + matchesOf(name).length, 0);
  return (
    <View>
      <SectionRow title={t("draw.title")} count={t("draw.matches", { n: total })} />
      <ListCard>
        {namen.map((name) => (
          <View key={name} className="px-4 py-1">
            <FoldRow
              open={open === name}
              onToggle={(isOpen) => setChosen({ name: isOpen ? name : null })}
              head={
                <>
                  <GTxt variant="vaRow" className="flex-1">
                    {name}
                  </GTxt>
                  <GTxt variant="vaMeta">{t("draw.matches", { n: matchesOf(name).length })}</GTxt>
                </>
              }
            >
              <AuslosungBewerb tournamentId={tournamentId} comp={name} daten={daten} />
            </FoldRow>
          </View>
        ))}
      </ListCard>
    </View>
  );
}
