/*
 * Lists the pages that go deeper into the analysis, each as a row that opens its page. The world
 * in `f` decides what content an area has, and that content picks the icon, the label and the
 * caption. For the ITN world, `previewOf` gathers figures from the filter and the loaded data,
 * which become captions where there is enough to tell. Other rows keep their fixed text.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { opponentsOf } from "@/matches/history/scope";
import type { IconName } from "@/ui/kit/icon";
import { ActionRow } from "@/ui/view-kit/action-row";
import { SectionRow } from "@/ui/view-kit/section-header";
import { type DrillDownContent, VERTIEFUNGEN, vertiefungsInhalt } from "../areas";
import { klassenFenster } from "../rating/itn-classes";
import type { AnalysisData, AnalysisFilter } from "../types";
import { ALLE_JAHRE } from "../years";
import { vorschauTexte, zeilenVorschau } from "./preview";

/**
 * Typed over every kind of content, so a new kind does not compile until it has an icon here.
 */
const ICONS: Record<DrillDownContent, IconName> = {
  meta: "chart-timeline-variant",
  gegner: "account-multiple-outline",
  wertung: "chart-line",
  rangliste: "podium",
  erfolge: "trophy-outline",
};

/**
 * A choice of all years is handed to `klassenFenster` as null instead of a year.
 */
function previewOf({ jahr, auswahl }: AnalysisFilter, { meineItn, formWie, verband }: AnalysisData) {
  return zeilenVorschau({
    amtlich: meineItn,
    formAlsWertung: formWie?.wie ?? null,
    grenze: klassenFenster(verband, jahr === ALLE_JAHRE ? null : jahr).bild.kippstelle,
    gegnerAnzahl: opponentsOf(auswahl).length,
  });
}

/** The pages behind the overview, with a word on what each has to say. */
export function DrillDowns({ f, daten }: { f: AnalysisFilter; daten: AnalysisData }) {
  const t = useT();
  const router = useRouter();
  // The empty object makes every row fall back to its fixed text. Single rows do so in the ITN
  // world as well: with two opponents the preview gives no caption for `gegner`.
  const captions = f.welt === "itn" ? vorschauTexte(previewOf(f, daten), t) : {};
  return (
    <View>
      <SectionRow title={t("va.analyse.vertiefen.titel")} />
      {VERTIEFUNGEN.map((vertiefung, i) => {
        // Texts and icon follow the content, while the key and the route use the area itself.
        const content = vertiefungsInhalt(vertiefung, f.welt);
        return (
          <ActionRow
            key={vertiefung}
            icon={ICONS[content]}
            label={t(`va.analyse.vertiefen.${content}`)}
            caption={captions[content] ?? t(`va.analyse.vertiefen.${content}Text`)}
            divider={i < VERTIEFUNGEN.length - 1}
            onPress={() => router.push({ pathname: "/analyse/[vertiefung]", params: { vertiefung } })}
          />
        );
      })}
    </View>
  );
}
