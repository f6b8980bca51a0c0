/*
 * Shows the next tournament that the user is entered in for the world on show, or says that there
 * is none. The events of both worlds come in from outside as one load, and naechstesTurnier picks
 * from them by world and day. Failing to load shows up only when there is no data at all.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { turnierZiel, type UpcomingEvent } from "@/federation/upcoming-event";
import { useT } from "@/i18n/provider";
import { useToday } from "@/i18n/use-today";
import type { Load } from "@/loading/use-load";
import type { AppWorld } from "@/session/types";
import { datumsTeile } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { BlockFehler, KartenSkelett } from "@/ui/view-kit/block-parts";
import { NextMatchCard } from "@/ui/view-kit/next-match-card";
import { SectionRow } from "@/ui/view-kit/section-header";
import { lokalesDatum, naechstesTurnier } from "./figures";

/**
 * The target of the header link, and of a card whose event has no page of its own.
 */
const TOURNAMENTS = "/(tabs)/tournaments";

/**
 * Keyed by world, so a new world needs its entry here before the block can be drawn for it.
 */
const TEXTE = {
  itn: { titel: "va.ueberblick.alsNaechstes", link: "va.ueberblick.turniere" },
  glta: { titel: "va.ueberblick.meinNaechstesTurnier", link: "va.ueberblick.alle" },
} as const;

export interface NextTournamentBlockProps {
  world: AppWorld;
  /** The tournaments the user is entered in, of both worlds. */
  events: Load<UpcomingEvent[]>;
}

export function NaechstesTurnierBlock({ world, events }: NextTournamentBlockProps) {
  const t = useT();
  const router = useRouter();
  const today = useToday();
  const { data, failed, reload } = events;
  // Without data this stays empty as well, so the drawing below asks for `data` before it says
  // that there is no tournament. One that runs from the 8th to the 12th still counts on the 10th,
  // since its end is compared.
  const next = data && naechstesTurnier(data, world, today);
  return (
    <View>
      <SectionRow
        title={t(TEXTE[world].titel)}
        linkLabel={t(TEXTE[world].link)}
        onLinkPress={() => router.push(TOURNAMENTS)}
      />
      {next ? (
        <TournamentCard event={next} />
      ) : data ? (
        <GTxt variant="vaSub">{t("va.ueberblick.leer.alsNaechstes")}</GTxt>
      ) : failed ? (
        <BlockFehler text={t("va.ueberblick.fehler.naechstes")} onErneut={reload} />
      ) : (
        <KartenSkelett />
      )}
    </View>
  );
}

function TournamentCard({ event }: { event: UpcomingEvent }) {
  const t = useT();
  const router = useRouter();
  const date = lokalesDatum(event.startDate);
  // The empty object leaves both parts undefined when the start is missing, and the card then gets
  // no date.
  const { tag, monat } = date ? datumsTeile(date, t("va.gemeinsam.monateKurz")) : {};
  const competition = event.bewerbe[0]?.name;
  // The order differs by source: GLTA events put the city first, others the competition. Only the
  // first competition is named.
  const parts = event.quelle === "glta" ? [event.city, competition] : [competition, event.city];
  return (
    <NextMatchCard
      date={tag && monat ? { day: tag, month: monat } : null}
      title={event.name}
      subtitle={dotted(...parts)}
      onPress={() => router.push(turnierZiel(event) ?? TOURNAMENTS)}
    />
  );
}
