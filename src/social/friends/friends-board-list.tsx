/*
 * Draws the ranking of the user and their friends, one row each with place, name, ITN and a bar.
 * It neither sorts nor filters: places follow the order of the rows, so they must arrive best
 * first. Each bar is measured against all rows, which is why the whole list goes into the width.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { spielerRoute } from "@/backend/identity";
import { fmtItn } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Touchable } from "@/ui/primitives/touchable";
import { barWidth, type FriendsBoardRow } from "./friends-board";

/** Ranks the user among their friends by official ITN. */
export function FriendsBoard({ rows }: { rows: readonly FriendsBoardRow[] }) {
  const t = useT();
  // Leaves out the title and the hint too, so an empty board takes no space.
  if (rows.length === 0) return null;
  return (
    <View className="gap-1">
      <GTxt variant="label">{t("board.title")}</GTxt>
      {rows.map((row, i) => (
        <Row key={row.profileId} row={row} place={i + 1} width={barWidth(row.itn, rows)} />
      ))}
      <GTxt variant="vaSub">{t("board.hint")}</GTxt>
    </View>
  );
}

function Row({ row, place, width }: { row: FriendsBoardRow; place: number; width: number }) {
  const router = useRouter();
  // Can be empty for a name that leads to no page. The row is then disabled, and the press handler
  // checks once more before it navigates.
  const route = spielerRoute(row.name);
  // Formatted once, so that the spoken label and the visible value agree.
  const itn = fmtItn(row.itn);
  return (
    <Touchable
      className="gap-1.5 py-2"
      disabled={!route}
      accessibilityLabel={vorlese(place, row.name, itn)}
      onPress={() => route && router.push(route as `/player/${string}`)}
    >
      <View className="flex-row items-center gap-3">
        <GTxt variant="vaSub" className="w-5">
          {place}
        </GTxt>
        <GTxt
          variant="vaRow"
          className={`min-w-0 flex-1 ${row.ich ? "" : "font-manrope-medium"}`}
          numberOfLines={2}
        >
          {row.name}
        </GTxt>
        <GTxt variant="vaValue">{itn}</GTxt>
      </View>
      <View className="h-1 rounded-full bg-gtrack">
        <View
          className={`h-1 rounded-full ${row.ich ? "bg-gink" : "bg-gink/40"}`}
          style={{ width: `${width}%` }}
        />
      </View>
    </Touchable>
  );
}
