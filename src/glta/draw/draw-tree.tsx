/*
 * Shows a draw as columns that scroll sideways, one for each round, with a tile for each match.
 * GltaDrawTree reads the draw from the address, waits for the access gate and owns the title;
 * DrawTreeContent loads the rows and hands the label it finds in them back up. Tree groups the
 * rows by round and is used both for loaded rows and for those the device remembers, which are
 * offered while loading or after a failure.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useEffect, useState } from "react";
import { ScrollView, View } from "react-native";
import { groupBy } from "@/common/group-by";
import { einParam } from "@/common/route-param";
import { echteDrawNr, type GltaRoundName, gltaRundeFuer } from "@/federation/glta/draws";
import type { GltaDrawMatchRow } from "@/federation/types";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { GTxt } from "@/ui/glass/glass-text";
import { AppBar } from "@/ui/kit/app-bar";
import { IconButton } from "@/ui/kit/icon-button";
import { Screen } from "@/ui/kit/screen";
import { EmptyState } from "@/ui/kit/states";
import { GltaGateSperre } from "@/ui/loading/glta-gate";
import { LastRead, LoadingPage } from "@/ui/loading/last-read";
import { LoadError } from "@/ui/loading/load-error";
import { backOr } from "@/ui/view-kit/navigation";
import { WeltGesperrt } from "@/ui/world/world-locked";
import { useMemberLoad } from "../use-member-load";
import { DrawMatchTile } from "./draw-match-tile";
import { type DrawRef, drawKey, loadDraw } from "./known-draw";

const NONE = [] as const;

/**
 * Both parts are needed, and the number must consist of digits: " 3 " gives 3, while "3a", "-1" or
 * a missing number gives null. Callers treat null as no draw.
 */
function drawRef(guid: string | null, no: string | null): DrawRef | null {
  return guid && /^\d+$/.test(no?.trim() ?? "") ? { guid, no: Number(no) } : null;
}

/** A draw of a GLTA tournament, one column a round. */
export function GltaDrawTree() {
  const params = useLocalSearchParams<Partial<Record<"guid" | "no" | "label", string | string[]>>>();
  const t = useT();
  const router = useRouter();
  const gate = useWeltTor("glta");
  const guid = einParam(params.guid);
  const draw = drawRef(guid, einParam(params.no));
  const key = draw && `${draw.guid}|${draw.no}`;
  // The label is kept together with the key of its draw, so that after a change of address the
  // label of the previous draw is not taken for the new one.
  const [loaded, setLoaded] = useState<{ key: string | null; label: string | null } | null>(null);
  // A label in the address comes first, because it is there before any row is loaded.
  const label = einParam(params.label)?.trim() ?? (loaded?.key === key ? loaded.label : null);
  const number = draw && t("gw.drawN", { n: echteDrawNr(draw.no) });
  // Where the back button leads if there is nothing to go back to: the tournament, or the list of
  // tournaments when the address names none.
  const fallback = guid
    ? ({ pathname: "/gltaworld/[guid]", params: { guid } } as const)
    : "/(tabs)/tournaments";
  // The key mounts the content anew for another draw, so nothing of the old one stays. The caption
  // gets the number only beside a label; without one the number is already the title.
  return (
    <Screen glass>
      <AppBar
        title={label ?? number ?? t("gw.drawsTitle")}
        left={
          <IconButton
            name="chevron-left"
            accessibilityLabel={t("common.back")}
            onPress={() => backOr(router, fallback)}
          />
        }
      />
      {gate.bereit ? (
        <DrawTreeContent
          key={key}
          draw={draw}
          caption={label && number}
          onLabel={(found) => setLoaded({ key, label: found })}
        />
      ) : (
        <Screen edges={NONE} scroll>
          <WeltGesperrt laedt={!gate.gesperrt} fallback={fallback} />
        </Screen>
      )}
    </Screen>
  );
}

interface DrawTreeContentProps {
  draw: DrawRef | null;
  /** The draw's number, where the title does not say it. */
  caption: string | null;
  onLabel: (label: string | null) => void;
}

