/*
 * Lays out two loaded players, `l` on the left and `r` on the right. The world picks one of two
 * bodies: the tour gets little more than match counts, the federation's view the full set. There
 * `comparisonOf` settles the discipline once, and the parts that depend on it follow its answer,
 * not the user's choice. The figures are worked out from the two players while rendering; the only
 * state held here is whether all duels are unfolded. Parts with too little data show nothing or a
 * placeholder, so none relies on another being there.
 */
import { useState } from "react";
import { View } from "react-native";
import { foldName } from "@/backend/fold-name";
import { dotted } from "@/common/dotted";
import type { Disziplin } from "@/federation/discipline";
import { duellNamen } from "@/federation/first-names";
import { formWertungText } from "@/federation/rating/form";
import { fmtItn, fmtSpieltWie, ITN_MIN, ITN_SKALA_MAX } from "@/federation/rating/itn";
import type { WinChance } from "@/federation/rating/win-chance";
import { fmtProzent } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { useToday } from "@/i18n/use-today";
import { PartieKarte } from "@/matches/card/match-card";
import { ausVerbandszeile } from "@/matches/card/player-match-card";
import { DisziplinUmschalter } from "@/matches/discipline-switch";
import { useDisziplin } from "@/matches/use-disziplin";
import { useMeinVerbandsProfil } from "@/matches/use-own-identity";
import type { AppWorld } from "@/session/types";
import { useAuth } from "@/session/use-auth";
import { istSelbePerson } from "@/store/local-matches";
import { LineChart } from "@/ui/charts/line-chart";
import { OHNE_WERT } from "@/ui/display";
import { FormKurve } from "@/ui/form-view/form-curve";
import { FormPille } from "@/ui/form-view/form-pill";
import { formFenster, itnFenster, VERLAUF_MONATE } from "@/ui/form-view/history";
import { GTxt } from "@/ui/glass/glass-text";
import { WhenNear } from "@/ui/primitives/when-near";
import { ListCard } from "@/ui/view-kit/list-card";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import { SegmentsVA } from "@/ui/view-kit/switches";
import { TextLink } from "@/ui/view-kit/text-link";
import { siegchanceProzent } from "@/ui/view-kit/win-chance";
import { SiegchanceBalken } from "@/ui/view-kit/win-chance-bar";
import { matchKeyOf } from "../oetv/player-matches";
import { JahresAufklapper } from "../oetv/year-folding";
import { type ChancePart, shiftTexts } from "../opponents/chance-shifts";
import { CommonOpponents } from "../opponents/common-opponents";
import { type DuelRecord, kurzProfil, type ShortProfile } from "../opponents/duels";
import { ItnBewegtKarte } from "../opponents/itn-moves-card";
import type { ComparedPlayer } from "../opponents/load-player";
import { comparisonOf } from "./comparison";
import { Gegenueber, type Wert } from "./facing-row";
import { formAuskunft } from "./form-answer";
import type { ComparedPair } from "./use-compared-players";

/**
 * For the parts that do without the matches recorded by the user, which only the federation's
 * comparison takes into account.
 */
type BothPlayers = Pick<ComparedPair, "l" | "r">;

export interface ComparisonViewProps extends ComparedPair {
  welt: AppWorld;
  /** Missing for accounts that have one world only. */
  onWelt?: (welt: AppWorld) => void;
}

export function ComparisonView({ l, r, recorded, welt, onWelt }: ComparisonViewProps) {
  const t = useT();
  // The switch needs tour matches on both sides, besides an account with both worlds: a count of
  // 12 against 0 would compare nothing.
  const hasTour = l.gltaMatches.length > 0 && r.gltaMatches.length > 0;
  return (
    <>
      {onWelt && hasTour ? (
        <SegmentsVA<AppWorld>
          options={[
            { value: "itn", label: t("psearch.oetv") },
            { value: "glta", label: t("psearch.glta") },
          ]}
          value={welt}
          onChange={onWelt}
        />
      ) : null}
      {welt === "glta" ? <TourComparison l={l} r={r} /> : <OetvComparison l={l} r={r} recorded={recorded} />}
    </>
  );
}

