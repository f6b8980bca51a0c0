/*
 * Draws the ÖTV calendar as tournament cards under month headings, with the filters and a note on
 * what is left out above them. useItnCalendar holds the state, and the same object goes on to the
 * filters, the note and the empty view, so that they speak of the same list. While it loads or
 * after a failure the list gets no months, which brings up the empty view; that view then picks
 * between the skeleton, the error and the reason why nothing is listed.
 */
import { useRouter } from "expo-router";
import { memo, type ReactElement } from "react";
import { surfaceText } from "@/federation/court-surface";
import type { OetvTournamentRow } from "@/federation/types";
import { useI18n, useT } from "@/i18n/provider";
import { useNow } from "@/i18n/use-today";
import { nachMonat } from "@/matches/tour-stats/by-month";
import { istTurnierVorbei, kalenderDatum, meldeschlussLabel } from "@/oetv/calendar/tournament-days";
import { TURNIER_LIMIT } from "@/oetv/calendar/tournaments";
import { useAuth } from "@/session/use-auth";
import { useWeltScroll } from "@/session/world/use-world-state";
import { LoadError } from "@/ui/loading/load-error";
import { EventCard } from "@/ui/view-kit/event-card";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ItnFilter, useFederationName } from "./itn-filters";
import { datumsKopf, zeile } from "./labels";
import { LeerSatz, ListHeader, TournamentCalendar, TurniereSkelett } from "./list-kit";
import { competitionsText } from "./oetv-card-texts";
import { type ItnCalendar, useItnCalendar } from "./use-itn-calendar";

export interface ItnCalendarProps {
  /** How often a link asked for what is new. */
  neuSignal?: number;
  kopf: ReactElement;
}

/** The ÖTV's tournaments by month. */
export function TurniereKalenderItn({ neuSignal = 0, kopf }: ItnCalendarProps) {
  const kalender = useItnCalendar(neuSignal);
  const scroll = useWeltScroll("turniere.itn.scroll");
  const { gemeldet, newIds, bewerbe, starred, toggle } = kalender;
  const now = useNow();
  const bereit = !kalender.laedt && !kalender.fehler;
  // A past tournament is filed under its end, or its start where no end is given. For a coming one
  // kalenderDatum picks the day from the row and the current time.
  const monate = nachMonat(kalender.sichtbar, (row) =>
    kalender.vorbei ? (row.end_date ?? row.start_date) : kalenderDatum(row, now),
  );
  return (
    <TournamentCalendar
      scroll={scroll}
      monate={bereit ? monate : []}
      keyOf={(row) => row.tournament_id}
      karte={(row) => {
        // The sets are resolved to booleans here, so the memoised Card can skip a redraw when
        // another tournament's star or entry changes, as long as its other props stay the same.
        const id = row.tournament_id;
        return (
          <Card
            row={row}
            isEntered={gemeldet.has(id)}
            isNew={newIds.has(id)}
            bewerbe={bewerbe?.get(id)}
            starred={starred.has(id)}
            toggle={toggle}
          />
        );
      }}
      kopf={
        <ListHeader>
          {kopf}
          <ItnFilter kalender={kalender} />
          {bereit ? <Note {...kalender} /> : null}
        </ListHeader>
      }
      leer={<Empty kalender={kalender} />}
    />
  );
}

interface CardProps {
  row: OetvTournamentRow;
  isEntered: boolean;
  isNew: boolean;
  /**
   * Typed after competitionsText, which receives it unchanged. It is undefined where the map or
   * its entry for this tournament is absent.
   */
  bewerbe: Parameters<typeof competitionsText>[0];
  starred: boolean;
  toggle: (id: string, on: boolean) => void;
}

const Card = memo(function Card({ row, isEntered, isNew, bewerbe, starred, toggle }: CardProps) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const now = useNow();
  const isSignedIn = useAuth().session !== null;
  const id = row.tournament_id;
  // One status per card, by rank: an entry beats "new", and both beat the deadline. For a
  // tournament that is over, meldeschlussLabel is told "schweigen" instead of "sagen".
  const status = isEntered
    ? t("oetv.youEntered")
    : isNew
      ? t("oetv.isNew")
      : meldeschlussLabel(
          row.registration_end,
          lang,
          istTurnierVorbei(row, now) ? "schweigen" : "sagen",
          now,
        );
  // Without a session no star handler is passed. The handler gives toggle the state wanted after
  // the press, not the current one.
  return (
    <EventCard
      dateLabel={
        datumsKopf(row.start_date, row.end_date, t("va.gemeinsam.monateLang")) ?? t("va.turniere.terminOffen")
      }
      name={row.name ?? t("oetv.tournament")}
      place={row.location_city}
      surface={surfaceText(row.court_surface, t)}
      detail={zeile([competitionsText(bewerbe, t, lang), status])}
      starred={starred}
      onToggleStar={isSignedIn ? () => toggle(id, !starred) : undefined}
      onPress={() => router.push({ pathname: "/oetv/[id]", params: { id } })}
    />
  );
});

/** Says what the list leaves out. */
function Note({ sichtbar, geladen, gesamt, clubAusgeblendet }: ItnCalendar) {
  const t = useT();
  // Set only when more tournaments exist than were loaded. With gesamt 700 and geladen 500 it is
  // 700; with 300 of 300, or an unknown gesamt, it is null, which drops both the count and the cap
  // hint.
  const total = gesamt !== null && gesamt > geladen ? gesamt : null;
  const text = zeile([
    total ? t("oetv.countOfTotal", { n: sichtbar.length, total }) : null,
    clubAusgeblendet > 0 ? t("oetv.clubHidden", { n: clubAusgeblendet }) : null,
    total ? t("oetv.capHint", { n: TURNIER_LIMIT }) : null,
  ]);
  // With no visible tournament the empty view gives the reason instead.
  return sichtbar.length > 0 && text ? <InfoNote text={text} /> : null;
}

/**
 * The order of the checks decides which reason is given when several apply. With hidden club
 * tournaments and a search text, for example, the club sentence wins and the search goes
 * unmentioned.
 */
function Empty({ kalender }: { kalender: ItnCalendar }) {
  const t = useT();
  const federationName = useFederationName();
  const { laedt, fehler, klassen, neu, clubAusgeblendet, query, federation, erneut } = kalender;
  if (laedt) return <TurniereSkelett />;
  if (fehler) {
    return <LoadError inline title={t("va.turniere.fehler.kalender")} onRetry={erneut} />;
  }
  // A klassen of null counts as no class chosen.
  const isClassChosen = Object.values(klassen ?? {}).some(Boolean);
  if (!isClassChosen) return <LeerSatz text={t("va.turniere.leer.keineKlasse")} />;
  if (neu) return <LeerSatz text={t("va.turniere.leer.neu")} />;
  if (clubAusgeblendet > 0) return <LeerSatz text={t("va.turniere.leer.club")} />;
  if (query) return <LeerSatz text={t("va.turniere.leer.suche", { q: query })} />;
  if (federation) {
    return <LeerSatz text={t("va.turniere.leer.verband", { fed: federationName(federation) })} />;
  }
  return <LeerSatz text={t("va.turniere.leer.kalender")} />;
}
