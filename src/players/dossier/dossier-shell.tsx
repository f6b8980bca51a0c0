/*
 * Draws what the dossiers of the different worlds have in common, while the caller brings the data
 * and holds the chosen tab. The figures pass from the props through dossierZeitraum, which takes
 * the stored preference into account, and kopfBilanz to the labelled records in singles and
 * doubles. Missing figures count as loading and leave the rest of the frame usable. The contents
 * of a tab come from the caller's render function.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { useToday } from "@/i18n/use-today";
import {
  type DossierFigures,
  type DossierPeriod,
  dossierZeitraum,
  type HeadBalance,
  kopfBilanz,
  umschaltbar,
} from "@/matches/dossier/figures";
import { usePrefs } from "@/session/use-prefs";
import type { FavoriteState } from "@/social/favorites/use-favorit";
import { GTxt } from "@/ui/glass/glass-text";
import { AktionenKnopf, type SheetActions } from "@/ui/view-kit/actions";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { Identitaet, IdentityRating } from "@/ui/view-kit/identity";
import { FormResults } from "@/ui/view-kit/results";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { Skelett, SkelettBalken } from "@/ui/view-kit/skeleton";
import { KleinerUmschalter, TabsLine } from "@/ui/view-kit/switches";
import { ReiterInhalt } from "@/ui/view-kit/tab-contents";
import { DOSSIER_REITER, type DossierTab } from "./dossier-tab";

interface Figure {
  /**
   * Null when there is nothing to count, as with a doubles record of no matches; the label is
   * passed on even then.
   */
  wert: string | null;
  label: string;
}

export interface DossierShellProps {
  welt: "itn" | "glta" | "eigene";
  onBack: () => void;
  menue: SheetActions;
  name: string;
  unterzeile?: string | null;
  uri?: string | null;
  ersteKennzahl: Figure;
  /** Missing while they load. */
  kennzahlen?: DossierFigures | null;
  /** Stands in for the three derived figures. */
  kennzahlItems?: readonly Figure[];
  /**
   * Stands between the figures and the hint, even while the figures load.
   */
  kennzahlZusatz?: ReactNode;
  /** True for a win, newest first. */
  letzteErgebnisse?: readonly boolean[];
  /**
   * Gets a row of its own below the singles, labelled with the count; empty or missing, it leaves
   * no row.
   */
  letzteDoppel?: readonly boolean[];
  /** Explains why there are no figures. */
  leerHinweis?: string;
  /**
   * When verfuegbar is false, the star button stays in place but is disabled, with an
   * accessibility hint.
   */
  merken: FavoriteState & { umschalten: () => void };
  /** Missing where there is nobody to compare with. */
  onVergleichen?: () => void;
  /**
   * Disables the compare button, whereas leaving out onVergleichen removes it.
   */
  vergleichenAus?: boolean;
  reiter: DossierTab;
  /**
   * The caller must pass the new tab back as reiter, for the shell keeps no tab state of its own.
   */
  onReiter: (reiter: DossierTab) => void;
  /**
   * Gets the tab to draw as its argument, handed on by ReiterInhalt; draw that one.
   */
  children: (reiter: DossierTab) => ReactNode;
}

/**
 * Indexed by welt, so a further world without an entry here fails to type-check.
 */
const KICKER = {
  itn: "va.gemeinsam.kickerItn",
  glta: "va.gemeinsam.kickerGlta",
  eigene: "va.dossier.kickerEigene",
} as const;

const LOADING: DossierFigures = { art: "laedt" };

/** The frame of every player's dossier: who it is, the record, and the tabs. */
export function DossierSchale(props: DossierShellProps) {
  const t = useT();
  const { merken, reiter, onReiter, letzteDoppel = [], leerHinweis } = props;
  // Null counts as loading just as undefined does. A player without matches needs figures of the
  // kind keine, or the placeholders stay and leerHinweis never shows.
  const figures = props.kennzahlen ?? LOADING;
  // An explicit list wins, even an empty one, because ?? passes over only null and undefined.
  // Otherwise just figures of the kind jahr bring a list.
  const letzte = props.letzteErgebnisse ?? (figures.art === "jahr" ? figures.letzte : []);
  // Holds back both rows of results. It is also true when kennzahlItems come without kennzahlen:
  // then the items show, but the rows do not.
  const laedt = figures.art === "laedt";
  return (
    <DetailScreen
      title={t("va.dossier.titel")}
      subtitle={t(KICKER[props.welt])}
      onBack={props.onBack}
      right={<AktionenKnopf eintraege={props.menue} />}
    >
      <Identitaet name={props.name} unterzeile={props.unterzeile} uri={props.uri} />
      <Figures {...props} figures={figures} />
      {props.kennzahlZusatz}
      {figures.art === "keine" && leerHinweis ? <GTxt variant="vaMeta">{leerHinweis}</GTxt> : null}
      {!laedt && letzte.length + letzteDoppel.length > 0 ? (
        <View>
          {letzte.length > 0 ? <FormResults results={letzte} /> : null}
          {letzteDoppel.length > 0 ? (
            <FormResults
              results={letzteDoppel}
              label={t("va.dossier.letzteDoppel", { count: letzteDoppel.length })}
            />
          ) : null}
        </View>
      ) : null}
      <View className="flex-row gap-2">
        <SecondaryButton
          icon={merken.gemerkt ? "star" : "star-outline"}
          label={t(merken.gemerkt ? "va.dossier.gemerkt" : "va.dossier.merken")}
          aktiv={merken.gemerkt}
          disabled={!merken.verfuegbar}
          accessibilityHint={merken.verfuegbar ? undefined : t("va.dossier.merkenOhneKennung")}
          onPress={merken.umschalten}
        />
        {props.onVergleichen ? (
          <SecondaryButton
            icon="swap-horizontal"
            label={t("va.dossier.vergleichen")}
            disabled={props.vergleichenAus}
            onPress={props.onVergleichen}
          />
        ) : null}
      </View>
      <TabsLine
        options={DOSSIER_REITER.map((value) => ({ value, label: t(`va.dossier.reiter.${value}`) }))}
        value={reiter}
        onChange={onReiter}
      />
      <ReiterInhalt value={reiter}>
        {(shown) => <View className="gap-4">{props.children(shown)}</View>}
      </ReiterInhalt>
    </DetailScreen>
  );
}

