/*
 * Shows one event: its results line by line, the finishes that are still open with their points,
 * and the change to the ITN. `ResultsCard` hands its props on to each line and adds the result,
 * and the parts below look up the match behind it themselves. Two lists of results are in play:
 * `state.evEff` decides what is shown, while `ev` tells which of them are stored in the event
 * itself. Removals and corrections both go through `patch`.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { fmtItnDelta } from "@/federation/rating/itn";
import { useI18n, useT } from "@/i18n/provider";
import type { TextKey, Translate } from "@/i18n/translate";
import { rundeText } from "@/matches/round-labels";
import { confirm } from "@/platform/dialogs";
import type { TournamentResult } from "@/store/tournament";
import type { MatchRow, TournamentRoundCode } from "@/store/types";
import { fmtPts } from "@/ui/charts/glta-ranking";
import { TABULAR } from "@/ui/display";
import { Button } from "@/ui/kit/button";
import { Chip } from "@/ui/kit/chip";
import { Icon } from "@/ui/kit/icon";
import { IconButton } from "@/ui/kit/icon-button";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { PlainText } from "@/ui/primitives/plain-text";
import { itnDeltaStil, setsInText } from "@/ui/result-display";
import { useSemantik } from "@/ui/theme/theme";
import { corrected, correctedOutcome } from "./adopt-matches";
import { withoutResult } from "./event-changes";
import { type EventPartProps, memberName } from "./event-part";
import { itnSum } from "./itn-sum";
import { type EventScenario, eventScenarios, type ScenarioKind } from "./scenarios";

/**
 * The list is cut from its end. Round robins come sorted by points; an open knock-out starts with
 * the title, followed by the losses from the final backwards.
 */
const SCENARIOS_MAX = 6;

/** What was played in an event, and what it can still bring. */
export function ResultsCard(props: EventPartProps) {
  const { t, lang } = useI18n();
  const { ev, state, matches } = props;
  const results = state.evEff.results.filter(({ round }) => round !== "META");
  // A booked event shows its points in the chip, so no open finishes are worked out for it.
  const scenarios = ev.booked ? [] : eventScenarios(state.evEff).slice(0, SCENARIOS_MAX);
  // Takes `ev`, so only matches bound to a result of the event itself count.
  const sum = itnSum(ev, matches);
  return (
    <Card className="gap-3">
      <View className="flex-row flex-wrap items-center justify-between gap-x-3 gap-y-1">
        <Txt variant="title" className="shrink">
          {ev.label}
        </Txt>
        {ev.booked ? (
          <Chip
            tone="success"
            label={t("tournament.booked", { points: fmtPts(ev.points_earned ?? 0, lang) })}
          />
        ) : null}
      </View>
      {results.length > 0 ? (
        <View>
          {results.map((result, i) => (
            <View key={result.id ?? i}>
              <ResultLine {...props} result={result} />
              <Correction {...props} result={result} />
            </View>
          ))}
        </View>
      ) : null}
      {scenarios.length > 0 ? (
        <View className="gap-1.5">
          <Txt variant="label">{t("tournament.scenarios")}</Txt>
          {scenarios.map((scenario) => (
            <ScenarioRow
              key={scenario.key}
              s={scenario}
              roundLabel={(round) => rundeText(round, ev.rating_system, t)}
            />
          ))}
        </View>
      ) : null}
      {sum ? <ItnLine {...sum} /> : null}
    </Card>
  );
}

interface ResultLineProps extends EventPartProps {
  result: TournamentResult;
}

/** The recorded match that gave the result, unless it was deleted. */
const matchOf = ({ result, matches }: Pick<ResultLineProps, "result" | "matches">): MatchRow | undefined =>
  result.match_id ? matches.find(({ id }) => id === result.match_id) : undefined;

/** Whether others, or the backend, have yet to learn of the result. */
function isWaiting({ result, ev, matches, state }: ResultLineProps): boolean {
  // The match comes first: where there is one, its own `synced` flag decides, whether the
  // tournament is shared or not. Any other result waits only in a shared tournament, and only if
  // it stands in `ev` without the flag.
  const match = matchOf({ result, matches });
  if (match) return !match.synced;
  if (!state.isShared) return false;
  return ev.results.some(({ id, synced }) => id === result.id && !synced);
}

function ResultLine(props: ResultLineProps) {
  const t = useT();
  const router = useRouter();
  const { success, error } = useSemantik();
  const { result, ev } = props;
  const { won, opponent, score } = result;
  const match = matchOf(props);
  // An empty opponent or score can leave a falsy entry. The spoken label filters these out and
  // adds won or lost in words, which the eye gets from icon and colour alone.
  const text = [
    rundeText(result.round, ev.rating_system, t),
    opponent && `${t("common.vs")} ${opponent}`,
    setsInText(score),
    memberName(result.recorded_by, props),
  ];
  // A hook, so it is called even when the line has a match and no delete button will appear.
  const remove = useRemoval(props);
  return (
    <View className="min-h-11 flex-row items-center gap-2 py-1">
      <Icon name={won ? "check-circle" : "close-circle"} size={18} color={won ? success : error} />
      <Txt
        className="min-w-0 flex-1"
        accessibilityLabel={[t(won ? "history.won" : "history.lost"), ...text].filter(Boolean).join(", ")}
      >
        {dotted(...text)}
      </Txt>
      {isWaiting(props) ? (
        <View className="flex-row items-center gap-1">
          <Icon name="cloud-upload-outline" size={14} color={error} />
          <Txt variant="caption" style={{ color: error }}>
            {t("history.unsynced")}
          </Txt>
        </View>
      ) : null}
      {match ? (
        <IconButton
          name="chart-box-outline"
          accessibilityLabel={t("tabs.match")}
          onPress={() => router.push({ pathname: "/match/[id]", params: { id: match.id } })}
        />
      ) : remove ? (
        <IconButton name="close" accessibilityLabel={t("common.delete")} onPress={() => void remove()} />
      ) : null}
    </View>
  );
}

