/*
 * Builds the page about opponents and partners from the filtered matches. Opponents derives its
 * records from f.auswahl, puts the two extremes on top and lists the others by blocks below.
 * Partners counts from the matches of the year instead, and its sources depend on the world: the
 * tour's own matches, or the federation's rows together with recorded ones. It is wrapped in
 * WhenNear, so its counting waits until the user comes near it.
 */
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { extremGegner } from "@/matches/history/counting";
import { type MetOpponent, opponentsOf } from "@/matches/history/scope";
import { useIch } from "@/matches/use-own-identity";
import { GTxt } from "@/ui/glass/glass-text";
import { LoadingState } from "@/ui/kit/states";
import { WhenNear } from "@/ui/primitives/when-near";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { Abschnitt, AbschnittLeer } from "../drill-down/section";
import type { DrillDownProps } from "../types";
import { ALLE_JAHRE, imJahrTag } from "../years";
import { GegnerZeile, type OpponentRowProps } from "./opponent-row";
import { PartnerCard } from "./partner-card";
import { gltaPartnerBilanz, type PartnerBalance, partnerBilanz } from "./partners";

/**
 * Height held for the partners before they are drawn; an estimate that is far off makes the page
 * jump.
 */
const PARTNERS_HEIGHT = 300;

/** Whom the user beats, whom not, and with whom. */
export function VertiefungGegnerPartner(props: DrillDownProps) {
  return (
    <>
      <Opponents {...props} />
      <WhenNear height={PARTNERS_HEIGHT}>{() => <Partners {...props} />}</WhenNear>
    </>
  );
}

function useZeitraum(jahr: string): string {
  const t = useT();
  return jahr === ALLE_JAHRE ? t("va.analyse.zeitraumAlle") : jahr;
}

function Opponents({ f, onLage }: DrillDownProps) {
  const t = useT();
  const ich = useIch();
  const zeitraum = useZeitraum(f.jahr);
  const all = opponentsOf(f.auswahl);
  const { angst, opfer } = extremGegner(all);
  // Shared by all rows. It holds the whole selection, and a row finds its own matches in it when
  // unfolded.
  const row = { partien: f.auswahl, ich };
  // Any value other than "doppel" takes the text for singles.
  const basis = f.dz === "doppel" ? "nachFilterDoppel" : "nachFilterEinzel";
  return (
    <Abschnitt
      id="gegner"
      titel={t("va.analyse.abschnitt.gegner")}
      basis={t(`va.analyse.basis.${basis}`, { zeitraum })}
      onLage={onLage}
    >
      {all.length === 0 ? <AbschnittLeer text={t("va.analyse.leer.abschnitt")} /> : null}
      {angst || opfer ? (
        <View>
          {angst ? (
            <GegnerZeile
              key={angst.name}
              {...row}
              gegner={angst}
              kicker={t("va.analyse.gegner.angst")}
              erste
            />
          ) : null}
          {opfer ? (
            <GegnerZeile
              key={opfer.name}
              {...row}
              gegner={opfer}
              kicker={t("va.analyse.gegner.opfer")}
              erste={!angst}
            />
          ) : null}
        </View>
      ) : null}
      {all.length > 0 ? <MostPlayed all={all} row={row} /> : null}
    </Abschnitt>
  );
}

/**
 * These rows are drawn at once, and the button for the rest appears from the sixth opponent on.
 */
const FIRST_SHOWN = 5;
/** In a long career hundreds follow, so they are drawn by the block. */
const BLOCK = 20;
/**
 * Used for the space a block takes before it is drawn: 20 rows of 64 make 1280. It should follow
 * the real height of a closed row.
 */
const ROW_HEIGHT = 64;

interface MostPlayedProps {
  all: readonly MetOpponent[];
  row: Pick<OpponentRowProps, "partien" | "ich">;
}

function MostPlayed({ all, row }: MostPlayedProps) {
  const t = useT();
  // There is no way back to the short list, short of mounting the component again.
  const [isAll, setAll] = useState(false);
  // Here from counts within the whole list, so just the very first opponent goes without a line
  // above, and a later block begins with one. The name serves as key and must be unique in the
  // list.
  const rows = (from: number, to: number) =>
    all
      .slice(from, to)
      .map((gegner, i) => (
        <GegnerZeile key={gegner.name} {...row} gegner={gegner} stern erste={from + i === 0} />
      ));
  // Start of each block after the first five. With 47 opponents, 42 remain, which makes three
  // blocks starting at 5, 25 and 45, the last with two rows. Five or fewer give no block.
  const starts = Array.from(
    { length: Math.ceil((all.length - FIRST_SHOWN) / BLOCK) },
    (_, i) => FIRST_SHOWN + i * BLOCK,
  );
  return (
    <View>
      <GTxt variant="vaKicker">{t("va.analyse.gegner.haeufigste")}</GTxt>
      {rows(0, FIRST_SHOWN)}
      {isAll
        ? starts.map((from) => (
            <WhenNear key={from} height={BLOCK * ROW_HEIGHT}>
              {() => rows(from, from + BLOCK)}
            </WhenNear>
          ))
        : null}
      {!isAll && all.length > FIRST_SHOWN ? (
        <SecondaryButton
          className="mt-2"
          label={t("va.analyse.gegner.alle", { n: all.length })}
          onPress={() => setAll(true)}
        />
      ) : null}
    </View>
  );
}

function Partners({ f, daten, lokale, onLage }: DrillDownProps) {
  const t = useT();
  const ich = useIch();
  const zeitraum = useZeitraum(f.jahr);
  // Null means still loading and an empty list means no partners; the two are shown differently
  // below.
  const partners = partnersIn({ f, daten, lokale });
  return (
    <Abschnitt
      id="partner"
      titel={t("va.analyse.abschnitt.partner")}
      basis={t("va.analyse.basis.partner", { zeitraum })}
      onLage={onLage}
    >
      {!partners ? (
        <LoadingState inline label={t("common.loading")} />
      ) : partners.length > 0 ? (
        <PartnerCard
          liste={partners}
          quelle={f.welt === "itn" ? t("scope.oetvAndTracked") : undefined}
          // The tour's record knows nothing of what was only recorded.
          partien={f.welt === "glta" ? f.imJahr.filter(({ source }) => source === "glta") : f.imJahr}
          ich={ich}
        />
      ) : (
        <AbschnittLeer text={t("va.analyse.leer.abschnitt")} />
      )}
    </Abschnitt>
  );
}

/** Null while the tour's matches are not known. */
function partnersIn({
  f,
  daten,
  lokale,
}: Pick<DrillDownProps, "f" | "daten" | "lokale">): PartnerBalance[] | null {
  // In this world the recorded matches are left out, and the list of matches given to the card is
  // narrowed to the same source, so that the balance and the matches behind it agree.
  if (f.welt === "glta") {
    // The year is applied here because daten.tour is not filtered yet. While it is missing, its
    // own empty value is passed on.
    return daten.tour && gltaPartnerBilanz(daten.tour.filter(({ date }) => imJahrTag(date, f.jahr)));
  }
  // A recorded match that the federation has as well is among its rows already.
  const own = new Set(f.imJahr.map(({ akteId }) => akteId));
  // Federation rows are limited by their day, recorded matches by whether their id still occurs in
  // f.imJahr. Passing all of lokale would count a match known to both sources twice.
  return partnerBilanz(
    daten.verband.filter(({ played_on }) => imJahrTag(played_on, f.jahr)),
    lokale.filter(({ id }) => own.has(id)),
  );
}
