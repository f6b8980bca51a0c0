/*
 * Lets the user pick extra blocks for the home overview and put them in order. The stored list
 * comes from useHomeWidgets and is null until it has loaded, which shows the loading state. After
 * that, WidgetSelection splits the keys on offer into shown ones and ones that can still be added.
 * A tap works out a complete new list and hands it straight to speichern, so there is no draft and
 * no save button.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useAppWorld } from "@/session/app-world";
import { GTxt } from "@/ui/glass/glass-text";
import { IconButton } from "@/ui/kit/icon-button";
import { LoadingState } from "@/ui/kit/states";
import { useGlas } from "@/ui/theme/theme";
import { ActionRow } from "@/ui/view-kit/action-row";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { ListCard } from "@/ui/view-kit/list-card";
import { Panel } from "@/ui/view-kit/panel";
import { useHomeWidgets } from "./use-home-widgets";
import {
  type ExtraWidget,
  einsetzen,
  type HomeWidgetKey,
  schalte,
  schiebe,
  ZUSATZ_WIDGETS,
  zusatzAngebot,
} from "./widgets";

/**
 * Text keys for the title and hint of each extra block. The satisfies clause makes the type check
 * fail when an ExtraWidget has no entry here, and as const keeps the keys as literals for t.
 */
const TEXTE = {
  naechste: { titel: "draw.widgetTitle", hinweis: "draw.widgetHinweis" },
  turnierTag: { titel: "home.wTurnierTag", hinweis: "home.wTurnierTagHint" },
  freunde: { titel: "home.wFreunde", hinweis: "home.wFreundeHint" },
  rueckblick: { titel: "home.wRueckblick", hinweis: "home.wRueckblickHint" },
} as const satisfies Record<ExtraWidget, object>;

/** Chooses the extra blocks of the overview and their order. Every tap counts at once. */
export function HomeArrange() {
  const t = useT();
  // A null liste means not loaded yet, while an empty list is a valid choice and leads to the
  // empty panel in WidgetSelection.
  const { liste, speichern } = useHomeWidgets();
  return (
    <DetailScreen title={t("va.ueberblick.zusatz.titel")} fallback="/(tabs)" scroll={liste !== null}>
      {liste ? (
        <WidgetSelection liste={liste} speichern={speichern} />
      ) : (
        <LoadingState inline label={t("common.loading")} />
      )}
    </DetailScreen>
  );
}

interface WidgetSelectionProps {
  /**
   * The full stored order. It may hold keys that are not on offer at the moment and therefore have
   * no row here.
   */
  liste: readonly HomeWidgetKey[];
  /**
   * Takes the complete new list, not a change to it.
   */
  speichern: (list: readonly HomeWidgetKey[]) => void;
}

function WidgetSelection({ liste, speichern }: WidgetSelectionProps) {
  const t = useT();
  const { available } = useAppWorld();
  // ShownWidget looks its texts up in TEXTE, so this filter must leave nothing but ExtraWidget
  // keys that are on offer in the available worlds.
  const gezeigt = liste.filter((key) => zusatzAngebot(key, available));
  // Runs over ZUSATZ_WIDGETS rather than liste, so the blocks to add keep a fixed order whatever
  // the user did before.
  const weitere = ZUSATZ_WIDGETS.filter((key) => !liste.includes(key) && zusatzAngebot(key, available));
  // A move is worked out on gezeigt, so one tap passes one visible neighbour. The result then goes
  // through einsetzen together with liste, because saving the moved gezeigt alone would drop the
  // stored keys that have no row. Removing and adding are the same schalte call on the full list.
  return (
    <>
      <GTxt variant="caption">{t("va.ueberblick.zusatz.hinweis")}</GTxt>
      <View className="gap-2">
        <GTxt variant="label" accessibilityRole="header">
          {t("home.shown")}
        </GTxt>
        {gezeigt.length === 0 ? (
          <Panel>
            <GTxt variant="caption">{t("home.empty")}</GTxt>
          </Panel>
        ) : (
          <ListCard>
            {gezeigt.map((key, i) => (
              <ShownWidget
                key={key}
                widget={key}
                erste={i === 0}
                letzte={i === gezeigt.length - 1}
                onSchieben={(delta) => speichern(einsetzen(liste, schiebe(gezeigt, key, delta)))}
                onEntfernen={() => speichern(schalte(liste, key))}
              />
            ))}
          </ListCard>
        )}
      </View>
      {weitere.length > 0 ? (
        <View className="gap-2">
          <GTxt variant="label" accessibilityRole="header">
            {t("home.available")}
          </GTxt>
          <ListCard>
            {weitere.map((key) => (
              <ActionRow
                key={key}
                label={t(TEXTE[key].titel)}
                caption={t(TEXTE[key].hinweis)}
                wholeCaption
                trailing="plus"
                accessibilityLabel={`${t("home.add")}: ${t(TEXTE[key].titel)}`}
                onPress={() => speichern(schalte(liste, key))}
              />
            ))}
          </ListCard>
        </View>
      ) : null}
      <GTxt variant="caption">{t("home.arrangeSaved")}</GTxt>
    </>
  );
}

interface ShownWidgetProps {
  widget: ExtraWidget;
  /**
   * First among the visible rows, which disables the up button; with a single row both arrows are
   * disabled.
   */
  erste: boolean;
  letzte: boolean;
  /**
   * Gets -1 for one place up and 1 for one place down.
   */
  onSchieben: (delta: number) => void;
  onEntfernen: () => void;
}

/**
 * The arrows and the remove button have the same labels in all rows, so the title goes along as
 * accessibility hint to tell a screen reader user which block is meant.
 */
function ShownWidget({ widget, erste, letzte, onSchieben, onEntfernen }: ShownWidgetProps) {
  const t = useT();
  const { tinte } = useGlas();
  const title = t(TEXTE[widget].titel);
  return (
    <View className="flex-row items-center gap-2 py-2 pr-2 pl-4">
      <View className="min-w-0 flex-1 gap-0.5">
        <GTxt variant="vaRow">{title}</GTxt>
        <GTxt variant="vaSub">{t(TEXTE[widget].hinweis)}</GTxt>
      </View>
      <IconButton
        name="chevron-up"
        size={20}
        disabled={erste}
        accessibilityLabel={t("home.up")}
        accessibilityHint={title}
        onPress={() => onSchieben(-1)}
      />
      <IconButton
        name="chevron-down"
        size={20}
        disabled={letzte}
        accessibilityLabel={t("home.down")}
        accessibilityHint={title}
        onPress={() => onSchieben(1)}
      />
      <IconButton
        name="minus-circle-outline"
        size={20}
        color={tinte(0.6)}
        accessibilityLabel={t("home.remove")}
        accessibilityHint={title}
        onPress={onEntfernen}
      />
    </View>
  );
}
