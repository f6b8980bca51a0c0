/*
 * Lists the ways to the championship's other screens, with the switch for push messages at the
 * end. Most rows depend on the view: some need a team of one's own, one needs a captain, and each
 * archived season brings its own. The switch loads and writes its state itself, apart from what
 * the tab passes in.
 */
import { type Href, useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { viennaDay } from "@/i18n/dates";
import { fmtDate } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { usePendingWrites } from "@/loading/use-pending-writes";
import { vorlese } from "@/ui/display";
import { Toggle } from "@/ui/kit/toggle";
import { ActionRow, type ActionRowProps } from "@/ui/view-kit/action-row";
import { ListCard } from "@/ui/view-kit/list-card";
import { SectionRow } from "@/ui/view-kit/section-header";
import type { MatchDay } from "../days/match-days";
import { saisonAnzeige } from "../league/seasons/season-names";
import { mmPushSetzen, mmPushStand } from "./push-switch";
import type { TabView } from "./tab-view";

interface MoreProps {
  view: TabView;
  /**
   * Undefined until the match days have been read; the list is then shown without the reminder.
   */
  days: readonly MatchDay[] | undefined;
}

/** The way to the championship's other screens. */
export function More({ view, days }: MoreProps) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const { meine, gefuehrt, uebrige } = view.split;
  // Only null counts as unanswered; any other value, a refusal too, is an answer.
  const unanswered = days?.filter(({ antwort }) => antwort === null).length ?? 0;
  // Teams that the user merely leads don't count, so they alone bring no rows for match days and
  // season.
  const hasTeam = meine.length > 0;

  // The label is also the key, so the archive's rows need labels that differ; the season's title
  // sees to that. A caption may be false, so that callers can pass a condition joined with &&
  // directly.
  const row = (icon: ActionRowProps["icon"], label: string, href: Href, caption?: string | false) => (
    <ActionRow
      key={label}
      icon={icon}
      label={label}
      caption={caption || null}
      onPress={() => router.push(href)}
    />
  );
  return (
    <View>
      <SectionRow title={t("mm.mehr")} />
      <ListCard>
        {hasTeam &&
          row(
            "calendar-check-outline",
            t("mm.spieltage.titel"),
            "/mm/spieltage",
            unanswered > 0 && t("mm.spieltage.erinnerungText", { n: unanswered }),
          )}
        {hasTeam && row("chart-timeline-variant", t("mm.saison.titel"), "/mm/saison")}
        {uebrige.length > 0 &&
          row(
            "format-list-bulleted",
            t("mm.alle.knopf"),
            "/mm/alle",
            t("mm.alle.caption", { n: view.teamCount }),
          )}
        {view.archive.map(({ saison, bis }) =>
          row(
            "archive-outline",
            dotted(t("mm.zone.archiv"), saisonAnzeige(saison).titel),
            { pathname: "/mm/alle", params: { saison } },
            bis !== null && t("mm.zone.bis", { datum: fmtDate(viennaDay(bis), lang) }),
          ),
        )}
        {[...meine, ...gefuehrt].some(({ ist_kapitaen }) => ist_kapitaen) &&
          row("shield-account-outline", t("mm.kapitaene.knopf"), "/mm/kapitaene", t("mm.kapitaene.caption"))}
        {row("shield-plus-outline", t("mm.vereine.knopf"), "/mm/vereine")}
        <PushRow />
      </ListCard>
    </View>
  );
}

/**
 * For screen readers the row's own label is empty, and the toggle carries both title and hint.
 */
function PushRow() {
  const { t } = useI18n();
  const { data, change } = useLoad("mm.push", mmPushStand, "once");
  const { pending, write } = usePendingWrites<boolean>({ tells: true });
  // While the write is pending, its value is shown and the toggle is disabled, so a second tap
  // can't start another write.
  const set = (on: boolean) =>
    void write("push", on, async () => {
      await mmPushSetzen(on);
      // Reached only when the backend has taken the write. If it throws, the loaded value stays as
      // it was and is shown again once nothing is pending.
      change(() => on);
    });
  return (
    <ActionRow
      icon="bell-outline"
      label={t("mm.push.titel")}
      caption={t("mm.push.hinweis")}
      wholeCaption
      accessibilityLabel=""
      trailing={
        <Toggle
          value={pending.get("push") ?? data ?? true}
          disabled={pending.size > 0}
          onChange={set}
          accessibilityLabel={vorlese(t("mm.push.titel"), t("mm.push.hinweis"))}
        />
      }
    />
  );
}
