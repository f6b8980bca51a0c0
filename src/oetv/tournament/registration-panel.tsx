/*
 * Tells the user how to enter, following the way that meldeWeg picks for the tournament at the
 * current time. With online entry there is a button to the portal; otherwise the organiser's name,
 * phone numbers and mail addresses are listed, as far as they are known. The deadline stands on
 * top in both cases.
 */
import { View } from "react-native";
import type { OetvTournamentRow } from "@/federation/types";
import { fmtDateTime } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useNow } from "@/i18n/use-today";
import { openLink } from "@/platform/links";
import { GTxt } from "@/ui/glass/glass-text";
import { Panel } from "@/ui/view-kit/panel";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";
import { TextLink } from "@/ui/view-kit/text-link";
import { kontaktEintraege, mailUrl, meldeWeg, telUrl } from "../calendar/registration";

/**
 * The keys are the values of weg.art, so a new way of entering needs a text here.
 */
const STATUS = {
  online: "oetv.onlineReg",
  zu: "oetv.deadlinePast",
  veranstalter: "oetv.noOnlineReg",
} as const;

/** How to enter a tournament: at the federation's portal, or with the organiser. */
export function MeldePanel({ tour }: { tour: OetvTournamentRow }) {
  const { t, lang } = useI18n();
  // Depends on the time: once the deadline passes, the same tournament can get another way.
  const weg = meldeWeg(tour, useNow());
  const deadline = tour.registration_end;
  // Contacts stay empty while online entry is open, so the portal is the only way offered.
  const phones = weg.art === "online" ? [] : kontaktEintraege(tour.contact_phone);
  const mails = weg.art === "online" ? [] : kontaktEintraege(tour.contact_email);
  const name = weg.art === "online" ? null : tour.contact_name?.trim();
  const hasContact = !!name || phones.length + mails.length > 0;
  // Without a deadline, online entry or a contact, only the heading and a status would be left, so
  // there is no panel. A contact name alone is enough to show it.
  if (!deadline && weg.art !== "online" && !hasContact) return null;
  return (
    <Panel className="gap-3">
      <View className="gap-1">
        <GTxt variant="vaMeta" accessibilityRole="header">
          {t(deadline ? "oetv.deadline" : "oetv.entryHeading")}
        </GTxt>
        {deadline ? <GTxt variant="vaSection">{fmtDateTime(deadline, lang)}</GTxt> : null}
        <GTxt variant="vaSub">{t(STATUS[weg.art])}</GTxt>
      </View>
      {weg.art === "online" ? (
        <>
          <PrimaryButtonVA
            icon="open-in-new"
            label={t("oetv.enterNow")}
            onPress={() => void openLink(weg.url)}
          />
          <GTxt variant="vaSub">{t("oetv.enterNowHint")}</GTxt>
        </>
      ) : null}
      {hasContact ? (
        <View className="border-gline-hair border-t pt-3">
          <GTxt variant="vaMeta">{t("oetv.contactHost")}</GTxt>
          {name ? <GTxt variant="vaRow">{name}</GTxt> : null}
          {phones.map((phone) => (
            <Contact key={phone} text={phone} url={telUrl(phone)} art="phone" />
          ))}
          {mails.map((mail) => (
            <Contact key={mail} text={mail} url={mailUrl(mail)} art="email" />
          ))}
        </View>
      ) : null}
    </Panel>
  );
}

function Contact({ text, url, art }: { text: string; url: string | null; art: "phone" | "email" }) {
  const t = useT();
  // An entry from which no link can be made is still shown, as plain text.
  if (!url) return <GTxt variant="vaSub">{text}</GTxt>;
  return (
    <TextLink
      label={text}
      accessibilityLabel={`${t(`oetv.${art}`)}: ${text}`}
      onPress={() => void openLink(url)}
    />
  );
}
