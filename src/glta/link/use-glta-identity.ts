/*
 * Keeps the identity behind an account as loading, error or ready, and reads it on focus and on a
 * call of reload. Reads can overlap, so a shared counter numbers them: a new read, a loss of focus
 * and a state set by hand all raise it, and an answer is taken only while its number is the
 * latest.
 */
import { useFocusEffect } from "expo-router";
import { useCallback, useRef, useState } from "react";
import { type GltaLink, getMyGltaLink } from "@/federation/glta/link";
import { gltaEntryRankings } from "@/federation/glta/players";
import type { GltaRankingRow } from "@/federation/types";
import { useBackOnline } from "@/loading/use-back-online";

/** The GLTA player behind the account. */
export interface GltaIdentity {
  name: string | null;
  rankings: GltaRankingRow[];
}

export type GltaIdentityState =
  { art: "loading" } | { art: "error" } | { art: "ready"; identity: GltaIdentity | null };

const isLinked = (link: GltaLink | null): link is GltaLink =>
  !!link && (link.glta_player_ref !== null || link.glta_player_name !== null);

async function loadIdentity(): Promise<GltaIdentity | null> {
  const link = await getMyGltaLink();
  if (!isLinked(link)) return null;
  const { glta_player_ref, glta_player_name } = link;
  return {
    name: glta_player_name,
    rankings: glta_player_ref ? await gltaEntryRankings(glta_player_ref) : [],
  };
}

/** Read whenever the screen gains the focus. What is on the screen stays when that fails. */
export function useGltaIdentity(account: string | null) {
  const [state, setState] = useState<GltaIdentityState>({ art: "loading" });
  const latest = useRef(0);

  const reload = useCallback(async () => {
    latest.current += 1;
    const own = latest.current;
    // A rejected load becomes an error state instead of a rejection, and a missing account is
    // ready with null without a request.
    const answer = await (account ? loadIdentity() : Promise.resolve(null)).then(
      (identity): GltaIdentityState => ({ art: "ready", identity }),
      (): GltaIdentityState => ({ art: "error" }),
    );
    // If read 1 is pending when forget raises the counter to 2, its answer stops here and cannot
    // bring the unlinked player back.
    if (own !== latest.current) return;
    setState((before) => (answer.art === "error" && before.art === "ready" ? before : answer));
  }, [account]);

  useFocusEffect(
    useCallback(() => {
      void reload();
      return () => {
        latest.current += 1;
      };
    }, [reload]),
  );

  useBackOnline(state.art === "error", reload);

  const show = (next: GltaIdentityState) => {
    latest.current += 1;
    setState(next);
  };
  return {
    state,
    reload: () => {
      // Leaving the ready state first lets this reload end in an error, which a read on focus
      // would hide behind the player already shown.
      show({ art: "loading" });
      return reload();
    },
    /** After the link was taken away. */
    forget: () => show({ art: "ready", identity: null }),
  };
}
