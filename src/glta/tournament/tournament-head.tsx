/*
 * Builds the top of a tournament's page: date, name, place, status, disciplines and the buttons to
 * save it and to see its deadlines. heroTexts is separate from the component because the
 * remembered copy of a tournament is shown with the same texts, but without status or buttons. The
 * deadlines are computed once per render and serve both the button's condition and the sheet.
 */
import { useState } from "react";
import type { GltaEventRow, GltaTournamentRow } from "@/federation/types";
import { datumVersalien, isPlainDay } from "@/i18n/dates";
import { fmtDate, fmtDateTime } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import { useI18n } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { useAuth } from "@/session/use-auth";
import { AusschreibungSheet } from "@/tournaments/page/prospectus-sheet";
import { StarButton } from "@/tournaments/page/star-button";
import type { TournamentDayStatus } from "@/tournaments/page/status";
import { TurnierHero } from "@/tournaments/page/tournament-hero";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { gltaWatchList } from "../watch-list";
import { disziplinenGlta } from "./event-label";

const DISCIPLINES = {
  einzel: "va.gemeinsam.einzel",
  doppel: "va.gemeinsam.doppel",
  beide: "va.turniere.karte.einzelUndDoppel",
} as const;

/**
 * Blank parts drop out before joining, so a city of " " with the country "Austria" gives "Austria"
 * and no leading comma. With neither part the empty string becomes null.
 */
const ortGlta = ({ city, country }: GltaTournamentRow): string | null =>
  [city, country]
    .map((part) => part?.trim())
    .filter(Boolean)
    .join(", ") || null;

/** When and where a tournament is. */
export const heroTexts = (tournament: GltaTournamentRow, t: Translate) => ({
  datum:
    datumVersalien(tournament.date_from, tournament.date_to, t("va.gemeinsam.monateLang")) ??
    t("va.turnierakte.terminOffen"),
  name: tournament.title ?? t("va.turnierakte.titel"),
  ort: ortGlta(tournament),
});

/**
 * Null for a missing or blank deadline, which is what hides the button when all of them are
 * missing. A plain day is formatted without a time; everything else goes through the formatter for
 * date and time.
 */
function fristText(frist: string | null, lang: Language): string | null {
  if (!frist?.trim()) return null;
  return isPlainDay(frist) ? fmtDate(frist, lang) : fmtDateTime(frist, lang);
}

export interface TournamentHeadProps {
  tournament: GltaTournamentRow;
  events: readonly GltaEventRow[];
  status: TournamentDayStatus | null;
}

export function TournamentHead({ tournament, events, status }: TournamentHeadProps) {
  const { t, lang } = useI18n();
  // Null while nobody is signed in. The watch list then reads as empty and saving to it rejects.
  const account = useAuth().session?.user.id ?? null;
  const [deadlines, setDeadlines] = useState(false);
  const { entry_opens, closing_deadline, withdrawal_deadline } = tournament;
  // Derived from the event labels, as with "MS A" and "MD A", which give "beide". It is null when
  // no label tells a discipline, and the hero then gets none.
  const disziplin = disziplinenGlta(events.map(({ label }) => label));
  // All three rows reach the sheet, even those without a value. A single value is enough for the
  // button to appear.
  const fristen = [
    { key: "opens", label: t("va.turnierakte.fristen.meldebeginn"), wert: fristText(entry_opens, lang) },
    {
      key: "closing",
      label: t("va.turnierakte.fristen.meldeschluss"),
      wert: fristText(closing_deadline, lang),
    },
    {
      key: "withdrawal",
      label: t("va.turnierakte.fristen.rueckzug"),
      wert: fristText(withdrawal_deadline, lang),
    },
  ];
  return (
    <>
      <TurnierHero
        {...heroTexts(tournament, t)}
        status={status && t(`va.turnierakte.status.${status}`)}
        disziplin={disziplin && t(DISCIPLINES[disziplin])}
        aktionen={
          <>
            <StarButton id={tournament.guid} watchList={gltaWatchList(account)} />
            {fristen.some(({ wert }) => wert) ? (
              <SecondaryButton
                icon="calendar-clock"
                label={t("va.turnierakte.aktion.fristen")}
                onPress={() => setDeadlines(true)}
              />
            ) : null}
          </>
        }
      />
      <AusschreibungSheet
        open={deadlines}
        onClose={() => setDeadlines(false)}
        titel={t("va.turnierakte.fristen.titel")}
        zeilen={fristen}
        leerText={t("va.turnierakte.fristen.leer")}
      />
    </>
  );
}