/** Offers the result that a match has come to since, after somebody corrected it. */
function Correction(props: ResultLineProps) {
  const t = useT();
  const { result, ev, myId, busy, patch } = props;
  const { id } = result;
  const match = matchOf(props);
  const outcome = match && correctedOutcome(ev, result, match);
  // `corrected` needs the id of the result, and the offer is made only for one that is stored in
  // `ev`. Without a match `outcome` is undefined, and for a booked event `correctedOutcome` gives
  // null.
  if (!id || !outcome || !ev.results.some((own) => own.id === id)) return null;
  const text = dotted(t(outcome.won ? "history.won" : "history.lost"), setsInText(outcome.score));
  return (
    <View className="flex-row items-center gap-3 pb-2">
      <Txt className="min-w-0 flex-1">{t("tournament.matchSays", { result: text })}</Txt>
      <Button
        size="sm"
        variant="outline"
        label={t("shared.adopt")}
        disabled={busy !== null}
        onPress={() => void patch("correct", corrected(id, match, myId))}
      />
    </View>
  );
}

/** Takes back a result that the user entered; null for any other. */
function useRemoval(props: ResultLineProps): (() => Promise<void>) | null {
  const t = useT();
  const { result, ev, myId, patch } = props;
  const { id, round, opponent } = result;
  const isStored = ev.results.some((own) => own.id === id);
  // A result outside `ev` still counts as the user's own if it bears their id. The check that
  // `recorded_by` is set matters when `myId` is null: a null recorder would equal it, and the
  // result would pass as the user's.
  const isOwn = isStored || (!!result.recorded_by && result.recorded_by === myId);
  // While its match is there, a result gets the button to the match instead; once the match is
  // deleted, the result can be removed.
  if (!id || ev.booked || !isOwn || matchOf(props)) return null;

  return async () => {
    const isWanted = await confirm({
      title: t("tournament.removeResultTitle"),
      message: dotted(rundeText(round, ev.rating_system, t), opponent),
      yes: t("common.delete"),
      no: t("common.cancel"),
      destructive: true,
    });
    // The other members lose sight of it with the next exchange.
    if (isWanted) await patch("remove", withoutResult(id));
  };
}

/** "Runde" needs another article than "Finale". */
const LOST_IN: Partial<Record<TournamentRoundCode, TextKey>> = {
  R32: "tournament.scLoseRound",
  R16: "tournament.scLoseRound",
};

function scenarioText(
  kind: ScenarioKind,
  roundLabel: (round: TournamentRoundCode) => string,
  t: Translate,
): string {
  // The branches cover all kinds and there is no default, so under strict null checks a new kind
  // without a text fails to compile.
  switch (kind.type) {
    case "ko_win_all":
      return t("tournament.scWin");
    case "ko_lose_next":
      // R32 and R16 find their own text in `LOST_IN`; rounds such as QF, SF and F fall back to the
      // common one.
      return t(LOST_IN[kind.round] ?? "tournament.scLose", { round: roundLabel(kind.round) });
    case "consolation_win":
      return t("tournament.scCons");
    case "rr_finish": {
      const wins = t("tournament.scRr", { wins: kind.wins });
      return kind.winner ? `${wins} · ${t("tournament.scRrWin")}` : wins;
    }
  }
}

interface ScenarioRowProps {
  s: EventScenario;
  /**
   * Bound by `ResultsCard` to the event's rating system, so that the row need not know the event.
   */
  roundLabel: (round: TournamentRoundCode) => string;
}

function ScenarioRow({ s, roundLabel }: ScenarioRowProps) {
  const { t, lang } = useI18n();
  return (
    <View className="flex-row items-baseline justify-between gap-3">
      <Txt className="min-w-0 flex-1" numberOfLines={1}>
        {scenarioText(s.kind, roundLabel, t)}
      </Txt>
      <Txt numberOfLines={1} style={TABULAR}>
        {t("tournament.pointsShort", { pts: fmtPts(s.points, lang) })}
      </Txt>
    </View>
  );
}

/** Only the change itself is coloured. */
function ItnLine({ matches: n, delta }: { matches: number; delta: number }) {
  const t = useT();
  const semantik = useSemantik();
  const change = fmtItnDelta(delta);
  // Cuts the translated sentence at the figure, so that the figure can get its own colour wherever
  // the language puts it. A sentence like "ITN -0.016 in 1 match" would give "ITN " and " in 1
  // match". If the figure were not in it, the whole sentence would land in `before`.
  const [before = "", after = ""] = t("tournament.itnDelta", { n, delta: change }).split(change);
  return (
    <Txt variant="caption" style={TABULAR}>
      {before}
      <PlainText style={itnDeltaStil(delta, semantik)}>{change}</PlainText>
      {after}
    </Txt>
  );
}
