import { useEffect, useState } from "react";
import { gemeldeteTurnierIds } from "@/federation/oetv/entries";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { useNow } from "@/i18n/use-today";
import { useBackOnline } from "@/loading/use-back-online";
import { useLoad } from "@/loading/use-load";
import { usePendingWrites } from "@/loading/use-pending-writes";
import { bewerbeJeTurnier } from "@/oetv/calendar/competition-briefs";
import {
  type AlertPrefs,
  type ClassPrefs,
  getAlertPrefs,
  getClassPrefs,
  setAlertPrefs,
  setClassPrefs,
} from "@/oetv/calendar/preferences";
import { filtereTurnierListe, NEU_FENSTER_MS } from "@/oetv/calendar/tournament-filter";
import { erstspiegelungsTage, listOetvTournaments } from "@/oetv/calendar/tournaments";
import {
  listFavoriteTournamentIds,
  merklisteAbonnieren,
  toggleFavoriteTournament,
} from "@/oetv/calendar/watch-list";
import { useWeltZustand } from "@/session/world/use-world-state";
import { useStars } from "@/tournaments/use-stars";

export type Period = "demnaechst" | "vergangen";
export type FederationChoice = "eigen" | "alle";

/** What the calendar has to know of the account before it can ask for tournaments. */
async function loadAccount() {
  const [classes, alerts, link] = await Promise.all([
    getClassPrefs(),
    getAlertPrefs(),
    // Undefined while it cannot be read.
    getMyOetvLink().catch(() => undefined),
  ]);
  return { classes, alerts, link };
}

/** The ÖTV calendar with its filters, which the user finds again as they were left. */
export function useItnCalendar(neuSignal: number) {
  const [search, setSearch] = useWeltZustand<string>("turniere.itn.suche", "");
  const [federationChoice, setFederationChoice] = useWeltZustand<FederationChoice>(
    "turniere.itn.verband",
    "eigen",
  );
  const [isNewOnly, setNewOnly] = useWeltZustand<boolean>("turniere.itn.nurNeu", false);
  const [period, setPeriod] = useWeltZustand<Period>("turniere.itn.zeitraum", "demnaechst");
  const [isClubShown, setClubShown] = useWeltZustand<boolean>("turniere.itn.zeigeClub", false);
  /** The text that was searched for; typing alone asks nothing. */
  const [query, setQuery] = useState(search.trim());
  const [classes, setClasses] = useState<ClassPrefs | null>(null);
  const alerts = usePendingWrites<boolean>({ tells: true });
  const { starred, toggle } = useStars({
    world: "itn",
    read: listFavoriteTournamentIds,
    save: toggleFavoriteTournament,
    subscribe: merklisteAbonnieren,
  });

  useEffect(() => {
    if (neuSignal === 0) return;
    setNewOnly(true);
    setPeriod("demnaechst");
  }, [neuSignal]);

  const konto = useLoad("account", loadAccount, "once");
  const account = konto.data;
  const link = account?.link ?? null;
  // The account's federation decides what the calendar shows.
  useBackOnline(account !== undefined && account.link === undefined, konto.reload);
  const klassen = classes ?? account?.classes ?? null;
  const meldungen: AlertPrefs | null = account
    ? { ...account.alerts, ...Object.fromEntries(alerts.pending) }
    : null;
  const ownFederation = link?.federation_short?.trim() || null;
  const vorbei = period === "vergangen";
  const neu = isNewOnly && !vorbei;
  const federation = federationChoice === "eigen" ? ownFederation : null;

  const liste = useLoad(
    klassen && JSON.stringify([klassen, query, federation, neu, vorbei]),
    async () =>
      klassen &&
      listOetvTournaments(klassen, {
        search: query,
        federation,
        neuSeit: neu ? new Date(Date.now() - NEU_FENSTER_MS).toISOString() : null,
        vorbei,
      }),
    "once",
  );
  const laedt = !liste.data && !liste.failed;
  const fehler = liste.failed;
  const erneut = () => {
    // Without a connection the account's federation is not known either.
    if (!link) void konto.reload();
    void liste.reload();
  };

  const rows = liste.data?.rows ?? [];
  const ids = rows.map((row) => row.tournament_id);
  const bewerbe = useLoad(ids.join() || null, () => bewerbeJeTurnier(ids), "once").data;
  const bulkDays = useLoad("days", erstspiegelungsTage, "once").data;
  const nu = link?.nu_intern_nr ?? null;
  const gemeldet = new Set(useLoad(nu, () => gemeldeteTurnierIds(nu), "once").data);

  const now = useNow();
  const filtered = filtereTurnierListe(rows, {
    isNewOnly: neu,
    zeigeClubTurniere: isClubShown,
    bulkDays,
    clubName: link?.club_name,
    ausnahmen: new Set([...gemeldet, ...starred]),
    jetzt: now.getTime(),
  });

  return {
    search,
    setSearch,
    suchen: (text: string) => {
      if (text.trim() === query) liste.reload();
      else setQuery(text.trim());
    },
    query,
    federationChoice,
    setFederationChoice,
    ownFederation,
    /** The federation that the list was asked for. */
    federation,
    isNewOnly,
    setNewOnly,
    neu,
    period,
    setPeriod,
    vorbei,
    isClubShown,
    setClubShown,
    klassen,
    schalteKlasse: (klasse: keyof ClassPrefs) => {
      if (!klassen) return;
      const on = !klassen[klasse];
      setClasses({ ...klassen, [klasse]: on });
      // A choice that cannot be saved still holds on this screen.
      setClassPrefs({ [klasse]: on }).catch(() => undefined);
    },
    meldungen,
    schalteMeldung: (meldung: keyof AlertPrefs) => {
      if (!meldungen) return;
      const on = !meldungen[meldung];
      void alerts.write(meldung, on, async () => {
        await setAlertPrefs({ [meldung]: on });
        konto.change((before) => ({ ...before, alerts: { ...before.alerts, [meldung]: on } }));
      });
    },
    starred,
    toggle,
    gemeldet,
    bewerbe,
    laedt,
    fehler,
    erneut,
    geladen: rows.length,
    gesamt: liste.data?.gesamt ?? null,
    ...filtered,
  };
}

export type ItnCalendar = ReturnType<typeof useItnCalendar>;
