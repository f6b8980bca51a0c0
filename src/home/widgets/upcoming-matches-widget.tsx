/*
 * Shows the user's next matches in one of two federations, ÖTV matches grouped by tournament and
 * GLTA fixtures as single cards. Both variants load their own data and hand Frame the load state,
 * the number of matches and a function that draws them. Frame owns everything they share: title,
 * hints, error, skeleton and the switch between the first few and all matches.
 */
import { useRouter } from "expo-router";
import { type ReactNode, useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import type { SuggestedGltaFixture } from "@/draw-matches/load-next-match";
import { surfaceText } from "@/federation/court-surface";
import { fmtItn } from "@/federation/rating/itn";
import { type RoundLabel, rundeBeschriftung } from "@/federation/rounds";
import { narrowed, type UpcomingBlock, type UpcomingEntry } from "@/federation/upcoming-blocks";
import { viennaClock, viennaDay } from "@/i18n/dates";
import { fmtDate, fmtDateRange, fmtDayShort, fmtTime, fmtWeekdayDate } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { useToday } from "@/i18n/use-today";
import { knownFirst } from "@/loading/last-known";
import { type Load, useLoad } from "@/loading/use-load";
import { useAppWorld } from "@/session/app-world";
import type { AppWorld } from "@/session/types";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Touchable } from "@/ui/primitives/touchable";
import { BlockFehler, KartenSkelett } from "@/ui/view-kit/block-parts";
import { VA_RADIUS } from "@/ui/view-kit/constants";
import { NextMatchCard } from "@/ui/view-kit/next-match-card";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { SectionRow } from "@/ui/view-kit/section-header";
import { SiegchanceBalken } from "@/ui/view-kit/win-chance-bar";
import { loadUpcomingGlta, loadUpcomingItn } from "./load-upcoming-matches";

/**
 * Used both to cut the lists and to count the rest in Frame, so the button's number fits what is
 * hidden.
 */
const FIRST_SHOWN = 3;

const rundenText = (runde: RoundLabel | null, t: Translate): string | null => {
  const label = rundeBeschriftung(runde);
  // Passes a missing label on as null, which the callers hand to dotted as an absent part.
  return label && t(label.key, label.params);
};

/** The user's next matches in the draws of one federation. */
export function NaechstesMatchWidget({ world }: { world: AppWorld }) {
  return world === "glta" ? <GltaMatches /> : <ItnMatches />;
}

function ItnMatches() {
  const { available } = useAppWorld();
  // Without an ÖTV link the key is null. Frame gets the same flag as verknuepft and then shows the
  // hint about linking instead of a skeleton.
  const block = useLoad(available.itn ? "itn" : null, knownFirst(loadUpcomingItn));
  const matches = block.data?.flatMap(({ partien }) => partien) ?? [];
  // Counts matches across tournaments, not tournaments. With 2 matches in the first and 4 in the
  // second, the short view shows 2 and 1.
  const first = matches.slice(0, FIRST_SHOWN);
  // first holds the very objects from block.data, so includes finds them by identity. Copying the
  // entries on the way would leave the short view empty.
  return (
    <Frame block={block} verknuepft={available.itn} anzahl={matches.length}>
      {(areAllShown) =>
        narrowed(block.data ?? [], (match) => areAllShown || first.includes(match)).map((turnier) => (
          <TournamentPart key={turnier.tournamentId} {...turnier} />
        ))
      }
    </Frame>
  );
}

function GltaMatches() {
  const { available } = useAppWorld();
  const block = useLoad(available.glta ? "glta" : null, knownFirst(loadUpcomingGlta));
  // An end of undefined makes slice return the whole list.
  return (
    <Frame block={block} verknuepft={available.glta} anzahl={block.data?.length ?? 0}>
      {(areAllShown) =>
        block.data
          ?.slice(0, areAllShown ? undefined : FIRST_SHOWN)
          .map((ansetzung) => <GltaMatch key={ansetzung.vorschlag.id} {...ansetzung} />)
      }
    </Frame>
  );
}

interface FrameProps {
  /**
   * Typed as unknown because Frame never reads the data; it only asks whether there is any.
   */
  block: Pick<Load<unknown>, "data" | "failed" | "reload">;
  verknuepft: boolean;
  /**
   * Called only when anzahl is above zero, so the variants need no empty state of their own.
   */
  anzahl: number;
  /** Draws the first matches, or all. */
  children: (areAllShown: boolean) => ReactNode;
}

function Frame({ block, verknuepft, anzahl, children }: FrameProps) {
  const t = useT();
  const [areAllShown, setAllShown] = useState(false);
  // Five matches give 2 more. With three or fewer the value is not positive and the button is left
  // out.
  const weitere = anzahl - FIRST_SHOWN;
  // The order of the cases matters. Known matches win over everything else, a missing link comes
  // before the load state, and loaded but empty data comes before a failure, so a failed reload
  // does not replace an answer that is already there.
  return (
    <View className="gap-3">
      <SectionRow title={t(anzahl > 1 ? "draw.widgetTitlePlural" : "draw.widgetTitle")} className="-mb-3" />
      {anzahl > 0 ? (
        children(areAllShown)
      ) : !verknuepft ? (
        <GTxt variant="vaSub">{t("draw.widgetUnverknuepft")}</GTxt>
      ) : block.data !== undefined ? (
        <GTxt variant="vaSub">{t("draw.widgetKeine")}</GTxt>
      ) : block.failed ? (
        <BlockFehler text={t("va.gemeinsam.fehler")} onErneut={block.reload} />
      ) : (
        <KartenSkelett />
      )}
      {weitere > 0 ? (
        <SecondaryButton
          className="w-full"
          label={areAllShown ? t("upNext.less") : t("upNext.more", { n: weitere })}
          onPress={() => setAllShown(!areAllShown)}
        />
      ) : null}
    </View>
  );
}

