/*
 * Builds the first tab of a dossier: the duels between the user and the player, the form with its
 * curve, the latest singles and the way to the rating history. The duel panel combines the
 * official record, the user's own count and the chance of winning, and chooses its look from one
 * computed state. The loading state passed in also carries the user's id and rating and the action
 * that calculates again, so the parts below fetch nothing themselves.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { type Disziplin, gehoertZuDisziplin } from "@/federation/discipline";
import { vorname } from "@/federation/first-names";
import { ordneFremdePartien } from "@/federation/rating/foreign-itn";
import { formVerlauf, kurveGlaetten } from "@/federation/rating/form";
import { fremdeAlsFormPartie } from "@/federation/rating/form-match";
import { useI18n, useT } from "@/i18n/provider";
import { ausErgebniszeile } from "@/matches/card/result-card";
import { DisziplinUmschalter } from "@/matches/discipline-switch";
import { type DuelState, duelleZustand } from "@/matches/dossier/figures";
import { fromTour } from "@/matches/history/my-match";
import { oetvToTourMatch } from "@/matches/tour-stats/tour-match";
import { useAuth } from "@/session/use-auth";
import { FormKarte } from "@/ui/form-view/form-card";
import { ActionRow } from "@/ui/view-kit/action-row";
import { DuellePanel } from "@/ui/view-kit/duels";
import { SectionRow } from "@/ui/view-kit/section-header";
import { SkelettKarte } from "@/ui/view-kit/skeleton";
import { TextLink } from "@/ui/view-kit/text-link";
import { siegchanceProzent } from "@/ui/view-kit/win-chance";
import { SiegchanceZeile } from "@/ui/view-kit/win-chance-row";
import { DuellePartien } from "../opponents/duel-matches";
import { ItnBewegtKarte } from "../opponents/itn-moves-card";
import type { OpponentDossier } from "../opponents/load-opponent";
import { WinChanceBlock } from "../opponents/win-chance-block";
import { duelSentences } from "./duel-sentences";
import { matchKeyOf, PlayerMatchCard } from "./player-matches";
import type { OetvDossierState } from "./use-oetv-dossier";

/**
 * Shared by the tabs: the dossier itself and the state of its loading, which also holds the
 * tournament links for the match cards.
 */
export interface OetvTabProps {
  d: OpponentDossier;
  stand: OetvDossierState;
}

const RECENT = 2;

export function OetvUeberblickReiter({ d, stand, onAlle }: OetvTabProps & { onAlle: () => void }) {
  const t = useT();
  const router = useRouter();
  // Uses the whole history, not just the singles below, and ends at the dossier's own reference
  // day before the curve is smoothed.
  const kurve = kurveGlaetten(formVerlauf(d.history.map(fremdeAlsFormPartie), d.formStichtag));
  const singles = d.history.filter((row) => gehoertZuDisziplin(row, "einzel"));
  // Order first, then cut: slicing the raw history could pick any two matches.
  const recent = ordneFremdePartien(singles).slice(0, RECENT);
  return (
    <>
      <Duels d={d} stand={stand} />
      <FormKarte
        form={d.form}
        kurve={kurve}
        historie={d.history}
        unbekannt={d.formUnbekannt}
        wertung={d.itn}
      />
      {recent.length > 0 ? (
        <View className="gap-3">
          <SectionRow
            title={t("va.dossier.letzteMatches")}
            linkLabel={t("va.gemeinsam.alle")}
            onLinkPress={onAlle}
          />
          {recent.map((row) => (
            <PlayerMatchCard key={matchKeyOf(row)} row={row} player={d} turnierZiele={stand.turnierZiele} />
          ))}
        </View>
      ) : stand.nachziehenLaeuft ? (
        <View className="gap-3">
          <SectionRow title={t("va.dossier.letzteMatches")} />
          <SkelettKarte hoehe={112} />
          <SkelettKarte hoehe={112} />
        </View>
      ) : null}
      <ActionRow
        icon="chart-line"
        label={t("va.dossier.wertungVerlauf.label")}
        caption={t("va.dossier.wertungVerlauf.text")}
        divider={false}
        onPress={() => router.push({ pathname: "/oetv/player/verlauf/[pid]", params: { pid: d.playerId } })}
      />
    </>
  );
}

