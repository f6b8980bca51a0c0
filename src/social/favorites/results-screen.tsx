/*
 * Shows a screen of tournaments, in each the favourites who took part, and under them their
 * matches. FavoriteResults loads the groups and passes them down through TurnierBlock to
 * FreundKopf and PartieZeile. For a match, art decides whether the right-hand side is a time from
 * timeOf or a score from resultOf, and which page a tap opens. The row and the opponents' names in
 * it are separate targets, which determines how PartieZeile and Opponents are nested.
 */
import { type Href, useRouter } from "expo-router";
import { Fragment } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import type {
  FavoriteFriendLine,
  FavoriteMatchEntry,
  FavoriteTournamentGroup,
} from "@/federation/favorite-groups";
import { istKampflos } from "@/federation/rating/itn";
import type { LabelRef } from "@/federation/rounds";
import { viennaClock, viennaDay } from "@/i18n/dates";
import { fmtDateRange, fmtDayShort, fmtWeekdayTime, NBSP } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import { useI18n, useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { useViennaToday } from "@/i18n/use-today";
import { useLoad } from "@/loading/use-load";
import { gltaSpielerZiel } from "@/matches/card/glta-card";
import {
  gltaNebenbewerb,
  nebenbewerbBeschriftung,
  ortNebenNamen,
  rundenBeschriftung,
} from "@/matches/round-labels";
import { useLinkedWorld } from "@/session/world/use-linked-world";
import { ergebnisSchluessel, OHNE_WERT, TABULAR, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { textLink } from "@/ui/primitives/key-press";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { Touchable } from "@/ui/primitives/touchable";
import { WhenNear } from "@/ui/primitives/when-near";
import { itnDeltaStil, satzLuft } from "@/ui/result-display";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { dossierZiel } from "@/ui/view-kit/navigation";
import {
  ausgangDaempfung,
  ausgangGewicht,
  ausgangKante,
  KANTE_ABSTAND,
  KANTE_BREITE,
} from "@/ui/view-kit/outcome";
import { Panel } from "@/ui/view-kit/panel";
import { loadFavoriteTournaments } from "./load-tournaments";
import { opponentsText, ratingText, recordWords } from "./match-texts";
import { openFavorite, openResult, openUpcoming } from "./open-favorite";
import { useFavorites } from "./use-favorites";
import { sourceOf } from "./use-remembered";

/** What the user's favourites played and play next, by tournament. */
export function FavoriteResults() {
  const t = useT();
  const source = sourceOf(useLinkedWorld());
  const { favorites, loading, failed, reload } = useFavorites();
  const players = favorites.filter(({ ref_type }) => ref_type === source);
  // The key is null until the favourites have been read. After that it holds the source and the
  // ref_keys, so starring or unstarring a player changes it.
  const load = useLoad(loading || failed ? null : [source, ...players.map(({ ref_key }) => ref_key)], () =>
    loadFavoriteTournaments(source, players),
  );
  // Picks the texts of the empty state: one set for players without matches, another for when no
  // player of this federation is starred.
  const text = players.length > 0 ? "favResults" : "favPulse";
  // If the favourites could not be read, their failure and their reload replace those of the
  // tournaments, so that trying again reads the favourites first.
  return (
    <DataScreen
      load={failed ? { ...load, failed, reload } : load}
      keepsOld
      title={t("favResults.title")}
      fallback="/(tabs)/people?ansicht=aktivitaeten"
      scroll={load.data?.length !== 0}
    >
      {(tournaments) =>
        tournaments.length > 0 ? (
          tournaments.map((tournament) => (
            <WhenNear key={tournament.key} height={heightOf(tournament)}>
              {() => <TurnierBlock tournament={tournament} />}
            </WhenNear>
          ))
        ) : (
          <EmptyState icon="trophy-outline" title={t(`${text}.emptyTitle`)} body={t(`${text}.emptyBody`)} />
        )
      }
    </DataScreen>
  );
}

/** About as high as a tournament will be, in px. */
const heightOf = ({ freunde }: FavoriteTournamentGroup): number =>
  freunde.reduce((height, { partien }) => height + 60 + 60 * partien.length, 90);

function TurnierBlock({ tournament }: { tournament: FavoriteTournamentGroup }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const { turnier, source, tournamentRef, ort, von, bis, laeuft, freunde } = tournament;
  const today = useViennaToday();
  const name = turnier ?? t("favResults.ohneNamen");
  // An unknown start becomes "", which is not later than today, so laeuft then decides alone. A
  // start after today suppresses the word even if laeuft is set.
  const details = dotted(
    fmtDateRange(viennaDay(von), viennaDay(bis), lang),
    ortNebenNamen(ort, turnier),
    // With only matches to come it may not have begun.
    laeuft && (viennaDay(von) ?? "") <= today && t("favResults.laeuft"),
  );
  const head = (
    <>
      <GTxt variant="vaSection" numberOfLines={2}>
        {name}
      </GTxt>
      {details ? <GTxt variant="vaSub">{details}</GTxt> : null}
    </>
  );
  // Without a tournamentRef there is no page to open, and the head is rendered as a plain View
  // instead of something to press.
  const page: Href | null = !tournamentRef
    ? null
    : source === "oetv"
      ? { pathname: "/oetv/[id]", params: { id: tournamentRef } }
      : { pathname: "/gltaworld/[guid]", params: { guid: tournamentRef } };
  return (
    <View className="gap-2">
      {page ? (
        <Touchable accessibilityLabel={vorlese(name, details)} onPress={() => router.push(page)}>
          {head}
        </Touchable>
      ) : (
        <View>{head}</View>
      )}
      <Panel className="gap-4">
        {freunde.map((friend) => (
          <Fragment key={friend.key}>
            <FreundKopf {...friend} />
            {friend.partien.map((match) => (
              <PartieZeile key={match.key} partie={match} name={friend.name} />
            ))}
          </Fragment>
        ))}
      </Panel>
    </View>
  );
}

function FreundKopf({ name, source, refKey, bilanz }: FavoriteFriendLine) {
  const t = useT();
  const router = useRouter();
  // Without a bilanz the record is left out of both the visible lines and the spoken label.
  const record = bilanz && recordWords(bilanz.siege, bilanz.pleiten, t);
  return (
    <Touchable
      className="border-gline-hair border-b pb-2"
      slop={6}
      accessibilityRole="link"
      accessibilityLabel={vorlese(name, record)}
      onPress={() => openFavorite(router, { source, refKey, name })}
    >
      <GTxt variant="vaRow" className="underline">
        {name}
      </GTxt>
      {record ? <GTxt variant="vaSub">{record}</GTxt> : null}
    </Touchable>
  );
}

interface MatchLineProps {
  partie: FavoriteMatchEntry;
  /** Whose match it is. */
  name: string;
}

function PartieZeile({ partie, name }: MatchLineProps) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const glas = useGlas();
  const semantik = useSemantik();
  const { art, won, score, itnDelta, gegner } = partie;
  const kampflos = istKampflos(score);
  // The value is the main text at the right; the note stands below it and may be null.
  const [value, note] = art === "ansetzung" ? timeOf(partie, t, lang) : resultOf(partie, t);
  const details = detailsOf(partie, t, lang);
  // Edge, dimming and font weight tell the outcome to the eye only, so the label says it in words.
  // With won null this is false and adds no word.
  const outcome = won !== null && t(ergebnisSchluessel(won).lang);
  // The name is that of the favourite, not of an opponent. It is needed when there is no draw to
  // open and the tap goes to the player instead.
  const open = () =>
    art === "ansetzung" ? openUpcoming(router, { ...partie, name }) : openResult(router, { ...partie, name });
  // A match without an outcome has no edge, so its padding makes up for the edge's width and
  // distance and the texts of all rows line up. PressLayer comes before the texts, which puts the
  // opponents' links above it: a tap on a linked name opens that player, a tap elsewhere the
  // match.
  return (
    <View
      style={[
        BETWEEN,
        won === null
          ? { paddingLeft: KANTE_BREITE + KANTE_ABSTAND }
          : [ausgangKante(won, kampflos, glas), ausgangDaempfung(won, kampflos)],
      ]}
    >
      <PressLayer label={vorlese(opponentsText(gegner, t), outcome, value, note, details)} onPress={open} />
      <View className="flex-row justify-between gap-3" style={BETWEEN}>
        <View className="min-w-0 flex-1 gap-0.5" style={BETWEEN}>
          <Opponents partie={partie} variant={won === null ? "bodyMedium" : ausgangGewicht(won, kampflos)} />
          <Through>{details ? <GTxt variant="vaSub">{details}</GTxt> : null}</Through>
        </View>
        <Through className="max-w-[45%] items-end">
          <GTxt variant="vaRow" style={TABULAR}>
            {value}
          </GTxt>
          {note ? (
            <GTxt variant="vaMeta" style={itnDeltaStil(itnDelta, semantik)}>
              {note}
            </GTxt>
          ) : null}
        </Through>
      </View>
    </View>
  );
}

type Line = [value: string, note: string | null];

/**
 * Three cases: no date gives just the words for an open time; a date with a known time gives
 * weekday and time; a date alone gives the day, with the open time as its note.
 */
function timeOf({ datum, zeitBekannt }: FavoriteMatchEntry, t: Translate, lang: Language): Line {
  if (!datum) return [t("draw.zeitOffen"), null];
  const when = viennaClock(datum);
  return zeitBekannt ? [fmtWeekdayTime(when, lang), null] : [fmtDayShort(when, lang), t("draw.zeitOffen")];
}

/**
 * A walkover replaces the score, and a missing score shows OHNE_WERT. With "6:1 6:2" and itnDelta
 * null, an oetv match gets the note that it is not rated yet, while a glta match gets no note.
 */
const resultOf = (match: FavoriteMatchEntry, t: Translate): Line => [
  istKampflos(match.score) ? t("favPulse.walkover") : (satzLuft(match.score) ?? OHNE_WERT),
  ratingText(match, t),
];

/**
 * Joins what is known about a match and leaves out the rest. The day is added for results alone,
 * because a coming match already shows its date through timeOf.
 */
function detailsOf(match: FavoriteMatchEntry, t: Translate, lang: Language): string {
  const label = (ref: LabelRef | null) => ref && t(ref.key, ref.params);
  const { source, runde, drawRounds, bewerb, feld, consolation, partner, court, art, datum } = match;
  // The two federations describe side events differently: glta by its consolation value, oetv by
  // feld.
  return dotted(
    label(rundenBeschriftung(runde, drawRounds)),
    bewerb,
    label(source === "glta" ? gltaNebenbewerb(consolation) : nebenbewerbBeschriftung(feld, "itn")),
    partner.length > 0 && t("favResults.mit", { name: partner.join(" / ") }),
    court,
    art === "ergebnis" && fmtDayShort(datum, lang),
  );
}

/** The page of an opponent, as far as it is known who that is. */
function spielerZiel(
  { source, gegner, gegnerIds, tournamentRef }: FavoriteMatchEntry,
  index: number,
): Href | null {
  const name = gegner[index];
  if (!name) return null;
  // A glta opponent is looked up by name and tournament, since no guid is at hand here.
  if (source === "glta") return gltaSpielerZiel({ name, guid: null }, tournamentRef);
  // gegnerIds runs parallel to gegner. With names A and B and ids null and "x", B gets a link and
  // A stays plain text.
  const id = gegnerIds[index];
  return id ? dossierZiel(id) : null;
}

/**
 * Writes the opponents either as one plain text or, once at least one of them has a page, name by
 * name with links.
 */
function Opponents({
  partie,
  variant,
}: {
  partie: FavoriteMatchEntry;
  variant: "body" | "bodyMedium" | "bodyStrong";
}) {
  const t = useT();
  const router = useRouter();
  const { gegner } = partie;
  const pages = gegner.map((_, i) => spielerZiel(partie, i));
  // An empty gegner ends here as well, as some() is false for an empty list; opponentsText is then
  // null and the words for an open opponent appear. Through leaves the tap to the row.
  if (!pages.some(Boolean)) {
    return (
      <Through>
        <GTxt variant={variant}>{opponentsText(gegner, t) ?? t("draw.gegnerOffen")}</GTxt>
      </Through>
    );
  }
  // self-start keeps this text as narrow as its words, so the space beside the names still belongs
  // to the row's own press target.
  return (
    <GTxt variant={variant} className="self-start">
      {t("favResults.gegen") + NBSP}
      {gegner.map((name, i) => {
        const page = pages[i];
        // The index is the key because two opponents could bear the same name.
        return (
          <Fragment key={i}>
            {i > 0 ? " / " : ""}
            <GTxt variant={variant} {...(page && textLink(() => router.push(page)))}>
              {name}
            </GTxt>
          </Fragment>
        );
      })}
    </GTxt>
  );
}
