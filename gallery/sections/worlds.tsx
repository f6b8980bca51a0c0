/*
 * Shows the components that depend on the chosen world or on a background. Account puts a made-up
 * session and world into the two contexts, so that PageHeader and WeltBereit can be drawn without
 * signing in. The background blocks need neither and share one piece of state.
 */
import { type ReactNode, useState } from "react";
import { View } from "react-native";
import { AppWorldContext } from "@/session/app-world";
import type { AppWorld, AuthContextValue } from "@/session/types";
import { AuthContext } from "@/session/use-auth";
import { HintergrundKarussell } from "@/ui/share-card/background-picker";
import { HintergrundFlaeche } from "@/ui/share-card/background-surface";
import { hintergrund } from "@/ui/share-card/backgrounds";
import { PageHeader } from "@/ui/view-kit/page-header";
import { WeltGesperrt } from "@/ui/world/world-locked";
import { WeltBereit } from "@/ui/world/world-ready";
import { Specimen } from "../specimen";

/**
 * `refresh` has to return a promise; this one resolves at once and changes nothing.
 */
const later = async () => undefined;
/**
 * The cast hides that only three fields are filled. A component under Account that reads another
 * one gets undefined, without a type error.
 */
const GUEST = { session: null, displayName: "Anna Huber", avatarUrl: null } as AuthContextValue;

/**
 * Each use keeps its own world, so switching it under one header leaves the other alone.
 */
function Account({ ready, children }: { ready: boolean; children: ReactNode }) {
  const [world, setWorld] = useState<AppWorld>("itn");
  // Agrees with `both: true` below; change the two together.
  const available = { itn: true, glta: true };
  return (
    <AuthContext value={GUEST}>
      <AppWorldContext
        value={{
          world,
          available,
          both: true,
          ready,
          undecided: false,
          hasLooked: true,
          setWorld,
          refresh: later,
        }}
      >
        {children}
      </AppWorldContext>
    </AuthContext>
  );
}

export function Worlds() {
  // Holds the key, not the background itself: `hintergrund` looks it up for the surface, and the
  // carousel gets the same key and reports the next.
  const [background, setBackground] = useState("aurora-indigo");
  return (
    <>
      <Specimen title="PageHeader">
        <Account ready>
          <PageHeader title="Match-Center" />
        </Account>
        <Account ready={false}>
          <PageHeader title="Spieler" />
          <WeltBereit>{() => null}</WeltBereit>
        </Account>
      </Specimen>
      <Specimen title="WeltGesperrt">
        <WeltGesperrt />
      </Specimen>
      <Specimen title="HintergrundKarussell">
        <View style={{ height: 250, width: 200, borderRadius: 20, overflow: "hidden" }}>
          <HintergrundFlaeche h={hintergrund(background)} />
        </View>
        <HintergrundKarussell wert={background} onChange={setBackground} />
      </Specimen>
    </>
  );
}
