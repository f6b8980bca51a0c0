/*
 * Renders the list of remembered people who have no federation page, with a star at the end of the
 * row to change that. Faces are fetched once for the whole list and looked up per row, and a tap
 * leads to a page found by name.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { ListCard } from "@/ui/view-kit/list-card";
import { PlayerRow } from "@/ui/view-kit/player-row";
import { SectionRow } from "@/ui/view-kit/section-header";
import { gesichtSchluessel } from "./faces";
import type { Favorite } from "./favorite";
import { FavoriteStar } from "./favorite-star";
import { useSpielerGesichter } from "./use-faces";

/**
 * For a local favourite the ref_key is the name itself. Others show display_name, and a blank one
 * such as "  " is trimmed to "" and gives way to the ref_key.
 */
const nameOf = ({ ref_type, ref_key, display_name }: Favorite): string =>
  ((ref_type === "local" ? ref_key : display_name) ?? "").trim() || ref_key;

export interface OtherPlayersProps {
  favorites: readonly Favorite[];
  /** Where the user knows them from. */
  subtitle: (favorite: Favorite) => string;
}

/** People of whom only the user's own recordings tell. */
export function OtherPlayers({ favorites, subtitle }: OtherPlayersProps) {
  const t = useT();
  const router = useRouter();
  // Faces are asked for "user" favourites alone; a local one has no account key to look up.
  const faces = useSpielerGesichter(
    favorites.flatMap(({ ref_type, ref_key }) =>
      ref_type === "user" ? { welt: "konto" as const, key: ref_key } : [],
    ),
  );
  return (
    <View>
      <SectionRow title={t("va.spieler.gemerkt.weitere")} />
      <ListCard>
        {favorites.map((favorite) => {
          const { ref_type, ref_key, display_name } = favorite;
          // Unlike nameOf this has no fallback to ref_key: a user without a display_name is listed
          // by key, but the row cannot be pressed, because the route needs a real name.
          const known = (ref_type === "local" ? ref_key : display_name)?.trim();
          return (
            <PlayerRow
              key={`${ref_type}:${ref_key}`}
              name={nameOf(favorite)}
              subtitle={subtitle(favorite)}
              uri={ref_type === "user" ? faces.get(gesichtSchluessel("konto", ref_key)) : null}
              onPress={
                known ? () => router.push({ pathname: "/player/[name]", params: { name: known } }) : undefined
              }
              trailing={
                <FavoriteStar refType={ref_type} refKey={ref_key} displayName={display_name} size={20} />
              }
            />
          );
        })}
      </ListCard>
    </View>
  );
}
