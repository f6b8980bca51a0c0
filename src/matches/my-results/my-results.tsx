import { useLocalSearchParams } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { useLoaded } from "@/backend/use-loaded";
import type { DecidedDrawRow } from "@/federation/finals";
import { aufzeichnungenZu } from "@/federation/recordings";
import { nurVomGeraet, verbandFehlt } from "@/home/missing-source";
import { OfflineHinweis } from "@/home/offline-note";
import { useWiederOnline } from "@/home/use-back-online";
import { useT } from "@/i18n/provider";
import { useAppWorld } from "@/shell/app-world";
import { ScopeEmpty } from "@/shell/world/scope-empty";
import { geltenderScope, scopeFuerWelt, weltenIn, weltVon } from "@/shell/world/stat-scope";
import { useAppStatScope } from "@/shell/world/use-app-stat-scope";
import { useGltaLinked } from "@/shell/world/use-glta-linked";
import { gepruefteWelt } from "@/shell/world/world-access";
import { WeltUmschalter } from "@/shell/world/world-switch";
import { EmptyState, ErrorState, LoadingState } from "@/ui/kit/states";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { PartienListe } from "../card/match-list";
import { DisziplinUmschalter } from "../discipline-switch";
import { auslosungen } from "../history/draw-lookup";
import type { MyMatch } from "../history/my-match";
import { chronologisch, rundenTiefe } from "../history/order";
import { type Results, useErgebnisse } from "../history/use-results";
import { useIch } from "../own-identity";
import { mitMonatsKoepfen } from "../tour-stats/by-month";
import { useDisziplin } from "../use-disziplin";
import { meineErgebnisKarte } from "./my-result-card";
import { Bilanz, Jahre } from "./results-header";
import { meineAuswahl } from "./selection";

/** All matches of the user in one world, by month. */
export function MyResults() {
  const t = useT();
  const results = useErgebnisse();
  const { matches, quellenFehler, laden } = results;
  const isFailed = matches?.length === 0 && Object.values(quellenFehler).some(Boolean);
  return (
    <DetailScreen
      schliessen
      title={t("myResults.title")}
      fallback="/(tabs)/match-center?ansicht=ergebnisse"
      scroll={false}
    >
      {!matches ? (
        <LoadingState inline label={t("common.loading")} />
      ) : isFailed ? (
        <LadeFehler onErneut={laden} />
      ) : (
        <Ergebnisse {...results} matches={matches} />
      )}
    </DetailScreen>
  );
}

function LadeFehler({ onErneut }: { onErneut: () => Promise<void> }) {
  const t = useT();
  return (
    <ErrorState
      inline
      title={t("stats.ladeFehlerTitel")}
      body={t("stats.ladeFehlerText")}
      retryLabel={t("common.retry")}
      onRetry={() => void onErneut()}
    />
  );
}

type ErgebnisseProps = Results & { matches: readonly MyMatch[] };

function Ergebnisse({ matches, finale, ...history }: ErgebnisseProps) {
  const t = useT();
  const ich = useIch();
  const { available } = useAppWorld();
  const { disziplin: wahl, setDisziplin } = useDisziplin();
  const { scope, setScope, welten } = useWeltwahl(matches, history.quellenFehler);
  const { jahr: gefragtesJahr = null } = useLocalSearchParams<{ jahr?: string }>();
  const [gewaehltesJahr, setJahr] = useAusLink(gefragtesJahr);
  const auswahl = meineAuswahl(matches, scope, wahl, gewaehltesJahr);

  const aufgezeichnet = useAufgezeichnet(finale);
  const auslosung = auslosungen(finale);
  const sortiert = chronologisch(auswahl.matches, (match) => rundenTiefe(auslosung(match)?.roundInfo));

  const { offen, laden, quellenFehler } = history;
  const welt = weltVon(scope);
  const fehlt = verbandFehlt(welt, available, quellenFehler);
  useWiederOnline(fehlt, laden);
  const leer = auswahl.matches.length === 0;
  return (
    <PartienListe
      eintraege={mitMonatsKoepfen(sortiert, ({ playedOn }) => playedOn)}
      karteVon={(match) => meineErgebnisKarte(match, auslosung(match), { ich, aufgezeichnet }, t)}
      ListHeaderComponent={
        <View className="gap-3">
          <View className="flex-row items-start justify-between gap-3">
            <View className="min-w-0 flex-1">
              <WeltUmschalter
                scope={scope}
                onScope={setScope}
                oetvVerfuegbar={welten.oetv}
                gltaVerfuegbar={welten.glta}
                funVerfuegbar={welten.fun}
              />
            </View>
            <DisziplinUmschalter
              disziplin={auswahl.disziplin}
              onDisziplin={setDisziplin}
              verfuegbar={auswahl.verfuegbar}
            />
          </View>
          {fehlt && !offen && !leer ? <OfflineHinweis onErneut={laden} /> : null}
          {nurVomGeraet(auswahl.matches, welt, available, history) || (leer && matches.length > 0) ? null : (
            <Bilanz matches={auswahl.matches} />
          )}
          <Jahre {...auswahl} onJahr={setJahr} />
        </View>
      }
      ListEmptyComponent={
        matches.length === 0 ? (
          <EmptyState inline icon="scoreboard-outline" title={t("myResults.empty")} />
        ) : offen ? (
          <LoadingState inline label={t("common.loading")} />
        ) : fehlt ? (
          <LadeFehler onErneut={laden} />
        ) : (
          <ScopeEmpty />
        )
      }
    />
  );
}

/** What a link asks for, until the user chooses otherwise. A newer link asks again. */
function useAusLink<T>(asked: T | null) {
  const [own, setOwn] = useState<{ asked: T | null; choice: T | null } | null>(null);
  const choose = (choice: T | null) => setOwn({ asked, choice });
  return [own?.asked === asked ? own.choice : asked, choose] as const;
}

/** The world that the link names, else the one that the whole app shows. A choice made here is the whole app's. */
function useWeltwahl(matches: readonly MyMatch[], quellenFehler: Results["quellenFehler"]) {
  const { available } = useAppWorld();
  const { welt: gefragteWelt } = useLocalSearchParams<{ welt?: string }>();
  const [welt, setWelt] = useAusLink(gepruefteWelt(gefragteWelt, available));
  const app = useAppStatScope();
  const welten = weltenIn(matches, useGltaLinked() ?? false, quellenFehler);
  return {
    welten,
    scope: welt ? geltenderScope(scopeFuerWelt(welt, app.scope.fun), welten) : app.scope,
    setScope: (next: typeof app.scope) => {
      setWelt(null);
      app.setScope(next);
    },
  };
}

const NONE: ReadonlySet<string> = new Set();

/** Which of these draw matches anybody recorded. */
function useAufgezeichnet(rows: readonly DecidedDrawRow[]): ReadonlySet<string> {
  const key = rows.map(({ tournamentId, matchKey }) => `${tournamentId}|${matchKey}`).join();
  return useLoaded(key || null, () => aufzeichnungenZu(rows)).value ?? NONE;
}
