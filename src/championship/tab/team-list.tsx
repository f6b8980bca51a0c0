/*
 * Turns the tab's card models into what is seen: full cards for the user's own teams and plain
 * rows for teams they could join. The strengths are loaded apart, since they take longer, and are
 * handed to `TeamCards` as a map by team id. Until the map is there the cards show without them
 * and keep their places free. Both lists open a team's league table through the same hook.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { ActionRow } from "@/ui/view-kit/action-row";
import { ListCard } from "@/ui/view-kit/list-card";
import { SectionRow } from "@/ui/view-kit/section-header";
import { gruppeText } from "../league/league-names";
import type { MeetingRow, PlayerNr, TeamId } from "../league/rows";
import { saisonAnzeige } from "../league/seasons/season-names";
import type { MyTeamRow } from "../league/teams";
import { AUFGEBOT, begegnungZiel } from "../links";
import { type CardStrength, loadStrengths } from "./card-strengths";
import { MannschaftKarte, type TeamTool } from "./team-card";
import type { TeamCardModel } from "./team-cards";

/**
 * Returns a function that makes the press handler for a team. A team without a group has no table
 * to open and gets undefined.
 */
function useOpenTable() {
  const router = useRouter();
  return ({ group_id: groupId, team_id: team }: MyTeamRow) =>
    groupId ? () => router.push({ pathname: "/mm/liga/[groupId]", params: { groupId, team } }) : undefined;
}

/**
 * Says that the strengths will not come, whereas undefined says that they are still being counted.
 * One shared map keeps the reference equal between renders.
 */
const UNKNOWN: ReadonlyMap<TeamId, CardStrength> = new Map();

/** Chances and appearances come after the cards: they need every board that was played. Undefined until then. */
export function useStrengths(
  cards: readonly TeamCardModel[],
  meetings: readonly MeetingRow[] | null,
  player: PlayerNr | null,
): ReadonlyMap<TeamId, CardStrength> | undefined {
  // Part of the load's key, so another team or another next meeting asks for new strengths. Team
  // 12 before meeting 7 gives "12/7", and "12/" when none is ahead.
  const names = cards.map(({ team, naechste }) => `${team.team_id}/${naechste?.meeting_id ?? ""}`);
  // Without meetings or cards there is nothing to count, and the key is null.
  const { data, loading } = useLoad(
    meetings && names.length > 0 ? ["mm.strengths", player, ...names] : null,
    () => loadStrengths(cards, meetings ?? [], player),
  );
  // When loading ends without data, the empty map makes the cards give up the places they kept.
  return data ?? (loading ? undefined : UNKNOWN);
}

interface TeamCardsProps {
  cards: readonly TeamCardModel[];
  strengths: ReadonlyMap<TeamId, CardStrength> | undefined;
}

export function TeamCards({ cards, strengths }: TeamCardsProps) {
  const t = useT();
  const router = useRouter();
  const openTable = useOpenTable();

  const toolsOf = ({ team, naechste, zustand }: TeamCardModel): TeamTool[] => {
    const { team_id: teamId, ist_kapitaen } = team;
    const squad: TeamTool = {
      icon: "account-group-outline",
      label: t("mm.akte.kader"),
      onPress: () => router.push({ pathname: "/mm/mannschaft/[teamId]", params: { teamId } }),
    };
    // A line-up needs a captain and a meeting to set it for; in all other cases only the squad is
    // offered.
    if (!ist_kapitaen || !naechste || zustand === "vorbei") return [squad];
    const lineUp: TeamTool = {
      icon: "clipboard-list-outline",
      label: t("mm.aufgebot.setzen"),
      onPress: () => router.push(begegnungZiel(naechste.meeting_id, teamId, AUFGEBOT)),
    };
    // The captain's next task comes before the squad.
    return [lineUp, squad];
  };

  // The strengths are spread after the card's own fields; a team missing from the map adds
  // nothing. `isCounting` depends on the whole map, so such a team does not keep waiting.
  return cards.map((card) => (
    <MannschaftKarte
      key={card.team.team_id}
      {...card}
      {...strengths?.get(card.team.team_id)}
      isCounting={!strengths}
      saisonTitel={saisonAnzeige(card.saison).titel}
      werkzeuge={toolsOf(card)}
      onPress={openTable(card.team)}
    />
  ));
}

/** The teams that somebody without one could play for. */
export function PossibleTeams({ cards }: { cards: readonly TeamCardModel[] }) {
  const t = useT();
  const openTable = useOpenTable();
  // Comes after the hooks, which React needs to run in the same order on every render.
  if (cards.length === 0) return null;
  return (
    <View>
      <SectionRow title={t("mm.moeglich")} />
      <ListCard>
        {cards.map(({ team, rang, ausWievielen, saison }) => (
          <ActionRow
            key={team.team_id}
            icon="tennis"
            label={dotted(
              team.name,
              gruppeText(team.group_name, (n) => t("mm.gruppe.nr", { n })),
            )}
            caption={dotted(
              rang !== null && ausWievielen !== null && t("mm.platz", { rang, aus: ausWievielen }),
              saisonAnzeige(saison).titel,
            )}
            onPress={openTable(team)}
          />
        ))}
      </ListCard>
    </View>
  );
}
