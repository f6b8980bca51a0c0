/*
 * Shows the page of a person known by name from the user's recordings, or sends the user on to the
 * federation profile where that person has one and the user may see it. The route gives a name; an
 * identity lookup decides between the two. The page then joins three sources: recordings on the
 * device, official matches and the tour record, which reports its disciplines back when its tab is
 * shown. The tab, the shared discipline and the loaded recordings are held in one component, so
 * the header figures, the switch and all tabs agree with each other.
 */
import { Redirect, useLocalSearchParams, useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { foldName } from "@/backend/fold-name";
import { type PlayerIdentity, resolvePlayer } from "@/backend/identity";
import { avatarVonOetvId } from "@/backend/profiles";
import { textParam } from "@/common/route-param";
import { geltendeDisziplin, nurDisziplin, type Verfuegbarkeit } from "@/federation/discipline";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { useBackOnline } from "@/loading/use-back-online";
import { useGltaLinked } from "@/loading/use-glta-linked";
import { useLoad } from "@/loading/use-load";
import { useOneAction } from "@/loading/use-one-action";
import { DisziplinUmschalter } from "@/matches/discipline-switch";
import { recordOf, withRates } from "@/matches/dossier/figures";
import type { MyMatch } from "@/matches/history/my-match";
import { useMatchesChanged } from "@/matches/history/use-matches-changed";
import { useDisziplin } from "@/matches/use-disziplin";
import { useFirstRestore } from "@/matches/use-first-restore";
import { useAppWorld } from "@/session/app-world";
import { useAuth } from "@/session/use-auth";
import { useFavorit } from "@/social/favorites/use-favorit";
import { GTxt } from "@/ui/glass/glass-text";
import { Avatar } from "@/ui/kit/avatar";
import { Sheet } from "@/ui/kit/sheet";
import { LoadError } from "@/ui/loading/load-error";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { backOr, dossierZiel } from "@/ui/view-kit/navigation";
import { Skelett, SkelettBalken, SkelettKarte } from "@/ui/view-kit/skeleton";
import { numberOf } from "../compare/known-opponent";
import { DossierSchale } from "../dossier/dossier-shell";
import { type DossierTab, dossierReiterAus } from "../dossier/dossier-tab";
import { confirmDeletePlayer } from "./delete-person";
import { isEmpty, loadOwnMatches, type OwnMatches } from "./load-own-matches";
import { MatchesReiter } from "./matches-tab";
import { OfficialTourBlock } from "./official-tour-block";
import { OfficialRecord, UeberblickReiter } from "./overview-tab";
import { meanShare } from "./own-singles";
import { useOfficialMatches } from "./use-official-matches";

/**
 * Where the back button leads when there is no screen to go back to.
 */
const FALLBACK = "/(tabs)/people?ansicht=gemerkt";

/** Somebody whom the user's own recordings know by name. */
export function PlayerHistory() {
  // A route parameter may arrive as a list when it occurs more than once in the address, hence the
  // wider types.
  const params = useLocalSearchParams<{ name?: string | string[]; reiter?: string | string[] }>();
  const name = textParam(params.name);
  // Nothing of one person may reach the next.
  return <Person key={name} name={name} start={dossierReiterAus(params.reiter)} />;
}

interface PersonProps {
  name: string;
  start: DossierTab;
}

function Person({ name, start }: PersonProps) {
  const { available } = useAppWorld();
  // A name that folds to nothing gives no key, as there is nobody to look up.
  const known = useLoad(foldName(name) ? ["identity", name] : null, () => resolvePlayer(name), "once").data;
  // Until the lookup has answered, the dossier below is shown. A late answer with a federation id
  // replaces it by the redirect.
  if (available.itn && known?.oetvPlayerId) return <OfficialProfile playerId={known.oetvPlayerId} />;
  return <Dossier name={name} start={start} known={known} />;
}

/** The federation knows more about its players than the recordings do. */
function OfficialProfile({ playerId }: { playerId: string }) {
  const t = useT();
  return (
    <DetailScreen title={t("va.dossier.titel")} subtitle={t("va.dossier.kickerEigene")} fallback={FALLBACK}>
      <Redirect href={dossierZiel(playerId)} />
      <GTxt variant="vaSub">{t("va.dossier.eigene.offiziellesProfil")}</GTxt>
      <Skelett>
        <SkelettBalken breite="60%" hoehe={24} />
        <SkelettKarte hoehe={72} />
        <SkelettKarte hoehe={160} radius="panel" />
      </Skelett>
    </DetailScreen>
  );
}

/**
 * Defined outside the component as the starting value: nothing is known of the tour before its
 * block has loaded.
 */
const NO_DISCIPLINE: Verfuegbarkeit = { einzel: false, doppel: false };

function Dossier({ name, start, known }: PersonProps & { known: PlayerIdentity | undefined }) {
  const t = useT();
  const router = useRouter();
  const { displayName } = useAuth();
  const { disziplin, setDisziplin } = useDisziplin();
  // The route decides the first tab only; after that the state leads, and a changed parameter for
  // the same name has no effect on it.
  const [tab, setTab] = useState(start);
  // Filled by the tour block once its data is there. The block is mounted in its own tab, so until
  // that tab has been opened both flags stay false.
  const [onTour, setOnTour] = useState(NO_DISCIPLINE);
  const [isPhotoOpen, setPhotoOpen] = useState(false);
  const { run } = useOneAction();
  const merken = useFavorit("local", name, name);
  const official = useOfficialMatches(name);
  // A federation id gets this far only where the user's worlds lack the ITN; otherwise the
  // redirect above has already taken over.
  const photo = usePhoto(known?.oetvPlayerId);
  const tourPlayer = useTourPlayer(known, name, official.matches);
  // Loading again is tied to several events: a return to the screen, a change in the matches, a
  // finished first restore, and the network coming back while points are still missing. They all
  // go through the same reload.
  const { data: found, failed, reload } = useLoad(["recordings", name], () => loadOwnMatches(name), "focus");
  useMatchesChanged(reload);
  useBackOnline(!!found?.isIncomplete, reload);
  const isRestoring = useFirstRestore(reload).loading;
  // During the first restore an empty result may simply be too early. It is treated as unknown, so
  // the tabs show placeholders. A result with at least one match is shown at once, even if more
  // are still to come.
  const own = isRestoring && found && isEmpty(found) ? undefined : found;

  const goBack = () => backOr(router, FALLBACK);
  // The error page appears only when there is nothing to show. If a later reload fails, the
  // recordings loaded before stay in place.
  if (failed && !own) {
    return (
      <DetailScreen
        title={t("va.dossier.titel")}
        subtitle={t("va.dossier.kickerEigene")}
        onBack={goBack}
        scroll={false}
      >
        <LoadError onRetry={reload} />
      </DetailScreen>
    );
  }

  // Two sets of disciplines are needed. The switch offers what exists in the recordings or on the
  // tour, while the list of recordings may use only its own. With singles recorded and doubles
  // only on the tour, the switch offers both, but the match list is given the choice fitted to
  // singles.
  const recorded = { einzel: !!own?.singles.length, doppel: !!own?.doubles.length };
  const anywhere = { einzel: recorded.einzel || onTour.einzel, doppel: recorded.doppel || onTour.doppel };
  const chosen = nurDisziplin(disziplin);
  // Unknown counts as being the user, because this flag hides the delete entry. The entry must not
  // show up before it is certain that the page belongs to somebody else. The comparison with the
  // account name also covers a user without recorded matches.
  const isUser = !own || own.isUser || foldName(name) === foldName(displayName);
  // A declined confirmation ends here with nothing changed. After deleting, the stacked screens
  // are dismissed before the start page opens, since going back would lead to a person who is
  // gone.
  const deletePlayer = async () => {
    if (!(await confirmDeletePlayer(name, t))) return;
    if (router.canDismiss()) router.dismissAll();
    router.navigate("/(tabs)");
  };
  // Built once for both tabs that show it. It is marked ready when the recordings are known, as
  // the set of disciplines can still grow before that.
  const disciplineSwitch = (
    <DisziplinUmschalter
      disziplin={geltendeDisziplin(chosen, anywhere)}
      onDisziplin={setDisziplin}
      verfuegbar={anywhere}
      bereit={own !== undefined}
    />
  );
  return (
    <>
      <DossierSchale
        welt="eigene"
        onBack={goBack}
        menue={[
          photo !== null && {
            icon: "image-outline",
            label: t("va.dossier.eigene.fotoAnsehen"),
            onPress: () => setPhotoOpen(true),
          },
          !isUser &&
            foldName(name) !== "" && {
              icon: "trash-can-outline",
              label: t("va.dossier.eigene.loeschen"),
              destructive: true,
              onPress: () => void run("delete", deletePlayer),
            },
        ]}
        name={name}
        uri={photo}
        {...figuresOf(own, t)}
        merken={merken}
        onVergleichen={() => router.push({ pathname: "/h2h/[id]", params: { id: name } })}
        vergleichenAus={!own?.hasMet && official.matches.length === 0}
        reiter={tab}
        onReiter={setTab}
      >
        {(shown) => {
          // The overview picks its content by itself and takes no discipline, so it goes without
          // the switch.
          if (shown === "ueberblick") {
            return (
              <UeberblickReiter name={name} own={own} official={official} onAlle={() => setTab("matches")} />
            );
          }
          // The tour tab falls back step by step: the full tour record if the player could be
          // identified, otherwise the official balance against the user, otherwise a plain
          // sentence.
          return (
            <>
              {disciplineSwitch}
              {shown === "matches" ? (
                <MatchesReiter
                  name={name}
                  own={own}
                  official={official}
                  disziplin={geltendeDisziplin(chosen, recorded)}
                />
              ) : tourPlayer ? (
                <OfficialTourBlock {...tourPlayer} onDisziplinen={setOnTour} />
              ) : official.matches.length > 0 ? (
                <OfficialRecord name={name} matches={official.matches} />
              ) : (
                <GTxt variant="vaSub">{t("va.dossier.eigene.keineTurniere")}</GTxt>
              )}
            </>
          );
        }}
      </DossierSchale>
      <Sheet open={isPhotoOpen} onClose={() => setPhotoOpen(false)} title={name}>
        <View className="items-center py-4">
          <Avatar name={name} uri={photo} size={260} />
        </View>
      </Sheet>
    </>
  );
}

/** The photo of whoever has linked an account to this player. */
const usePhoto = (playerId: string | null | undefined): string | null =>
  useLoad(playerId ? ["photo", playerId] : null, () => avatarVonOetvId(playerId ?? ""), "once").data ?? null;

/**
 * The person as a player of the tour, for users who may see the tour. Without an account of this app it takes a match
 * against the user to know who it is.
 */
function useTourPlayer(
  known: PlayerIdentity | undefined,
  name: string,
  official: readonly MyMatch[],
): { guid: string; name: string } | null {
  const isLinked = useGltaLinked();
  if (!isLinked) return null;
  // Both guid and name must be known from the account. That name is preferred to the one in the
  // recordings, because the user may have typed the latter differently.
  if (known?.gltaGuid && known.gltaName) return { guid: known.gltaGuid, name: known.gltaName };
  // Otherwise the guid is looked up in the official matches, and the name from the recordings has
  // to do.
  const guid = numberOf(official, name, "glta");
  return guid ? { guid, name } : null;
}

/** The figures at the head: all singles, whatever the tabs show. */
function figuresOf(own: OwnMatches | undefined, t: Translate) {
  const label = t("va.dossier.kennzahl.einzelGesamt");
  // A null value says that the figure is still unknown. The other figures are left out altogether.
  if (!own) return { ersteKennzahl: { wert: null, label } };
  const results = own.singles.map(({ won }) => won);
  // Newest first, at most five: of seven results it keeps the seventh down to the third. Spreading
  // first leaves the order in results untouched.
  const letzte = [...results].reverse().slice(0, 5);
  // The second record is deliberately empty, so the rates rest on singles alone.
  const balances = withRates(recordOf(results), recordOf([]));
  const { siege: s, niederlagen: n } = balances.bilanz;
  const percent = (p: number | null) => (p === null ? null : t("va.dossier.kennzahl.quote", { p }));
  // Without a single result there is no balance to print, so the value is null and not a pair of
  // zeros.
  const record = { wert: results.length > 0 ? t("va.dossier.kennzahl.bilanz", { s, n }) : null, label };
  // The share of points leaves out matches without points: shares of 60 and 40 beside a match with
  // only its result entered give 50. That match still counts in the balance.
  return {
    ersteKennzahl: record,
    kennzahlen: { art: "gesamt" as const, ...balances, letzte },
    kennzahlItems: [
      record,
      { wert: percent(balances.quote), label: t("va.gemeinsam.siegquote") },
      { wert: percent(meanShare(own.singles)), label: t("va.dossier.eigene.punkteAnteil") },
    ],
    letzteErgebnisse: letzte,
  };
}
