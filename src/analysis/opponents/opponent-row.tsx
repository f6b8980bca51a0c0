/*
 * Shows the record against one opponent as a row that leads to the opponent's page and can unfold
 * the matches behind it. GegnerZeile takes the figures ready-made from the record and keeps just
 * the open state. Duels picks the matches out of the full list by name when the row is opened. The
 * figures and the unfolded list therefore come by different ways and need the same selection of
 * matches to agree.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { foldName } from "@/backend/fold-name";
import { useT } from "@/i18n/provider";
import type { MyMatch } from "@/matches/history/my-match";
import type { OwnPlayerRef } from "@/matches/use-own-identity";
import { opponentPage } from "@/season/tournaments/record-figures";
import { FavoriteStar } from "@/social/favorites/favorite-star";
import type { OpponentRecord } from "@/store/local-matches";
import { TABULAR, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Touchable } from "@/ui/primitives/touchable";
import { FoldArrow } from "@/ui/view-kit/fold-row";
import { CountedMatches } from "../counted-matches";
import { AbschnittLeer } from "../drill-down/section";

export interface OpponentRowProps {
  /**
   * The name in this record is the key for everything else: the page it opens, the favourite and
   * the search for the matches.
   */
  gegner: OpponentRecord;
  /** Those that unfold are among them. */
  partien: readonly MyMatch[];
  /**
   * Passed through to CountedMatches, which lists the unfolded matches.
   */
  ich: OwnPlayerRef;
  /** The first row of its block has no line above. */
  erste: boolean;
  /**
   * A short label above the name, which is also read out ahead of the record.
   */
  kicker?: string;
  /**
   * Shows the star for favourites. It is stored under the name, so two people of the same name
   * share one.
   */
  stern?: boolean;
}

/** The record against one opponent, with the matches behind it. */
export function GegnerZeile({ gegner, partien, ich, erste, kicker, stern = false }: OpponentRowProps) {
  const t = useT();
  const router = useRouter();
  // Each row has its own state, so several can be open at once, and a row that is unmounted comes
  // back closed.
  const [open, setOpen] = useState(false);
  const { name, wins, losses, played } = gegner;
  // The same text is shown and read out as the hint of the link, so both always give equal
  // figures.
  const record = t("va.analyse.gegner.bilanz", { wins, losses, n: played });
  // Link and fold button are neighbours rather than nested, so a press on the arrow does not open
  // the opponent's page.
  return (
    <View className={erste ? "" : "border-gline-hair border-t"}>
      <View className="flex-row items-center gap-1 py-1">
        <Touchable
          className="min-h-11 min-w-0 flex-1 justify-center py-1"
          accessibilityRole="link"
          accessibilityLabel={t("va.analyse.gegner.dossier", { name })}
          accessibilityHint={vorlese(kicker, record)}
          onPress={() => router.push(opponentPage(name, partien))}
        >
          {kicker ? <GTxt variant="vaKicker">{kicker}</GTxt> : null}
          <GTxt variant="vaRow" numberOfLines={1}>
            {name}
          </GTxt>
          <GTxt variant="vaSub" style={TABULAR}>
            {record}
          </GTxt>
        </Touchable>
        {stern ? <FavoriteStar refType="local" refKey={name} displayName={name} size={18} /> : null}
        <Touchable
          className="size-11 items-center justify-center"
          accessibilityLabel={t(
            open ? "va.analyse.gegner.partienVerbergen" : "va.analyse.gegner.partienZeigen",
          )}
          accessibilityHint={name}
          aria-expanded={open}
          onPress={() => setOpen(!open)}
        >
          <FoldArrow open={open} />
        </Touchable>
      </View>
      {open ? <Duels name={name} partien={partien} ich={ich} /> : null}
    </View>
  );
}

/** Every match against this person, doubles and walkovers too. */
function Duels({ name, partien, ich }: { name: string } & Pick<OpponentRowProps, "partien" | "ich">) {
  const t = useT();
  // Both sides are folded before they are compared, since the spelling of a name in a match may
  // differ from that in the record.
  const key = foldName(name);
  // In doubles one matching name among the opponents is enough. The result is not looked at, so
  // the list may be longer than wins and losses suggest.
  const duels = partien.filter(({ opponents }) => opponents.some((opponent) => foldName(opponent) === key));
  return (
    <View className="pt-1 pb-3">
      {duels.length ? (
        <CountedMatches matches={() => duels} ich={ich} />
      ) : (
        <AbschnittLeer text={t("va.analyse.gegner.keinePartien")} />
      )}
    </View>
  );
}
