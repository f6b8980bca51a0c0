/*
 * Builds the screen with the rating details of one ÖTV player, who is identified by the pid in the
 * route. OetvDossierScreen receives the pid and a placeholder, and calls the child function with
 * the dossier. The sections Record, Rating, Form, Discards and Profile all read that one dossier,
 * and several of them render nothing when their values are missing, so the screen needs no checks
 * for them.
 */
import { useLocalSearchParams } from "expo-router";
import { dotted } from "@/common/dotted";
import { textParam } from "@/common/route-param";
import { formVerlauf, kurveGlaetten } from "@/federation/rating/form";
import { fremdeAlsFormPartie } from "@/federation/rating/form-match";
import { fmtItn, ITN_MIN, ITN_SKALA_MAX } from "@/federation/rating/itn";
import { pendingItn } from "@/federation/rating/pending-itn";
import { useI18n, useT } from "@/i18n/provider";
import { useToday } from "@/i18n/use-today";
import { oetvDossierKennzahlen } from "@/matches/dossier/oetv-figures";
import { ScaleBar } from "@/ui/charts/scale-bar";
import { OHNE_WERT } from "@/ui/display";
import { FormKarte } from "@/ui/form-view/form-card";
import { VerlaufKurven } from "@/ui/form-view/history-panel";
import { PendingItnText } from "@/ui/form-view/itn-change-text";
import { GTxt } from "@/ui/glass/glass-text";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { Panel } from "@/ui/view-kit/panel";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";
import { BilanzVerlaufKarte } from "@/ui/view-kit/trend-card";
import { OetvDossierScreen } from "../oetv/dossier-screen";
import type { OpponentDossier } from "../opponents/load-opponent";
import { fmtUmrechnung, fromItn } from "./conversions";
import { Discards } from "./discards";

/** An ÖTV player's rating in depth: where it stands, where it comes from and where it goes. */
export function OetvSpielerVerlauf() {
  const t = useT();
  const params = useLocalSearchParams<{ pid?: string | string[] }>();
  // The route type allows a list as well as a single string, so the value goes through textParam
  // before it is used as a player's number.
  const pid = textParam(params.pid);
  // Used both by the dossier screen and by the finished DetailScreen, so the title and the way
  // back are the same in either. The const assertion keeps the pathname a literal instead of
  // widening it to string.
  const frame = {
    title: t("va.dossier.verlauf.titel"),
    fallback: { pathname: "/oetv/player/[pid]", params: { pid } },
  } as const;
  return (
    <OetvDossierScreen
      pid={pid}
      frame={frame}
      takesRecent
      placeholder={
        <Skelett>
          <SkelettKarte hoehe={170} radius="panel" />
          <SkelettKarte hoehe={220} radius="panel" />
        </Skelett>
      }
      emptyBody={t("opp.noHistory")}
    >
      {(d, { turnierZiele }) => (
        <DetailScreen {...frame} subtitle={t("va.dossier.verlauf.untertitel", { name: d.name })}>
          <Record d={d} />
          <Rating d={d} />
          <Form d={d} />
          {d.history.length > 0 ? <VerlaufKurven history={d.history} formStichtag={d.formStichtag} /> : null}
          <Discards d={d} turnierZiele={turnierZiele} />
          <Profile d={d} />
        </DetailScreen>
      )}
    </OetvDossierScreen>
  );
}

export interface PlayerProps {
  d: OpponentDossier;
}

function Record({ d: { history, stats, itn } }: PlayerProps) {
  const t = useT();
  const figures = oetvDossierKennzahlen({ history, stats, heute: useToday() });
  // Only these two kinds are treated as having a record. Any other kind becomes null, which leads
  // to the placeholder value, no period and the sentence about missing history.
  const known = figures.art === "jahr" || figures.art === "gesamt" ? figures : null;
  // Without known figures both stay undefined. The test further down is for undefined and not for
  // falsy values, so a record with 0 wins or 0 losses is still written out.
  const { siege: s, niederlagen: n } = known?.bilanz ?? {};
  return (
    <>
      <BilanzVerlaufKarte
        zeitraum={
          figures.art === "jahr"
            ? t("va.dossier.verlauf.zeitraumJahr", { jahr: figures.jahr })
            : known
              ? t("va.dossier.verlauf.zeitraumGesamt")
              : undefined
        }
        wert={s === undefined || n === undefined ? OHNE_WERT : t("va.dossier.kennzahl.bilanz", { s, n })}
        beschriftung={[
          t("va.dossier.verlauf.siegeNiederlagen"),
          known?.quote != null && t("va.dossier.verlauf.quote", { p: known.quote }),
        ]}
      />
      {itn === null ? null : (
        <GTxt variant="vaSub">{t("va.dossier.verlauf.itnAktuell", { itn: fmtItn(itn) })}</GTxt>
      )}
      {known ? null : <GTxt variant="vaSub">{t("opp.noHistory")}</GTxt>}
    </>
  );
}

function Rating({ d: { itn, history } }: PlayerProps) {
  const { t, lang } = useI18n();
  const today = useToday();
  const others = fromItn(itn);
  // fromItn already gives null for a null rating; testing itn as well narrows its type for the
  // calls below. The hooks have to stay above this return so that they run in the same order on
  // each render.
  if (itn === null || !others) return null;
  const pending = pendingItn(itn, history, today);
  // A lower ITN is the better one, hence lowerBetter and the label for strong players at the
  // minimum.
  return (
    <Panel className="gap-3">
      <GTxt variant="vaRow" accessibilityRole="header">
        {t("va.dossier.verlauf.wertung")}
      </GTxt>
      <ScaleBar
        value={itn}
        min={ITN_MIN}
        max={ITN_SKALA_MAX}
        lowerBetter
        minLabel={t("opp.itnStrong")}
        maxLabel={t("opp.itnBeginner")}
      />
      <GTxt variant="vaSub">{t("oetv.approx", { v: fmtUmrechnung(others, lang) })}</GTxt>
      {pending ? <PendingItnText pending={pending} /> : null}
    </Panel>
  );
}

function Form({ d: { history, form, formStichtag, formUnbekannt, itn } }: PlayerProps) {
  // The order matters: history rows first become form matches, formVerlauf then makes a curve from
  // them with formStichtag, and smoothing comes last. The curve is derived anew on each render,
  // while the form shown beside it comes ready from the dossier.
  const kurve = kurveGlaetten(formVerlauf(history.map(fremdeAlsFormPartie), formStichtag));
  return <FormKarte form={form} kurve={kurve} unbekannt={formUnbekannt} wertung={itn} />;
}

function Profile({ d: { natRank, alter } }: PlayerProps) {
  const t = useT();
  // Rank and age may each be null. With a rank alone the line holds just that part; with neither
  // it is empty, and the heading is left out along with it.
  const line = dotted(
    natRank !== null && `${t("oetv.natRank")} ${natRank}`,
    alter !== null && t("oetv.ageYears", { n: alter }),
  );
  if (!line) return null;
  return (
    <>
      <GTxt variant="vaRow" accessibilityRole="header">
        {t("va.dossier.verlauf.stammdaten")}
      </GTxt>
      <GTxt variant="vaSub">{line}</GTxt>
    </>
  );
}