function DrawTreeContent({ draw, caption, onLabel }: DrawTreeContentProps) {
  const t = useT();
  // Without a draw the key is null and the loader gives an empty list.
  const { refused, data, failed, loading, reload } = useMemberLoad(draw && [draw.guid, draw.no], async () =>
    draw ? loadDraw(draw) : [],
  );
  // The label is repeated on the rows and may be missing on some, so the first one that has it
  // counts.
  const label = data?.find((row) => row.draw_label)?.draw_label ?? null;
  // Only the label may be listed here. onLabel is a new function on each render of GltaDrawTree,
  // and calling it sets a new object there and renders it again, so listing it would repeat the
  // effect without end.
  useEffect(() => onLabel(label), [label]);
  if (refused) return <GltaGateSperre {...refused} />;
  const lastRead = draw && <LastReadDraw draw={draw} />;
  // Loading and failure take over the page only while there are no rows. During a reload the tree
  // that is already there stays.
  if (!data && loading) return <LoadingPage label={t("gw.drawLoading")} lastRead={lastRead} />;
  if (!data && failed) {
    return (
      <Screen edges={NONE} scroll>
        <LoadError inline title={t("gw.drawErrorTitle")} body={t("gw.drawErrorBody")} onRetry={reload} />
        {lastRead}
      </Screen>
    );
  }
  // Reached with an empty draw as well as with an address that names no draw.
  if (!data?.length) {
    return (
      <EmptyState
        tone="neutral"
        icon="tournament"
        title={t("gw.drawEmptyTitle")}
        body={t("gw.drawEmptyBody")}
      />
    );
  }
  return (
    <Screen edges={NONE} scroll>
      {caption ? <GTxt variant="caption">{caption}</GTxt> : null}
      <Tree rows={data} />
    </Screen>
  );
}

/** The draw as far as the device remembers. */
function LastReadDraw({ draw }: { draw: DrawRef }) {
  const t = useT();
  return (
    <LastRead<GltaDrawMatchRow[]> title={t("gw.drawN", { n: echteDrawNr(draw.no) })} of={drawKey(draw)}>
      {(rows) => <Tree rows={rows} />}
    </LastRead>
  );
}

const COLUMN = 260;

/** The later the round, the further apart its matches stand. */
const tileMargin = (column: number) => Math.min(6 * 2 ** column, 60);

function Tree({ rows }: { rows: readonly GltaDrawMatchRow[] }) {
  const t = useT();
  // Sorted as numbers, because groupBy follows the rows and these need not arrive in the order of
  // rounds. Within a round the matches keep the order of the rows.
  const rounds = [...groupBy(rows, (row) => row.round)].sort(([a], [b]) => a - b);
  // The margin depends on the column's place, not on the round's number: 6, 12, 24, 48 and from
  // the fifth column on 60. A draw whose rows begin with round 3 therefore still starts at 6. A
  // round without a name of its own is titled by its number.
  return (
    <ScrollView horizontal className="-mx-4" contentContainerClassName="gap-4 px-4">
      {rounds.map(([round, matches], column) => (
        <View key={round} style={{ width: COLUMN }}>
          <GTxt variant="vaSection" accessibilityRole="header">
            {roundTitle(gltaRundeFuer(rows, round) ?? { art: "runde", n: round }, t)}
          </GTxt>
          <View className="flex-1 justify-around">
            {matches.map((match, i) => (
              <View key={i} style={{ marginVertical: tileMargin(column) }}>
                <DrawMatchTile match={match} />
              </View>
            ))}
          </View>
        </View>
      ))}
    </ScrollView>
  );
}

/**
 * The two names that carry a number are dealt with first. That narrows the type to the three fixed
 * names, so the lookup needs no fallback.
 */
function roundTitle(name: GltaRoundName, t: Translate): string {
  if (name.art === "letzte") return t("gw.roundOfN", { n: name.n });
  if (name.art === "runde") return t("gw.roundN", { n: name.n });
  return t(
    ({ finale: "gw.roundF", halbfinale: "gw.roundSF", viertelfinale: "gw.roundQF" } as const)[name.art],
  );
}
