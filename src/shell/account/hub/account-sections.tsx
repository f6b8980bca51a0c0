/*
 * Draws the sections of the account page as lists of rows. The pure functions in account-rows
 * decide which rows exist and in what order; the components here turn each row into an icon, texts
 * and an action. Rows that open a screen go through PageRow, which looks up its target in PAGES,
 * while sharing, signing out and deleting build their ActionRow directly. State about the account
 * comes in as props, and the one piece of state kept here is whether the app's share text was just
 * copied.
 */
import { useRouter } from "expo-router";
import { type ReactNode, useState } from "react";
import { ActivityIndicator, View } from "react-native";
import { useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import { shareText } from "@/platform/share";
import type { WorldAvailability } from "@/session/types";
import { Icon, type IconName } from "@/ui/kit/icon";
import { teilenText } from "@/ui/share-card/share-text";
import { useGlas } from "@/ui/theme/theme";
import { ActionRow, type ActionRowProps } from "@/ui/view-kit/action-row";
import { SectionRow } from "@/ui/view-kit/section-header";
import { Skelett, SkelettBalken } from "@/ui/view-kit/skeleton";
import {
  aufzeichnungsZeilen,
  type ContactState,
  einstellungsZeilen,
  kontaktZeilen,
  type ManagementRow,
  profilBearbeitenSichtbar,
  verknuepfungsZeilen,
  verwaltungsZeilen,
} from "./account-rows";

/**
 * The keys are the routes themselves: PageRow takes one as ziel, reads its texts here and pushes
 * the same string. With "as const" the paths and text keys stay literal types, and "satisfies"
 * still checks each entry's shape. A ziel added to LinkRow without an entry here therefore fails
 * to compile in VerknuepfungenAbschnitt.
 */
const PAGES = {
  "/profile-edit": {
    icon: "pencil-outline",
    label: "profile.editProfile",
    caption: "va.konto.profilBearbeitenText",
  },
  "/oetv/me": {
    icon: "tennis",
    label: "va.konto.verknuepfungen.oetv",
    caption: "va.konto.verknuepfungen.oetvVerknuepft",
  },
  "/oetv/link": {
    icon: "tennis",
    label: "va.konto.verknuepfungen.oetv",
    caption: "va.konto.verknuepfungen.oetvVerknuepfen",
  },
  "/glta": {
    icon: "earth",
    label: "va.konto.verknuepfungen.glta",
    caption: "va.konto.verknuepfungen.gltaVerknuepft",
  },
  "/verbaende": {
    icon: "link-variant",
    label: "va.konto.verknuepfungen.weitere",
    caption: "va.konto.verknuepfungen.weitereText",
  },
  "/friends": { icon: "account-multiple-outline", label: "friends.title" },
  "/gltaworld/linked": {
    icon: "account-search-outline",
    label: "gw.linkedTitle",
    caption: "va.konto.kontakte.gltaProfileText",
  },
  "/blocked": { icon: "account-cancel-outline", label: "mod.blockedTitle" },
  "/matches": {
    icon: "notebook-outline",
    label: "va.konto.aufzeichnungen.titel",
    caption: "va.konto.aufzeichnungen.text",
  },
  "/claim": { icon: "account-arrow-right-outline", label: "claim.title", caption: "claim.sectionRedeem" },
  "/settings": {
    icon: "cog-outline",
    label: "va.konto.einstellungen.app",
    caption: "va.konto.einstellungen.appText",
  },
  "/about": { icon: "information-outline", label: "about.title" },
  "/admin": { icon: "shield-account-outline", label: "admin.eintrag" },
} as const satisfies Record<string, { icon: IconName; label: TextKey; caption?: TextKey }>;

/**
 * Callers may set just these three props, so icon, label and target cannot drift apart from PAGES.
 */
type PageRowProps = { ziel: keyof typeof PAGES } & Pick<ActionRowProps, "caption" | "trailing" | "divider">;

/** A row that opens another screen. */
function PageRow({ ziel, ...rest }: PageRowProps) {
  const t = useT();
  const router = useRouter();
  // The annotation gives all entries one shape. Some have no caption, and reading it from the
  // union of literal types would not compile.
  const zeile: { icon: IconName; label: TextKey; caption?: TextKey } = PAGES[ziel];
  // The caller's props are spread last, so a caption given there replaces the page's own. Leave
  // the prop out to keep the page's text, since a caption passed as undefined would replace it
  // too.
  return (
    <ActionRow
      icon={zeile.icon}
      label={t(zeile.label)}
      caption={zeile.caption && t(zeile.caption)}
      onPress={() => router.push(ziel)}
      {...rest}
    />
  );
}

/**
 * The frame that the sections share. It knows nothing about its rows, so each section sets the
 * dividers itself.
 */
function Abschnitt({ titel, children }: { titel: string; children?: ReactNode }) {
  return (
    <View>
      <SectionRow title={titel} />
      {children}
    </View>
  );
}

/** Whether a row has a line under it: all but the last of its section. */
const hasLineBelow = (i: number, zeilen: readonly unknown[]): boolean => i < zeilen.length - 1;

/**
 * Stands alone outside any section, so it has no line below. Without an account it renders
 * nothing.
 */
export function ProfilBearbeitenZeile({ angemeldet }: { angemeldet: boolean }) {
  return profilBearbeitenSichtbar(angemeldet) ? <PageRow ziel="/profile-edit" divider={false} /> : null;
}

export interface LinksSectionProps {
  bereit: boolean;
  welten: WorldAvailability;
}

/**
 * The heading is there from the start, and just the rows below it wait for the account's worlds.
 */
export function VerknuepfungenAbschnitt({ bereit, welten }: LinksSectionProps) {
  const t = useT();
  // Null until bereit, which makes the optional chain below undefined and lets the skeleton show.
  // The skeleton's two bars equal the smallest real list: with neither world known to the account
  // the rows are /oetv/link and /verbaende, and with both worlds there are three.
  const zeilen = verknuepfungsZeilen(bereit, welten);
  return (
    <Abschnitt titel={t("va.konto.verknuepfungen.titel")}>
      {zeilen?.map(({ ziel }, i) => <PageRow key={ziel} ziel={ziel} divider={hasLineBelow(i, zeilen)} />) ?? (
        <Skelett className="gap-3 py-4">
          <SkelettBalken breite="55%" />
          <SkelettBalken breite="45%" />
        </Skelett>
      )}
    </Abschnitt>
  );
}

/**
 * Translates the row names of kontaktZeilen into keys of PAGES. A new ContactRow needs an entry
 * here, or the lookup below does not compile.
 */
const CONTACT_PAGES = {
  freunde: "/friends",
  gltaProfile: "/gltaworld/linked",
  blockiert: "/blocked",
} as const;

/**
 * The flag anfragen is taken out first, so that stand holds exactly what kontaktZeilen expects.
 */
export function KontakteAbschnitt({ anfragen, ...stand }: ContactState & { anfragen: boolean }) {
  const t = useT();
  const { tinte } = useGlas();
  // Replaces the caption and the right edge of the friends row while a request waits. The trailing
  // node is handed over as one piece, so it carries a chevron of its own next to the dot.
  const hinweis = {
    caption: t("va.konto.kontakte.anfragen"),
    trailing: (
      <View className="flex-row items-center gap-2">
        <View className="size-2 rounded-full bg-gink" />
        <Icon name="chevron-right" size={18} color={tinte(0.6)} />
      </View>
    ),
  };
  // The hint is spread last and for freunde alone. When either condition is false, spreading false
  // adds no props and the row keeps its defaults.
  return (
    <Abschnitt titel={t("va.konto.kontakte.titel")}>
      {kontaktZeilen(stand).map((zeile, i, zeilen) => (
        <PageRow
          key={zeile}
          ziel={CONTACT_PAGES[zeile]}
          divider={hasLineBelow(i, zeilen)}
          {...(zeile === "freunde" && anfragen && hinweis)}
        />
      ))}
    </Abschnitt>
  );
}

/**
 * The claim row always follows the mapped rows, so it alone turns its divider off and hasLineBelow
 * is not needed.
 */
export function AufzeichnungenAbschnitt() {
  const t = useT();
  return (
    <Abschnitt titel={t("va.konto.aufzeichnungen.titel")}>
      {aufzeichnungsZeilen().map((zeile) => (
        <PageRow key={zeile} ziel="/matches" />
      ))}
      <PageRow ziel="/claim" divider={false} />
    </Abschnitt>
  );
}

/**
 * There is no entry for teilen, because that row opens the share dialog instead of a screen. The
 * check for "teilen" below narrows the type, which is what allows this lookup.
 */
const SETTINGS_PAGES = { app: "/settings", ueber: "/about", admin: "/admin" } as const;

export function EinstellungenAbschnitt({ admin }: { admin: boolean }) {
  const t = useT();
  return (
    <Abschnitt titel={t("va.konto.einstellungen.titel")}>
      {einstellungsZeilen(admin).map((zeile, i, zeilen) => {
        // Counted on the list after the admin rule: without admin the third row, ueber, ends the
        // section, and with admin it gets a line and the fourth row goes without.
        const divider = hasLineBelow(i, zeilen);
        return zeile === "teilen" ? (
          <AppTeilenZeile key={zeile} divider={divider} />
        ) : (
          <PageRow key={zeile} ziel={SETTINGS_PAGES[zeile]} divider={divider} />
        );
      })}
    </Abschnitt>
  );
}

/**
 * A component of its own because it keeps state, which a branch inside the map above could not
 * hold with a hook.
 */
function AppTeilenZeile({ divider }: { divider: boolean }) {
  const t = useT();
  // Stays true until a later share ends in another way or the row is unmounted; no timer resets
  // it.
  const [isCopied, setCopied] = useState(false);
  const teilen = async () => {
    // The outcome is awaited because the text may have been copied instead of shared. Just
    // "copied" needs an answer in the caption, and each further share that returns sets the flag
    // anew.
    const ausgang = await shareText(teilenText(t("share.app.kopf"), t), t("share.app.titel"));
    setCopied(ausgang === "copied");
  };
  return (
    <ActionRow
      icon="share-variant-outline"
      label={t("share.app.titel")}
      caption={t(isCopied ? "common.copied" : "share.app.untertitel")}
      trailing="none"
      divider={divider}
      onPress={() => void teilen()}
    />
  );
}

export interface ManagementSectionProps {
  angemeldet: boolean;
  onAbmelden: () => void;
  onLoeschen: () => void;
  /** What the user has confirmed and is being done. */
  laeuft: ManagementRow | null;
}

/**
 * Starts nothing by itself: the questions and the work behind both actions belong to the caller,
 * which reports back through laeuft.
 */
export function VerwaltungAbschnitt({ angemeldet, onAbmelden, onLoeschen, laeuft }: ManagementSectionProps) {
  const t = useT();
  const { ink } = useGlas();
  // The keys are the values of ManagementRow, so a row name finds its props directly. The fixed
  // divider on loeschen relies on verwaltungsZeilen putting it last.
  const zeilen = {
    abmelden: { icon: "logout", label: t("profile.signOut"), onPress: onAbmelden },
    loeschen: {
      icon: "delete-outline",
      label: t("settings.deleteAccount"),
      onPress: onLoeschen,
      destruktiv: true,
      divider: false,
    },
  } as const;
  // Any running action disables both rows, so a sign-out cannot be started from here during a
  // deletion or the other way round. With laeuft "loeschen", that row shows the spinner and
  // abmelden keeps "none", though both are locked.
  return (
    <Abschnitt titel={t("va.konto.verwaltung.titel")}>
      {verwaltungsZeilen(angemeldet).map((zeile) => (
        <ActionRow
          key={zeile}
          trailing={zeile === laeuft ? <ActivityIndicator color={ink} /> : "none"}
          disabled={laeuft !== null}
          {...zeilen[zeile]}
        />
      ))}
    </Abschnitt>
  );
}
