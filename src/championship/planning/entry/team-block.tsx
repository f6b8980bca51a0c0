/*
 * Draws the teams as they would be entered, the single player rows, and the findings on the order
 * of the teams. A team block numbers its players, separates the reserves and tells how many
 * singles places are still open. It hands the remaining props on to the rows, where a player's
 * team is looked up and a press is reported through the callback. Nothing is kept or changed here;
 * a move shows only when new props arrive.
 */
import { Fragment } from "react";
import { View } from "react-native";
import { fmtItn } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { OHNE_WERT } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { Panel } from "@/ui/view-kit/panel";
import { SpielerName } from "@/ui/view-kit/player-name";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { SectionRow } from "@/ui/view-kit/section-header";
import { Trennlinie } from "../../league/divider";
import type { LineupRuleFinding } from "../../meeting/lineup/lineup-rules";
import type { PreviewPlayer, PreviewTeam, TeamToEnter } from "./entry-preview";
import type { Assignment } from "./entry-store";

interface RowsProps {
  teams: readonly TeamToEnter[];
  /**
   * Maps a player's id to the id of a team. The rows turn that into a name by searching the teams.
   */
  zuordnung: Assignment;
  /** Left out where the plan cannot be changed. */
  onMove?: (player: PreviewPlayer) => void;
}

/** A team as it would be entered. */
export function MannschaftsBlock({ team, ...row }: RowsProps & { team: PreviewTeam }) {
  const t = useT();
  const { name, summe, spieler, einzel, besetzt } = team;
  // With six singles and four places filled, two are reported as open. At zero or below the line
  // is left out. The divider above goes by the index instead: with six singles it stands before
  // index 6 and names place 7, and with six players or fewer it does not appear.
  const free = einzel - besetzt;
  return (
    <View>
      <SectionRow title={name} count={summe === null ? null : fmtItn(summe)} />
      {spieler.length === 0 ? <GTxt variant="vaSub">{t("mm.meldung.niemand")}</GTxt> : null}
      {spieler.map((player, i) => (
        <Fragment key={player.playerId}>
          {einzel > 0 && i === einzel ? (
            <Trennlinie label={t("mm.meldung.abErsatz", { n: einzel + 1 })} />
          ) : null}
          <SpielerZeile player={player} place={i + 1} {...row} />
        </Fragment>
      ))}
      {free > 0 ? (
        <GTxt variant="vaSub" className="pt-1">
          {t("mm.meldung.fiktiv", { n: free })}
        </GTxt>
      ) : null}
    </View>
  );
}

interface PlayerRowProps extends RowsProps {
  player: PreviewPlayer;
  /**
   * Counted from 1. Without it the number column is dropped, so the row also serves players who
   * stand in no order.
   */
  place?: number;
}

export function SpielerZeile({ player, place, teams, zuordnung, onMove }: PlayerRowProps) {
  const t = useT();
  const { playerId, name, itn } = player;
  // Undefined when the player is assigned to nobody, or to a team that is not in the list. The
  // button then shows the sign for no value and is read out in words instead.
  const team = teams.find(({ teamId }) => teamId === zuordnung[playerId])?.name;
  return (
    <View className="min-h-13 flex-row items-center gap-3 py-1">
      {place ? (
        <GTxt variant="vaSub" className="w-6 text-right" style={{ fontVariant: ["tabular-nums"] }}>
          {place}
        </GTxt>
      ) : null}
      <View className="min-w-0 flex-1 items-start">
        <SpielerName name={name} playerId={playerId} numberOfLines={3} />
        {itn === null ? null : <GTxt variant="vaSub">{fmtItn(itn)}</GTxt>}
      </View>
      {onMove ? (
        <SecondaryButton
          className="w-24"
          label={team ?? OHNE_WERT}
          accessibilityLabel={`${name}: ${team ?? t("mm.meldung.ohne")}`}
          accessibilityHint={t("mm.meldung.zielHinweis")}
          onPress={() => onMove(player)}
        />
      ) : null}
    </View>
  );
}

/** Whether each team is stronger than the next one, as the federation demands. */
export function TeamSums({ befunde }: { befunde: readonly LineupRuleFinding[] }) {
  const t = useT();
  const { tinte } = useGlas();
  const { error, success } = useSemantik();
  if (befunde.length === 0) return null;
  return (
    <Panel className="gap-2">
      <GTxt variant="vaRow" accessibilityRole="header">
        {t("mm.meldung.regelTitel")}
      </GTxt>
      {befunde.map(({ bestanden, text }, i) => {
        // Three outcomes, not two: only an explicit false is a breach. A finding that is neither
        // true nor false gets the question mark, and its text stays in the normal colour.
        const isBroken = bestanden === false;
        const [icon, color] = isBroken
          ? (["alert-circle-outline", error] as const)
          : bestanden
            ? (["check", success] as const)
            : (["help-circle-outline", tinte(0.6)] as const);
        // The index will do as key, because these rows hold no state of their own.
        return (
          <View key={i} className="flex-row gap-2">
            <Icon name={icon} size={18} color={color} />
            <GTxt variant="vaSub" className="flex-1" style={isBroken && { color: error }}>
              {t(text.schluessel, text.werte)}
            </GTxt>
          </View>
        );
      })}
    </Panel>
  );
}
