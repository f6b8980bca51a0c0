/*
 * Draws a remembered player as a row that folds open to show their matches. The row keeps no open
 * state of its own: the caller passes `expanded`, and pressing the row merely calls `onToggle`.
 * One press layer lies behind the row's content, the name leads to the profile instead, and the
 * star sits beside that layer. Once open, the same props go on to the match list, which shows
 * upcoming matches before results or a single line when it has neither.
 */
import { Platform, Pressable, View } from "react-native";
import { dotted } from "@/common/dotted";
import type { FavoriteResult, FavoriteUpcoming } from "@/federation/favorite-groups";
import { useI18n } from "@/i18n/provider";
import { oetvRoundText } from "@/matches/round-labels";
import { FavoriteFigure, FavoriteLines, favoriteSpoken, OutcomeBar } from "@/social/favorites/favorite-row";
import { FavoriteStar } from "@/social/favorites/favorite-star";
import { opponentsText, timeText } from "@/social/favorites/match-texts";
import type { FavoritePlayer } from "@/social/favorites/pulse";
import { GTxt } from "@/ui/glass/glass-text";
import { textLink } from "@/ui/primitives/key-press";
import { BETWEEN, Through } from "@/ui/primitives/press-layer";
import { SILENT } from "@/ui/primitives/spoken";
import { FoldArrow } from "@/ui/view-kit/fold-row";
import { AngesetztZeile, ErgebnisZeile } from "./activity-rows";

/** The action by which a screen reader opens the player instead of the row. */
export const AKTION_PROFIL = "profil";

export interface SavedRowProps {
  /**
   * Supplies the name, the last and next match, the star's reference and `resultsLoaded`, which
   * picks the text for an empty open row.
   */
  row: FavoritePlayer;
  expanded: boolean;
  /**
   * Runs on a press of the row and on any accessibility action other than `AKTION_PROFIL`. The
   * caller must flip `expanded` itself.
   */
  onToggle: () => void;
  onProfile: () => void;
  /** What the open row lists. */
  upcoming: readonly FavoriteUpcoming[];
  /**
   * May be empty. Together with an empty `upcoming` it makes the open row show a line of text
   * instead of sections.
   */
  results: readonly FavoriteResult[];
}

/** A remembered player: how it went last and what comes next; opened, their latest matches. */
export function GemerktZeile(props: SavedRowProps) {
  const { row, expanded, onToggle, onProfile } = props;
  const { t, lang } = useI18n();
  const { next } = row;
  // Without a next match this stays falsy. A match for which `timeText` gives nothing still gets
  // the "angesetzt" text in place of a time. The spoken label and the visible lines share this one
  // string, so they cannot drift apart.
  const nextText =
    next &&
    dotted(
      timeText(next.whenAt, t, lang) ?? t("va.spieler.gemerkt.angesetzt"),
      opponentsText(next.opponents, t),
      oetvRoundText(next.roundInfo, t, next.drawRounds),
    );
  // The Pressable is a sibling laid under the content with `absolute inset-0`, not its parent, so
  // the name link is not nested inside another button. It must stay the first child: later
  // siblings are drawn above it, and moved to the end it would cover the name. The star stands
  // outside this inner View, beyond the reach of the layer.
  return (
    <View>
      <View className="flex-row items-center gap-1 pr-2">
        <View className="min-w-0 flex-1 flex-row items-center gap-3 py-3 pl-4" style={BETWEEN}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={favoriteSpoken(row, nextText, t)}
            accessibilityHint={t(`va.spieler.gemerkt.${expanded ? "zuklappen" : "aufklappen"}`, {
              name: row.name,
            })}
            aria-expanded={expanded}
            accessibilityActions={[
              { name: "activate" },
              { name: AKTION_PROFIL, label: t("va.spieler.aktivitaeten.profilOeffnen", { name: row.name }) },
            ]}
            onAccessibilityAction={({ nativeEvent }) =>
              nativeEvent.actionName === AKTION_PROFIL ? onProfile() : onToggle()
            }
            className="absolute inset-0 active:bg-gpanel-active"
            onPress={onToggle}
          />
          <OutcomeBar won={row.last?.won} />
          <View className="min-w-0 flex-1 gap-1" style={BETWEEN}>
            <View className="flex-row items-center justify-between gap-3" style={BETWEEN}>
              <PlayerLink name={row.name} onPress={onProfile} />
              <FavoriteFigure row={row} />
            </View>
            <FavoriteLines row={row} next={nextText} />
          </View>
          <Through>
            <FoldArrow open={expanded} />
          </Through>
        </View>
        <FavoriteStar refType={row.refType} refKey={row.refKey} displayName={row.name} size={20} />
      </View>
      {expanded ? <Activity {...props} /> : null}
    </View>
  );
}

/** Screen readers open the player by the row's own action, which browsers do not know. */
function PlayerLink({ name, onPress }: { name: string; onPress: () => void }) {
  // On native `SILENT` is spread before `onPress`, so the press handler wins should both set one.
  // The name can still be touched there, while on the web `textLink` supplies the props for the
  // link.
  return (
    <GTxt
      variant="vaRow"
      className="shrink py-1"
      numberOfLines={1}
      {...(Platform.OS === "web" ? textLink(onPress) : { ...SILENT, onPress })}
    >
      {name}
    </GTxt>
  );
}

/**
 * Takes the props of the whole row but reads just the player and the two lists. It is mounted
 * while the row is open, so closing the row drops it.
 */
function Activity({ row, upcoming, results }: SavedRowProps) {
  const { t } = useI18n();
  // The sum is zero when both lists are empty. `resultsLoaded` then separates a player with no
  // matches from one whose results have not been loaded, so that missing data is not shown as
  // inactivity.
  if (upcoming.length + results.length === 0) {
    return (
      <GTxt variant="vaSub" className="px-4 pb-4">
        {t(`va.spieler.gemerkt.${row.resultsLoaded ? "keineAktivitaeten" : "nichtGeladen"}`)}
      </GTxt>
    );
  }
  // Each heading depends on its own list, so one empty list leaves no heading behind. The index
  // keys suit rows that are drawn from their props; a row with state of its own would hand it to
  // another match once the list shifts.
  return (
    <View className="px-4 pb-3">
      {upcoming.length > 0 ? (
        <GTxt variant="vaMeta" accessibilityRole="header">
          {t("va.spieler.gemerkt.naechsteSpiele")}
        </GTxt>
      ) : null}
      {upcoming.map((match, i) => (
        <AngesetztZeile key={i} u={match} />
      ))}
      {results.length > 0 ? (
        <GTxt variant="vaMeta" accessibilityRole="header">
          {t("va.spieler.gemerkt.letzteAktivitaeten")}
        </GTxt>
      ) : null}
      {results.map((result, i) => (
        <ErgebnisZeile key={i} r={result} />
      ))}
    </View>
  );
}