/** The tour publishes too little for more than a count. */
function TourComparison({ l, r }: BothPlayers) {
  const t = useT();
  return (
    <>
      <Panel className="gap-3">
        <Names l={l} r={r} />
        <GTxt variant="vaSub">{t("h2h.gltaNoChance")}</GTxt>
      </Panel>
      <ListCard>
        <Gegenueber
          label={t("h2h.officialMatches")}
          links={String(l.gltaMatches.length)}
          rechts={String(r.gltaMatches.length)}
        />
      </ListCard>
      <GTxt variant="vaMeta">{t("h2h.gltaNoForm")}</GTxt>
      <ItnMoves l={l} r={r} disziplin="einzel" />
    </>
  );
}

function OetvComparison({ l, r, recorded }: ComparedPair) {
  const t = useT();
  const { disziplin: choice, setDisziplin } = useDisziplin();
  // The discipline that comes back may differ from `choice`: with "einzel" chosen and one player
  // who has doubles only, it is "doppel". Use the returned one below, or the heading, the duels
  // and the chance would speak of different matches.
  const { verfuegbar, disziplin, duelle, selbstGezaehlt, gemeinsam, chance } = comparisonOf(
    l,
    r,
    choice,
    recorded,
  );
  // Also tells the two reasons for a missing chance apart: doubles have none at all, while in
  // singles something needed for it is lacking, such as a rating.
  const isDoubles = disziplin === "doppel";
  return (
    <>
      {verfuegbar.einzel && verfuegbar.doppel ? (
        <View className="gap-2">
          <DisziplinUmschalter disziplin={disziplin} onDisziplin={setDisziplin} />
          <GTxt variant="vaMeta">{t(isDoubles ? "disziplin.nurDoppel" : "disziplin.nurEinzel")}</GTxt>
        </View>
      ) : null}
      <Panel className="gap-3">
        <Names l={l} r={r} withForm />
        {chance ? (
          <Chance chance={chance} name={l.name} />
        ) : (
          <GTxt variant="vaSub">{t(isDoubles ? "h2h.doppelNoChance" : "h2h.noChance")}</GTxt>
        )}
      </Panel>
      <Figures l={l} r={r} />
      {duelle ? <Duels key={disziplin} duelle={duelle} player={l} /> : null}
      {selbstGezaehlt ? (
        <GTxt variant="vaMeta">
          {t("va.dossier.duelle.selbstGezaehlt", { w: selbstGezaehlt.wins, l: selbstGezaehlt.losses })}
        </GTxt>
      ) : null}
      <ItnMoves l={l} r={r} disziplin={disziplin} />
      <CommonOpponents common={gemeinsam} namen={{ mine: l.name, theirs: r.name }} />
      {isDoubles ? null : <Profiles l={l} r={r} />}
      <WhenNear height={4 * COURSE_HEIGHT}>{() => <Courses l={l} r={r} />}</WhenNear>
    </>
  );
}

function Names({ l, r, withForm = false }: BothPlayers & { withForm?: boolean }) {
  const t = useT();
  // A plain function and not a component, since it has no state or hooks of its own. `min-w-0`
  // lets a long name shrink to its half and wrap instead of pushing the other player out.
  const side = (player: ComparedPlayer, isRight: boolean) => (
    <View className={`min-w-0 flex-1 gap-1.5 ${isRight ? "items-end" : "items-start"}`}>
      <GTxt variant="vaRow" className={isRight ? "text-right" : ""} numberOfLines={3}>
        {player.name}
      </GTxt>
      {withForm ? <FormPille form={player.form} wertung={player.itn} /> : null}
    </View>
  );
  return (
    <View className="flex-row gap-2">
      {side(l, false)}
      <GTxt variant="vaMeta" className="pt-1">
        {t("common.vs")}
      </GTxt>
      {side(r, true)}
    </View>
  );
}

const CHANCE_PARTS: readonly ChancePart[] = ["form", "alter", "duelle", "gemeinsam"];

/**
 * The chance is the left player's, whose name the caller passes; at a `p` of 0.5 both are equal.
 * The lines below the bar serve as their own keys, so no two of them may read the same.
 */
function Chance({ chance, name }: { chance: WinChance; name: string }) {
  const { t, lang } = useI18n();
  return (
    <View className="gap-2">
      <View className="items-center">
        <GTxt variant="vaHero" className="text-[40px] leading-[46px]">
          {fmtProzent(siegchanceProzent(chance.p) ?? 0, lang)}
        </GTxt>
        <GTxt variant="vaSub">{t("h2h.chanceFor", { name })}</GTxt>
      </View>
      <SiegchanceBalken p={chance.p} zeigeZahl={false} />
      <GTxt variant="vaMeta">{t("h2h.chanceQuellen")}</GTxt>
      {shiftTexts(chance, CHANCE_PARTS, t, lang).map((line) => (
        <GTxt key={line} variant="vaMeta">
          {line}
        </GTxt>
      ))}
    </View>
  );
}

