/*
 * Builds the share button and the menu in the head of a tournament's page. Menu entries depend on
 * the data: route, website, a call or mail for each usable contact, and further competitions for
 * those who are already entered. Conditions that do not hold leave a false value in the list
 * instead of an entry. Sharing puts the page's facts into words through turnierTeilenText.
 */
import type { OetvCompetitionRow, OetvTournamentRow } from "@/federation/types";
import { unterzeile } from "@/i18n/dates";
import { fmtDate, fmtDateRange } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { useNow } from "@/i18n/use-today";
import { shareOrCopy } from "@/loading/share-or-copy";
import { openLink } from "@/platform/links";
import { openMap } from "@/platform/maps";
import { IconButton } from "@/ui/kit/icon-button";
import { AktionenKnopf, type SheetAction } from "@/ui/view-kit/actions";
import { kontaktEintraege, mailUrl, meldeWeg, telUrl } from "../calendar/registration";
import { address, mapQuery } from "./place";
import { turnierTeilenText, turnierUrl } from "./share-text";

export interface TournamentActionsProps {
  tour: OetvTournamentRow;
  bewerbe: readonly OetvCompetitionRow[];
  /** Whether the user is entered in any competition. */
  isEntered: boolean;
}

/** The buttons in the head of a tournament's page. */
export function TournamentActions({ tour, bewerbe, isEntered }: TournamentActionsProps) {
  const { t, lang } = useI18n();
  const weg = meldeWeg(tour, useNow());
  // Null without a street and a city, and then the menu has no route. The search text differs from
  // the caption, which is the address with commas.
  const suche = mapQuery(tour);

  const teilen = () => {
    const deadline = tour.registration_end;
    // Null without a deadline, and the shared text then has no line about it. A past deadline is
    // told by weg.art below, which takes precedence over this date.
    const offen = deadline ? ({ art: "offen", datum: fmtDate(deadline, lang) } as const) : null;
    const text = turnierTeilenText(
      {
        name: tour.name ?? t("oetv.tournament"),
        termin: fmtDateRange(tour.start_date, tour.end_date, lang) || null,
        ort: tour.location_city,
        bewerbe: bewerbe.map(({ name }) => name),
        meldeschluss: weg.art === "zu" ? { art: "vorbei" } : offen,
        url: turnierUrl(tour.tournament_id),
      },
      (word, params) => t(`va.turnierakte.teilen.${word}`, params),
    );
    void shareOrCopy(text, t);
  };

  // Makes one menu entry for each contact in the text. Entries for which urlOf gives no link are
  // left out, unlike in MeldePanel, which shows them as text, because a menu entry without an
  // action is of no use.
  const kontakte = (
    text: string | null,
    urlOf: (entry: string) => string | null,
    action: Pick<SheetAction, "label" | "icon">,
  ): SheetAction[] =>
    kontaktEintraege(text).flatMap((entry) => {
      const url = urlOf(entry);
      if (!url) return [];
      const caption = unterzeile(tour.contact_name, entry);
      // The link is the key, which tells apart several numbers or addresses under the same label.
      return [{ ...action, key: url, caption, onPress: () => void openLink(url) }];
    });

  const { website } = tour;
  return (
    <>
      <IconButton
        name="share-variant"
        accessibilityLabel={t("va.turnierakte.teilen.knopf")}
        onPress={teilen}
      />
      <AktionenKnopf
        eintraege={[
          suche !== null && {
            label: t("va.turnierakte.mehr.route"),
            icon: "map-marker-outline",
            caption: address(tour),
            onPress: () => void openMap(suche),
          },
          !!website?.trim() && {
            label: t("va.turnierakte.mehr.website"),
            icon: "web",
            onPress: () => void openLink(website),
          },
          ...kontakte(tour.contact_phone, telUrl, {
            label: t("va.turnierakte.mehr.anrufen"),
            icon: "phone-outline",
          }),
          ...kontakte(tour.contact_email, mailUrl, {
            label: t("va.turnierakte.mehr.mailen"),
            icon: "email-outline",
          }),
          isEntered &&
            weg.art === "online" && {
              label: t("va.turnierakte.mehr.weitereBewerbe"),
              icon: "open-in-new",
              // Offered only to those already entered; the others find the same link on the button
              // of MeldePanel.
              onPress: () => void openLink(weg.url),
            },
        ]}
      />
    </>
  );
}
