/*
 * Turns the route's parameters into the dossier of one player of the tour. Control passes through
 * three components: the first checks the world's gate and the name, the second loads and settles
 * refusal, waiting, failure and emptiness, and the third draws the loaded dossier. The third
 * computes the cards once and hands them to the figures and the tabs, so that these agree.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useEffect, useState } from "react";
import type { GltaPerson } from "@/federation/glta/person";
import { useMemberLoad } from "@/glta/use-member-load";
import { useT } from "@/i18n/provider";
import { useToday } from "@/i18n/use-today";
import { besteKategorie, gltaDossierKennzahlen, gltaLetzteErgebnisse } from "@/matches/dossier/glta-figures";
import { useAppWorld } from "@/session/app-world";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { useSpielerGesicht } from "@/social/favorites/use-faces";
import { useFavorit } from "@/social/favorites/use-favorit";
import { Button } from "@/ui/kit/button";
import { EmptyState } from "@/ui/kit/states";
import { GltaGateSperre } from "@/ui/loading/glta-gate";
import { WhenSlow } from "@/ui/loading/last-read";
import { LoadError } from "@/ui/loading/load-error";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { backOr, dossierZiel } from "@/ui/view-kit/navigation";
import { Skelett, SkelettBalken, SkelettKarte } from "@/ui/view-kit/skeleton";
import { WeltGesperrt } from "@/ui/world/world-locked";
import { DossierSchale } from "../dossier/dossier-shell";
import { type DossierTab, dossierReiterAus } from "../dossier/dossier-tab";
import { merkeAngesehen } from "../recent/recently-viewed";
import { landMitFlagge } from "../search/country-flags";
import { matchesOf, tournamentsOf } from "./glta-view";
import { type GltaDossier, loadGltaDossier } from "./load-glta-player";
import { GltaMatchesReiter } from "./matches-tab";
import { GltaUeberblickReiter } from "./overview-tab";
import { keepStanding } from "./standing";
import { LastReadStanding } from "./standing-panels";
import { GltaTurniereReiter } from "./tournaments-tab";

const FALLBACK = "/(tabs)/people";

type Param = string | string[] | undefined;

/**
 * A parameter that is missing or given more than once becomes an empty string, which the callers
 * treat as absent.
 */
const textOf = (param: Param): string => (typeof param === "string" ? param.trim() : "");

/**
 * Takes the first ranking whose country is not blank, as a ranking may lack one.
 */
const countryOf = ({ rankings }: GltaDossier) =>
  landMitFlagge(rankings.find(({ country }) => country?.trim())?.country);

/** The dossier of any player of the tour. */
export function GltaPlayerProfile() {
  const t = useT();
  const router = useRouter();
  const params = useLocalSearchParams<{ guid?: Param; name?: Param; tguid?: Param; reiter?: Param }>();
  const gate = useWeltTor("glta");
  const [guid, name, tguid] = [textOf(params.guid), textOf(params.name), textOf(params.tguid)];
  // Shared by the states before the dossier, so title and way back stay the same in each.
  const frame = {
    title: t("va.dossier.titel"),
    subtitle: t("va.gemeinsam.kickerGlta"),
    // With a tguid the fallback is that tournament's page, otherwise the list of people.
    onBack: () =>
      backOr(router, tguid ? { pathname: "/gltaworld/[guid]", params: { guid: tguid } } : FALLBACK),
  };
  // Comes before the check of the name, so a locked world shows its lock even for a link without a
  // player. Not ready and not locked means still loading.
  if (!gate.bereit) {
    return (
      <DetailScreen {...frame}>
        <WeltGesperrt laedt={!gate.gesperrt} fallback={FALLBACK} />
      </DetailScreen>
    );
  }
  // The name is required, since a guid alone is not enough to load a player here; the guid may be
  // missing.
  if (!name) {
    return (
      <DetailScreen {...frame} scroll={false}>
        <EmptyState
          icon="account-question-outline"
          title={t("gw.playerNotFoundTitle")}
          body={t("gw.playerNotFoundBody")}
          action={<Button variant="ghost" label={t("common.back")} onPress={frame.onBack} />}
        />
      </DetailScreen>
    );
  }
  // Only the first tab: Dossier takes it as initial state, so a later change of the parameter does
  // not move a dossier that is already open.
  const start = dossierReiterAus(params.reiter);
  // Nothing of one player may reach the next.
  return <GltaDossierInhalt key={`${guid}|${name}`} {...{ guid, name, frame, start }} />;
}

interface ContentProps {
  guid: string;
  name: string;
  frame: { title: string; subtitle: string; onBack: () => void };
  start: DossierTab;
}

/**
 * Stores the standing from the dossier just loaded, passed as a function that returns it, so no
 * second load is needed. It is not awaited, so the screen does not wait for the storing. If the
 * load throws, nothing is kept.
 */
async function loadAndKeepDossier(player: GltaPerson): Promise<GltaDossier> {
  const dossier = await loadGltaDossier(player);
  void keepStanding(player, async () => dossier);
  return dossier;
}

