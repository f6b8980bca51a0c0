/*
 * Shows for each club how the user stands with its sports officer role and offers the step that
 * fits: ask, wait, hand back, or ask again after a refusal. Roles are matched to clubs by
 * `clubKey`, since federation and number only identify a club together. A tap leads to one write
 * that stores the change and then reads the roles again, so the next state shown comes from the
 * backend. Handing back asks for confirmation first, requesting does not.
 */
import { View } from "react-native";
import { eigeneKontoId } from "@/backend/account";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { usePendingWrites } from "@/loading/use-pending-writes";
import { confirm } from "@/platform/dialogs";
import { GTxt } from "@/ui/glass/glass-text";
import { LoadError } from "@/ui/loading/load-error";
import { Panel } from "@/ui/view-kit/panel";
import { Pill } from "@/ui/view-kit/pill";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { SectionRow } from "@/ui/view-kit/section-header";
import { vereinsrolleBeantragen, vereinsrolleZurueckgeben } from "./club-roles";
import type { ClubRow } from "./clubs";
import { clubKey, loadRoles } from "./load-clubs";

/**
 * Where the user is a club's sports officer, or can ask to be: in the `clubs` that they follow. Whoever is one can hand
 * the role back, followed or not.
 */
export function ClubRoles({ clubs }: { clubs: readonly ClubRow[] }) {
  const t = useT();
  const { data: roles, failed, reload } = useLoad("mm.roles", loadRoles);
  const { pending, write } = usePendingWrites<"changed">({ tells: true });

  const isFollowed = (role: ClubRow) => clubs.some((club) => clubKey(club) === clubKey(role));
  // Only active roles are added for clubs outside the list; an open or refused request there stays
  // unseen. Leaving out the followed ones keeps a club from appearing twice under the same key.
  // Undefined until the roles are known, and then no control is drawn, so nobody is offered a
  // request for a role that they may already hold.
  const offices = roles?.filter((role) => role.status === "aktiv" && !isFollowed(role));

  // Both stores fit this type because the note of `vereinsrolleBeantragen` is optional. Without an
  // account nothing is stored, but the roles are still read again.
  const change = (club: ClubRow, store: typeof vereinsrolleZurueckgeben) =>
    void write(clubKey(club), "changed", async () => {
      const account = await eigeneKontoId();
      if (account) await store(account, club.fed, club.club_nr);
      await reload();
    });

  const handBack = async (club: ClubRow, title: string) => {
    const message = t("mm.rolle.zurueckFrage");
    const isSure = await confirm({ title, message, yes: t("common.confirm"), no: t("common.cancel") });
    if (isSure) change(club, vereinsrolleZurueckgeben);
  };

  const control = (club: ClubRow) => {
    const key = clubKey(club);
    // A club without a known name is called by federation and number, such as "TTV 30000".
    const verein = club.name ?? `${club.fed} ${club.club_nr}`;
    const status = roles?.find((role) => clubKey(role) === key)?.status;
    if (status === "aktiv") {
      const label = t("mm.rolle.zurueckgeben", { verein });
      return (
        <View key={key} className="gap-2">
          <Pill tone="positive" label={t("mm.rolle.aktiv", { verein })} />
          <SecondaryButton
            className=""
            label={label}
            disabled={pending.has(key)}
            onPress={() => void handBack(club, label)}
          />
        </View>
      );
    }
    if (status === "offen") return <Pill key={key} label={t("mm.rolle.laeuft", { verein })} />;
    // Reached without a role and after a refusal. Both can use the same request, because
    // `vereinsrolleBeantragen` deletes a refused row before it enters the new one.
    return (
      <SecondaryButton
        key={key}
        className=""
        icon="shield-account-outline"
        label={t(status === "abgelehnt" ? "mm.rolle.erneut" : "mm.rolle.beantragen", { verein })}
        disabled={pending.has(key)}
        onPress={() => change(club, vereinsrolleBeantragen)}
      />
    );
  };
  return (
    <View>
      <SectionRow title={t("mm.rolle.titel")} />
      <Panel className="gap-3">
        <GTxt variant="vaSub">{t("mm.rolle.was")}</GTxt>
        <GTxt variant="vaSub">{t("mm.rolle.wer")}</GTxt>
        {offices ? [...clubs, ...offices].map(control) : null}
      </Panel>
      {failed ? <LoadError inline title={t("va.gemeinsam.fehler")} onRetry={reload} /> : null}
    </View>
  );
}
