/*
 * Lists the remembered players on a screen of their own, those of the linked federation first and
 * the others below. Favorites calls useRemembered once and spreads the result into
 * FederationPlayers, so both parts work from the same load and the same reload. With nobody to
 * list, the screen shows loading, an error or an empty state instead. The two groups are
 * independent: the others appear even while the federation's data is loading or has failed.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useLinkedWorld } from "@/session/world/use-linked-world";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { ListCard } from "@/ui/view-kit/list-card";
import { REMEMBERED_HEIGHT, SpielerSkelett } from "@/ui/view-kit/players-skeleton";
import { TextLink } from "@/ui/view-kit/text-link";
import { FavoriteRow } from "./favorite-row";
import { FavoriteStar } from "./favorite-star";
import { openFavorite, openUpcoming } from "./open-favorite";
import { OtherPlayers } from "./other-players";
import type { FavoritePlayer } from "./pulse";
import { type RememberedPlayers, useRemembered } from "./use-remembered";

/** The players whom the user remembers. */
export function Favorites() {
  const t = useT();
  const remembered = useRemembered(useLinkedWorld());
  const { ofFederation, others, loading, failed, reload } = remembered;
  const frame = { title: t("fav.title"), fallback: "/(tabs)/people?ansicht=gemerkt" } as const;
  // The order of the cases below matters: loading wins over failed, so a retry shows progress, and
  // the empty text appears only when neither holds. Nobody is told that the list is empty while
  // that is still open.
  if (ofFederation.length + others.length === 0) {
    return (
      <DetailScreen {...frame} scroll={false}>
        {loading ? (
          <LoadingState label={t("common.loading")} />
        ) : failed ? (
          <LoadError onRetry={reload} />
        ) : (
          <EmptyState icon="star-outline" title={t("favPulse.emptyTitle")} body={t("favPulse.emptyBody")} />
        )}
      </DetailScreen>
    );
  }
  return (
    <DetailScreen {...frame}>
      <FederationPlayers {...remembered} />
      {others.length > 0 ? (
        <OtherPlayers
          favorites={others}
          subtitle={({ ref_type }) => t(ref_type === "user" ? "favPulse.kindUser" : "favPulse.kindLocal")}
        />
      ) : null}
    </DetailScreen>
  );
}

function FederationPlayers({ ofFederation, data, failed, reload, isIncomplete }: RememberedPlayers) {
  const t = useT();
  const router = useRouter();
  if (ofFederation.length === 0) return null;
  // Only a failure without any data replaces the rows. While loading, the skeleton draws one line
  // for each known player, so its length matches the number of players expected.
  if (!data) {
    return failed ? (
      <LoadError inline onRetry={reload} />
    ) : (
      <SpielerSkelett zeilen={ofFederation.length} hoehe={REMEMBERED_HEIGHT} />
    );
  }
  // A next match with a matchKey opens that match, anything else opens the player. The fields of
  // row.next are spread over those of the player, and name is set last so that the row's own name
  // stands whatever the match carries.
  const open = (row: FavoritePlayer) => {
    const player = { ...row, source: row.refType };
    if (row.next?.matchKey) openUpcoming(router, { ...player, ...row.next, name: row.name });
    else openFavorite(router, player);
  };
  // Incomplete data still shows its rows, with a notice and a retry above them.
  return (
    <>
      {isIncomplete ? (
        <View>
          <GTxt variant="vaSub">{t("favPulse.notLoaded")}</GTxt>
          <TextLink label={t("common.retry")} onPress={() => void reload()} />
        </View>
      ) : null}
      <ListCard>
        {data.rows.map((row) => (
          <FavoriteRow
            key={row.refKey}
            row={row}
            onPress={() => open(row)}
            trailing={
              <FavoriteStar refType={row.refType} refKey={row.refKey} displayName={row.name} size={20} />
            }
          />
        ))}
      </ListCard>
    </>
  );
}
