/*
 * Fills the prospectus sheet from a tournament row: deadline, place, age classes, fees, prizes,
 * conditions and host. Each fact becomes a line with a stable key, a translated label and a value,
 * and the sheet gets these together with its texts and an optional button for the website. Whether
 * it is open is decided by the parent.
 */
import type { OetvTournamentRow } from "@/federation/types";
import { unterzeile } from "@/i18n/dates";
import { fmtDateTime } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { openLink } from "@/platform/links";
import { AusschreibungSheet } from "@/tournaments/page/prospectus-sheet";
import { address, courtText } from "./place";

export interface ProspectusProps {
  tour: OetvTournamentRow;
  open: boolean;
  onClose: () => void;
}

/** What the organiser published about a tournament. */
export function Prospectus({ tour, open, onClose }: ProspectusProps) {
  const { t, lang } = useI18n();
  const { website, court_count } = tour;
  // Only the classes whose flag is set are named, joined into one line.
  const klassen = unterzeile(
    tour.class_adult ? t("oetv.classAdult") : null,
    tour.class_senior ? t("oetv.classSenior") : null,
    tour.class_youth ? t("oetv.classYouth") : null,
    tour.class_kids ? t("oetv.classKids") : null,
  );
  // Venue, address and courts each take a line; the blank ones are dropped when the place is
  // joined below.
  const ort = [
    tour.location_name ?? tour.host_name,
    address(tour),
    unterzeile(courtText(tour, t), court_count ? t("oetv.courts", { n: court_count }) : null),
  ];
  // The order here is the order in which the sheet receives the lines. Lines without a value are
  // handed over too, so the list always has the same keys.
  const zeilen = [
    ["deadline", t("oetv.deadline"), tour.registration_end && fmtDateTime(tour.registration_end, lang)],
    ["place", t("oetv.place"), ort.filter((line) => line?.trim()).join("\n")],
    ["classes", t("va.turniere.filter.altersklassen"), klassen],
    ["fee", t("oetv.fee"), tour.entry_fee],
    ["feeRemarks", t("oetv.feeRemarks"), tour.entry_fee_remarks],
    ["prizeMoney", t("oetv.prizeMoney"), tour.prize_money],
    ["prizeInfo", t("oetv.prizeInfo"), tour.prize_info],
    ["permission", t("oetv.permission"), tour.permission_criteria],
    ["ballbrand", t("oetv.ballbrand"), tour.ballbrand],
    ["drawSchedule", t("oetv.drawSchedule"), tour.schedule_of_draw],
    ["remarks", t("oetv.remarks"), tour.remarks],
    ["conditions", t("oetv.conditions"), tour.general_conditions],
    ["host", t("oetv.host"), tour.host_name],
  ] as const;
  return (
    <AusschreibungSheet
      open={open}
      onClose={onClose}
      titel={t("va.turnierakte.ausschreibung.titel")}
      zeilen={zeilen.map(([key, label, wert]) => ({ key, label, wert }))}
      leerText={t("va.turnierakte.ausschreibung.leer")}
      quelle={t("va.turnierakte.ausschreibung.quelle")}
      aktion={
        website?.trim()
          ? {
              label: t("va.turnierakte.mehr.website"),
              icon: "web",
              // The sheet is closed before the link opens, so the user comes back to the
              // tournament's page and not to the open sheet.
              onPress: () => {
                onClose();
                void openLink(website);
              },
            }
          : null
      }
    />
  );
}
