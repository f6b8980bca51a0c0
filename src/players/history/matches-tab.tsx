/*
 * Turns the recorded matches of one person into match cards and lists them by month, for the
 * discipline the caller picked. The rows arrive oldest first and already evaluated; here they get
 * a footer for singles or doubles, are turned round and pass through the month grouping. Doubles
 * also get a panel of totals above the list. No state is kept: placeholders stand in until the
 * rows are known.
 */
import { View } from "react-native";
import type { Disziplin } from "@/federation/discipline";
import { fmtProzent } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import type { MatchCardModel } from "@/matches/card/card-model";
import { PartieKarte } from "@/matches/card/match-card";
import { ausEigenerPartie } from "@/matches/card/recording-card";
import { nachMonat } from "@/matches/tour-stats/by-month";
import { MonatsKopf } from "@/matches/tour-stats/month-heading";
import { OHNE_WERT } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { WhenNear } from "@/ui/primitives/when-near";
import { StatInline } from "@/ui/view-kit/figures";
import { Panel } from "@/ui/view-kit/panel";
import { doppelFuss, einzelFuss } from "./match-footers";
import { CardPlaceholders, type HistoryTabProps } from "./overview-tab";
import { doublesFigures, type OwnDoublesRow } from "./own-doubles";

export function MatchesReiter({
  name,
  own,
  official,
  disziplin,
}: HistoryTabProps & { disziplin: Disziplin }) {
  const { t, lang } = useI18n();
  if (!own) return <CardPlaceholders />;
  const { singles, doubles } = own;
  // Doubles need both the choice and at least one row. Without a row the code falls through to the
  // singles instead of showing an empty doubles list.
  if (disziplin === "doppel" && doubles.length > 0) {
    return (
      <>
        <DoublesFigures rows={doubles} />
        <ByMonth
          karten={doubles.map((row) => ausEigenerPartie(row.match, { fuss: doppelFuss(row, t, lang) }, name))}
        />
      </>
    );
  }
  if (singles.length === 0) {
    // Where the federation has matches, the title speaks of the missing recordings alone.
    const title = t(official.matches.length > 0 ? "player.emptyOwnTitle" : "stats.empty");
    return <EmptyState inline icon="chart-bar" title={title} />;
  }
  return (
    <ByMonth
      karten={singles.map((row) => ausEigenerPartie(row.match, { fuss: einzelFuss(row, t, lang) }, name))}
    />
  );
}

/**
 * Estimated heights, used to reserve room for a month before its cards are drawn: four cards give
 * 32 + 4 * 150 = 632.
 */
const HEADING = 32;
const CARD = 150;

/** The cards, given oldest first, with the newest on top. */
function ByMonth({ karten }: { karten: readonly MatchCardModel[] }) {
  // The copy matters, because reverse works in place and would turn round the caller's array.
  return nachMonat([...karten].reverse(), ({ datum }) => datum).map(({ key, datum, zeilen }) => (
    <WhenNear key={key} height={HEADING + zeilen.length * CARD}>
      {() => (
        <View className="gap-3">
          <MonatsKopf datum={datum} />
          {zeilen.map((card, i) => (
            <PartieKarte key={i} karte={card} />
          ))}
        </View>
      )}
    </WhenNear>
  ));
}

function DoublesFigures({ rows }: { rows: readonly OwnDoublesRow[] }) {
  const { t, lang } = useI18n();
  // The serve figure pools the points, while the team share is a mean over matches. Serving 2 of 4
  // and then 9 of 10 counts as 11 of 14, about 79 per cent, not as the mean of 50 and 90.
  const { played, wins, teamShare, serveWon, winners, errors, coverage } = doublesFigures(rows);
  // Tests for null and not for falsiness, since 0 per cent is a real result.
  const percent = (value: number | null) => (value === null ? OHNE_WERT : fmtProzent(value, lang));
  return (
    <Panel>
      <StatInline
        divider={false}
        items={[
          { value: String(played), label: t("stats.played", { n: played }) },
          { value: `${wins}–${played - wins}`, label: t("stats.record") },
          { value: percent(teamShare), label: t("player.avgShareTeam") },
        ]}
      />
      <StatInline
        items={[
          { value: percent(serveWon), label: t("player.serveWonDoubles") },
          { value: String(winners), label: t("player.attrWinners") },
          { value: String(errors), label: t("player.attrUe") },
        ]}
      />
      {coverage === null ? null : (
        <GTxt variant="vaMeta" className="mt-3">
          {t("stats.coverage", { pct: coverage })}
        </GTxt>
      )}
    </Panel>
  );
}
