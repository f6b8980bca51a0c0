/*
 * Shows the questions and actions that are open in one event, each block behind its own flag or
 * list in `state`. The buttons defined here store nothing themselves: they hand `patch` a name for
 * the action and a change of the event, and the card draws whatever the next props bring. As long
 * as `busy` is not null, these buttons are disabled, so a second change cannot be started from
 * them while one is under way.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { useI18n, useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import { consolationKey, rundeText } from "@/matches/round-labels";
import type { TournamentDecision } from "@/store/tournament";
import type { ComparedResult, ResultConflict } from "@/sync/shared-tournaments/shared-results";
import { fmtPts } from "@/ui/charts/glta-ranking";
import { OHNE_WERT } from "@/ui/display";
import { Button, type ButtonVariant } from "@/ui/kit/button";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { satzLuft } from "@/ui/result-display";
import { eventPointsSoFar } from "../event-progress";
import { decided, resolved } from "./event-changes";
import { type EventPartProps, memberName } from "./event-part";
import { NextRound } from "./next-round-entry";

/** What is to be done next in an event. */
export function TodoCard(props: EventPartProps) {
  const t = useT();
  const { state, ev } = props;
  return (
    <Card className="gap-4">
      <Txt variant="title">{ev.label}</Txt>
      {state.conflicts.length > 0 ? <Conflicts {...props} /> : null}
      {state.showNextRound && state.nextRound ? <NextRound {...props} round={state.nextRound} /> : null}
      {state.showConsolation ? <ConsolationQuestion {...props} /> : null}
      {state.showRrWinnerQ ? (
        <View className="gap-2">
          <Txt variant="label">{t("tournament.rrWinnerQ")}</Txt>
          <View className="flex-row gap-2">
            <Answer {...props} decision={{ kind: "rr_winner", value: true }} label="common.yes" />
            <Answer {...props} decision={{ kind: "rr_winner", value: false }} label="common.no" />
          </View>
        </View>
      ) : null}
      {state.showRrFinalsOut ? (
        <Answer {...props} decision={{ kind: "rr_finals_out", value: true }} label="tournament.rrFinalsOut" />
      ) : null}
      {state.showBooking ? <Booking {...props} /> : null}
    </Card>
  );
}

/**
 * `label` is a text key and not finished text, because the answer both translates it and hands it
 * to `patch` as the name of the action.
 */
interface AnswerProps extends EventPartProps {
  decision: TournamentDecision;
  label: TextKey;
  variant?: ButtonVariant;
}

/** One answer to a question about the event. */
function Answer({ decision, label, variant = "outline", tournament, myId, busy, patch }: AnswerProps) {
  const t = useT();
  return (
    <Button
      size="sm"
      wrap
      className="min-w-0 grow"
      variant={variant}
      label={t(label)}
      disabled={busy !== null}
      onPress={() => void patch(label, decided(decision, tournament, myId))}
    />
  );
}

function ConsolationQuestion(props: EventPartProps) {
  const t = useT();
  const system = props.state.evEff.rating_system;
  // With these three values `knockoutFinished` lets a lost first round count as finished; with
  // "playing" the event stays open. Without `as const` the pairs would widen to plain string
  // arrays and no longer fit the types of the decision and the label.
  const answers = [
    ["won", consolationKey("consWonBtn", system)],
    ["lost", "tournament.consLostBtn"],
    ["none", consolationKey("consSkip", system)],
  ] as const;
  return (
    <View className="gap-2">
      <Txt variant="label">{t(consolationKey("consolation", system))}</Txt>
      <View className="flex-row flex-wrap gap-2">
        {answers.map(([value, label]) => (
          <Answer key={value} {...props} decision={{ kind: "consolation", value }} label={label} />
        ))}
      </View>
    </View>
  );
}

function Booking({ state, busy, patch }: EventPartProps) {
  const { t, lang } = useI18n();
  // One figure serves both the label and the stored `points_earned`, so what is booked is what the
  // button offered. With a base of 100, two group wins and the first place by table give 100 × (2
  // + 2) = 400. The change spreads the event it is handed and not `evEff`, so it replaces nothing
  // but the two booking fields.
  const points = eventPointsSoFar(state.evEff);
  return (
    <Button
      icon="bank"
      label={t("tournament.book", { points: fmtPts(points, lang) })}
      loading={busy === "book"}
      disabled={busy !== null}
      onPress={() => void patch("book", (event) => ({ ...event, booked: true, points_earned: points }))}
    />
  );
}

/**
 * The round is the key of each entry, so the list may hold only one conflict per round.
 */
function Conflicts(props: EventPartProps) {
  const t = useT();
  return (
    <View className="gap-3 rounded-gact bg-error-container p-3">
      <Txt variant="bodyStrong" className="text-error-oncontainer">
        {t("shared.conflictTitle")}
      </Txt>
      {props.state.conflicts.map((conflict) => (
        <Conflict key={conflict.round} {...props} conflict={conflict} />
      ))}
    </View>
  );
}

function Conflict({ conflict, ...props }: EventPartProps & { conflict: ResultConflict }) {
  const t = useT();
  const { ev, myId, busy, patch } = props;
  // The user's own row reads "you"; another member without a known name gets the placeholder, so
  // that the outcome never stands without a subject.
  const lineOf = ({ recorded_by, won, score }: ComparedResult) => {
    const name = recorded_by === myId ? t("shared.you") : (memberName(recorded_by, props) ?? OHNE_WERT);
    const outcome = t(won ? "history.won" : "history.lost");
    return dotted(`${name}: ${outcome}`, satzLuft(score));
  };
  const round = `${rundeText(conflict.round, ev.rating_system, t)}:`;
  // Both versions are offered, the winning one first, and either can be adopted. The row's id is
  // the list key as well as the action's name, so the two rows need different ids.
  return (
    <View className="gap-1">
      <Txt variant="caption" className="text-error-oncontainer">
        {round}
      </Txt>
      {[conflict.winner, conflict.loser].map((row) => (
        <View key={row.id} className="flex-row items-center gap-3">
          <Txt className="min-w-0 flex-1 text-error-oncontainer">{lineOf(row)}</Txt>
          <Button
            size="sm"
            variant="dark"
            label={t("shared.adopt")}
            disabled={busy !== null}
            onPress={() => void patch(row.id, resolved(row, conflict, myId))}
          />
        </View>
      ))}
    </View>
  );
}
