/*
 * Holds the building blocks that the tournament lists share: the calendar of cards under month
 * headings, the loading skeleton, and the panels for empty, signed-out and outdated lists.
 * TournamentCalendar knows nothing about the rows it shows; the caller supplies the sections, a
 * key for each row and the function that draws a card. It does not sort either, so sections and
 * rows appear in the order given.
 */
import { useRouter } from "expo-router";
import type { ReactElement } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { useWeltScroll } from "@/session/world/use-world-state";
import { GTxt } from "@/ui/glass/glass-text";
import { ActionRow } from "@/ui/view-kit/action-row";
import { CardList } from "@/ui/view-kit/card-list";
import { Panel } from "@/ui/view-kit/panel";
import { MonthHeader } from "@/ui/view-kit/section-header";
import { Skelett, SkelettBalken, SkelettKarte } from "@/ui/view-kit/skeleton";
import { monatsKopf } from "./labels";

/** The space around the content of every list of the tab. */
export const TURNIER_LISTE = "gap-3 px-4 pt-3 pb-8";

/** The tournaments of one month; without a month the ones whose date is open. */
export interface MonthSection<Row> {
  /**
   * Must differ between sections, as it becomes the list key of the heading.
   */
  key: string;
  /** "2025-05" */
  monat: string | null;
  zeilen: readonly Row[];
}

export interface TournamentCalendarProps<Row> {
  monate: readonly MonthSection<Row>[];
  /**
   * Must be unique across all months, not just within one, because the cards share one list.
   */
  keyOf: (row: Row) => string;
  karte: (row: Row) => ReactElement;
  kopf: ReactElement;
  /** Stands below the head while there is no tournament. */
  leer: ReactElement;
  /**
   * The view calls the hook and passes its result, which goes on to CardList unread.
   */
  scroll: ReturnType<typeof useWeltScroll>;
}

/** Tournament cards under the headings of their months. */
export function TournamentCalendar<Row>({
  monate,
  keyOf,
  karte,
  kopf,
  leer,
  scroll,
}: TournamentCalendarProps<Row>) {
  const t = useT();
  const namen = t("va.gemeinsam.monateLang");
  // Headings and cards form one flat list: a month with two tournaments gives three entries. The
  // prefixes m: and z: keep a month's key from clashing with a tournament's. A section without
  // rows would still add its heading and so keep the empty view away, so callers should leave such
  // sections out.
  const eintraege = monate.flatMap(({ key, monat, zeilen }) => [
    { key: `m:${key}`, monat, anzahl: zeilen.length },
    ...zeilen.map((row) => ({ key: `z:${keyOf(row)}`, row })),
  ]);
  // scroll is spread first, so the props written after it win. Entries with a row are cards, the
  // others headings. For a month of null or "none" monatsKopf gives null, and the text for an open
  // date takes its place.
  return (
    <CardList {...scroll} data={eintraege} keyOf={({ key }) => key} kopf={kopf} ListEmptyComponent={leer}>
      {(item) =>
        "row" in item ? (
          karte(item.row)
        ) : (
          <MonthHeader
            label={monatsKopf(item.monat, namen) ?? t("va.turniere.terminOffen")}
            count={t("va.turniere.anzahl", { count: item.anzahl })}
          />
        )
      }
    </CardList>
  );
}

/**
 * Takes the place of a month while it loads, with the single bar standing for the heading. Pass
 * kopf as false where a heading is already on the page, as above the user's entries.
 */
export function TurniereSkelett({ anzahl = 3, kopf = true }: { anzahl?: number; kopf?: boolean }) {
  return (
    <Skelett>
      {kopf ? <SkelettBalken breite="40%" hoehe={18} /> : null}
      {Array.from({ length: anzahl }, (_, i) => (
        <SkelettKarte key={i} className="gap-3 p-4">
          <SkelettBalken breite="30%" />
          <SkelettBalken breite="75%" hoehe={18} />
          <SkelettBalken breite="50%" />
        </SkelettKarte>
      ))}
    </Skelett>
  );
}

export function LeerSatz({ text, zweitzeile }: { text: string; zweitzeile?: string }) {
  return (
    <Panel className="gap-1">
      <GTxt variant="vaRow">{text}</GTxt>
      {zweitzeile ? <GTxt variant="vaSub">{zweitzeile}</GTxt> : null}
    </Panel>
  );
}

/**
 * The welcome route is pushed on top of the current one, so going back leads here again.
 */
export function AnmeldenHinweis() {
  const t = useT();
  const router = useRouter();
  return (
    <Panel className="py-1">
      <ActionRow
        icon="login"
        label={t("va.turniere.meine.anmelden")}
        caption={t("va.turniere.meine.anmeldenText")}
        divider={false}
        onPress={() => router.push("/(auth)/welcome")}
      />
    </Panel>
  );
}

/** Above a list that could not be brought up to date. */
export function OutdatedNote({ onErneut }: { onErneut: () => void }) {
  const t = useT();
  return (
    <Panel className="py-1">
      <ActionRow
        icon="alert-circle-outline"
        label={t("va.turniere.fehler.veraltet")}
        caption={t("va.turniere.fehler.veraltetText")}
        trailing="none"
        divider={false}
        onPress={onErneut}
      />
    </Panel>
  );
}

/** Keeps the blocks above a list apart. */
export function ListHeader({ children }: { children: React.ReactNode }) {
  return <View className="gap-3">{children}</View>;
}