/** The user against the player: what was, and what to expect. */
function Duels({ d, stand }: OetvTabProps) {
  const t = useT();
  const { displayName } = useAuth();
  // Belongs to this panel alone and starts with singles; the switch in the matches tab does not
  // move it.
  const [disziplin, setDisziplin] = useState<Disziplin>("einzel");
  const { eigeneNu } = stand;
  const doppel = disziplin === "doppel";
  // The user's own count exists for singles only, so doubles pass null. As long as data is still
  // being fetched, a missing record is not reported as a failure.
  const duelle = duelleZustand({
    verknuepft: eigeneNu !== null && eigeneNu !== d.playerId,
    amtlich: doppel ? d.doppel : d.h2h,
    lokal: doppel ? null : d.h2hLocal,
    fehler: !stand.nachziehenLaeuft,
  });
  // Nobody plays against themselves.
  if (eigeneNu === d.playerId) return null;
  // Made once because it has two possible places: alone when the panel is off, otherwise at the
  // end of the panel.
  const chance = <ChancePart d={d} stand={stand} />;
  if (duelle.art === "aus") return chance;
  const { selbstGezaehlt } = duelle;
  // Only a real record brings numbers; in the other states both sides get 0 and the panel is told
  // the reason through offen, if there is one.
  const bilanz = duelle.art === "bilanz" ? duelle : { siege: 0, niederlagen: 0 };
  const offen = duelle.art === "unbekannt" ? duelle.grund : null;
  return (
    <DuellePanel
      ich={{ name: vorname(displayName) || t("va.gemeinsam.du"), siege: bilanz.siege }}
      gegner={{ name: vorname(d.name) || d.name, siege: bilanz.niederlagen }}
      hinweis={noteOn(duelle, doppel, t)}
      zusatz={
        selbstGezaehlt &&
        t("va.dossier.duelle.selbstGezaehlt", { w: selbstGezaehlt.wins, l: selbstGezaehlt.losses })
      }
      leerText={t(doppel ? "va.dossier.duelle.keineDoppel" : "va.dossier.duelle.keineEinzel")}
      offen={offen}
      kopfRechts={<DisziplinUmschalter disziplin={disziplin} onDisziplin={setDisziplin} />}
    >
      {offen === "fehler" ? <TextLink label={t("va.gemeinsam.erneut")} onPress={stand.berechnen} /> : null}
      <DuelMatches d={d} doppel={doppel} />
      {chance}
    </DuellePanel>
  );
}

/**
 * Says how many matches the record rests on, so it stays empty when there is no record to explain.
 */
function noteOn(duelle: DuelState, doppel: boolean, t: ReturnType<typeof useT>): string | null {
  if (duelle.art !== "bilanz") return null;
  return t(doppel ? "va.dossier.duelle.hinweisDoppel" : "va.dossier.duelle.hinweis", { n: duelle.gespielt });
}

function DuelMatches({ d, doppel }: { d: OpponentDossier; doppel: boolean }) {
  const { t, lang } = useI18n();
  const ich = { name: t("common.you"), itn: null };
  // Follows the panel's switch. A missing record draws nothing, unlike an empty list, which still
  // goes through to the cards.
  const duels = doppel ? d.doppel : d.h2h;
  if (!duels) return null;
  // Each row is brought into the shape of a tour match first, because the card is built from that.
  // The user is the viewer and is given without a rating.
  const karten = duels.list.map((row) => ({
    key: row.match_key,
    karte: ausErgebniszeile(fromTour(oetvToTourMatch(row, lang)), ich),
  }));
  // The sentences speak of singles only, so doubles pass none.
  return <DuellePartien karten={karten} saetze={doppel ? [] : duelSentences(duels, t)} />;
}

function ChancePart({ d, stand }: OetvTabProps) {
  const t = useT();
  const { displayName } = useAuth();
  const { chance, meineWertung } = stand;
  // The first name is used in labels, with the full name as a substitute if no first name can be
  // found; the calculation block below always gets the full name.
  const ruf = vorname(d.name) || d.name;
  // Without a chance this is null and the row shows no value, yet it can still be unfolded to
  // calculate one.
  const p = siegchanceProzent(chance?.p);
  // The card on how the ratings would move needs both of them, so it is left out if either is
  // null. The calculation block stays and is told separately that the user's rating is missing.
  return (
    <SiegchanceZeile
      label={t("va.dossier.siegchance.label", { name: ruf })}
      caption={t("va.dossier.siegchance.itnText")}
      wert={p === null ? null : t("va.dossier.siegchance.wert", { p })}
      divider={false}
    >
      <View className="gap-4">
        {meineWertung !== null && d.itn !== null ? (
          <ItnBewegtKarte
            a={{ name: displayName, itn: meineWertung, sicher: true, ich: true }}
            b={{ name: ruf, itn: d.itn, sicher: true }}
          />
        ) : null}
        <WinChanceBlock
          chance={chance}
          opponentName={d.name}
          ich={{ form: d.myForm, itn: meineWertung, formUnbekannt: d.myFormUnbekannt }}
          gegner={{ form: d.form, itn: d.itn, formUnbekannt: d.formUnbekannt }}
          fehltMeineWertung={meineWertung === null}
          hinweis={t("h2h.chanceQuellen")}
          formGerechnet
          onCalculate={stand.berechnen}
          busy={stand.nachziehenLaeuft}
          done={stand.gerechnet}
        />
      </View>
    </SiegchanceZeile>
  );
}
