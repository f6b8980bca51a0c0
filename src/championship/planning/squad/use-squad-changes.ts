import { useState } from "react";
import { isConnectionFailure } from "@/backend/failure-text";
import { useT } from "@/i18n/provider";
import type { Load } from "@/loading/use-load";
import { usePendingWrites } from "@/loading/use-pending-writes";
import type { PlayerNr } from "../../league/rows";
import { meineMannschaften } from "../../league/teams";
import type { SquadDecisions, SquadScreenState } from "./load-squad";
import { type Role, rollenKarte, type SquadRole } from "./roles";
import { keyOfChange, type SquadChange, saveChange, saveSuggestions, withChange } from "./squad-changes";
import { wishesForRoles } from "./wishes";

/** What followed from a tap, or that it failed. */
export interface SquadMessage {
  text: string;
  isFailure: boolean;
  /** Whom it is about, and the role under which they stood. Null for the suggestions. */
  about: { playerId: PlayerNr; role: Role } | null;
}

export interface SquadChanges {
  /** With what is being stored. */
  decisions: SquadDecisions;
  roles: ReadonlyMap<PlayerNr, SquadRole>;
  /** About the last change. */
  message: SquadMessage | null;
  isBusy: (player: PlayerNr) => boolean;
  save: (change: SquadChange, name: string) => void;
  isAccepting: boolean;
  acceptSuggestions: () => void;
}

/** The backend's code for what only a team's captains may do. */
const NO_RIGHT = "42501";

const NO_DECISIONS: Omit<SquadDecisions, "team"> = { gesetzt: [], wuensche: new Map(), saison: null };

/** What a captain makes of the squad. It shows at once and is stored meanwhile. */
export function useSquadChanges(
  { team: listed, spieler, neu, decisions: stored }: SquadScreenState,
  { change: changeLoaded, reload }: Pick<Load<SquadScreenState | null>, "change" | "reload">,
): SquadChanges {
  const t = useT();
  const { pending, write } = usePendingWrites<SquadChange>();
  const [message, setMessage] = useState<SquadMessage | null>(null);
  const [isAccepting, setAccepting] = useState(false);
  const changes = [...pending.values()];
  const decisions = changes.reduce(withChange, stored ?? { ...NO_DECISIONS, team: listed });
  const roles = rollenKarte(spieler, decisions.gesetzt, wishesForRoles(decisions.wuensche, neu));
  const { team, saison } = decisions;

  /** Tells what failed, and gives whether the squad has to be read again. */
  const fail = (failure: unknown, about: SquadMessage["about"]): boolean => {
    const leads = (failure as { code?: unknown } | null)?.code !== NO_RIGHT;
    if (!leads) meineMannschaften.verwerfen();
    setMessage({ text: t(leads ? "mm.kader.fehler" : "mm.kader.abgegeben"), isFailure: true, about });
    return !leads;
  };

  const save = async (change: SquadChange, name: string) => {
    const known = roles.get(change.playerId);
    const isKnown = change.rolle ? known?.gesetzt && known.rolle === change.rolle : !saison;
    if (isKnown) return;
    const about = { playerId: change.playerId, role: known?.rolle ?? "ergaenzung" };
    setMessage(null);
    let failure: unknown;
    const isStored = await write(keyOfChange(change), change, async () => {
      await saveChange({ team, saison, change }).catch((error) => {
        failure = error;
        throw error;
      });
      changeLoaded(
        (before) =>
          before && {
            ...before,
            decisions: before.decisions && withChange(before.decisions, change),
          },
      );
    });
    if (isStored && change.rolle === "ruhend") {
      setMessage({ text: t("mm.kader.ruhendWarnung", { name }), isFailure: false, about });
    }
    if (isStored) return;
    // That somebody rests may be stored, although they are still in the plan. Without a connection the squad could not
    // be read either, and would leave the screen.
    if (fail(failure, about) || (change.rolle === "ruhend" && !isConnectionFailure(failure))) await reload();
  };

  const acceptSuggestions = async () => {
    setMessage(null);
    setAccepting(true);
    const suggested = [...roles].flatMap(([playerId, { rolle, gesetzt }]) =>
      gesetzt ? [] : { playerId, rolle },
    );
    await saveSuggestions(team, suggested).then(reload, (failure) => fail(failure, null) && reload());
    setAccepting(false);
  };

  return {
    decisions,
    roles,
    message,
    isBusy: (player) => changes.some(({ playerId }) => playerId === player),
    save: (change, name) => void save(change, name),
    isAccepting,
    acceptSuggestions: () => void acceptSuggestions(),
  };
}
