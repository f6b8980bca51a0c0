/*
 * Shows the chosen season as a row of cards to swipe through, and shares the one in view as a
 * picture. `SaisonTeilen` loads the matches, builds the season model from them and decides whether
 * there is anything to share; `CardDesk` lays out the cards. The scroll position sets the current
 * index, which both the dots and the share button read, and the same index finds the mounted view
 * to turn into a picture. The chosen background is kept in the preferences and applies to each
 * card.
 */
import { type ReactNode, useRef, useState } from "react";
import { type NativeScrollEvent, ScrollView, useWindowDimensions, View } from "react-native";
import type { OetvMatchRow } from "@/federation/types";
import { useT } from "@/i18n/provider";
import { useOneAction } from "@/loading/use-one-action";
import { usePrefs } from "@/session/use-prefs";
import { Button } from "@/ui/kit/button";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { Txt } from "@/ui/kit/text";
import { DataScreen } from "@/ui/loading/data-screen";
import { HintergrundKarussell } from "@/ui/share-card/background-picker";
import { hintergrund } from "@/ui/share-card/backgrounds";
import { sharePicture } from "@/ui/share-card/share-picture";
import { useGlas } from "@/ui/theme/theme";
import { type SeasonModel, seasonModel } from "../itn/season-model";
import { useChosenSeason } from "../itn/use-chosen-season";
import { istTeilbar } from "../report/narrative";
import { useSeason } from "../use-season";
import { MatchesCard, RatingCard, RecordCard } from "./card-contents";
import { CARD_PADDING, SeasonCard } from "./season-card";

/**
 * One shared array, so that the hook below gets the same reference on each render before the
 * matches arrive.
 */
const NONE: readonly OetvMatchRow[] = [];

/** One ITN season as pictures to share. */
export function SaisonTeilen() {
  const t = useT();
  const load = useSeason();
  // Called before the data is there, because the year is needed for the way back and hooks can't
  // run inside the render function below.
  const choice = useChosenSeason(load.data ?? NONE);
  const jahr = String(choice.jahr);
  return (
    <DataScreen
      title={t("saisonKarten.titel")}
      fallback={{ pathname: "/season/[jahr]", params: { jahr } }}
      load={load}
      placeholder={<LoadingState label={t("common.loading")} inline />}
      errorBody={t("tourStats.loadError")}
    >
      {(partien) => {
        const season = seasonModel(partien, choice, t);
        return istTeilbar(season.vergleich.jetzt) ? (
          <CardDesk season={season} />
        ) : (
          <EmptyState
            inline
            icon="cards-outline"
            tone="neutral"
            title={t("saisonKarten.titel")}
            body={t("saisonKarten.leer", { jahr })}
          />
        );
      }}
    </DataScreen>
  );
}

const EDGE = 20;
/**
 * Each slot is `width + GAP` wide but its card starts EDGE in, so the card runs 8 past its slot.
 * The next one starts 20 into its own slot, which leaves 12 between them.
 */
const GAP = 12;
const MAX_WIDTH = 420;

/** The cards side by side, with their background to choose. The one in view is shared. */
function CardDesk({ season: { vergleich, erzaehlung, wertung } }: { season: SeasonModel }) {
  const t = useT();
  const { width: window } = useWindowDimensions();
  const { prefs, set } = usePrefs();
  const { busy, run } = useOneAction();
  // The mounted cards by their place in the row, so an index from the scroll position leads
  // straight to the view.
  const views = useRef<(View | null)[]>([]);
  const [current, setCurrent] = useState(0);

  // A window of 390 gives cards of 350 with contents of 306 and a step of 362; from 460 on the
  // cards stay at 420.
  const width = Math.min(window - 2 * EDGE, MAX_WIDTH);
  const contentWidth = width - 2 * CARD_PADDING;
  // Slot width, snap distance and the index while scrolling all rest on this number. With 362, a
  // position of 200 rounds to card 1. The index is clamped, since a bounce past either end would
  // otherwise point to no card.
  const step = width + GAP;
  const { jetzt } = vergleich;
  const verlauf = wertung.jetzt;
  const aktuell = verlauf?.aktuell ?? null;
  // The moments are sorted by weight, so the first is the greatest; undefined when there are none.
  const moment = erzaehlung.momente[0]?.text;
  // The rating card needs at least two points to draw a line. Without it the record card moves up
  // to index 1, so nothing may rely on fixed places.
  const cards: ReactNode[] = [
    <MatchesCard key="matches" bericht={jetzt} />,
    ...(verlauf && aktuell !== null && verlauf.punkte.length > 1
      ? [<RatingCard key="rating" verlauf={verlauf} aktuell={aktuell} width={contentWidth} />]
      : []),
    <RecordCard key="record" bericht={jetzt} width={contentWidth} moment={moment} />,
  ];

  // Browsers do not say when a swipe has come to rest, so the card is followed all the way.
  const follow = ({ contentOffset: { x } }: NativeScrollEvent) =>
    setCurrent(Math.min(Math.max(0, Math.round(x / step)), cards.length - 1));
  // The view is looked up when the button is pressed and wrapped like a ref for `sharePicture`. If
  // none is mounted, nothing happens.
  const share = async () => {
    const view = views.current[current];
    if (view) await sharePicture({ current: view }, t);
  };

  // The padding on the right is `window - step`, so in a scroller as wide as the window the
  // furthest position is exactly (cards - 1) * step, where the last card snaps.
  return (
    <>
      <HintergrundKarussell wert={prefs.shareHintergrund} onChange={(id) => set("shareHintergrund", id)} />
      <ScrollView
        horizontal
        // Phones stop at every step, browsers at the beginning of every child.
        pagingEnabled
        snapToInterval={step}
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => follow(nativeEvent)}
        className="-mx-4 grow-0"
        // Room for the last card to come to rest where the first one did.
        contentContainerStyle={{ paddingRight: window - step }}
      >
        {cards.map((card, i) => (
          <View key={i} style={{ width: step, paddingLeft: EDGE }}>
            <SeasonCard
              ref={(view) => {
                // React passes null when a card goes away, so the list holds on to no removed
                // view.
                views.current[i] = view;
              }}
              jahr={jetzt.jahr}
              disziplin={jetzt.disziplin}
              background={hintergrund(prefs.shareHintergrund)}
              width={width}
            >
              {card}
            </SeasonCard>
          </View>
        ))}
      </ScrollView>
      <View className="gap-2">
        <Dots count={cards.length} current={current} />
        <Txt variant="caption" className="text-center">
          {t("saisonKarten.wischen")}
        </Txt>
      </View>
      <Button
        icon="image-outline"
        label={t("saisonKarten.teilen")}
        loading={busy !== null}
        onPress={() => void run("share", share)}
      />
    </>
  );
}

/**
 * Takes its count from the cards really shown, so a missing rating card also means one dot fewer.
 */
function Dots({ count, current }: { count: number; current: number }) {
  const glas = useGlas();
  return (
    <View className="flex-row justify-center gap-1.5">
      {Array.from({ length: count }, (_, i) => (
        <View
          key={i}
          className="size-[7px] rounded-full"
          style={{ backgroundColor: glas.ink, opacity: i === current ? 1 : 0.3 }}
        />
      ))}
    </View>
  );
}
