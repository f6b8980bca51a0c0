/*
 * Draws the season's record as a panel of rows, from the list that detailRows builds. A row with
 * matches behind it can be pressed and passes them with their title to onEvidence; a row without
 * any is plain text that is read out as one unit. The section disappears when no part of the
 * season has contents.
 */
import { View } from "react-native";
import { useI18n } from "@/i18n/provider";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { Spoken } from "@/ui/primitives/spoken";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";
import { Panel } from "@/ui/view-kit/panel";
import { saisonInhalte } from "../report/contents";
import { SectionHead } from "../section-head";
import { detailRows, type SeasonDetailRow } from "./detail-rows";
import type { ShowEvidence } from "./evidence-sheet";
import type { SeasonModel } from "./season-model";

export interface DetailsProps {
  season: SeasonModel;
  onEvidence: ShowEvidence;
}

/** The season's record in its parts, each leading to its matches. */
export function Details({ season: { jahr, imJahr }, onEvidence }: DetailsProps) {
  const { t, lang } = useI18n();
  const contents = saisonInhalte(imJahr, jahr, lang);
  // One part that is not null is enough for the panel; the others then show as not played.
  if (Object.values(contents).every((part) => part === null)) return null;
  // A hairline goes above a row unless it is the first or indented, so that the parts of a row
  // stay visibly joined to it.
  return (
    <View className="gap-2">
      <SectionHead
        title={t("va.analyse.saison.titel")}
        note={t("va.analyse.saison.basis", { jahr: String(jahr) })}
      />
      <Panel className="py-1">
        {detailRows(contents, jahr, t).map((row, i) => (
          <View key={row.key} className={i > 0 && !row.eingerueckt ? "border-gline-hair border-t" : ""}>
            <DetailZeile row={row} onEvidence={onEvidence} />
          </View>
        ))}
      </Panel>
    </View>
  );
}

function DetailZeile({ row, onEvidence }: { row: SeasonDetailRow; onEvidence: ShowEvidence }) {
  const { t } = useI18n();
  const { tinte } = useGlas();
  const { label, bilanz, zusatz, leerSatz, eingerueckt, belegTitel, partien } = row;
  // A null record leaves both counts undefined and leads to the text for nothing played. The test
  // is for undefined and not for falsy values, because 0 wins and 3 losses is a real record.
  const { wins, losses } = bilanz ?? {};
  const record =
    wins === undefined || losses === undefined
      ? t("va.analyse.saison.keine")
      : t("va.analyse.saison.bilanz", { wins, losses });
  const canOpen = partien.length > 0;
  // Shared by both variants below. The 18 px column at the end stays even without an arrow, so
  // that the records of all rows line up.
  const content = (
    <>
      <View className="min-w-0 flex-1 gap-0.5">
        <GTxt variant={eingerueckt ? "caption" : "vaRow"}>{label}</GTxt>
        {leerSatz ? <GTxt variant="caption">{leerSatz}</GTxt> : null}
      </View>
      <View className="items-end">
        <GTxt variant={eingerueckt || !bilanz ? "caption" : "scoreSm"}>{record}</GTxt>
        {zusatz ? <GTxt variant="caption">{zusatz}</GTxt> : null}
      </View>
      <View className="w-[18px]">
        {canOpen ? <Icon name="chevron-right" size={18} color={tinte(0.6)} /> : null}
      </View>
    </>
  );
  const place = `flex-row items-center gap-3 ${eingerueckt ? "min-h-11 pl-4" : "min-h-12 py-2"}`;
  // Pressed or not, the row is announced with the same words, as the label replaces its separate
  // texts for a screen reader.
  const spoken = vorlese(label, record, zusatz, leerSatz);
  if (!canOpen) {
    return (
      <Spoken label={spoken} className={place}>
        {content}
      </Spoken>
    );
  }
  return (
    <Touchable
      className={place}
      accessibilityLabel={spoken}
      onPress={() => onEvidence({ titel: belegTitel, zeilen: partien })}
    >
      {content}
    </Touchable>
  );
}
