/*
 * Shows a table of how likely each player or pair in a field is to reach the late rounds or win
 * the title. DrawOddsBlock first sorts out fields with groups, for which it only prints a note.
 * For the others Tabelle gets the odds from useTitleOdds, narrows them to the rows and columns
 * worth showing, and hands each row to Row, which formats names and shares for the eye and for
 * screen readers.
 */
import { View } from "react-native";
import {
  aussagekraeftigeSpalten,
  type DrawOddsRow,
  hatGruppen,
  istMeine,
  type OddsColumn,
  sichtbareZeilen,
} from "@/federation/rating/draw-odds";
import { fmtItn } from "@/federation/rating/itn";
import type { OetvDrawMatchRow } from "@/federation/types";
import { unterzeile } from "@/i18n/dates";
import { fmtProzent } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import { useI18n, useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { OHNE_WERT, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Spoken } from "@/ui/primitives/spoken";
import type { RatedDrawData } from "./draw-data";
import { useTitleOdds } from "./use-title-odds";

/**
 * Used for the table head and for the spoken label of each row, so both name a column alike.
 */
const COLUMNS = { vf: "odds.qf", hf: "odds.sf", titel: "odds.win" } as const;

export interface DrawOddsBlockProps {
  zeilen: readonly OetvDrawMatchRow[];
  daten: RatedDrawData;
  /** Named where a competition has several fields. */
  feld?: string | null;
}

/** How far everybody in a field of the draw may get. */
export function DrawOddsBlock({ zeilen, daten, feld = null }: DrawOddsBlockProps) {
  const t = useT();
  const titel = feld ? t("odds.titleField", { feld }) : t("odds.title");
  // The table is a component of its own, so the odds hook runs only for a field without groups.
  if (!hatGruppen(zeilen)) return <Tabelle zeilen={zeilen} daten={daten} titel={titel} />;
  return (
    <View className="gap-1">
      <GTxt variant="vaRow" accessibilityRole="header">
        {titel}
      </GTxt>
      <GTxt variant="vaSub">{t("odds.groupsUnsupported")}</GTxt>
    </View>
  );
}

function Tabelle({ zeilen, daten, titel }: Omit<DrawOddsBlockProps, "feld"> & { titel: string }) {
  const t = useT();
  const { rows, change } = useTitleOdds(zeilen, daten);
  // angehaengt is the row that was added at the end out of sequence. It is also one of the visible
  // rows and is recognised by identity below, so a copy of it would lose its dividing line.
  const { zeilen: sichtbar, angehaengt } = sichtbareZeilen(rows, daten.meinePlayerId);
  // Has to stay below the hooks, which must run on every render. Without rows not even the title
  // appears.
  if (sichtbar.length === 0) return null;
  // Chosen from the visible rows only, and passed to each Row so that the cells line up with the
  // head.
  const spalten = aussagekraeftigeSpalten(sichtbar);
  // For the sentence about the change, whose values are shares from 0 to 1: 0.274 becomes 27.
  const prozent = (share: number) => Math.round(share * 100);
  return (
    <View className="gap-1">
      <GTxt variant="vaRow" accessibilityRole="header">
        {titel}
      </GTxt>
      <View className="flex-row items-center gap-2 pt-1">
        <GTxt variant="vaMeta" className="flex-1">
          {t("odds.player")}
        </GTxt>
        {spalten.map((column) => (
          <GTxt key={column} variant="vaMeta" className="w-12 text-right">
            {t(COLUMNS[column])}
          </GTxt>
        ))}
      </View>
      {sichtbar.map((row) => (
        <Row key={row.id} row={row} spalten={spalten} daten={daten} abgesetzt={row === angehaengt} />
      ))}
      {change ? (
        <GTxt variant="vaSub" className="pt-1">
          {t("odds.delta", { name: change.name, von: prozent(change.von), nach: prozent(change.nach) })}
        </GTxt>
      ) : null}
      <GTxt variant="vaMeta" className="pt-1">
        {t("odds.caveat")}
      </GTxt>
    </View>
  );
}

interface RowProps {
  row: DrawOddsRow;
  spalten: readonly OddsColumn[];
  daten: RatedDrawData;
  /** Does not follow the row above it in the table. */
  abgesetzt: boolean;
}

function Row({ row, spalten, daten, abgesetzt }: RowProps) {
  const { t, lang } = useI18n();
  const { meinePlayerId, nameJeId } = daten;
  const isMine = istMeine(row.id, meinePlayerId);
  // The id of a pair is made of both player ids joined by "|"; a single player gives one part.
  const pair = row.id.split("|");
  // Puts the user's id in front: with NU1 as the user, NU2|NU1 becomes NU1, NU2. Without the user
  // in it the order stays as it is.
  const ownFirst = [...pair].sort((a, b) => Number(b === meinePlayerId) - Number(a === meinePlayerId));
  // Only the user's own pair is named anew from the ids, with the id itself where no name is
  // known. Everybody else keeps the name of the row.
  const name =
    isMine && pair.length > 1 ? ownFirst.map((id) => nameJeId.get(id) ?? id).join(" / ") : row.name;
  // Formatted once, so that the label read aloud and the cells cannot differ.
  const shares = spalten.map((column) => ({ column, text: shareText(row[column], t, lang) }));
  const caption = unterzeile(
    isMine ? t("common.you") : null,
    row.itn === null ? null : fmtItn(row.itn),
    t(row.formBekannt ? "odds.withForm" : "odds.ratingOnly"),
  );
  // The row is read as one sentence with the column names in it, because a bare percentage says
  // nothing without the table head.
  return (
    <Spoken
      label={vorlese(name, ...shares.map(({ column, text }) => `${t(COLUMNS[column])} ${text}`), caption)}
      className={`flex-row items-center gap-2 py-1.5 ${abgesetzt ? "border-gline-mid border-t" : ""}`}
    >
      <View className="min-w-0 flex-1">
        <GTxt
          variant="vaRow"
          className={isMine ? "font-manrope-extrabold" : "font-manrope-medium"}
          numberOfLines={2}
        >
          {name}
        </GTxt>
        <GTxt variant="vaMeta">{caption}</GTxt>
      </View>
      {shares.map(({ column, text }) => (
        <GTxt
          key={column}
          variant="scoreSm"
          className={`w-12 text-right text-[13px] ${isMine || column === "titel" ? "font-manrope-bold" : ""}`}
        >
          {text}
        </GTxt>
      ))}
    </Spoken>
  );
}

/**
 * Turns a share from 0 to 1 into text. Zero gives the sign for no value, and 0.004 gives the text
 * for tiny chances, as rounding would make it 0. From 0.01 on it is a whole percentage, so 0.996
 * reads as 100.
 */
function shareText(share: number, t: Translate, lang: Language): string {
  if (share <= 0) return OHNE_WERT;
  return share < 0.01 ? t("odds.tiny") : fmtProzent(Math.round(share * 100), lang);
}