function GltaDossierInhalt({ guid, name, frame, start }: ContentProps) {
  const t = useT();
  // The empty string becomes null here, the form in which the loaders expect a missing guid.
  const player = { name, guid: guid || null };
  const { refused, data, loading, reload } = useMemberLoad([name, guid], () => loadAndKeepDossier(player));

  // Remembers a player as viewed only once the data is there, so a refused or failed load leaves
  // no entry. An empty dossier does leave one. The key is the guid, or the name for a player
  // without one.
  useEffect(() => {
    if (!data) return;
    const key = data.guid ?? data.name;
    void merkeAngesehen({ welt: "glta", key, name: data.name, untertitel: countryOf(data), guid: data.guid });
  }, [data]);

  // Refusal is settled first, before the last read standing is offered, so that a refused user
  // does not get it.
  if (refused) {
    return (
      <DetailScreen {...frame} scroll={false}>
        <GltaGateSperre {...refused} />
      </DetailScreen>
    );
  }
  const lastRead = <LastReadStanding player={player} />;
  // Applies only while there is no data yet; a reload with data in hand keeps the dossier on
  // screen.
  if (!data && loading) {
    return (
      <DetailScreen {...frame}>
        <Skelett>
          <SkelettBalken breite="60%" hoehe={24} />
          <SkelettBalken breite="40%" />
          <SkelettKarte hoehe={72} />
          <SkelettKarte hoehe={160} radius="panel" />
        </Skelett>
        <WhenSlow>{lastRead}</WhenSlow>
      </DetailScreen>
    );
  }
  // Neither data nor loading means that the load failed. The last read standing shows at once
  // here, not only after a delay.
  if (!data) {
    return (
      <DetailScreen {...frame}>
        <LoadError inline title={t("gw.playerErrorTitle")} body={t("gw.playerErrorBody")} onRetry={reload} />
        {lastRead}
      </DetailScreen>
    );
  }
  // A player with rankings but no matches still gets a dossier; only when both are empty does this
  // message stand in.
  if (data.rankings.length + data.matches.length === 0) {
    return (
      <DetailScreen {...frame} scroll={false}>
        <EmptyState
          icon="account-outline"
          title={t("gw.playerEmptyTitle")}
          body={t("gw.playerEmptyBody", { name })}
        />
      </DetailScreen>
    );
  }
  return <Dossier d={data} start={start} onBack={frame.onBack} />;
}

function Dossier({ d, start, onBack }: { d: GltaDossier; start: DossierTab; onBack: () => void }) {
  const t = useT();
  const router = useRouter();
  const { both } = useAppWorld();
  const [tab, setTab] = useState(start);
  const heute = useToday();
  const { guid, name, oetvPlayerId } = d;
  const merken = useFavorit("glta", guid, name);
  const uri = useSpielerGesicht("glta", guid);
  // The one list behind the figures, the doubles row, the tournaments and the overview.
  const partien = matchesOf(d, t);
  const turniere = tournamentsOf(partien, d, t);
  // Falsy without an ÖTV id. The menu adds a second condition, that the user has both worlds, and
  // otherwise gets null in its place.
  const auchOetv = oetvPlayerId && {
    icon: "tennis" as const,
    label: t("va.dossier.menue.auchOetv"),
    onPress: () => router.push(dossierZiel(oetvPlayerId)),
  };
  // The name serves as the id in the path, since the guid may be null. The guid goes along only
  // when there is one, so no empty parameter arises.
  const compare = () =>
    router.push({ pathname: "/h2h/[id]", params: { id: name, welt: "glta", ...(guid ? { guid } : {}) } });
  // Without d.me, as in the user's own dossier, onVergleichen is undefined and the shell leaves
  // the button out.
  return (
    <DossierSchale
      welt="glta"
      onBack={onBack}
      menue={[both && auchOetv ? auchOetv : null]}
      name={name}
      unterzeile={countryOf(d)}
      uri={uri}
      ersteKennzahl={{
        wert: besteKategorie(d.rankings)?.level?.toUpperCase() ?? null,
        label: t("va.dossier.kennzahl.division"),
      }}
      kennzahlen={gltaDossierKennzahlen({ partien, heute })}
      letzteDoppel={gltaLetzteErgebnisse(partien, undefined, "doppel")}
      leerHinweis={t("gw.noMatchesBody")}
      merken={merken}
      onVergleichen={d.me ? compare : undefined}
      reiter={tab}
      onReiter={setTab}
    >
      {(shown) => {
        if (shown === "matches") return <GltaMatchesReiter d={d} turniere={turniere} />;
        if (shown === "turniere") return <GltaTurniereReiter turniere={turniere} />;
        // The overview is also the fallback for a tab not named above; its link to the full list
        // just switches the tab.
        return <GltaUeberblickReiter d={d} partien={partien} onAlle={() => setTab("matches")} />;
      }}
    </DossierSchale>
  );
}