type FiguresProps = Pick<DossierShellProps, "ersteKennzahl" | "kennzahlItems"> & { figures: DossierFigures };

function Figures({ figures, ersteKennzahl, kennzahlItems }: FiguresProps) {
  // The hooks stand before the early returns, since they must run in the same order on each
  // render.
  const t = useT();
  const { prefs, set } = usePrefs();
  const year = useToday().slice(0, 4);
  // Ready-made items go first, so neither the loading state nor the chosen period touches them.
  if (kennzahlItems) return <IdentityRating items={kennzahlItems} />;
  if (figures.art === "laedt") return <LoadingFigures erste={ersteKennzahl} />;
  // One period feeds both the balance and the switch, so the marked option is the one whose
  // numbers are shown.
  const period = dossierZeitraum(figures, prefs.dossierZeitraum);
  const head = kopfBilanz(figures, period);
  return (
    <View className="gap-2">
      {figures.art === "jahr" && umschaltbar(figures) ? (
        <View className="flex-row justify-end">
          <KleinerUmschalter<DossierPeriod>
            options={[
              { value: "jahr", label: figures.jahr },
              { value: "gesamt", label: t("va.dossier.zeitraum.gesamt") },
            ]}
            value={period}
            onChange={(next) => set("dossierZeitraum", next)}
            accessibilityLabel={t("va.dossier.zeitraum.label")}
          />
        </View>
      ) : null}
      <IdentityRating items={[ersteKennzahl, ...recordFigures(head, year, t)]} />
    </View>
  );
}

/** The records in singles and in doubles, each with its win rate. */
function recordFigures(head: HeadBalance | null, year: string, t: Translate): Figure[] {
  // A null jahr in the head means the total, so head?.jahr ?? year would be wrong here: it would
  // put the current year on the total. Today's year serves only when there is no head.
  const jahr = head ? head.jahr : year;
  const record = ({ siege: s, niederlagen: n }: HeadBalance["bilanz"]) =>
    t("va.dossier.kennzahl.bilanz", { s, n });
  // For einzel with jahr 2026 and p 75, the einzelJahr text is made first and then put into
  // mitQuote together with 75. A rate of 0 is still shown, since only null and undefined drop it.
  const label = (art: "einzel" | "doppel", p: number | null | undefined) => {
    const was =
      jahr === null ? t(`va.dossier.kennzahl.${art}Gesamt`) : t(`va.dossier.kennzahl.${art}Jahr`, { jahr });
    return p == null ? was : t("va.dossier.kennzahl.mitQuote", { was, p });
  };
  // Without a head both values are null. With one, singles show even a record of 0 to 0, while
  // doubles need at least one match.
  return [
    { wert: head && record(head.bilanz), label: label("einzel", head?.quote) },
    { wert: head?.doppel.partien ? record(head.doppel) : null, label: label("doppel", head?.quoteDoppel) },
  ];
}

/**
 * Shows the first figure at once, since the caller passes it apart from the records, and puts
 * placeholders where the two records will stand.
 */
function LoadingFigures({ erste }: { erste: Figure }) {
  const platzhalter = (
    <View className="flex-1 gap-2 border-gline-hair border-l pl-3">
      <SkelettBalken breite={56} hoehe={20} />
      <SkelettBalken breite={64} hoehe={10} />
    </View>
  );
  // The first figure takes one part of the width and the placeholders two, which they share
  // equally, so the row falls into thirds.
  return (
    <View className="flex-row items-center border-gline-hair border-y">
      <IdentityRating items={[erste]} className="flex-1 border-y-0" />
      <Skelett className="flex-2 flex-row">
        {platzhalter}
        {platzhalter}
      </Skelett>
    </View>
  );
}
