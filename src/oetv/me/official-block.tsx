/*
 * Shows the official record of a linked account and lets the user refresh or unlink it. OetvBlock
 * decides between waiting, failure, no link and the panels, and spreads the record over those
 * panels. LinkPanel also gets the load itself, because its two actions must change what the whole
 * block shows: refreshing reloads the record, and unlinking sets it to null.
 */
import { View } from "react-native";
import { leereAlleMemos } from "@/backend/memo";
import { dotted } from "@/common/dotted";
import { unlinkOetv } from "@/federation/oetv/mirror";
import { refreshOetvData } from "@/federation/oetv/player-service";
import type { OetvLinkRow } from "@/federation/types";
import { useT } from "@/i18n/provider";
import type { Load } from "@/loading/use-load";
import { useOneAction } from "@/loading/use-one-action";
import { confirm, tell } from "@/platform/dialogs";
import { useAppWorld } from "@/session/app-world";
import { OHNE_WERT } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { ActionRow } from "@/ui/view-kit/action-row";
import { BlockFehler } from "@/ui/view-kit/block-parts";
import { Panel } from "@/ui/view-kit/panel";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";
import type { OfficialRecord } from "./load-official";
import { DiscardPanel, HistoryPanel, RecordPanel } from "./record-panels";
import { StandingPanel } from "./standing-panel";

/**
 * Undefined data means that nothing has been loaded yet, while null is a finished answer for an
 * account without a link.
 */
export type OfficialLoad = Load<OfficialRecord | null>;

/** What the federation says of the user, and the link to it. An account without one sees nothing here. */
export function OetvBlock({ official }: { official: OfficialLoad }) {
  const t = useT();
  const { data, failed, reload } = official;
  // Must come before the check for null, or a record still loading would look like a missing link.
  // A failed reload with earlier data does not get here and leaves the panels standing.
  if (data === undefined) {
    return failed ? (
      <BlockFehler text={t("va.gemeinsam.fehler")} onErneut={reload} />
    ) : (
      <Skelett>
        <SkelettKarte hoehe={140} radius="panel" />
        <SkelettKarte hoehe={160} radius="panel" />
      </Skelett>
    );
  }
  if (!data) return null;
  return (
    <>
      <GTxt variant="label" accessibilityRole="header">
        {t("oetv.official")}
      </GTxt>
      <LinkPanel {...data} official={official} />
      <StandingPanel {...data} />
      <HistoryPanel {...data} />
      <RecordPanel {...data} />
      <DiscardPanel {...data} />
    </>
  );
}

/**
 * Leaves out a missing part, so that a lone last name has no leading space. With neither part the
 * result is empty, and the panel shows OHNE_WERT instead.
 */
const nameOf = ({ firstname, lastname }: OetvLinkRow) =>
  [firstname, lastname].filter(Boolean).join(" ").trim();

interface LinkPanelProps extends Pick<OfficialRecord, "link" | "standing"> {
  official: OfficialLoad;
}

/**
 * Refresh and unlink share one useOneAction, and both buttons are disabled while either is busy.
 * That keeps an unlink from being started in the middle of a refresh.
 */
function LinkPanel({ link, standing, official }: LinkPanelProps) {
  const t = useT();
  const { busy, run } = useOneAction();
  const unlink = useUnlink(link, official);
  const { licence_nr: n, club_name } = link;

  // Two steps: the first has the federation's data fetched, the second reads the record again for
  // the screen. If the first reports no success, the record shown stays as it is and the user is
  // told.
  const refresh = async () => {
    const { ok } = await refreshOetvData();
    // Awaited, so that the action does not end before the new record has been read.
    if (ok) await official.reload();
    else await tell(t("oetv.refreshFailed"), undefined, t("common.close"));
  };

  return (
    <Panel className="gap-2 pb-1">
      <View className="flex-row items-center gap-3">
        <View className="min-w-0 flex-1 gap-0.5">
          <GTxt variant="vaMeta">{t("oetv.linkedAs")}</GTxt>
          <GTxt variant="vaSection" numberOfLines={3}>
            {nameOf(link) || OHNE_WERT}
          </GTxt>
          <GTxt variant="vaSub">{dotted(n && t("oetv.licenceNr", { n }), club_name)}</GTxt>
        </View>
        <SecondaryButton
          className="shrink-0"
          label={t(busy === "refresh" ? "oetv.refreshing" : "oetv.refresh")}
          disabled={busy !== null}
          onPress={() => void run("refresh", refresh)}
        />
      </View>
      {standing ? null : <GTxt variant="vaSub">{t("oetv.noDataYet")}</GTxt>}
      <ActionRow
        destruktiv
        divider={false}
        trailing="none"
        label={t("oetv.unlink")}
        disabled={busy !== null}
        onPress={() => void run("unlink", unlink)}
      />
    </Panel>
  );
}

/** Asks, and ends the link between the account and its player. */
function useUnlink(link: OetvLinkRow, official: OfficialLoad): () => Promise<void> {
  const t = useT();
  const { refresh } = useAppWorld();
  // The order matters. Nothing is touched until the user agrees, and if unlinkOetv rejects, the
  // steps after it do not run and the panels stay.
  return async () => {
    const agreed = await confirm({
      title: t("oetv.unlink"),
      message: t("oetv.unlinkBody", { name: nameOf(link) }),
      yes: t("oetv.unlink"),
      no: t("common.cancel"),
      destructive: true,
    });
    if (!agreed) return;
    await unlinkOetv();
    // What other screens keep of the player must not bring them back.
    leereAlleMemos();
    // With null the whole official block disappears at once, without waiting for another load.
    official.change(() => null);
    // Not awaited, so the action can finish while the app world is still catching up.
    void refresh();
  };
}
