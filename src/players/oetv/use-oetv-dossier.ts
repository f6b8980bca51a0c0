import { useCallback, useEffect, useRef, useState } from "react";
import { dotted } from "@/common/dotted";
import { getMyOetvLink, getOetvStanding } from "@/federation/oetv/mirror";
import { type WinChance, winChance } from "@/federation/rating/win-chance";
import { useBackOnline } from "@/loading/use-back-online";
import { type EventTournamentRef, turnierNamen, turnierVerweise } from "@/matches/dossier/match-links";
import { benenneFavorit } from "@/social/favorites/favorites";
import { dossierAusCache, merkeDossier } from "../dossier/dossier-cache";
import {
  dossierNachziehen,
  loadOpponent,
  loadOpponentDeep,
  type OpponentDossier,
} from "../opponents/load-opponent";
import { merkeAngesehen } from "../recent/recently-viewed";
import { turniereZuNamen } from "./tournament-links";

interface Loaded {
  d: OpponentDossier | null;
  loading: boolean;
  fehler: boolean;
  /** The backend is asked for newer data while the known ones are on the screen. */
  nachziehenLaeuft: boolean;
}

const START: Loaded = { d: null, loading: true, fehler: false, nachziehenLaeuft: false };

/** Lets the rest of the app know whom the user looked at. */
function merkeSpieler(playerId: string, { name, club, federation }: OpponentDossier): void {
  const untertitel = dotted(club, federation) || null;
  void merkeAngesehen({ welt: "itn", key: playerId, name, untertitel, guid: null });
  benenneFavorit("oetv", playerId, name).catch(() => undefined);
}

/** The user's own side: their number at the federation and their ITN. */
interface Own {
  /** Null without a linked account, undefined when that cannot be read. */
  nu: string | null | undefined;
  itn: number | null;
}

async function loadOwn(): Promise<Own> {
  const [link, standing] = await Promise.all([
    getMyOetvLink().catch(() => undefined),
    getOetvStanding().catch(() => null),
  ]);
  return { nu: link === undefined ? undefined : (link?.nu_intern_nr ?? null), itn: standing?.itn ?? null };
}

/** The estimate of the user beating the player, from everything the dossier knows. Null while a part is missing. */
function chanceAgainst(dossier: OpponentDossier, myItn: number | null): WinChance | null {
  const { h2h, h2hLocal, form, myForm } = dossier;
  if (!h2h) return null;
  return winChance({
    myItn,
    theirItn: dossier.itn,
    myGs: myForm?.wert ?? null,
    theirGs: form?.wert ?? null,
    myBirthyear: dossier.myBirthyear,
    theirBirthyear: dossier.birthyear,
    h2h: { wins: h2h.wins + (h2hLocal?.wins ?? 0), losses: h2h.losses + (h2hLocal?.losses ?? 0) },
    common: dossier.common.bereinigt,
  });
}

/** A dossier that was on the screen a moment ago. */
const recentDossier = (playerId: string): Loaded => {
  const d = dossierAusCache<OpponentDossier>("itn", playerId);
  return d ? { ...START, d, loading: false } : START;
};

/**
 * Loads an ÖTV player's dossier and brings it up to date behind what is already shown. With `takesRecent` one that
 * was just loaded for another screen will do.
 */
export function useOetvDossier(playerId: string, { takesRecent = false } = {}) {
  const [state, setState] = useState(() => (takesRecent ? recentDossier(playerId) : START));
  const [own, setOwn] = useState<Own | null>(null);
  const latest = useRef(0);

  /** Shows a first dossier, if there is one at hand, and then what `refresh` makes of it. */
  const run = useCallback(
    async (
      first: () => Promise<OpponentDossier | null>,
      refresh: (loaded: OpponentDossier | null) => Promise<OpponentDossier | null>,
    ) => {
      latest.current += 1;
      const ticket = latest.current;
      const show = (next: Partial<Loaded>) => {
        if (ticket !== latest.current) return;
        merkeDossier("itn", playerId, next.d);
        setState((before) => ({ ...before, ...next }));
      };
      void loadOwn().then((loaded) => ticket === latest.current && setOwn(loaded));
      try {
        const loaded = await first();
        show({ d: loaded, loading: false, fehler: false, nachziehenLaeuft: true });
        if (loaded) merkeSpieler(playerId, loaded);
        const fresh = await refresh(loaded).catch(() => loaded);
        show({ d: fresh, nachziehenLaeuft: false });
        if (fresh && !loaded && ticket === latest.current) merkeSpieler(playerId, fresh);
      } catch {
        show({ d: dossierAusCache<OpponentDossier>("itn", playerId), loading: false, fehler: true });
      }
    },
    [playerId],
  );

  const load = useCallback(() => {
    setState(START);
    return run(
      () => loadOpponent(playerId),
      (loaded) => dossierNachziehen(playerId, loaded),
    );
  }, [run, playerId]);

  useEffect(() => {
    if (!playerId) setState({ ...START, loading: false });
    else if (!takesRecent || !dossierAusCache("itn", playerId)) void load();
    return () => {
      latest.current += 1;
    };
  }, [load, playerId, takesRecent]);

  const { d, nachziehenLaeuft } = state;
  const lacksDuels = d !== null && d.h2h === null;
  const gerechnet = d !== null && !lacksDuels && own !== null && !nachziehenLaeuft;
  const berechnen = () =>
    run(
      async () => d,
      async (shown) => (await loadOpponentDeep(playerId)) ?? shown,
    );
  useBackOnline(lacksDuels, berechnen);
  return {
    ...state,
    load,
    eigeneNu: own ? own.nu : null,
    meineWertung: own?.itn ?? null,
    gerechnet,
    chance: gerechnet ? chanceAgainst(d, own.itn) : null,
    berechnen,
    turnierZiele: useTournamentLinks(d),
  };
}

export type OetvDossierState = ReturnType<typeof useOetvDossier>;

const NO_LINKS: EventTournamentRef = new Map();

function useTournamentLinks(dossier: OpponentDossier | null): EventTournamentRef {
  const [links, setLinks] = useState(NO_LINKS);
  const history = dossier?.history;
  useEffect(() => {
    if (!history?.length) return setLinks(NO_LINKS);
    let current = true;
    turniereZuNamen(turnierNamen(history)).then(
      (tournaments) => current && setLinks(turnierVerweise(history, tournaments)),
      // The cards do without their links.
      () => undefined,
    );
    return () => {
      current = false;
    };
  }, [history]);
  return links;
}
