/*
 * Shows where a player competes: first the tournaments they are entered in, then the events they
 * have played singles in, folded by year. Entries are gathered per tournament and matches per
 * event and year before anything is drawn. An entry opens its tournament, while an event unfolds
 * its matches in place.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { groupBy } from "@/common/group-by";
import type { PlayerEntry } from "@/federation/oetv/entries";
import { ordneFremdePartien } from "@/federation/rating/foreign-itn";
import { fmtDateRange } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { TABULAR, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { FoldRow } from "@/ui/view-kit/fold-row";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import { leaguesFrom, type OetvLeague } from "./leagues";
import type { OetvTabProps } from "./overview-tab";
import { matchKeyOf, PlayerMatchCard } from "./player-matches";
import { JahresAufklapper } from "./year-folding";

export function OetvTurniereReiter({ d, stand }: OetvTabProps) {
  const t = useT();
  // One group per tournament: three entries in two tournaments give two panels, and the count in
  // the heading is 2 as well.
  const entered = [...groupBy(d.entries, ({ tournament_id }) => tournament_id).values()];
  // Derived from the history on each render; with no countable singles the list is empty and the
  // whole section disappears.
  const leagues = leaguesFrom(d.history);
  return (
    <>
      <View className="gap-3">
        <SectionRow
          title={t("va.dossier.turniere.gemeldet")}
          count={entered.length > 0 ? t("oetv.enteredFor", { n: entered.length }) : null}
        />
        {entered.length === 0 ? <GTxt variant="vaSub">{t("oetv.noPlayerEntries")}</GTxt> : null}
        {entered.map((entries) => (
          <Entered key={entries[0]?.tournament_id} entries={entries} />
        ))}
      </View>
      {leagues.length > 0 ? (
        <View>
          <SectionRow title={t("va.dossier.turniere.ligen")} />
          <JahresAufklapper
            zeilen={leagues}
            datumVon={({ datum }) => datum}
            anzahl={(n) => t("opp.leagueEventsN", { n })}
            render={(liga, isUnderYear) => (
              <LigaZeile key={liga.key} liga={liga} jahrImKopf={isUnderYear} d={d} stand={stand} />
            )}
          />
        </View>
      ) : null}
    </>
  );
}

/** A tournament that the player is entered in, with all of their competitions there. */
function Entered({ entries }: { entries: readonly PlayerEntry[] }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const [first] = entries;
  // Also narrows the type, as the first element of an array may be undefined. Everything but the
  // competitions is read from this entry, since the group shares one tournament.
  if (!first) return null;
  const { tournament, tournament_id: id } = first;
  // Stays empty without a tournament or a start day, and the heading then makes do with the
  // federation, if known.
  const when = tournament?.start_date && fmtDateRange(tournament.start_date, tournament.end_date, lang);
  const kopf = dotted(when, tournament?.federation);
  // An entry whose tournament has no name still gets a general title and can be opened, because
  // the link needs only the id.
  const name = tournament?.name || t("oetv.tournament");
  // Entries without a competition are skipped, so no stray dots appear; if all are, the line is
  // left out.
  const bewerbe = entries.flatMap(({ competition }) => competition || []).join(" · ");
  return (
    <Panel
      className="gap-1"
      accessibilityLabel={vorlese(name, kopf, bewerbe)}
      onPress={() => router.push({ pathname: "/oetv/[id]", params: { id } })}
    >
      {kopf ? <GTxt variant="vaMeta">{kopf}</GTxt> : null}
      <GTxt variant="vaRow" numberOfLines={2}>
        {name}
      </GTxt>
      {bewerbe ? <GTxt variant="vaSub">{bewerbe}</GTxt> : null}
    </Panel>
  );
}

function LigaZeile({ liga, jahrImKopf, d, stand }: OetvTabProps & { liga: OetvLeague; jahrImKopf: boolean }) {
  // Wins before losses, so one win and two defeats read 1:2. The same text is drawn and read
  // aloud.
  const record = `${liga.wins}:${liga.losses}`;
  // Under a year heading the year would be said twice, so it is dropped from both the row and its
  // spoken label.
  const jahr = jahrImKopf ? null : liga.jahr;
  return (
    <View className="gap-3">
      <FoldRow
        className="border-gline-hair border-b"
        accessibilityLabel={vorlese(liga.name, jahr, record)}
        head={
          <>
            <View className="min-w-0 flex-1">
              <GTxt variant="vaRow" numberOfLines={2}>
                {liga.name}
              </GTxt>
              {jahr ? <GTxt variant="vaMeta">{jahr}</GTxt> : null}
            </View>
            <GTxt variant="vaRow" style={TABULAR}>
              {record}
            </GTxt>
          </>
        }
      >
        {ordneFremdePartien(liga.partien).map((row) => (
          <PlayerMatchCard key={matchKeyOf(row)} row={row} player={d} turnierZiele={stand.turnierZiele} />
        ))}
      </FoldRow>
    </View>
  );
}