// --- Figures ---

function playsLike({ history, form, itn }: ComparedPlayer, t: Translate): Wert {
  // The answer rests on the number of matches, the form and the rating together. No matches give
  // "unbekannt", 4 without a form "zuWenig", and 9 with a form of 0 and a rating "wieWertung".
  const answer = formAuskunft(history.length, form, itn);
  // Only this case is a number and goes out as plain text. The others are wrapped in `wort`, which
  // marks them as words for the row.
  if (answer.art === "zahl") return fmtSpieltWie(answer.wie);
  if (answer.art === "ohneWertung") return { wort: formWertungText(null, form, t) ?? OHNE_WERT };
  // Covers the kinds of answer left after the two returns above. A further kind in `formAuskunft`
  // fails the type check here until it gets its words.
  const words = {
    unbekannt: "h2h.spieltWieUnbekannt",
    zuWenig: "h2h.spieltWieZuWenig",
    wieWertung: "h2h.spieltWieWertung",
  } as const;
  return { wort: t(words[answer.art]) };
}

function Figures({ l, r }: BothPlayers) {
  const t = useT();
  // One reader serves both sides, so left and right cannot drift apart. The match count takes the
  // whole history and does not follow the discipline switch. An empty history is shown as unknown
  // and not as 0, because it does not prove that nobody played.
  const row = (label: string, read: (player: ComparedPlayer) => Wert) => (
    <Gegenueber label={label} links={read(l)} rechts={read(r)} />
  );
  return (
    <ListCard>
      {row(t("oetv.itn"), ({ itn }) => (itn === null ? OHNE_WERT : fmtItn(itn)))}
      {row(t("h2h.spieltWie"), (player) => playsLike(player, t))}
      {row(t("h2h.alter"), ({ alter }) => String(alter ?? OHNE_WERT))}
      {row(t("h2h.officialMatches"), ({ history }) =>
        history.length > 0 ? String(history.length) : { wort: t("h2h.officialMatchesUnbekannt") },
      )}
    </ListCard>
  );
}

/**
 * The shape shared by the profile's tallies. A duel record fits it as well, which is why
 * `asRecord` also writes the count above the duels.
 */
type Tally = ShortProfile["letzte10"];

const asRecord = ({ wins, losses }: Tally) => `${wins}:${losses}`;
/**
 * Writes a part of the whole, and the placeholder instead of "0/0". The part differs by row:
 * against stronger opponents the wins are passed, against weaker ones the losses. One win and five
 * losses thus read "1/6" in the first case and "5/6" in the second.
 */
const share = (part: number, { wins, losses }: Tally) =>
  wins + losses > 0 ? `${part}/${wins + losses}` : OHNE_WERT;

/** How both players do in singles. */
function Profiles({ l, r }: BothPlayers) {
  const t = useT();
  const [mine, theirs] = [kurzProfil(l.history), kurzProfil(r.history)];
  // With one profile the card stays and the other side gets placeholders; it is left out only when
  // both are missing.
  if (!mine && !theirs) return null;
  const row = (label: string, read: (profile: ShortProfile) => string) => (
    <Gegenueber
      label={label}
      links={mine ? read(mine) : OHNE_WERT}
      rechts={theirs ? read(theirs) : OHNE_WERT}
    />
  );
  // The sign tells wins from losses: 4 becomes "W4", -2 becomes "L2", and 0 means that there is no
  // streak.
  const streak = ({ serie }: ShortProfile) =>
    serie === 0 ? OHNE_WERT : `${serie > 0 ? "W" : "L"}${Math.abs(serie)}`;
  return (
    <ListCard>
      {row(t("h2h.letzte10"), ({ letzte10 }) => asRecord(letzte10))}
      {row(t("h2h.serie"), streak)}
      {row(t("h2h.gegenStaerkere"), ({ gegenStaerkere }) => share(gegenStaerkere.wins, gegenStaerkere))}
      {row(t("h2h.gegenSchwaechere"), ({ gegenSchwaechere }) =>
        share(gegenSchwaechere.losses, gegenSchwaechere),
      )}
      {row(t("h2h.comeback"), ({ comeback }) => share(comeback.wins, comeback))}
      {row(t("h2h.ctb"), ({ ctb }) => (ctb.wins + ctb.losses > 0 ? asRecord(ctb) : OHNE_WERT))}
    </ListCard>
  );
}

