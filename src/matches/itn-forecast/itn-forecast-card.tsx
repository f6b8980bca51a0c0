/*
 * The card on which the ITN values of a match's players are entered and the effect of the match on
 * them is shown. It keeps no ITN values itself: slots, weight and forecast are derived from the
 * `match` prop with every drawing, and edits leave through `onPatch`. An undecided match shows
 * both outcomes, a decided one only its own, with a button that writes the new values to the
 * stored people if the card is editable.
 */
import { View } from "react-native";
import { itnWeight } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { useOneAction } from "@/loading/use-one-action";
import { ITN_SLOTS } from "@/store/itn-slots";
import { isFinished } from "@/store/local-matches";
import { upsertPerson } from "@/store/people";
import type { MatchItn, MatchRow } from "@/store/types";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { type ForecastLine, itnForecast, linesOfPeople } from "./forecast";
import { ForecastTile } from "./forecast-tile";
import { ItnField } from "./itn-field";

/**
 * Editing a value or its secure flag also sets `itn_applied` to false, so that the new results can
 * be taken over again.
 */
export type ItnPatch = MatchItn & Pick<MatchRow, "itn_applied">;

export interface ItnForecastProps {
  match: MatchRow;
  editable: boolean;
  /** Stores the change in the match and in the people who played it. */
  onPatch: (patch: ItnPatch) => void;
}

/**
 * A winner alone is not enough: the match must also count as finished.
 */
const isDecided = (match: MatchRow) => match.winner_side !== null && isFinished(match);

/** The places of the players who take part, with what the match knows of them. */
function slotsOf(match: MatchRow) {
  const doubles = match.discipline === "doubles";
  const places = doubles ? ITN_SLOTS : ITN_SLOTS.filter(({ index }) => index === 0);
  // A slot takes the player at its index among those of its side. An empty place is called "A" in
  // singles and "A2" for the second one in doubles. A missing ITN becomes null, and a value with
  // no secure flag counts as secure.
  return places.map((slot) => ({
    ...slot,
    name:
      match.players.filter(({ side }) => side === slot.side)[slot.index]?.display_name ||
      (doubles ? `${slot.side}${slot.index + 1}` : slot.side),
    value: match[slot.itn] ?? null,
    isSecure: match[slot.secure] ?? true,
  }));
}

/** What a match does to the players' ITN, which can be entered and taken over here. */
export function ItnPrognose({ match, editable, onPatch }: ItnForecastProps) {
  const t = useT();
  const doubles = match.discipline === "doubles";
  const slots = slotsOf(match);
  const weight = itnWeight(match);
  const side = (wanted: "A" | "B") => slots.filter((slot) => slot.side === wanted);
  const players = (wanted: "A" | "B") =>
    side(wanted).map(({ name, value, isSecure }) => ({ name, itn: value, secure: isSecure }));
  // Null as soon as one place has no ITN; the card then shows a hint to enter the values instead
  // of tiles.
  const forecast = itnForecast({ A: players("A"), B: players("B") }, weight);
  // `isDecided` has already checked the winner; asking again narrows the type for the index.
  const result = forecast && isDecided(match) && match.winner_side ? forecast[match.winner_side] : null;
  // Doubles give each pair a row of its own, singles put both players side by side in one.
  const rows = doubles ? [side("A"), side("B")] : [slots];

  return (
    <Card className="gap-3">
      <View className="flex-row flex-wrap items-baseline justify-between gap-x-3">
        <Txt variant="title">{t(doubles ? "itn.titleDoubles" : "itn.title")}</Txt>
        {weight < 1 ? <Txt variant="caption">{t("itn.halfWeight")}</Txt> : null}
      </View>
      {rows.map((row, i) => (
        // A long name needs more lines than its neighbour's.
        <View key={i} className="flex-row items-end gap-3">
          {row.map(({ name, value, isSecure, itn, secure }) => (
            <ItnField
              key={itn}
              label={name}
              value={value}
              secure={isSecure}
              editable={editable}
              onCommit={(next) => onPatch({ [itn]: next, itn_applied: false })}
              onToggleSecure={() => onPatch({ [secure]: !isSecure, itn_applied: false })}
            />
          ))}
        </View>
      ))}
      {forecast ? null : <Txt variant="caption">{t(doubles ? "itn.enterAll" : "itn.enterBoth")}</Txt>}
      {(result ? [result] : forecast ? [forecast.A, forecast.B] : []).map((outcome) => (
        <ForecastTile key={outcome.winner} outcome={outcome} won={outcome.winner === match.winner_side} />
      ))}
      {result && editable ? (
        <ApplyItnButton
          lines={linesOfPeople(match, result)}
          applied={!!match.itn_applied}
          onApplied={() => onPatch({ itn_applied: true })}
        />
      ) : null}
    </Card>
  );
}

interface ApplyItnButtonProps {
  /**
   * Only lines of real people, since each name decides which person is written.
   */
  lines: readonly ForecastLine[];
  applied: boolean;
  onApplied: () => void;
}

/** Takes the new values over into the people who played. */
function ApplyItnButton({ lines, applied, onApplied }: ApplyItnButtonProps) {
  const t = useT();
  const { busy, run } = useOneAction();
  const apply = () =>
    void run("apply", async () => {
      // One after the other: a failing write ends the loop before the match is marked as applied.
      // The lines hold new values, not changes, so a second run writes the same numbers instead of
      // adding them twice.
      for (const { name, itn } of lines) await upsertPerson(name, { itn });
      onApplied();
    });

  return (
    <SecondaryButton
      className="w-full"
      icon={applied ? "check" : "content-save-outline"}
      label={t(applied ? "itn.applied" : "itn.apply")}
      disabled={applied || busy !== null}
      onPress={apply}
    />
  );
}
