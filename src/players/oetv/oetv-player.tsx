/*
 * Shows the whole dossier of one player, found by the id in the route. The surrounding screen
 * loads the data and hands over the dossier with its loading state; from then on a shell draws the
 * header, the key figures and the tab bar, and asks for the body of the current tab. The chosen
 * tab is held here, so that both the bar and the link in the overview can change it.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { textParam } from "@/common/route-param";
import { formWertungText } from "@/federation/rating/form";
import { fmtItn } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { useToday } from "@/i18n/use-today";
import { letzteErgebnisse, oetvDossierKennzahlen } from "@/matches/dossier/oetv-figures";
import { useAppWorld } from "@/session/app-world";
import { useSpielerGesicht } from "@/social/favorites/use-faces";
import { useFavorit } from "@/social/favorites/use-favorit";
import { FormPille } from "@/ui/form-view/form-pill";
import { GTxt } from "@/ui/glass/glass-text";
import { backOr } from "@/ui/view-kit/navigation";
import { OfflineNote } from "@/ui/view-kit/offline-note";
import { Skelett, SkelettBalken, SkelettKarte } from "@/ui/view-kit/skeleton";
import { DossierSchale } from "../dossier/dossier-shell";
import { type DossierTab, dossierReiterAus } from "../dossier/dossier-tab";
import type { OpponentDossier } from "../opponents/load-opponent";
import { OetvDossierScreen } from "./dossier-screen";
import { OetvMatchesReiter } from "./matches-tab";
import { OetvUeberblickReiter } from "./overview-tab";
import { OetvTurniereReiter } from "./tournaments-tab";
import type { OetvDossierState } from "./use-oetv-dossier";

/**
 * Serves the loading frame as well as the back button of the open dossier, so both lead to the
 * same place.
 */
const FALLBACK = "/(tabs)/people";

/** The dossier of any ÖTV player. */
export function OetvPlayerDetail() {
  const t = useT();
  // A route parameter can arrive as a list if it is repeated, hence both forms; they are reduced
  // to one value before use.
  const params = useLocalSearchParams<{ pid?: string | string[]; reiter?: string | string[] }>();
  return (
    <OetvDossierScreen
      pid={textParam(params.pid)}
      frame={{ title: t("va.dossier.titel"), subtitle: t("va.gemeinsam.kickerItn"), fallback: FALLBACK }}
      placeholder={
        <Skelett>
          <SkelettBalken breite="60%" hoehe={24} />
          <SkelettBalken breite="40%" />
          <SkelettKarte hoehe={72} />
          <SkelettKarte hoehe={160} radius="panel" />
        </Skelett>
      }
      emptyBody={t("oetv.noPlayerEntries")}
    >
      {(d, stand) => <Dossier d={d} stand={stand} start={dossierReiterAus(params.reiter)} />}
    </OetvDossierScreen>
  );
}

interface DossierProps {
  d: OpponentDossier;
  stand: OetvDossierState;
  start: DossierTab;
}

function Dossier({ d, stand, start }: DossierProps) {
  const t = useT();
  const router = useRouter();
  const { both } = useAppWorld();
  // The start tab from the route counts only at mounting. Another player brings a new mount, since
  // the surrounding screen is keyed by the player id, so the tab starts afresh there.
  const [tab, setTab] = useState(start);
  const heute = useToday();
  const { playerId, glta, history, stats } = d;
  // The user's own player id and whether further data is still being fetched; the latter decides
  // between placeholders and nothing.
  const { eigeneNu, nachziehenLaeuft } = stand;
  const merken = useFavorit("oetv", playerId, d.name);
  const uri = useSpielerGesicht("itn", playerId);
  // Null rather than an empty label, so that the line below the name is built from club and
  // federation alone.
  const alter = d.alter === null ? null : t("oetv.ageYears", { n: d.alter });

  // The user goes on side a and this player on side b. Side a stays empty if the user has no id or
  // is this very player, so nobody is compared with themselves.
  const vergleichen = () =>
    router.push({
      pathname: "/h2h/vergleich",
      params: { a: eigeneNu === playerId ? "" : (eigeneNu ?? ""), b: playerId, welt: "itn", von: "spieler" },
    });
  // Stays empty without a linked GLTA profile. The menu adds a second condition: the entry appears
  // only if the user has both worlds.
  const auchGlta = glta && {
    icon: "earth" as const,
    label: t("va.dossier.menue.auchGlta"),
    onPress: () =>
      router.push({ pathname: "/gltaworld/player", params: { guid: glta.profileGuid, name: glta.name } }),
  };
  return (
    <DossierSchale
      welt="itn"
      onBack={() => backOr(router, FALLBACK)}
      menue={[both && auchGlta]}
      name={d.name}
      unterzeile={dotted(d.club, d.federation, alter)}
      uri={uri}
      ersteKennzahl={{
        wert: d.itn === null ? null : fmtItn(d.itn),
        label: t("va.dossier.kennzahl.aktuelleItn"),
      }}
      kennzahlen={oetvDossierKennzahlen({ history, stats, heute, nachziehenLaeuft })}
      kennzahlZusatz={
        <>
          <FormRow d={d} laedt={nachziehenLaeuft} />
          {stand.fehler ? <OfflineNote onErneut={stand.load} /> : null}
        </>
      }
      letzteDoppel={letzteErgebnisse(history, undefined, "doppel")}
      leerHinweis={t("opp.noHistory")}
      merken={merken}
      onVergleichen={vergleichen}
      reiter={tab}
      onReiter={setTab}
    >
      {(shown) => {
        // The overview is the last return and so covers every remaining tab value; its link to all
        // matches switches the tab in place instead of opening a screen.
        if (shown === "matches") return <OetvMatchesReiter d={d} stand={stand} />;
        if (shown === "turniere") return <OetvTurniereReiter d={d} stand={stand} />;
        return <OetvUeberblickReiter d={d} stand={stand} onAlle={() => setTab("matches")} />;
      }}
    </DossierSchale>
  );
}

/**
 * Has three outcomes: the form pill, a placeholder while data is still coming, or nothing once
 * loading is over.
 */
function FormRow({ d: { form, itn }, laedt }: { d: OpponentDossier; laedt: boolean }) {
  const t = useT();
  // A form alone is not enough: unless a text can be made from it and the rating, the row is
  // treated as if there were no form.
  if (form && formWertungText(itn, form, t)) {
    return (
      <View className="flex-row items-center gap-2">
        <GTxt variant="vaMeta">{t("va.dossier.form")}</GTxt>
        <FormPille form={form} wertung={itn} />
      </View>
    );
  }
  if (!laedt) return null;
  // Keeps the row's layout of label and pill, so little moves when the form arrives.
  return (
    <Skelett className="flex-row items-center gap-2">
      <SkelettBalken breite={30} hoehe={10} />
      <SkelettBalken breite={76} hoehe={18} />
    </Skelett>
  );
}
