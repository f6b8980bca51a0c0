/*
 * Lists the tournaments that the user saved in one world, with stars that can be taken off and put
 * back. WATCH_LISTS evens out the two worlds: each entry loads its own rows, maps them to the same
 * card shape and saves changes of a star. The list loads again when its change count moves, while
 * a star pressed here only alters local state. That local state is tied to the loaded array, so a
 * newer array starts with all its stars on.
 */
import { type Href, useRouter } from "expo-router";
import { type ReactElement, useEffect, useState } from "react";
import { surfaceText } from "@/federation/court-surface";
import { listGltaTournaments } from "@/federation/glta/tournaments";
import type { GltaTournamentRow, OetvTournamentRow } from "@/federation/types";
import { meldeLage } from "@/glta/entry-window";
import {
  gltaMerklisteAbonnieren,
  gltaMerklisteStand,
  listGltaMerkliste,
  toggleGltaMerkliste,
} from "@/glta/watch-list";
import { heuteLokal } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import { useI18n, useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { useNow } from "@/i18n/use-today";
import { useLoad } from "@/loading/use-load";
import { bewerbeJeTurnier } from "@/oetv/calendar/competition-briefs";
import { istTurnierVorbei, meldeschlussLabel } from "@/oetv/calendar/tournament-days";
import {
  listFavoriteTournaments,
  merklisteAbonnieren,
  merklisteStand,
  toggleFavoriteTournament,
} from "@/oetv/calendar/watch-list";
import type { AppWorld } from "@/session/types";
import { useAuth } from "@/session/use-auth";
import { LoadError } from "@/ui/loading/load-error";
import { CardList } from "@/ui/view-kit/card-list";
import { EventCard } from "@/ui/view-kit/event-card";
import { gemerkteGltaTurniere } from "./glta-selection";
import { datumsKopf, zeile } from "./labels";
import { AnmeldenHinweis, LeerSatz, ListHeader, OutdatedNote, TurniereSkelett } from "./list-kit";
import { competitionsText } from "./oetv-card-texts";

interface SavedTournamentCard {
  id: string;
  von: string | null;
  bis: string | null;
  name: string | null;
  place: string | null;
  surface: string | null;
  /**
   * A function and not a finished text, because it depends on the time and the language. The
   * loaded cards can stay as they are while either changes.
   */
  detail: (now: Date, t: Translate, lang: Language) => string | null;
  ziel: Href;
}

const NO_CARDS: readonly SavedTournamentCard[] = [];
/**
 * Names this screen both when it saves and when it asks for the change count, so that its own
 * presses can be told from changes made elsewhere.
 */
const SOURCE = "gemerkt";

/** Each world keeps its own watch list: the ÖTV's with the account, the GLTA's on this device. */
interface WatchList {
  /**
   * Returns the function that ends the subscription; the effect below passes it on as its cleanup.
   */
  subscribe: (listener: () => void) => () => void;
  /** How often other screens changed it. */
  changes: () => number;
  load: (account: string) => Promise<SavedTournamentCard[]>;
  save: (account: string, id: string, on: boolean) => Promise<void>;
}

/**
 * The card builders are constants declared further down. That works because they are used only
 * when a load runs, after the module has been evaluated.
 */
const WATCH_LISTS: Record<AppWorld, WatchList> = {
  itn: {
    subscribe: merklisteAbonnieren,
    changes: () => merklisteStand(SOURCE),
    load: async () => (await listFavoriteTournaments()).map(oetvCard),
    save: (_account, id, on) => toggleFavoriteTournament(id, on, SOURCE),
  },
  glta: {
    subscribe: gltaMerklisteAbonnieren,
    changes: () => gltaMerklisteStand(SOURCE),
    load: async (account) => {
      // Both are asked for side by side, and if either rejects, the whole load fails. The date
      // passed below is taken when the load finishes, so it stays that day's until the next load.
      const [turniere, guids] = await Promise.all([listGltaTournaments(), listGltaMerkliste(account)]);
      return gemerkteGltaTurniere(turniere, guids, heuteLokal()).map(gltaCard);
    },
    // Here the account is needed to find the right list on the device, whereas the other world's
    // functions are called without it.
    save: (account, id, on) => toggleGltaMerkliste(account, id, on, SOURCE),
  },
};

const oetvCard = (row: OetvTournamentRow): SavedTournamentCard => ({
  id: row.tournament_id,
  von: row.start_date,
  bis: row.end_date,
  name: row.name,
  place: row.location_city,
  surface: row.court_surface,
  // The label is still asked for once the tournament is over, but with "schweigen" in place of
  // "sagen".
  detail: (now, _t, lang) =>
    meldeschlussLabel(row.registration_end, lang, istTurnierVorbei(row, now) ? "schweigen" : "sagen", now),
  ziel: { pathname: "/oetv/[id]", params: { id: row.tournament_id } },
});

const gltaCard = (row: GltaTournamentRow): SavedTournamentCard => ({
  id: row.guid,
  von: row.date_from,
  bis: row.date_to,
  name: row.title,
  place: zeile([row.city, row.country]),
  surface: null,
  // Only an entry period in the state "oeffnet" gives a text; every other state leaves the detail
  // empty.
  detail: (now, t) =>
    meldeLage(row, now.getTime()).art === "oeffnet" ? t("va.turniere.karte.meldungOeffnet") : null,
  ziel: { pathname: "/gltaworld/[guid]", params: { guid: row.guid } },
});

const NONE: ReadonlySet<string> = new Set();

/** The tournaments that the user saved in one world. */
export function TurniereGemerkt({ welt, kopf }: { welt: AppWorld; kopf: ReactElement }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const now = useNow();
  const account = useAuth().session?.user.id ?? null;
  const watchList = WATCH_LISTS[welt];
  // Without an account the key is null. The key names the world but not the account: the tab gives
  // its content a React key made from the account, so another account starts this component anew.
  const { data: cards, failed, reload } = useLoad(account && welt, () => watchList.load(account ?? ""));
  useEffect(() => {
    // Compares counts so that a notice which leaves the count alone causes no reload. With seen at
    // 3, a notice at 3 is ignored, while one at 4 reloads and sets seen to 4. Reloading after a
    // press made here could drop the card whose star was just taken off, and with it the chance to
    // undo.
    let seen = watchList.changes();
    return watchList.subscribe(() => {
      // This is a change count and hides the time of the same name outside.
      const now = watchList.changes();
      if (now === seen) return;
      seen = now;
      void reload();
    });
  }, [watchList, reload]);
  const { removed, toggle } = useRemoved(cards, (id, on) => watchList.save(account ?? "", id, on));

  // Competitions are looked up for the ÖTV's tournaments only. In the other world the list of ids
  // stays empty, which makes the key below null.
  const ids = welt === "itn" ? (cards ?? []).map(({ id }) => id) : [];
  // The ids form the key, such as "12,15", so a reload that brings the same tournaments in the
  // same order keeps the same key. The cards show without competitions until the answer is there.
  const bewerbe = useLoad(ids.join() || null, () => bewerbeJeTurnier(ids), "once").data;

  return (
    <CardList
      data={(account && cards) || NO_CARDS}
      keyOf={({ id }) => id}
      kopf={
        <ListHeader>
          {kopf}
          {account && failed && cards ? <OutdatedNote onErneut={reload} /> : null}
        </ListHeader>
      }
      ListEmptyComponent={
        account ? (
          <Empty welt={welt} loaded={cards !== undefined} failed={failed} onErneut={reload} />
        ) : (
          <AnmeldenHinweis />
        )
      }
    >
      {(card) => (
        <EventCard
          dateLabel={
            datumsKopf(card.von, card.bis, t("va.gemeinsam.monateLang")) ?? t("va.turniere.terminOffen")
          }
          name={card.name ?? t("oetv.tournament")}
          place={card.place}
          surface={surfaceText(card.surface, t)}
          detail={zeile([competitionsText(bewerbe?.get(card.id), t, lang), card.detail(now, t, lang)])}
          starred={!removed.has(card.id)}
          onToggleStar={() => toggle(card.id)}
          onPress={() => router.push(card.ziel)}
        />
      )}
    </CardList>
  );
}

/** The cards whose star was taken off here. They stay, so that a slip is undone with one more press. */
function useRemoved(cards: unknown, save: (id: string, on: boolean) => Promise<void>) {
  // The removals are stored with the array they were made on. When a reload brings a new array,
  // the comparison by identity below makes the old removals void, with no effect needed to reset
  // them.
  const [state, setState] = useState({ cards, removed: NONE });
  const removed = state.cards === cards ? state.removed : NONE;
  const show = (id: string, on: boolean) =>
    setState((before) => {
      // Works on the state before, so that quick presses on several cards add up. From {A}, taking
      // the star off B gives {A, B}; putting A's back then gives {B}. Filtering the id out first
      // keeps it from being listed twice.
      const others = [...(before.cards === cards ? before.removed : NONE)].filter((other) => other !== id);
      return { cards, removed: new Set(on ? others : [...others, id]) };
    });
  const toggle = (id: string) => {
    // A card in the removed set is to be starred again, any other one loses its star.
    const on = removed.has(id);
    show(id, on);
    // The star changes before the save is answered, and a rejected save turns it back.
    save(id, on).catch(() => show(id, !on));
  };
  return { removed, toggle };
}

interface EmptyProps {
  welt: AppWorld;
  loaded: boolean;
  failed: boolean;
  onErneut: () => void;
}

function Empty({ welt, loaded, failed, onErneut }: EmptyProps) {
  const t = useT();
  // Comes before the failure: once an empty list has been loaded, a later failed reload keeps this
  // sentence, and the header's note tells that it may be outdated.
  if (loaded) {
    const hint = welt === "glta" ? "va.turniere.leer.gemerktGltaText" : "va.turniere.leer.gemerktText";
    return <LeerSatz text={t("va.turniere.leer.gemerkt")} zweitzeile={t(hint)} />;
  }
  // Neither loaded nor failed means that the first answer is still to come.
  if (!failed) return <TurniereSkelett kopf={false} />;
  return <LoadError inline title={t("va.turniere.fehler.gemerkt")} onRetry={onErneut} />;
}
