/*
 * Draws one tournament as a row whose head sums it up and whose body holds a card for each match.
 * The head is put together from the event alone, while the cards also need the user's identity and
 * GLTA name, which are passed on to `partieKarte`. `spielFolge` settles the order of the cards.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { fmtDayShort } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { PartieKarte } from "@/matches/card/match-card";
import { zaehlt } from "@/matches/tour-stats/tour-match";
import type { TourEvent } from "@/matches/tour-stats/types";
import type { OwnPlayerRef } from "@/matches/use-own-identity";
import { GTxt } from "@/ui/glass/glass-text";
import { WhenNear } from "@/ui/primitives/when-near";
import { FoldRow } from "@/ui/view-kit/fold-row";
import { recordText } from "../record-text";
import { spielFolge } from "./match-order";
import { partieKarte } from "./tour-card";

/**
 * Goes to `WhenNear` for each card, whose content is a function, so a card is built only once that
 * function is called.
 */
const CARD_HEIGHT = 170;

/**
 * Looked up by the `source` of an event, so the keys must match its values.
 */
export const FEDERATIONS = { oetv: "ÖTV", glta: "GLTA" } as const;

export interface EventRowProps {
  event: TourEvent;
  gltaName: string | null;
  ich: OwnPlayerRef;
}

/** A tournament that unfolds its matches. */
export function EventRow({ event, gltaName, ich }: EventRowProps) {
  const t = useT();
  const { lang } = useI18n();
  const { date, source, name, title, flawless, city, country, matches } = event;
  // A title hides the note on a flawless run, so a tournament won without a loss shows only the
  // title.
  const success = title ? t("tourStats.eventTitle") : flawless && t("tourStats.eventFlawless");
  const place = [city, country].filter(Boolean).join(", ");
  // Counts only the matches that `zaehlt` accepts; the unfolded list shows the others too, so it
  // can be longer than this number.
  const about = dotted(success, place, t("tourStats.eventMatches", { n: matches.filter(zaehlt).length }));
  return (
    <FoldRow
      head={
        <View className="min-w-0 flex-1 gap-0.5">
          <View className="flex-row justify-between gap-3">
            <GTxt variant="vaMeta">{dotted(fmtDayShort(date, lang), FEDERATIONS[source])}</GTxt>
            <GTxt variant="vaRow">{recordText(event)}</GTxt>
          </View>
          <GTxt variant="vaRow" numberOfLines={2}>
            {name}
          </GTxt>
          <GTxt variant="vaSub">{about}</GTxt>
        </View>
      }
    >
      <View className="gap-3 pb-3">
        {spielFolge(matches).map((match, i) => (
          <WhenNear key={match.matchKey ?? i} height={CARD_HEIGHT}>
            {() => <PartieKarte karte={partieKarte(match, gltaName, ich, t)} />}
          </WhenNear>
        ))}
      </View>
    </FoldRow>
  );
}
