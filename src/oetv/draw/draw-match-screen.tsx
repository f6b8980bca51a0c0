/*
 * Opens one draw match from the route's tournament id and match key. The outer component remounts
 * the inner one whenever either of them changes. The inner one shows the world gate until that is
 * ready, then a page without a match as long as there is no row, and then the match itself.
 */
import { type Href, useLocalSearchParams, useRouter } from "expo-router";
import { NoMatch } from "@/draw-matches/planned-match";
import { useT } from "@/i18n/provider";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { WeltGesperrt } from "@/ui/world/world-locked";
import { DrawMatch } from "./draw-match";
import { LastReadDrawMatch } from "./last-read-match";
import { useDrawMatch } from "./use-draw-match";

/** One match of an ÖTV draw. */
export function DrawMatchScreen() {
  const { key = "", tid = "" } = useLocalSearchParams<{ key?: string; tid?: string }>();
  // Nothing of one match may reach the next.
  return <OpenedMatch key={`${tid}|${key}`} tournamentId={tid} matchKey={key} />;
}

function OpenedMatch({ tournamentId, matchKey }: { tournamentId: string; matchKey: string }) {
  const t = useT();
  const router = useRouter();
  const gate = useWeltTor("itn");
  const isNamed = tournamentId !== "" && matchKey !== "";
  // The hook has to run on each render, so the conditions go in as an argument instead of standing
  // around the call.
  const match = useDrawMatch(tournamentId, matchKey, isNamed && gate.bereit);
  // Without a tournament id there is no tournament button, and the way back leads to the
  // tournaments tab.
  const turnier: Href | null = tournamentId ? { pathname: "/oetv/[id]", params: { id: tournamentId } } : null;
  const fallback: Href = turnier ?? "/(tabs)/tournaments";
  const zumTurnier = turnier ? () => router.push(turnier) : undefined;
  const frame = { title: t("va.geplant.titel"), subtitle: t("va.gemeinsam.kickerItn"), fallback };

  // Not ready yet not locked either means that the gate is still being worked out, which is shown
  // as loading.
  if (!gate.bereit) {
    return (
      <DetailScreen {...frame}>
        <WeltGesperrt laedt={!gate.gesperrt} fallback={fallback} />
      </DetailScreen>
    );
  }
  // With a parameter missing, nothing is on its way, so `loading` counts only for a named match.
  if (!match.row) {
    return (
      <DetailScreen {...frame} scroll={false}>
        <NoMatch
          laedt={isNamed && match.loading}
          fehler={match.failed}
          onErneut={match.retry}
          onTurnier={zumTurnier}
          lastRead={<LastReadDrawMatch tournamentId={tournamentId} matchKey={matchKey} />}
        />
      </DetailScreen>
    );
  }
  return (
    <DetailScreen {...frame}>
      <DrawMatch {...match} row={match.row} onTurnier={zumTurnier} />
    </DetailScreen>
  );
}
