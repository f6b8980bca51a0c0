/*
 * Draws the entry for one round of an event and hands the input on in one of two ways. The won and
 * lost buttons turn the typed opponent and score into a result and give it to `patch`, which
 * changes the event. The two lower buttons leave for the setup screen instead and carry the event,
 * the round and the opponent along.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { rundeText } from "@/matches/round-labels";
import type { TournamentRoundCode } from "@/store/types";
import { Button } from "@/ui/kit/button";
import { Input } from "@/ui/kit/input";
import { Txt } from "@/ui/kit/text";
import { newResult, withResult } from "./event-changes";
import type { EventPartProps } from "./event-part";

/** The round to be played next: its result can be entered here, or the match recorded. */
export function NextRound({
  round,
  ev,
  tournament,
  myId,
  busy,
  patch,
}: EventPartProps & { round: TournamentRoundCode }) {
  const t = useT();
  const router = useRouter();
  const [opponent, setOpponent] = useState("");
  const [score, setScore] = useState("");

  // Blank fields become null, so "  " is no opponent and " Berta " is "Berta". The texts are
  // emptied only once `patch` has reported success, so that after a failure the user can press
  // again without typing anew.
  const record = async (won: boolean) => {
    const entered = { round, won, opponent: opponent.trim() || null, score: score.trim() || null };
    if (!(await patch(won ? "won" : "lost", withResult(newResult(entered, myId))))) return;
    setOpponent("");
    setScore("");
  };
  // Participant and `modus` are left out of the params when empty, while the opponent goes along
  // even as an empty text. The typed score is not passed on. The buttons call this through an
  // arrow function, so that the press event cannot end up as `modus`.
  const openSetup = (modus?: "ergebnis") => {
    const participant = ev.participant_name?.trim();
    router.push({
      pathname: "/setup",
      params: {
        opponent: opponent.trim(),
        tournamentId: tournament.id,
        eventId: ev.id,
        round,
        discipline: ev.discipline,
        ...(participant && { participant }),
        ...(modus && { modus }),
      },
    });
  };
  // While `busy` names a running action all four buttons are disabled, so no second change starts
  // beside it.
  const button = { className: "min-w-0 flex-1 px-2", disabled: busy !== null, wrap: true };
  // Icon and words need a line each on a narrow phone.
  const small = { ...button, className: "grow basis-[140px] px-2", size: "sm", variant: "dark" } as const;

  return (
    <View className="gap-2">
      <Txt variant="label">{rundeText(round, ev.rating_system, t)}</Txt>
      <Input value={opponent} onChangeText={setOpponent} placeholder={t("tournament.opponentPh")} />
      <Input
        value={score}
        onChangeText={setScore}
        placeholder={t("tournament.scorePh")}
        autoCapitalize="none"
        tabular
      />
      <View className="flex-row gap-2">
        <Button {...button} label={t("tournament.won")} onPress={() => void record(true)} />
        <Button
          {...button}
          variant="outline"
          label={t("tournament.lost")}
          onPress={() => void record(false)}
        />
      </View>
      <View className="flex-row flex-wrap gap-2">
        <Button
          {...small}
          icon="play-outline"
          label={t("tournament.trackMatch")}
          onPress={() => openSetup()}
        />
        <Button
          {...small}
          icon="pencil-outline"
          label={t("quick.title")}
          onPress={() => openSetup("ergebnis")}
        />
      </View>
    </View>
  );
}
