/*
 * Gathers what the ITN calendar shows and can change into one object for its view. The class
 * preferences come first, because the list has no key until they are known. Classes, search text,
 * federation, period and the restriction to new ones shape the request; the club setting only
 * affects the rows already loaded. The user's entries and stars go into that last filter as
 * exceptions.
 */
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
import { oetvWatchList } from "@/oetv/calendar/watch-list";
import { useWeltZustand } from "@/session/world/use-world-state";
import { useStars } from "@/tournaments/use-stars";

export type Period = "demnaechst" | "vergangen";
export type FederationChoice = "eigen" | "alle";

/** What the calendar has to know of the account before it can ask for tournaments. */
async function loadAccount() {
  // The preferences are required, so if either read rejects, the whole load fails. A link that
  // cannot be read only becomes undefined, which useAccount takes as the sign to try again once
  // the connection is back.
  const [classes, alerts, link] = await Promise.all([
    getClassPrefs(),
    getAlertPrefs(),
    // Undefined while it cannot be read.
    getMyOetvLink().catch(() => undefined),
  ]);
  return { classes, alerts, link };
}

/** What narrows the list down, as the user left it. */
function useFilters(neuSignal: number) {
  const [search, setSearch] = useWeltZustand<string>("turniere.itn.suche", "");
  const [federationChoice, setFederationChoice] = useWeltZustand<FederationChoice>(
    "turniere.itn.verband",
    "eigen",
  );
  const [isNewOnly, setNewOnly] = useWeltZustand<boolean>("turniere.itn.nurNeu", false);
  const [period, setPeriod] = useWeltZustand<Period>("turniere.itn.zeitraum", "demnaechst");
  const [isClubShown, setClubShown] = useWeltZustand<boolean>("turniere.itn.zeigeClub", false);
  useEffect(() => {
    // 0 means that no link has asked for new tournaments yet, so the user's filters stay untouched
    // on a normal opening.
    if (neuSignal === 0) return;
    setNewOnly(true);
    // Needed along with the switch, since the restriction to new ones has no effect in the past
    // period.
    setPeriod("demnaechst");
  }, [neuSignal]);
  // The past period suspends the restriction without resetting it: with isNewOnly true and
  // "vergangen", neu is false, and it is true again as soon as the period goes back.
  const vorbei = period === "vergangen";
  return {
    search,
    setSearch,
    federationChoice,
    setFederationChoice,
    isNewOnly,
    setNewOnly,
    neu: isNewOnly && !vorbei,
    period,
    setPeriod,
    vorbei,
    isClubShown,
    setClubShown,
  };
}

/** The account's federation, its age classes and what it wants to be told. */
function useAccount() {
  const { data: account, reload, change } = useLoad("account", loadAccount, "once");
  // Null until the user changes a class here; from then on this choice goes before the loaded one.
  const [classes, setClasses] = useState<ClassPrefs | null>(null);
  const alerts = usePendingWrites<boolean>({ tells: true });
  // The federation decides what the calendar shows.
  useBackOnline(account !== undefined && account.link === undefined, reload);
  const klassen = classes ?? account?.classes ?? null;
  // Writes still under way are laid over the loaded values, so a switch shows its new position at
  // once. Null until the account is loaded.
  const meldungen: AlertPrefs | null = account
    ? { ...account.alerts, ...Object.fromEntries(alerts.pending) }
    : null;

  const schalteKlasse = (klasse: keyof ClassPrefs) => {
    if (!klassen) return;
    const on = !klassen[klasse];
    setClasses({ ...klassen, [klasse]: on });
    // A choice that cannot be saved still holds on this screen.
    setClassPrefs({ [klasse]: on }).catch(() => undefined);
  };
  const schalteMeldung = (meldung: keyof AlertPrefs) => {
    if (!meldungen) return;
    const on = !meldungen[meldung];
    // The loaded account takes the new value over only after the save. If the save rejects, the
    // change is never reached and the loaded value stands.
    void alerts.write(meldung, on, async () => {
      await setAlertPrefs({ [meldung]: on });
      change((before) => ({ ...before, alerts: { ...before.alerts, [meldung]: on } }));
    });
  };
  // Outside this hook, a link that could not be read and one that does not exist both look like
  // null.
  return { link: account?.link ?? null, klassen, schalteKlasse, meldungen, schalteMeldung, reload };
}

/** The ÖTV calendar with all that can be set in it. */
export function useItnCalendar(neuSignal: number) {
  const filters = useFilters(neuSignal);
  const { link, reload: reloadAccount, ...preferences } = useAccount();
  const { starred, toggle } = useStars(oetvWatchList);
  /** The text that was searched for; typing alone asks nothing. */
  const [query, setQuery] = useState(filters.search.trim());
  const { neu, vorbei } = filters;
  const { klassen } = preferences;
  // A blank name counts as none: " ABC " becomes "ABC", while "  " becomes null.
  const ownFederation = link?.federation_short?.trim() || null;
  // Null stands for no restriction, so a user whose own federation is unknown sends the same
  // request as one who chose all.
  const federation = filters.federationChoice === "eigen" ? ownFederation : null;

  // The key holds whatever the user can change in the request, so changing one part asks for a new
  // list. The start time for new tournaments is left out on purpose of the key and computed when
  // the request goes out; as part of it, it would differ at each render.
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
  const rows = liste.data?.rows ?? [];
  const ids = rows.map((row) => row.tournament_id);
  const bewerbe = useLoad(ids.join() || null, () => bewerbeJeTurnier(ids), "once").data;
  const bulkDays = useLoad("days", erstspiegelungsTage, "once").data;
  const nu = link?.nu_intern_nr ?? null;
  // A Set made from undefined is empty, so until the entries are loaded no tournament counts as
  // entered.
  const gemeldet = new Set(useLoad(nu, () => gemeldeteTurnierIds(nu), "focus").data);

  const now = useNow();
  // Entered and starred tournaments are named as exceptions for the filter; both sets grow as
  // their loads finish, so the result can change without a new request.
  const filtered = filtereTurnierListe(rows, {
    isNewOnly: neu,
    zeigeClubTurniere: filters.isClubShown,
    bulkDays,
    clubName: link?.club_name,
    ausnahmen: new Set([...gemeldet, ...starred]),
    jetzt: now.getTime(),
  });

  return {
    ...filters,
    ...preferences,
    ...filtered,
    query,
    // The same text would leave the key unchanged and ask nothing, so it reloads by hand. With the
    // query "wien", searching for " wien " reloads, and "graz" sets a new query, whose key starts
    // the load.
    suchen: (text: string) => {
      if (text.trim() === query) void liste.reload();
      else setQuery(text.trim());
    },
    ownFederation,
    /** The federation that the list was asked for. */
    federation,
    starred,
    toggle,
    gemeldet,
    bewerbe,
    laedt: !liste.data && !liste.failed,
    fehler: liste.failed,
    // The account goes along when its link is missing; if that brings a federation, the key
    // changes and the list is asked for again with it.
    erneut: () => {
      // Without a connection the account's federation is not known either.
      if (!link) void reloadAccount();
      void liste.reload();
    },
    geladen: rows.length,
    gesamt: liste.data?.gesamt ?? null,
  };
}

export type ItnCalendar = ReturnType<typeof useItnCalendar>;
