/*
 * Renders a team's entered players as a counted section of tappable rows. Nothing is sorted or
 * fetched here, so whoever passes the list decides the order. A tap on a row navigates to the
 * target that dossierZiel builds for that player, and the heading links to the team when its id is
 * given.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { personName } from "@/federation/person-name";
import { fmtItn } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Touchable } from "@/ui/primitives/touchable";
import { dossierZiel } from "@/ui/view-kit/navigation";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import type { ListRow, TeamId } from "../league/rows";

export interface EntryListProps {
  titel: string;
  liste: readonly ListRow[];
  /** With an id the list leads to the team. */
  teamId?: TeamId | null;
}

/** The players whom a team has entered, in the order of the list. Shows nothing without any. */
export function MeldeListe({ titel, liste, teamId }: EntryListProps) {
  const t = useT();
  const router = useRouter();
  // An empty list drops the heading as well, so no section with a count of 0 appears. The hooks
  // stand above because they must run on each render.
  if (liste.length === 0) return null;
  // Without an id this is falsy, and spreading it adds no props, so the heading gets neither label
  // nor handler.
  const link = teamId && {
    linkLabel: t("mm.begegnung.liste"),
    onLinkPress: () => router.push({ pathname: "/mm/mannschaft/[teamId]", params: { teamId } }),
  };
  return (
    <View>
      <SectionRow title={titel} titleLines={3} count={liste.length} {...link} />
      <Panel className="py-1">
        {liste.map((row, i) => (
          <Row key={row.player_id} row={row} isFirst={i === 0} />
        ))}
      </Panel>
    </View>
  );
}

function Row({ row, isFirst }: { row: ListRow; isFirst: boolean }) {
  const t = useT();
  const router = useRouter();
  const { player_id, rank, fed_rank } = row;
  // A row without a name falls back to the player's id, both on screen and in the spoken label.
  const name = personName(row) ?? player_id;
  const itn = fed_rank === null ? null : fmtItn(fed_rank);
  return (
    <Touchable
      className={`min-h-12 flex-row items-center gap-3 ${isFirst ? "" : "border-gline-hair border-t"}`}
      accessibilityLabel={vorlese(rank, name, itn && `${t("oetv.itn")} ${itn}`)}
      onPress={() => router.push(dossierZiel(player_id))}
    >
      <GTxt variant="vaSub" className="w-6 text-center" style={{ fontVariant: ["tabular-nums"] }}>
        {rank ?? "—"}
      </GTxt>
      <GTxt variant="vaRow" className="flex-1" numberOfLines={2}>
        {name}
      </GTxt>
      <GTxt variant="vaSub" style={{ fontVariant: ["tabular-nums"] }}>
        {itn}
      </GTxt>
    </Touchable>
  );
}