// --- Matches ---

const SHOWN_FIRST = 3;

/**
 * The count in the heading is that of the whole record, even while only the first three matches
 * are listed.
 */
function Duels({ duelle, player }: { duelle: DuelRecord; player: ComparedPlayer }) {
  const t = useT();
  // Goes back to false only when the component is mounted anew. The caller keys it by discipline,
  // so that switching to doubles starts with the short list again.
  const [all, setAll] = useState(false);
  const { alle } = duelle;
  return (
    <View className="gap-3">
      <SectionRow title={t("h2h.duelleTitel")} count={asRecord(duelle)} />
      <JahresAufklapper
        zeilen={all ? alle : alle.slice(0, SHOWN_FIRST)}
        datumVon={({ played_on }) => played_on}
        render={(row) => <PartieKarte key={matchKeyOf(row)} karte={ausVerbandszeile(row, player)} />}
      />
      {!all && alle.length > SHOWN_FIRST ? (
        <TextLink label={t("h2h.duelleShowAll", { n: alle.length })} onPress={() => setAll(true)} />
      ) : null}
    </View>
  );
}

/** What one match between the two would do to their ratings. */
function ItnMoves({ l, r, disziplin }: BothPlayers & { disziplin: Disziplin }) {
  const t = useT();
  const profile = useMeinVerbandsProfil();
  const { displayName } = useAuth();
  // Checked before the discipline: without both ratings even the note about doubles is left out.
  // The hooks stand above these returns because React needs them called in the same order at each
  // render.
  if (l.itn === null || r.itn === null) return null;
  if (disziplin === "doppel") return <GTxt variant="vaMeta">{t("h2h.itnNurEinzel")}</GTxt>;

  // A name decides only for accounts that the federation does not know.
  const isMe = ({ playerId, name }: ComparedPlayer) =>
    profile ? profile.nu === playerId : istSelbePerson(name, foldName(displayName));
  // Here `ich` is merely the left player and `gegner` the right one. Which of them is the user, if
  // either is, only `isMe` tells.
  const { ich, gegner } = duellNamen(l.name, r.name);
  return (
    <Panel>
      <ItnBewegtKarte
        a={{ name: ich, itn: l.itn, sicher: true, ich: isMe(l) }}
        b={{ name: gegner, itn: r.itn, sicher: true, ich: isMe(r) }}
      />
    </Panel>
  );
}

// --- The last months ---

const COURSE_HEIGHT = 200;

/**
 * Draws up to four charts, a rating and a form for each player. The caller passes 4 × 200 = 800 as
 * their height; a further kind of chart would have to raise that number.
 */
function Courses({ l, r }: BothPlayers) {
  const t = useT();
  const today = useToday();
  const ratings = [l, r].map((player) => ({ player, points: itnFenster(player.history).punkte }));
  const forms = [l, r].map((player) => ({ player, points: formFenster(player.history, today) }));
  // A line needs two points. If the left player has five ratings and the right one a single one,
  // only the left rating chart is drawn.
  const isCourse = ({ points }: { points: readonly unknown[] }) => points.length > 1;
  // Leaves out the heading too when none of the four has a line to show.
  if (![...ratings, ...forms].some(isCourse)) return null;
  return (
    <View className="gap-3">
      <SectionRow title={t("stats.verlaufFenster", { n: VERLAUF_MONATE })} />
      {ratings.filter(isCourse).map(({ player, points }) => (
        <Panel key={player.playerId} className="gap-2">
          <GTxt variant="vaMeta">{dotted(player.name, t("oetv.itn"))}</GTxt>
          <LineChart
            points={points}
            unit=""
            decimals={2}
            lowerBetter
            yFloor={ITN_MIN}
            yCeil={ITN_SKALA_MAX}
            minSpanne={0.25}
          />
        </Panel>
      ))}
      {forms.filter(isCourse).map(({ player, points }) => (
        <Panel key={player.playerId} className="gap-2">
          <GTxt variant="vaMeta">{dotted(player.name, t("form.title"))}</GTxt>
          <FormKurve points={points} wertung={player.itn} />
        </Panel>
      ))}
    </View>
  );
}
