/*
 * Loads what the GLTA has on one player and shows it as a fold with a balance, the latest matches
 * and older years to open. The loaded matches become cards on each render, and those cards feed
 * the figures, the year folding and the report to the parent about which disciplines occur. The
 * parent needs that report for its discipline switch, which lies outside this block. The chosen
 * discipline is read from a shared hook, so switch and block follow the same choice. Whether a
 * year is open is the only state kept here.
 */
import { useRouter } from "expo-router";
import { useEffect, useState } from "react";
import { View } from "react-native";
import {
  type Disziplin,
  geltendeDisziplin,
  nurDisziplin,
  umschalterLohnt,
  type Verfuegbarkeit,
} from "@/federation/discipline";
import { ladeGltaTurniere, turnierKarte } from "@/federation/glta/cached-loaders";
import { gltaMatchesOf } from "@/federation/glta/draw-matches";
import type { GltaPerson } from "@/federation/glta/person";
import { gltaEntryRankings } from "@/federation/glta/players";
import { useI18n, useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { gltaSpielerZiel } from "@/matches/card/glta-card";
import { PartieKarte } from "@/matches/card/match-card";
import {
  bilanzAus,
  disziplinenAus,
  type FoldedYear,
  jahresFaltung,
  rankingZeileFuer,
} from "@/matches/dossier/glta-figures";
import { MonatsKopf } from "@/matches/tour-stats/month-heading";
import { useDisziplin } from "@/matches/use-disziplin";
import { gltaDivisionText, gltaHerkunftText } from "@/ui/charts/glta-ranking";
import { GltaAufstiegBalken } from "@/ui/charts/glta-ranking-tile";
import { OHNE_WERT } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Button } from "@/ui/kit/button";
import { LoadingState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { ActionRow } from "@/ui/view-kit/action-row";
import { StatInline } from "@/ui/view-kit/figures";
import { FoldRow } from "@/ui/view-kit/fold-row";
import { Panel } from "@/ui/view-kit/panel";
import { type GltaCard, gltaCardsOf } from "../glta/glta-view";

/**
 * Rankings hang on the guid and matches on the name, so a person lacking one of them still gets
 * the other part, with an empty list in its place.
 */
async function loadTourRecord(person: GltaPerson) {
  // The three requests run side by side. If one rejects, the whole record counts as failed and the
  // reader gets the retry view, not a half-filled block.
  const [rankings, matches, tournaments] = await Promise.all([
    person.guid ? gltaEntryRankings(person.guid) : [],
    person.name ? gltaMatchesOf(person) : [],
    ladeGltaTurniere(),
  ]);
  return { rankings, matches, tournaments: turnierKarte(tournaments) };
}

/**
 * Derived from the loader, so a change to what it returns reaches the props below by itself.
 */
type TourRecord = Awaited<ReturnType<typeof loadTourRecord>>;

export interface OfficialTourBlockProps {
  guid: string;
  name: string;
  /** Hears which disciplines the player has matches in. */
  onDisziplinen?: (available: Verfuegbarkeit) => void;
}

/** What the GLTA publishes about a player. */
export function OfficialTourBlock({ guid, name, onDisziplinen }: OfficialTourBlockProps) {
  const t = useT();
  const router = useRouter();
  // An empty guid becomes null, which makes the loader skip the rankings.
  const person: GltaPerson = { name, guid: guid || null };
  // The key holds the two strings and not the person object, which is built anew on each render.
  const { data, loading, reload } = useLoad(["tour record", guid, name], () => loadTourRecord(person));
  // Cards are built here and not in the loader because they need the translation function; the
  // loaded data stays free of language.
  const matches = data ? gltaCardsOf(data.matches, person, data.tournaments, t) : [];
  const { einzel, doppel } = disziplinenAus(matches);

  // Waits for the data, as an earlier report would say that the player has no matches at all. The
  // effect depends on the two flags and not on the card array, which is new on each render. The
  // callback is not a dependency, so a new function from the parent alone does not trigger a
  // report. The hook has to stand above the early returns below.
  useEffect(() => {
    if (data) onDisziplinen?.({ einzel, doppel });
  }, [data, einzel, doppel]);

  // Data is checked before the loading flag, so a record already at hand stays visible whatever a
  // reload is doing.
  if (!data) {
    if (loading) return <LoadingState inline label={t("official.loading")} />;
    return (
      <LoadError inline title={t("official.errorTitle")} body={t("official.errorBody")} onRetry={reload} />
    );
  }
  // A ranking without matches, or matches without a ranking, is enough to show the block.
  if (data.rankings.length + matches.length === 0) {
    return <GTxt variant="vaSub">{t("va.dossier.eigene.keineTurniere")}</GTxt>;
  }
  return (
    <FoldRow
      startOpen
      head={
        <GTxt variant="vaSection" className="flex-1">
          {t("gltaBlock.title")}
        </GTxt>
      }
    >
      <View className="gap-4">
        <Record partien={matches} rankings={data.rankings} />
        <Button
          variant="dark"
          label={t("official.openProfile")}
          onPress={() => router.push(gltaSpielerZiel(person))}
        />
      </View>
    </FoldRow>
  );
}

function Record({ partien, rankings }: { partien: readonly GltaCard[] } & Pick<TourRecord, "rankings">) {
  const t = useT();
  const available = disziplinenAus(partien);
  // The shared choice is fitted to what this player has, using the same two helpers as the switch
  // in the parent.
  const disziplin = geltendeDisziplin(nurDisziplin(useDisziplin().disziplin), available);
  // The latest matches stand open and the years below them start closed. The discipline is part of
  // each year's key, so switching mounts the years afresh and closes them again.
  const { letzte, jahre } = jahresFaltung(partien, disziplin);
  return (
    <>
      <Figures
        partien={partien}
        rankings={rankings}
        disziplin={disziplin}
        isOneOfTwo={umschalterLohnt(available)}
      />
      {letzte.length > 0 ? (
        <View className="gap-3">
          <GTxt variant="label">{t("gltaBlock.recent")}</GTxt>
          <Cards partien={letzte} />
          {jahre.map((year) => (
            <Year key={`${disziplin} ${year.key}`} year={year} />
          ))}
        </View>
      ) : null}
    </>
  );
}

interface FiguresProps extends Pick<TourRecord, "rankings"> {
  partien: readonly GltaCard[];
  disziplin: Disziplin;
  /** The player has matches in the other discipline, too. */
  isOneOfTwo: boolean;
}

function Figures({ partien, rankings, disziplin, isOneOfTwo }: FiguresProps) {
  const { t, lang } = useI18n();
  // There may be no ranking for this discipline. Division, origin text and bar then fall back
  // separately, while the balance from the matches is still shown.
  const row = rankingZeileFuer(rankings, disziplin);
  const { siege, niederlagen, partien: played } = bilanzAus(partien, disziplin);
  return (
    <Panel className="gap-3">
      {isOneOfTwo ? (
        <GTxt variant="caption">
          {t(disziplin === "einzel" ? "disziplin.nurEinzel" : "disziplin.nurDoppel")}
        </GTxt>
      ) : null}
      <StatInline
        divider={false}
        items={[
          { value: row ? gltaDivisionText(row, lang) : OHNE_WERT, label: t("gltaBlock.division") },
          { value: `${siege}–${niederlagen}`, label: t("gltaBlock.record") },
          { value: String(played), label: t("gltaBlock.matches", { n: played }) },
        ]}
      />
      <GTxt variant="vaMeta">{row ? gltaHerkunftText(row, t, lang) : t("fed.divisionUnknown")}</GTxt>
      {row ? <GltaAufstiegBalken row={row} /> : null}
    </Panel>
  );
}

const Cards = ({ partien }: { partien: readonly GltaCard[] }) =>
  partien.map(({ key, karte }) => <PartieKarte key={key} karte={karte} />);

/**
 * A year comes either with months or without. Without them its matches are listed flat; with them
 * the same fold shows a heading per month. Nothing of a closed year is rendered, which keeps long
 * careers cheap.
 */
function Year({ year: { jahr, zeilen, anschluss, monate } }: { year: FoldedYear<GltaCard> }) {
  const t = useT();
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <ActionRow
        label={jahr ?? t("common.noDate")}
        caption={t(anschluss ? "gltaBlock.jahrWeitere" : "gltaBlock.jahrPartien", { n: zeilen.length })}
        expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
      />
      {isOpen && !monate ? <Cards partien={zeilen} /> : null}
      {isOpen && monate
        ? monate.map(({ key, datum, zeilen: month }) => (
            <View key={key} className="gap-3">
              <MonatsKopf datum={datum} />
              <Cards partien={month} />
            </View>
          ))
        : null}
    </>
  );
}
