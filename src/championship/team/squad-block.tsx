/*
 * Draws who plays for a team: the squad with appearances and ratings, the line-up of each round,
 * the frequent doubles pairs and the doubles patterns. KaderAnalyse takes the finished analysis
 * and hands one part to each section; a section without rows is left out, and an empty squad shows
 * a notice instead of everything else. Ratings for rounds and pairs come from a map by player id
 * that is built there. Form values are passed in from outside and may still be missing, so the
 * rows have to do without them at first.
 */
import { useRouter } from "expo-router";
import type { ReactNode } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { type FormValue, formWertungText } from "@/federation/rating/form";
import { fmtItn } from "@/federation/rating/itn";
import { viennaDay } from "@/i18n/dates";
import { fmtDate } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { OHNE_WERT, TABULAR, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { Spoken } from "@/ui/primitives/spoken";
import { Touchable } from "@/ui/primitives/touchable";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { dossierZiel } from "@/ui/view-kit/navigation";
import { Panel } from "@/ui/view-kit/panel";
import { SpielerName } from "@/ui/view-kit/player-name";
import { SectionRow, type SectionRowProps } from "@/ui/view-kit/section-header";
import type { PlayerNr } from "../league/rows";
import type {
  FrequentPair,
  LineupEntry,
  MeetingLineup,
  SquadAnalysis,
  SquadPlayer,
} from "../league/strength/squad-analysis";
import type { DoublesPattern, PatternPair } from "../meeting/doubles/patterns";
import { appearanceText, halves } from "./squad-lines";

/**
 * A player can be absent here or hold null. Both are handed to formWertungText as they are.
 */
type Forms = ReadonlyMap<PlayerNr, FormValue | null>;
type Squad = ReadonlyMap<PlayerNr, SquadPlayer>;

export interface SquadBlockProps {
  kader: SquadAnalysis;
  /** Come later than the rest: they need all matches of every player. */
  formen?: Forms;
  /**
   * When left out or empty, the section about patterns does not appear.
   */
  muster?: readonly DoublesPattern[];
}

/** Who plays for a team, where and with whom. */
export function KaderAnalyse({ kader: analysis, formen, muster = [] }: SquadBlockProps) {
  const t = useT();
  const { kader, nieEingesetzt, jeRunde, doppelPaare } = analysis;
  // An empty squad ends here, before rounds, pairs and patterns are looked at, so patterns passed
  // in with it are not shown.
  if (kader.length === 0) {
    return (
      <Panel>
        <EmptyState
          onCard
          tone="neutral"
          icon="account-group-outline"
          title={t("mm.gegner.werSpielt")}
          body={t("mm.gegner.leer")}
        />
      </Panel>
    );
  }
  // Rounds and pairs look up ratings by id, and the map spares them a search through the squad for
  // every place.
  const jeKopf: Squad = new Map(kader.map((player) => [player.playerId, player]));
  // True as soon as one place in any round is not belegt. Such places show their number in
  // brackets, and a second note then appears below the rounds.
  const isCounted = jeRunde.some(({ plaetze }) => plaetze.some(({ belegt }) => !belegt));
  return (
    <>
      <Section
        title={t("mm.gegner.werSpielt")}
        count={t("mm.gegner.einsaetze")}
        notes={[nieEingesetzt > 0 && t("mm.gegner.hinweis", { n: nieEingesetzt })]}
      >
        {kader.map((player) => (
          <SpielerZeile key={player.playerId} spieler={player} form={formen?.get(player.playerId)} />
        ))}
      </Section>
      {jeRunde.length > 0 ? (
        <Section
          title={t("mm.gegner.aufstellung")}
          count={jeRunde.length}
          notes={[t("mm.gegner.aufstellungRegel"), isCounted && t("mm.gegner.aufstellungGeraten")]}
        >
          {jeRunde.map((round) => (
            <RundenZeile key={round.meetingId} runde={round} jeKopf={jeKopf} />
          ))}
        </Section>
      ) : null}
      {doppelPaare.length > 0 ? (
        <Section title={t("mm.gegner.doppelPaare")}>
          {doppelPaare.map((pair) => (
            <PairRow key={pair.ids.join()} pair={pair} squad={jeKopf} forms={formen} />
          ))}
        </Section>
      ) : null}
      {muster.length > 0 ? (
        <Section title={t("mm.gegner.muster.titel")} notes={[t("mm.gegner.muster.hinweis")]}>
          {muster.map((pattern) => (
            <Pattern key={pattern.stand} pattern={pattern} />
          ))}
        </Section>
      ) : null}
    </>
  );
}

interface SectionProps extends Pick<SectionRowProps, "title" | "count"> {
  /**
   * false is allowed so that callers can write a condition in front of a text; such entries are
   * skipped.
   */
  notes?: readonly (string | false)[];
  children: ReactNode;
}

/**
 * The text of a note is also its key, so two notes in one section must not be the same.
 */
const Section = ({ notes = [], children, ...heading }: SectionProps) => (
  <View className="gap-2">
    <SectionRow {...heading} />
    <ListCard>{children}</ListCard>
    {notes.map((note) => (note ? <InfoNote key={note} text={note} /> : null))}
  </View>
);

interface PlayerRowProps {
  spieler: SquadPlayer;
  /**
   * Missing as long as the forms have not arrived, since the map they come from is optional.
   */
  form?: FormValue | null;
}

/**
 * One player of the squad; pressing anywhere on the row opens the player's dossier.
 */
export function SpielerZeile({ spieler, form }: PlayerRowProps) {
  const t = useT();
  const router = useRouter();
  const { playerId, name, listenplatz, itn } = spieler;
  const appearances = appearanceText(spieler, t);
  // Stays null without an ITN, which removes both the figure on the right and its part of the
  // spoken label.
  const rating = itn === null ? null : fmtItn(itn);
  // The label covers the whole row, so the bare numbers get their words here: the list place
  // follows the word for the list, the rating the word for ITN. The form is shown but not part of
  // the label.
  const spoken = vorlese(
    listenplatz !== null && `${t("mm.gegner.liste")} ${listenplatz}`,
    name,
    appearances,
    rating && `${t("oetv.itn")} ${rating}`,
  );
  return (
    <Touchable
      className="min-h-14 flex-row items-center gap-3 px-4 py-2"
      accessibilityLabel={spoken}
      onPress={() => router.push(dossierZiel(playerId))}
    >
      <GTxt variant="vaSub" className="w-5 text-right" style={TABULAR}>
        {listenplatz ?? OHNE_WERT}
      </GTxt>
      <View className="min-w-0 flex-1 gap-0.5">
        <GTxt variant="vaRow" numberOfLines={2}>
          {name}
        </GTxt>
        <GTxt variant="vaSub">{dotted(appearances, formWertungText(itn, form, t, "mm.kader.formWert"))}</GTxt>
      </View>
      {rating ? (
        <View className="items-end">
          <GTxt variant="vaRow" style={TABULAR}>
            {rating}
          </GTxt>
          <GTxt variant="vaMeta">{t("oetv.itn")}</GTxt>
        </View>
      ) : null}
    </Touchable>
  );
}

interface RoundRowProps {
  runde: MeetingLineup;
  jeKopf: Squad;
}

/**
 * One meeting: opponent, day and a play-off mark when it was outside the group, with the places
 * below in two columns. Each column keeps the order, so five places read 1 to 3 down the left and
 * 4 to 5 down the right.
 */
export function RundenZeile({ runde, jeKopf }: RoundRowProps) {
  const { t, lang } = useI18n();
  const { gegner, wann, inGruppe, plaetze } = runde;
  return (
    <View className="gap-2 px-4 py-3">
      <GTxt variant="vaSub">
        {dotted(
          gegner ?? t("mm.gegner.titel"),
          wann && fmtDate(viennaDay(wann), lang),
          !inGruppe && t("mm.gegner.playoff"),
        )}
      </GTxt>
      <View className="flex-row gap-3">
        {halves(plaetze).map((column, i) => (
          <View key={i} className="min-w-0 flex-1 gap-2">
            {column.map((place) => (
              <Place
                key={`${place.position} ${place.playerId}`}
                place={place}
                itn={jeKopf.get(place.playerId)?.itn}
              />
            ))}
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * Brackets around the number mark a place that is not belegt. The rating is undefined for a player
 * who is not in the squad map and null for one without a rating; the loose comparison leaves it
 * out in both cases.
 */
const Place = ({ place, itn }: { place: LineupEntry; itn: number | null | undefined }) => (
  <View className="flex-row gap-1.5">
    <GTxt variant="vaSub" className="w-6" style={TABULAR}>
      {place.belegt ? place.position : `(${place.position})`}
    </GTxt>
    <View className="min-w-0 flex-1">
      <SpielerName name={place.name} playerId={place.playerId} numberOfLines={3} />
      {itn == null ? null : (
        // Right under the name, where a finger may mean it.
        <Through spoken>
          <GTxt variant="vaMeta" style={TABULAR}>
            {fmtItn(itn)}
          </GTxt>
        </Through>
      )}
    </View>
  </View>
);

interface PairRowProps {
  pair: FrequentPair;
  squad: Squad;
  /**
   * Has to be passed even while it is undefined, unlike the optional formen it comes from.
   */
  forms: Forms | undefined;
}

/**
 * ids and namen run in parallel: the name at index i belongs to the id at index i, and a missing
 * name is replaced by the id.
 */
function PairRow({ pair: { ids, namen, anzahl }, squad, forms }: PairRowProps) {
  const t = useT();
  const together = t("mm.gegner.paarung", { n: anzahl });
  // A player outside the squad map has no rating here, so that part is left out and only the form
  // text can remain.
  const facts = (id: PlayerNr) => {
    const itn = squad.get(id)?.itn;
    return dotted(itn != null && fmtItn(itn), formWertungText(itn, forms?.get(id), t, "mm.kader.formWert"));
  };
  // The label of the press layer holds the names and how often they played together, but not the
  // ratings and forms below the names.
  return (
    <View className="flex-row items-center gap-3 px-4 py-3" style={BETWEEN}>
      <PressLayer label={vorlese(...namen, together)} />
      <View className="min-w-0 flex-1 gap-1.5" style={BETWEEN}>
        {ids.map((id, i) => (
          <View key={id} style={BETWEEN}>
            <SpielerName name={namen[i] ?? id} playerId={id} numberOfLines={2} />
            <Through>
              <GTxt variant="vaMeta">{facts(id)}</GTxt>
            </Through>
          </View>
        ))}
      </View>
      <Through>
        <GTxt variant="vaSub">{together}</GTxt>
      </Through>
    </View>
  );
}

/**
 * Patterns with more pairs are cut to the first four, so the order of paare decides which ones are
 * seen.
 */
const SHOWN_PAIRS = 4;

/**
 * stand is part of the translation key, so each of its values needs a text under mm.gegner.muster.
 * It is also the key in the list of patterns, so two patterns must not share one.
 */
function Pattern({ pattern: { stand, runden, paare } }: { pattern: DoublesPattern }) {
  const t = useT();
  return (
    <View className="gap-2 px-4 py-3">
      <GTxt variant="vaRow">{t(`mm.gegner.muster.${stand}`, { n: runden })}</GTxt>
      {paare.slice(0, SHOWN_PAIRS).map((pair) => (
        <PatternRow key={pair.ids.join()} pair={pair} />
      ))}
    </View>
  );
}

function PatternRow({ pair: { namen, anzahl, brett } }: { pair: PatternPair }) {
  const t = useT();
  const names = namen.join(" / ");
  // The same line is shown and spoken, so the two cannot drift apart. Without a brett only the
  // number of matches is left.
  const played = dotted(
    t("mm.gegner.paarung", { n: anzahl }),
    brett !== null && t("mm.gegner.muster.brett", { n: brett }),
  );
  return (
    <Spoken label={vorlese(names, played)} className="flex-row flex-wrap justify-between gap-x-3">
      <GTxt variant="vaSub">{names}</GTxt>
      <GTxt variant="vaMeta">{played}</GTxt>
    </Spoken>
  );
}