function TournamentPart(block: UpcomingBlock) {
  const { t, lang } = useI18n();
  const router = useRouter();
  // competition and runde are set here when they hold for the whole block. The head then shows
  // them, and the lines below get null in their place so that nothing is said twice.
  const { tournamentId, name, tag, von, bis, competition, runde, modusKurz, partien } = block;
  const ort = dotted(block.ort, surfaceText(block.belag, t));
  // tag is the one day the block's matches share; without it the head shows the range from von to
  // bis. In the list, key is split off because React does not pass it on as a prop, and the
  // overriding props stand after the spread so that they win.
  return (
    <GlassPanel radius={VA_RADIUS.panel} className="px-4 py-1">
      <Touchable
        className="gap-0.5 py-3"
        accessibilityLabel={name}
        onPress={() => router.push({ pathname: "/oetv/[id]", params: { id: tournamentId } })}
      >
        <GTxt variant="vaMeta">
          {tag ? fmtWeekdayDate(viennaDay(tag), lang) : fmtDateRange(von, bis, lang)}
        </GTxt>
        <GTxt variant="vaSection" numberOfLines={2}>
          {name}
        </GTxt>
        {ort ? <GTxt variant="vaSub">{ort}</GTxt> : null}
        <GTxt variant="vaSub">{dotted(competition, rundenText(runde, t), modusKurz)}</GTxt>
      </Touchable>
      {partien.map(({ key, ...partie }) => (
        <MatchLine
          key={key}
          {...partie}
          tag={tag}
          // What all matches share stands above them.
          competition={competition ? null : partie.competition}
          runde={runde ? null : partie.runde}
          onPress={() => router.push({ pathname: "/oetv/draw/[key]", params: { key, tid: tournamentId } })}
        />
      ))}
    </GlassPanel>
  );
}

/**
 * Leaves out key, which the press handler made in TournamentPart already holds.
 */
interface MatchLineProps extends Omit<UpcomingEntry, "key"> {
  /** The day that stands above all matches. */
  tag: string | null;
  onPress: () => void;
}

function MatchLine(partie: MatchLineProps) {
  const { t, lang } = useI18n();
  const { zeit, nurTag, tag, gegner, gegnerItn, partner, chance, onPress } = partie;
  // Shown only if it differs from the day above the matches. Without a shared day that is null, so
  // a dated match then names its own day.
  const day = viennaDay(zeit);
  // Unknown ratings are dropped one by one: a pair with one known and one unknown rating still
  // shows the known one.
  const itns = gegnerItn.flatMap((itn) => (itn === null ? [] : fmtItn(itn)));
  const zusatz = dotted(
    partie.competition,
    rundenText(partie.runde, t),
    partner && t("oetvMatch.withPartner", { name: partner }),
  );
  // The chance is compared with null rather than tested for truth, so a chance of 0 would still
  // get its bar. A match with only a day shows "time open" in the smaller style, and an empty list
  // of opponents shows that the opponent is open.
  return (
    <Touchable className="flex-row gap-3 border-gline-hair border-t py-3" onPress={onPress}>
      <View className="w-14">
        {day === viennaDay(tag) ? null : <GTxt variant="vaMeta">{fmtDayShort(day, lang)}</GTxt>}
        <GTxt variant={nurTag ? "vaMeta" : "vaRow"} style={{ fontVariant: ["tabular-nums"] }}>
          {nurTag ? t("draw.zeitOffen") : fmtTime(viennaClock(zeit))}
        </GTxt>
      </View>
      <View className="min-w-0 flex-1 gap-1">
        <View className="flex-row flex-wrap items-baseline gap-x-2">
          <GTxt variant="vaRow" className="shrink">
            {gegner.join(" / ") || t("draw.gegnerOffen")}
          </GTxt>
          {itns.length ? <GTxt variant="vaMeta">{[t("oetv.itn"), dotted(...itns)].join(" ")}</GTxt> : null}
        </View>
        {zusatz ? <GTxt variant="vaSub">{zusatz}</GTxt> : null}
        {chance === null ? null : <SiegchanceBalken kompakt p={chance} label={t("draw.chanceLabel")} />}
      </View>
    </Touchable>
  );
}

function GltaMatch({ fixture, vorschlag }: SuggestedGltaFixture) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const { tag, zeit, round } = fixture;
  const today = useToday();
  // No day gives the "no time" text, and a day before today means that the fixture is already
  // under way. Comparing as text works for ISO days: "2025-05-09" sorts before "2025-05-10". A
  // fixture dated today still shows its date.
  const wann = !tag ? t("favPulse.noTime") : tag < today ? t("draw.laeuft") : fmtDate(tag, lang);
  // The route to open comes ready-made with vorschlag, unlike the ÖTV lines, which build theirs
  // from tournament and match key.
  return (
    <NextMatchCard
      icon="calendar-blank-outline"
      title={vorschlag.gegner || t("draw.gegnerOffen")}
      subtitle={dotted(wann, zeit, vorschlag.turnier, `R${round}`)}
      onPress={() => router.push(vorschlag.partie)}
    />
  );
}
