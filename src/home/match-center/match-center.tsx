/*
 * Puts together the matches page: header, next match, results and the sheet for adding a match.
 * The outlook from useNaechstesMatch is loaded once and feeds both the row on top of the results
 * and the suggestions in the sheet. The header's button and the list's onAdd open the same sheet
 * through one state. A year in the link is moved into the stored filter and then removed from the
 * route.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useEffect, useRef, useState } from "react";
import { View } from "react-native";
import type { Outlook } from "@/draw-matches/load-next-match";
import { deeplinkEinmal } from "@/draw-matches/suggestions";
import { useT } from "@/i18n/provider";
import { useLocalMatches } from "@/matches/use-local-matches";
import { useAppWorld } from "@/session/app-world";
import { useAuth } from "@/session/use-auth";
import { useWeltZustand } from "@/session/world/use-world-state";
import { IconButton } from "@/ui/kit/icon-button";
import { Screen } from "@/ui/kit/screen";
import { PageHeader } from "@/ui/view-kit/page-header";
import { SkelettKarte } from "@/ui/view-kit/skeleton";
import { WeltBereit } from "@/ui/world/world-ready";
import { NaechstesMatchZeile } from "../next-match/next-match-row";
import { useNaechstesMatch } from "../next-match/use-next-match";
import { MatchesSkelett } from "./matches-skeleton";
import { PlusSheet } from "./plus-sheet";
import { ErgebnisseReiter } from "./results-list";

/** Takes the year over that a link asks for; the filter is the user's again after that. */
function useYearFromLink(): void {
  const router = useRouter();
  const { ready } = useAppWorld();
  const { jahr, ansicht } = useLocalSearchParams<{ jahr?: string; ansicht?: string }>();
  const [, setJahr] = useWeltZustand<string | null>("matches.ergebnisse.jahr", null);
  // A ref, because remembering the consumed year must survive renders without causing one.
  const consumed = useRef<string | null>(null);

  useEffect(() => {
    // Returning here leaves the link's year untouched; the effect runs again once ready changes.
    if (!ready) return;
    const { anwenden, verbraucht } = deeplinkEinmal(jahr, consumed.current);
    // Stored before the parameters are cleared, since clearing them runs this effect again.
    consumed.current = verbraucht;
    if (anwenden) setJahr(anwenden);
    // The condition ends the cycle: after clearing, both are undefined and nothing more is set.
    // ansicht is removed too, though nothing here applies it.
    if (jahr || ansicht) router.setParams({ jahr: undefined, ansicht: undefined });
  }, [ready, jahr, ansicht]);
}

/** The user's results, with the next match on top and the way to record one. */
export function MatchCenter() {
  const t = useT();
  const { world } = useAppWorld();
  const owner = useAuth().session?.user.id ?? null;
  const lokal = useLocalMatches();
  const ausblick = useNaechstesMatch(world);
  const [plus, setPlus] = useState(false);
  useYearFromLink();

  return (
    <Screen glass>
      <View className="px-4 pt-2">
        <PageHeader
          title={t("va.matches.titel")}
          action={
            <IconButton name="plus" accessibilityLabel={t("va.matches.plus")} onPress={() => setPlus(true)} />
          }
        />
      </View>
      <WeltBereit
        fill
        skelett={
          <View className="px-4 pt-3">
            <MatchesSkelett />
          </View>
        }
      >
        {(welt) => (
          <ErgebnisseReiter
            key={welt}
            welt={welt}
            kopf={<NextMatch ausblick={ausblick} />}
            onAdd={() => setPlus(true)}
          />
        )}
      </WeltBereit>
      <PlusSheet
        open={plus}
        onClose={() => setPlus(false)}
        vorschlaege={ausblick?.vorschlaege ?? []}
        lokal={lokal}
        owner={owner}
      />
    </Screen>
  );
}

function NextMatch({ ausblick }: { ausblick: Outlook | undefined }) {
  // No outlook yet holds the place with a skeleton, while an outlook without a next match takes no
  // room at all.
  if (!ausblick) return <SkelettKarte hoehe={64} />;
  return ausblick.naechstes ? <NaechstesMatchZeile match={ausblick.naechstes} /> : null;
}
