/*
 * Shows the user's season: the figures on top, then one row for each appearance, with notes where
 * they apply. MmSaison loads the season once the gate is ready and shows an empty state when it
 * holds no appearances, so Season can count on at least one. Season works out the figures,
 * EinsatzZeile words a row, and useResult gives that row its outcome as text, speech and colour.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { viennaDay } from "@/i18n/dates";
import { fmtDate, fmtProzent } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { OHNE_WERT, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { Spoken } from "@/ui/primitives/spoken";
import { useSemantik } from "@/ui/theme/theme";
import { StatInline } from "@/ui/view-kit/figures";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import { bilanzText, type MySeason, quote, type SeasonAppearance } from "../league/strength/own-season";
import { loadSeason } from "./load-season";

/** The user's own season in the team championship, match by match. */
export function MmSaison() {
  const t = useT();
  const gate = useWeltTor("itn");
  const load = useLoad(gate.bereit ? "mm.season" : null, loadSeason);
  return (
    <DataScreen
      load={load}
      gate={gate}
      title={t("mm.saison.titel")}
      subtitle={load.data?.saisonName}
      fallback="/(tabs)/meisterschaft"
      errorTitle={t("va.gemeinsam.fehler")}
    >
      {({ saison }) =>
        saison.einsaetze.length > 0 ? (
          <Season season={saison} />
        ) : (
          <EmptyState
            inline
            icon="tennis"
            tone="neutral"
            title={t("mm.saison.leer")}
            body={t("mm.saison.leerWarum")}
          />
        )
      }
    </DataScreen>
  );
}

function Season({ season }: { season: MySeason }) {
  const { t, lang } = useI18n();
  const { einsaetze, einzel, doppel, kampflos, stammPosition } = season;
  // Wins and losses of singles and doubles are added before the rate is taken. With 3:1 in singles
  // and 1:1 in doubles, quote gets 4 wins and 2 losses, so each match weighs the same.
  const rate = quote({
    siege: einzel.siege + doppel.siege,
    niederlagen: einzel.niederlagen + doppel.niederlagen,
  });
  // A missing singles or doubles record keeps its label and shows OHNE_WERT, whereas a rate of
  // null drops its figure altogether. The rate is a fraction: 0.667 is handed to fmtProzent as 67.
  const figures = [
    { value: String(einsaetze.length), label: t("mm.saison.einsaetze") },
    { value: bilanzText(einzel) ?? OHNE_WERT, label: t("mm.saison.einzel") },
    { value: bilanzText(doppel) ?? OHNE_WERT, label: t("mm.saison.doppel") },
    ...(rate === null
      ? []
      : [{ value: fmtProzent(Math.round(rate * 100), lang), label: t("mm.saison.quote") }]),
  ];
  // Both notes depend on their number: no stammPosition, or a kampflos of 0, shows none.
  return (
    <>
      <Panel>
        <StatInline items={figures} divider={false} />
      </Panel>
      {stammPosition ? <InfoNote text={t("mm.saison.stamm", { n: stammPosition })} /> : null}
      <View>
        <SectionRow title={t("mm.saison.einsaetze")} count={einsaetze.length} />
        <ListCard>
          {einsaetze.map((appearance, i) => (
            <EinsatzZeile key={i} appearance={appearance} />
          ))}
        </ListCard>
      </View>
      {kampflos > 0 ? <InfoNote text={t("mm.saison.kampflos", { n: kampflos })} /> : null}
    </>
  );
}

function EinsatzZeile({ appearance }: { appearance: SeasonAppearance }) {
  const { t, lang } = useI18n();
  const { gegner, gegnerMannschaft, position, doppel, wann, partner } = appearance;
  // An empty list joins to "", which || passes over and ?? would keep. So the opponents' names
  // come first, then their team, then OHNE_WERT.
  const opponent = gegner.join(" / ") || gegnerMannschaft || OHNE_WERT;
  const place = t(doppel ? "mm.begegnung.doppel" : "mm.begegnung.einzel", { n: position });
  // The numbered place is used only when there is a position; otherwise the line says just that
  // the user was in the lineup. A missing wann is handed on as it is and never reaches viennaDay.
  const details = dotted(
    position ? place : t("mm.aufgebot.drin"),
    gegnerMannschaft,
    wann && fmtDate(viennaDay(wann), lang),
  );
  const withWhom = partner && t("mm.saison.mit", { name: partner });
  const result = useResult(appearance);
  return (
    <Spoken label={vorlese(opponent, result.spoken, details, withWhom)} className="gap-0.5 px-4 py-3">
      <View className="flex-row justify-between gap-3">
        <GTxt variant="vaRow" className="min-w-0 flex-1" numberOfLines={2}>
          {opponent}
        </GTxt>
        <GTxt variant="vaRow" style={{ color: result.color }}>
          {result.text}
        </GTxt>
      </View>
      <GTxt variant="vaSub">{details}</GTxt>
      {withWhom ? <GTxt variant="vaSub">{withWhom}</GTxt> : null}
    </Spoken>
  );
}

/**
 * The order of the checks matters. A match that is kampflos shows neither win nor loss, whatever
 * gewonnen says, and a gewonnen of null has to be caught before the last choice, which would take
 * it for a defeat.
 */
function useResult({ kampflos, gewonnen }: SeasonAppearance) {
  const t = useT();
  const { success, error } = useSemantik();
  if (kampflos) return { text: t("mm.saison.wo"), spoken: t("mm.saison.wo"), color: undefined };
  // The screen shows a placeholder here, but the spoken label gets null instead of a word for the
  // result.
  if (gewonnen === null) return { text: OHNE_WERT, spoken: null, color: undefined };
  return gewonnen
    ? { text: t("mm.saison.sieg"), spoken: t("va.gemeinsam.sieg"), color: success }
    : { text: t("mm.saison.niederlage"), spoken: t("va.gemeinsam.niederlage"), color: error };
}
