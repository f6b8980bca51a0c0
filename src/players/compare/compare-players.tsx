/*
 * Takes two player numbers from the address or from the picker, loads both players and shows them
 * side by side. The address fills the state only at the first render; later picks live in that
 * state and are not written back. The picker replaces the whole screen while a number is missing
 * or the user wants to change the players, and the loading screen covers the rest, a closed gate
 * included.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useState } from "react";
import { einParam } from "@/common/route-param";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useAppWorld } from "@/session/app-world";
import type { AppWorld } from "@/session/types";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { Button } from "@/ui/kit/button";
import { IconButton } from "@/ui/kit/icon-button";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { backOr } from "@/ui/view-kit/navigation";
import { loadPlayerName } from "../opponents/load-player";
import { ComparisonView } from "./comparison-view";
import { H2hNamenWahl, type PickerStart } from "./player-picker";
import { type ComparedPair, useComparedPlayers } from "./use-compared-players";

/** The numbers that the screen has so far. */
interface Chosen {
  a: string | null;
  b: string | null;
  /**
   * Goes up with each finished pick, so that choosing the same two again still makes a new
   * request.
   */
  round: number;
}

/** Two ÖTV players side by side. Without two of them it asks whom to compare. */
export function H2hVergleich() {
  const t = useT();
  const router = useRouter();
  const params = useLocalSearchParams<Partial<Record<"a" | "b" | "welt" | "von", string | string[]>>>();
  const { world, available, both } = useAppWorld();
  const [chosen, setChosen] = useState<Chosen>({ a: einParam(params.a), b: einParam(params.b), round: 0 });
  const [isPicking, setPicking] = useState(false);
  const [wished, setWished] = useState<AppWorld>(einParam(params.welt) === "glta" ? "glta" : "itn");

  // A wish for a world that this account does not have falls back to the current one: `welt=glta`
  // without the tour shows `world`.
  const shownWorld = available[wished] ? wished : world;
  const gate = useWeltTor(shownWorld);
  const { a, b, round } = chosen;
  // One number alone loads no comparison. Both loads also get null until the gate is ready.
  const ids = a && b ? { a, b, round } : null;
  const load = useComparedPlayers(gate.bereit ? ids : null);
  const lone = useLoad(gate.bereit && b && !a ? ["name", b] : null, () => loadPlayerName(b ?? ""), "once");

  // Judged by the address and not by `chosen`, so that picking other players does not change where
  // closing leads.
  const isFromTournament = einParam(params.von) !== "spieler" && einParam(params.a) && einParam(params.b);
  const fallback = isFromTournament ? "/(tabs)/tournaments" : "/(tabs)/people";
  // Waits for the name of a lone `b`, because the picker is to start with a name and not with the
  // bare number.
  if (gate.bereit && (isPicking || !ids) && !lone.loading) {
    return (
      <H2hNamenWahl
        start={startOf(chosen, load.data, lone.data)}
        onFertig={(next) => {
          setPicking(false);
          // Both numbers are set now, so the next render leaves the picker for the comparison.
          setChosen({ a: next.a.id, b: next.b.id, round: round + 1 });
        }}
        onClose={() => (isPicking ? setPicking(false) : backOr(router, fallback))}
      />
    );
  }
  const change = () => setPicking(true);
  return (
    <DataScreen
      schliessen
      keepsOld
      title={t("h2h.compareTitle")}
      fallback={fallback}
      gate={gate}
      load={load}
      right={
        ids ? (
          <IconButton name="account-switch" accessibilityLabel={t("h2h.spielerAendern")} onPress={change} />
        ) : null
      }
    >
      {(pair) =>
        pair ? (
          <ComparisonView {...pair} welt={shownWorld} onWelt={both ? setWished : undefined} />
        ) : (
          <EmptyState
            inline
            icon="account-question-outline"
            title={t("va.dossier.nichtGefunden")}
            action={
              <>
                <Button
                  variant="dark"
                  icon="account-switch"
                  label={t("h2h.spielerAendern")}
                  onPress={change}
                />
                <Button
                  variant="ghost"
                  size="sm"
                  icon="refresh"
                  label={t("common.retry")}
                  onPress={() => void load.reload()}
                />
              </>
            }
          />
        )
      }
    </DataScreen>
  );
}

/** The players known so far. One who could not be loaded goes by the number. */
function startOf({ a, b }: Chosen, pair?: ComparedPair | null, loneName?: string | null): PickerStart {
  return {
    a: a ? { id: a, name: pair?.l.name ?? a } : null,
    b: b ? { id: b, name: pair?.r.name ?? loneName ?? b } : null,
  };
}
