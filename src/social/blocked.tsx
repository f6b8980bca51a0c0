/*
 * Lists the blocked profiles and lifts a block after a question. `Blocked` holds the data and the
 * running action, while `List` only draws them and reports which profile was tapped. A lifted
 * block leaves the list on the screen directly, without loading it again.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useOneAction } from "@/loading/use-one-action";
import { confirm, tell } from "@/platform/dialogs";
import { GTxt } from "@/ui/glass/glass-text";
import { Avatar } from "@/ui/kit/avatar";
import { IconButton } from "@/ui/kit/icon-button";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { useGlas } from "@/ui/theme/theme";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { ListCard } from "@/ui/view-kit/list-card";
import { type BlockedProfile, getBlockedProfiles, unblockUser } from "./blocks";

/**
 * An empty name gets the dash too, not only a missing one.
 */
const nameOf = ({ display_name }: BlockedProfile): string => display_name || "—";

/** Whom the account has blocked, and the way back. */
export function Blocked() {
  const t = useT();
  const { data: profiles, loading, reload, change } = useLoad("blocked", getBlockedProfiles);
  const { busy, run } = useOneAction();

  const unblock = async (profile: BlockedProfile) => {
    const name = nameOf(profile);
    const agreed = await confirm({
      title: t("mod.unblock"),
      message: t("mod.unblockConfirm", { name }),
      yes: t("mod.unblock"),
      no: t("common.cancel"),
    });
    // The request goes out only after a yes. If `run` comes back with something falsy, the row
    // stays and no success is told.
    if (!agreed || !(await run(profile.id, () => unblockUser(profile.id)))) return;
    change((before) => before.filter(({ id }) => id !== profile.id));
    await tell(t("mod.unblocked", { name }), undefined, t("common.close"));
  };

  // Profiles are looked at first, so a list that is there stays on show whatever `loading` says.
  // An empty array is truthy and reaches `List` as well, not the error.
  return (
    <DetailScreen title={t("mod.blockedTitle")} fallback="/profile">
      {profiles ? (
        <List profiles={profiles} busy={busy} unblock={(profile) => void unblock(profile)} />
      ) : loading ? (
        <LoadingState inline label={t("common.loading")} />
      ) : (
        <LoadError inline onRetry={reload} />
      )}
    </DetailScreen>
  );
}

interface ListProps {
  profiles: BlockedProfile[];
  /** Whose block is being lifted. */
  busy: string | null;
  unblock: (profile: BlockedProfile) => void;
}

function List({ profiles, busy, unblock }: ListProps) {
  const t = useT();
  const { tinte } = useGlas();
  // Also reached when the last block has just been lifted.
  if (profiles.length === 0) {
    return (
      <EmptyState
        inline
        icon="account-cancel-outline"
        title={t("mod.blockedEmpty")}
        body={t("mod.blockedEmptyBody")}
      />
    );
  }
  // `busy` holds one profile's id: that row's button turns pale, but the buttons of all rows are
  // disabled until it is null again, so a second block cannot be lifted meanwhile.
  return (
    <>
      <ListCard>
        {profiles.map((profile) => (
          <View key={profile.id} className="min-h-[60px] flex-row items-center gap-3 px-4 py-2">
            <Avatar name={nameOf(profile)} uri={profile.avatar_url} size={38} initialenAnzahl={2} dim />
            <GTxt variant="vaRow" className="min-w-0 flex-1" numberOfLines={2}>
              {nameOf(profile)}
            </GTxt>
            <IconButton
              name="lock-open-variant-outline"
              accessibilityLabel={`${t("mod.unblock")}: ${nameOf(profile)}`}
              color={busy === profile.id ? tinte(0.4) : undefined}
              disabled={busy !== null}
              onPress={() => unblock(profile)}
            />
          </View>
        ))}
      </ListCard>
      <GTxt variant="vaSub">{t("mod.blockedHint")}</GTxt>
    </>
  );
}
