/*
 * Builds the first tab of a person's page from two independent sources: the recordings on this
 * device and the matches the federation has counted. Each source can be pending, empty or filled,
 * and the sections are chosen from the combination, so one source can already show while the other
 * is still open. From top to bottom come the official balance, a note when official data is
 * incomplete, the playing style and the latest recordings. The placeholders, the official balance
 * and the tab props are exported because the other tabs use them as well.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import type { Language } from "@/i18n/language";
import { useI18n, useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { PartieKarte } from "@/matches/card/match-card";
import { ausEigenerPartie } from "@/matches/card/recording-card";
import { recordOf } from "@/matches/history/scope";
import { geltenderScope, quellenIn, weltVon } from "@/session/world/stat-scope";
import { useAppStatScope } from "@/session/world/use-app-stat-scope";
import type { MatchRow } from "@/store/types";
import { OHNE_WERT } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { ActionRow } from "@/ui/view-kit/action-row";
import { OfflineNote } from "@/ui/view-kit/offline-note";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";
import { ScopeLine } from "@/ui/world/scope-line";
import { isEmpty, type OwnMatches } from "./load-own-matches";
import { doppelFuss, einzelFuss } from "./match-footers";
import type { OwnSinglesRow } from "./own-singles";
import { PlayingStyle, type StyleChoice } from "./playing-style";
import type { OfficialMatches } from "./use-official-matches";

/**
 * How many of the latest matches the overview shows; the link beside the heading leads to the
 * rest.
 */
const RECENT = 2;

export interface HistoryTabProps {
  name: string;
  /** Undefined until known. */
  own: OwnMatches | undefined;
  official: OfficialMatches;
}

export function UeberblickReiter({ name, own, official, onAlle }: HistoryTabProps & { onAlle: () => void }) {
  const t = useT();
  // False while the recordings are still undefined, so a pending load leads to placeholders and
  // not to the claim that nothing was recorded.
  const isUnrecorded = !!own && isEmpty(own);
  // The view for a wholly unknown person needs both sources to be empty. With official matches
  // present, the missing recordings are mentioned further down instead.
  if (isUnrecorded && official.matches.length === 0) return <NothingKnown official={official} />;
  return (
    <>
      {official.matches.length > 0 ? <OfficialRecord name={name} matches={official.matches} /> : null}
      {official.isIncomplete ? <OfflineNote onErneut={official.laden} /> : null}
      {own && own.singles.length > 0 ? <Style name={name} rows={own.singles} /> : null}
      {isUnrecorded ? (
        <EmptyState
          inline
          icon="chart-bar"
          title={t("player.emptyOwnTitle")}
          body={t("player.emptyOwnBody")}
        />
      ) : (
        <RecentMatches name={name} own={own} onAlle={onAlle} />
      )}
    </>
  );
}

/**
 * The order of the checks matters: an open request comes first, then an incomplete one with a
 * retry. Only after both may the page say that there are no matches, since before that the empty
 * list proves nothing.
 */
function NothingKnown({ official: { offen, isIncomplete, laden } }: Pick<HistoryTabProps, "official">) {
  const t = useT();
  if (offen) return <CardPlaceholders />;
  if (isIncomplete) return <LoadError inline onRetry={laden} />;
  return <EmptyState inline icon="chart-bar" title={t("stats.empty")} />;
}

export const CardPlaceholders = () => (
  <Skelett>
    <SkelettKarte hoehe={112} />
    <SkelettKarte hoehe={112} />
  </Skelett>
);

/** What the federation has counted between the user and the person. */
export function OfficialRecord({ name, matches }: { name: string } & Pick<OfficialMatches, "matches">) {
  const t = useT();
  const router = useRouter();
  // Fun matches are ruled out, as the list holds official ones.
  const available = { ...quellenIn(matches), fun: false };
  const scope = geltenderScope(useAppStatScope().scope);
  // Any world other than the GLTA falls back to the ÖTV here, because a balance is needed from one
  // of the two official sources.
  const source = weltVon(scope) === "glta" ? "glta" : "oetv";
  const { wins, losses } = recordOf(matches.filter((match) => match.source === source));
  // A source without matches gets the sign for no value. Printing 0 : 0 would look like a counted
  // result.
  const record = available[source] ? `${wins} : ${losses}` : OHNE_WERT;
  return (
    <Panel>
      <ActionRow
        label={t("h2h.official")}
        caption={t("player.officialHint")}
        accessibilityLabel={`${t("h2h.official")}, ${record}`}
        divider={false}
        trailing={
          <GTxt variant="vaValue" numberOfLines={1}>
            {record}
          </GTxt>
        }
        onPress={() => router.push({ pathname: "/h2h/[id]", params: { id: name } })}
      />
      <ScopeLine scope={scope} verfuegbar={available} />
    </Panel>
  );
}

function Style({ name, rows }: { name: string; rows: readonly OwnSinglesRow[] }) {
  const t = useT();
  const [isOpen, setOpen] = useState(false);
  // Filter and metric live here and not in the part that unfolds. Closing removes that part from
  // the tree, and the choice is still there when it is opened again.
  const [choice, setChoice] = useState<StyleChoice>({ filter: "all", metric: "share" });
  return (
    <>
      <ActionRow
        icon="chart-box-outline"
        label={t("va.dossier.eigene.spielweise")}
        caption={t("va.dossier.eigene.spielweiseText")}
        expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
      />
      {isOpen ? <PlayingStyle name={name} rows={rows} choice={choice} onChoice={setChoice} /> : null}
    </>
  );
}

interface RecentMatchesProps {
  name: string;
  own: OwnMatches | undefined;
  onAlle: () => void;
}

/** The latest singles, or doubles where there is nothing else. */
function RecentMatches({ name, own, onAlle }: RecentMatchesProps) {
  const { t, lang } = useI18n();
  // Takes the end of a list sorted oldest first and turns it round: of matches 1 to 5 it shows 5,
  // then 4. The slice is already a copy, so reverse leaves the loaded rows alone. The row type is
  // generic so that singles and doubles can each bring their matching footer function.
  const newest = <Row extends { match: MatchRow }>(
    rows: readonly Row[],
    fuss: (row: Row, t: Translate, lang: Language) => string | null,
  ) =>
    rows
      .slice(-RECENT)
      .reverse()
      .map((row) => (
        <PartieKarte
          key={row.match.id}
          karte={ausEigenerPartie(row.match, { fuss: fuss(row, t, lang) }, name)}
        />
      ));
  // The link gets no handler until the recordings are known, so it cannot lead to a list that is
  // still loading.
  return (
    <View className="gap-3">
      <SectionRow
        title={t("va.dossier.letzteMatches")}
        linkLabel={t("va.gemeinsam.alle")}
        onLinkPress={own && onAlle}
      />
      {!own ? (
        <CardPlaceholders />
      ) : own.singles.length > 0 ? (
        newest(own.singles, einzelFuss)
      ) : (
        newest(own.doubles, doppelFuss)
      )}
    </View>
  );
}
