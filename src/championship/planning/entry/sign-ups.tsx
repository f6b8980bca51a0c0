/*
 * Lists who has asked to play and lets the club answer each with one of three buttons. A press is
 * written through the pending writes, whose entries are laid over the loaded rows, so the choice
 * can show before it is stored. Once it is stored the parent is told and has to bring its own rows
 * up to date. With no rows the whole section is left out.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { personName } from "@/federation/person-name";
import { fmtItn } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { usePendingWrites } from "@/loading/use-pending-writes";
import { GTxt } from "@/ui/glass/glass-text";
import { useSemantik } from "@/ui/theme/theme";
import { Panel } from "@/ui/view-kit/panel";
import { SpielerName } from "@/ui/view-kit/player-name";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { SectionRow } from "@/ui/view-kit/section-header";
import type { PlayerNr } from "../../league/rows";
import { type InterestAnswer, interesseBeantworten, type SignUp } from "../../tab/interest";

/**
 * Also the order of the buttons. The literal types are kept, so each choice can complete a
 * translation key, while a word that is no InterestAnswer fails to compile.
 */
const ANSWERS = ["aufgenommen", "zweier", "abgesagt"] as const satisfies InterestAnswer[];

type Answer = Pick<SignUp, "antwort">;

export interface SignUpsProps {
  loaded: readonly SignUp[];
  /** An answer is stored. */
  onAnswered: (player: PlayerNr, answer: Answer) => void;
}

/** Who has asked to play, and what the club answers. */
export function SignUps({ loaded, onAnswered }: SignUpsProps) {
  const t = useT();
  const { pending, write } = usePendingWrites<Answer>({ tells: true });
  // The pending fields come last in the spread and win over the loaded ones. Only the answer is
  // replaced; the name, note and rank stay as loaded.
  const rows = loaded.map((row) => ({ ...row, ...pending.get(row.player_id ?? "") }));
  const answer = ({ fed, club_nr, bewerb, player_id, antwort }: SignUp, choice: InterestAnswer) => {
    // The player's id is the key of the pending write and part of the stored answer, so a row
    // without one cannot be answered.
    if (!player_id) return;
    // Pressing the current answer takes it back: "zweier" on "zweier" gives null, while "abgesagt"
    // on "zweier" gives "abgesagt". The row compared here already carries a pending answer.
    const next = { antwort: choice === antwort ? null : choice };
    void write(player_id, next, async () => {
      // Awaited before the parent hears of it. If storing fails, the next line is not reached and
      // the parent keeps the former answer.
      await interesseBeantworten(fed, club_nr, bewerb, player_id, next.antwort);
      onAnswered(player_id, next);
    });
  };
  if (rows.length === 0) return null;
  return (
    <View className="gap-2">
      <SectionRow title={t("mm.interesse.titel")} count={rows.length} />
      {rows.map((row) => (
        <SignUpEntry
          key={row.player_id}
          row={row}
          isBusy={pending.has(row.player_id ?? "")}
          onAnswer={(choice) => answer(row, choice)}
        />
      ))}
    </View>
  );
}

interface SignUpEntryProps {
  row: SignUp;
  /**
   * Blocks the buttons of this row alone while its answer is being written; other sign-ups can
   * still be answered.
   */
  isBusy: boolean;
  onAnswer: (choice: InterestAnswer) => void;
}

function SignUpEntry({ row, isBusy, onAnswer }: SignUpEntryProps) {
  const t = useT();
  const { error, success } = useSemantik();
  const { player_id, aktueller_verein, aktuelle_mannschaft, notiz, antwort, fed_rank } = row;
  // The id stands in where no name can be made, so the row and the spoken labels of its buttons
  // still say who is meant.
  const name = personName(row) ?? player_id ?? "";
  return (
    <Panel className="gap-2">
      <View className="flex-row items-start gap-3">
        <View className="min-w-0 flex-1 items-start gap-0.5">
          <SpielerName name={name} playerId={player_id} numberOfLines={2} />
          {aktueller_verein ? (
            <GTxt variant="vaSub">{dotted(aktueller_verein, aktuelle_mannschaft)}</GTxt>
          ) : null}
          {notiz ? (
            <GTxt variant="vaSub" numberOfLines={2}>
              {notiz}
            </GTxt>
          ) : null}
          {antwort ? (
            <GTxt variant="vaSub" style={{ color: antwort === "abgesagt" ? error : success }}>
              {t(`mm.interesse.antwort.${antwort}`)}
            </GTxt>
          ) : null}
        </View>
        {fed_rank === null ? null : (
          <GTxt variant="vaValue" accessibilityLabel={`${t("oetv.itn")} ${fmtItn(fed_rank)}`}>
            {fmtItn(fed_rank)}
          </GTxt>
        )}
      </View>
      <View className="flex-row flex-wrap gap-2">
        {ANSWERS.map((choice) => {
          // Spoken together with the player's name below, since the same three labels return in
          // each row.
          const label = t(`mm.interesse.antwort.${choice}`);
          return (
            <SecondaryButton
              key={choice}
              className="grow"
              label={label}
              aktiv={antwort === choice}
              disabled={isBusy}
              accessibilityLabel={`${label}, ${name}`}
              onPress={() => onAnswer(choice)}
            />
          );
        })}
      </View>
    </Panel>
  );
}
