/*
 * Draws the user's page for one world: their entries, a link to the full overview, and their own
 * tournaments below. The session and the link to an account decide whether entries are asked for;
 * meldungenAnzeige turns these and the result of the load into one display state, which Entries
 * draws. The outdated note and the error share one retry handler, which discards the held entries
 * before loading again.
 */
import { type Href, useRouter } from "expo-router";
import type { ReactElement } from "react";
import { ScrollView, View } from "react-native";
import { turnierZiel, type UpcomingEvent } from "@/federation/upcoming-event";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useAppWorld } from "@/session/app-world";
import type { AppWorld } from "@/session/types";
import { useAuth } from "@/session/use-auth";
import { LoadError } from "@/ui/loading/load-error";
import { ActionRow } from "@/ui/view-kit/action-row";
import { EventCard } from "@/ui/view-kit/event-card";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import { meineMeldungenAlle, meldungenDerWelt } from "./entries";
import { meldungenAnzeige } from "./entries-display";
import { datumsKopf, zeile } from "./labels";
import { AnmeldenHinweis, LeerSatz, OutdatedNote, TURNIER_LISTE, TurniereSkelett } from "./list-kit";
import { TurniereEigene } from "./own-tournament-list";

/**
 * Indexed by AppWorld below, so a world without an entry here fails the type check. as const keeps
 * the text keys and routes as literals.
 */
const OVERVIEW = {
  itn: {
    icon: "card-account-details-outline",
    label: "va.turniere.meine.alleOetv",
    caption: "va.turniere.meine.alleOetvText",
    ziel: "/oetv/me",
  },
  glta: {
    icon: "medal-outline",
    label: "va.turniere.meine.alleGlta",
    caption: "va.turniere.meine.alleGltaText",
    ziel: "/glta",
  },
} as const;

/** What the user is entered in, and below it their own tournaments. */
export function TurniereMeine({ welt, kopf }: { welt: AppWorld; kopf: ReactElement }) {
  const t = useT();
  const router = useRouter();
  const isSignedIn = useAuth().session !== null;
  const { available, ready } = useAppWorld();
  const isLinked = available[welt];
  // The key is null without a session or a linked account and otherwise the world itself, so
  // switching worlds changes the key. The loader asks meineMeldungenAlle for the entries and lets
  // meldungenDerWelt narrow them down to this world.
  const {
    data: list,
    failed,
    reload,
  } = useLoad(isSignedIn && isLinked ? welt : null, async () =>
    meldungenDerWelt(await meineMeldungenAlle(), welt),
  );
  // anzahl is null as long as there is no list and 0 for a loaded list without entries. Passing 0
  // for both would make a missing list look like an empty one.
  const { anzeige, veraltet } = meldungenAnzeige({
    angemeldet: isSignedIn,
    bereit: ready,
    verknuepft: isLinked,
    anzahl: list?.length ?? null,
    fehler: failed,
  });
  // verwerfen has to come first: reload runs the loader again, which calls the same
  // meineMeldungenAlle and could otherwise be answered with what was held before.
  const erneut = () => {
    meineMeldungenAlle.verwerfen();
    void reload();
  };
  const overview = OVERVIEW[welt];

  return (
    <ScrollView
      className="flex-1"
      contentContainerClassName={TURNIER_LISTE}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
    >
      {kopf}
      <SectionRow title={t("va.turniere.meine.meldungen")} />
      {veraltet ? <OutdatedNote onErneut={erneut} /> : null}
      <Entries anzeige={anzeige} list={list ?? []} overview={overview.ziel} onErneut={erneut} />
      {isSignedIn && isLinked ? (
        <ActionRow
          icon={overview.icon}
          label={t(overview.label)}
          caption={t(overview.caption)}
          divider={false}
          onPress={() => router.push(overview.ziel)}
        />
      ) : null}
      <TurniereEigene welt={welt} />
    </ScrollView>
  );
}

interface EntriesProps {
  anzeige: ReturnType<typeof meldungenAnzeige>["anzeige"];
  list: readonly UpcomingEvent[];
  /**
   * The route a card opens when turnierZiel gives no target for its event.
   */
  overview: Href;
  onErneut: () => void;
}

/**
 * The states checked by name return early, and whatever remains is drawn as the list. A new state
 * of anzeige without a branch here would therefore show up as cards, or as an empty space when the
 * list has no entries.
 */
function Entries({ anzeige, list, overview, onErneut }: EntriesProps) {
  const t = useT();
  const router = useRouter();
  if (anzeige === "anmelden") return <AnmeldenHinweis />;
  if (anzeige === "laedt") return <TurniereSkelett anzahl={2} kopf={false} />;
  if (anzeige === "leer") {
    return <LeerSatz text={t("va.turniere.leer.meine")} zweitzeile={t("va.turniere.leer.meineText")} />;
  }
  if (anzeige === "verknuepfen") {
    return (
      <Panel className="py-1">
        <ActionRow
          icon="link-variant"
          label={t("va.turniere.meine.verknuepfen")}
          caption={t("va.turniere.meine.verknuepfenText")}
          divider={false}
          onPress={() => router.push("/oetv/link")}
        />
      </Panel>
    );
  }
  if (anzeige === "fehler") {
    return <LoadError inline title={t("va.turniere.fehler.meine")} onRetry={onErneut} />;
  }
  // The index in the key keeps two entries for the same tournament, or two unnumbered ones of the
  // same name, apart. The inner zeile joins a competition with its partner, if there is one, and
  // the outer zeile joins the competitions into a single line.
  return (
    <View className="gap-3">
      {list.map((event, i) => (
        <EventCard
          key={`${event.tournamentId ?? event.name}:${i}`}
          dateLabel={
            datumsKopf(event.startDate, event.endDate, t("va.gemeinsam.monateLang")) ??
            t("va.turniere.terminOffen")
          }
          name={event.name}
          place={event.city}
          detail={zeile(
            event.bewerbe.map(({ name, partner }) =>
              zeile([name, partner && t("oetv.withPartner", { name: partner })]),
            ),
          )}
          onPress={() => router.push(turnierZiel(event) ?? overview)}
        />
      ))}
    </View>
  );
}
