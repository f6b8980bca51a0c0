/*
 * Shows a short digest of what the remembered players of one world play next and played lately.
 * FavoritePulse takes its data from useRemembered and picks one of four outcomes: an error with a
 * retry, nothing, a single hint row, or the two lists. Pulse cuts both lists to their limits and
 * gives each entry a name. Upcoming and Result then turn an entry into texts, and both draw it
 * through MatchRow, so the two kinds of row share one layout. Apart from the state behind
 * useRemembered, nothing is kept here between renders.
 */
import { useRouter } from "expo-router";
import type { ReactNode } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import type { FavoriteResult, FavoriteUpcoming } from "@/federation/favorite-groups";
import { istTagesmarker, viennaClock, viennaDay } from "@/i18n/dates";
import { fmtDate, fmtDateTime } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { oetvRoundText } from "@/matches/round-labels";
import type { AppWorld } from "@/session/types";
import { OHNE_WERT, TABULAR, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { Touchable } from "@/ui/primitives/touchable";
import { itnDeltaStil, satzLuft } from "@/ui/result-display";
import { useSemantik } from "@/ui/theme/theme";
import { ActionRow } from "@/ui/view-kit/action-row";
import { BlockFehler } from "@/ui/view-kit/block-parts";
import { ListCard } from "@/ui/view-kit/list-card";
import { SectionRow } from "@/ui/view-kit/section-header";
import { OutcomeBar } from "./favorite-row";
import { opponentsText, outcomeText, ratingText } from "./match-texts";
import { openFavorite, openResult, openUpcoming } from "./open-favorite";
import { type Remembered, useRemembered } from "./use-remembered";

/**
 * These limits cap what is drawn, not what is loaded; Pulse counts the entries beyond them for its
 * link.
 */
const RESULTS = 6;
const UPCOMING = 4;

/** What the players whom the user remembers played lately and play next. */
export function FavoritePulse({ world }: { world: AppWorld }) {
  const t = useT();
  const { data, failed, ofFederation, isIncomplete, reload } = useRemembered(world);
  // An incomplete answer counts as a failure here, even when data holds some matches. The check
  // has to stay ahead of the one for missing data, or a failed first load would draw nothing and
  // offer no retry.
  if (failed || isIncomplete) {
    return (
      <Frame>
        <BlockFehler text={t("favPulse.notLoaded")} onErneut={reload} />
      </Frame>
    );
  }
  // Neither failed nor loaded: the whole block stays away, heading included.
  if (!data) return null;
  if (data.ergebnisse.length + data.angesetzt.length === 0)
    return <Quiet hasPlayers={ofFederation.length > 0} />;
  return <Pulse {...data} />;
}

interface FrameProps {
  /**
   * Left out by the error and the quiet state. Spreading undefined adds no props, so SectionRow
   * then gets only its title.
   */
  link?: { linkLabel: string; onLinkPress: () => void };
  children: ReactNode;
}

function Frame({ link, children }: FrameProps) {
  const t = useT();
  return (
    <View>
      <SectionRow title={t("favPulse.title")} {...link} />
      {children}
    </View>
  );
}

/**
 * hasPlayers picks the label and the target together: with remembered players the row leads to the
 * "gemerkt" view, without any to the "suchen" view. Both have to change together, or the text
 * would promise another page than the one that opens.
 */
function Quiet({ hasPlayers }: { hasPlayers: boolean }) {
  const t = useT();
  const router = useRouter();
  return (
    <Frame>
      <ListCard>
        <ActionRow
          label={t(hasPlayers ? "favPulse.leerRuhig" : "favPulse.leerKeine")}
          onPress={() => router.push(`/(tabs)/people?ansicht=${hasPlayers ? "gemerkt" : "suchen"}`)}
        />
      </ListCard>
    </Frame>
  );
}

function Pulse({ rows, ergebnisse, angesetzt }: Remembered) {
  const t = useT();
  const router = useRouter();
  // Both cuts take the front of the list, so the order in which useRemembered delivers the matches
  // decides which ones appear.
  const upcoming = angesetzt.slice(0, UPCOMING);
  const results = ergebnisse.slice(0, RESULTS);
  // The number of matches that did not fit, over both lists. With 9 results and 5 upcoming matches
  // it is 9 - 6 + 5 - 4 = 4, and the link names that number. With 3 and 2 it is 0, and the link
  // takes its plain wording.
  const n = ergebnisse.length - results.length + angesetzt.length - upcoming.length;
  // Gives undefined for a key without a row. Upcoming matches prefer this name and fall back to
  // the one in the match; results do it the other way round.
  const nameOf = (key: string) => rows.find(({ refKey }) => refKey === key)?.name;
  return (
    <Frame
      link={{
        linkLabel: n > 0 ? t("favPulse.more", { n }) : t("favPulse.alle"),
        onLinkPress: () => router.push("/(tabs)/people?ansicht=aktivitaeten"),
      }}
    >
      <View className="gap-3">
        {upcoming.length > 0 ? (
          <Part title={t("favPulse.upcoming")}>
            {upcoming.map((match, i) => (
              <Upcoming key={i} match={match} name={nameOf(match.refKey) ?? match.playerName} />
            ))}
          </Part>
        ) : null}
        {results.length > 0 ? (
          <Part title={t("favPulse.results")}>
            {results.map((result, i) => (
              <Result key={i} result={result} name={result.playerName ?? nameOf(result.refKey)} />
            ))}
          </Part>
        ) : null}
      </View>
    </Frame>
  );
}

function Part({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View className="gap-1.5">
      <GTxt variant="vaMeta" accessibilityRole="header">
        {title}
      </GTxt>
      <ListCard>{children}</ListCard>
    </View>
  );
}

/**
 * What Upcoming and Result have to work out before MatchRow can draw them. The texts arrive
 * finished, so MatchRow needs neither a translation nor a language.
 */
interface MatchRowProps {
  /** What a screen reader says. */
  label: string;
  onPress: () => void;
  leading?: ReactNode;
  name: string;
  /** Where the name leads, if elsewhere than the row. */
  onName?: () => void;
  value: string;
  details: string;
  trailing?: ReactNode;
}

/**
 * The PressLayer carries the press and the spoken label of the whole row. The name becomes a
 * Touchable of its own only with onName; without it the name sits in a Through like the other
 * texts.
 */
function MatchRow({ label, onPress, leading, name, onName, value, details, trailing }: MatchRowProps) {
  return (
    <View className="flex-row gap-3 px-4 py-3" style={BETWEEN}>
      <PressLayer label={label} onPress={onPress} />
      {leading}
      <View className="min-w-0 flex-1 gap-0.5" style={BETWEEN}>
        <View className="flex-row items-baseline justify-between gap-3" style={BETWEEN}>
          {onName ? (
            <Touchable className="shrink" slop={12} accessibilityRole="link" onPress={onName}>
              <GTxt variant="vaRow" numberOfLines={1}>
                {name}
              </GTxt>
            </Touchable>
          ) : (
            <Through className="shrink">
              <GTxt variant="vaRow" numberOfLines={1}>
                {name}
              </GTxt>
            </Through>
          )}
          <Through className="shrink-0">
            <GTxt variant="vaRow" style={TABULAR}>
              {value}
            </GTxt>
          </Through>
        </View>
        <Through className="flex-row items-end justify-between gap-3">
          <GTxt variant="vaSub" className="shrink">
            {details}
          </GTxt>
          {trailing}
        </Through>
      </View>
    </View>
  );
}

function Upcoming({ match, name }: { match: FavoriteUpcoming; name: string | null | undefined }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const { whenAt } = match;
  // Three cases: no time at all gives a fixed text, a day marker gives the date alone, and
  // anything else gives date and clock time. The marker has to be tested before the last case, or
  // a match with only a day would be shown with a time nobody has set.
  const when = !whenAt
    ? t("favPulse.noTime")
    : istTagesmarker(whenAt)
      ? fmtDate(viennaDay(whenAt), lang)
      : fmtDateTime(viennaClock(whenAt), lang);
  const details = dotted(
    opponentsText(match.opponents, t),
    oetvRoundText(match.roundInfo, t, match.drawRounds),
    match.court,
    match.tournament,
  );
  // A missing name is treated differently by purpose: vorlese gets it as it is, openUpcoming gets
  // an empty string, and the visible row shows the key so that it is never without a name.
  return (
    <MatchRow
      label={vorlese(name, when, details)}
      onPress={() => openUpcoming(router, { ...match, name: name ?? "" })}
      name={name ?? match.refKey}
      value={when}
      details={details}
    />
  );
}

function Result({ result, name }: { result: FavoriteResult; name: string | null | undefined }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const semantik = useSemantik();
  const { opponents, won, score, tournament, playedOn, itnDelta } = result;
  const player = { ...result, name: result.playerName ?? "" };
  // The placeholder stands in for a score that satzLuft cannot give, because value has to be a
  // string.
  const sets = satzLuft(score) ?? OHNE_WERT;
  const rating = ratingText(result, t);
  const details = dotted(
    outcomeText(won, score, t),
    opponentsText(opponents, t),
    tournament,
    playedOn && fmtDate(playedOn, lang),
  );
  // This row has two targets: pressing it opens the result, pressing the name opens the player.
  // The rating is drawn apart from the details, so it is passed to vorlese separately.
  return (
    <MatchRow
      label={vorlese(name, sets, details, rating)}
      onPress={() => openResult(router, player)}
      leading={<OutcomeBar won={won} />}
      name={name ?? result.refKey}
      onName={() => openFavorite(router, player)}
      value={sets}
      details={details}
      trailing={
        rating ? (
          <GTxt variant="vaMeta" className="shrink-0" style={itnDeltaStil(itnDelta, semantik)}>
            {rating}
          </GTxt>
        ) : null
      }
    />
  );
}
