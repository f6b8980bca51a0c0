/*
 * Renders the extra blocks that the user chose for the overview, in the order that zusatzInWelt
 * returns them for the current world. A list that is not there yet gives no blocks.
 */
import type { ComponentType } from "react";
import { useAppWorld } from "@/session/app-world";
import type { AppWorld } from "@/session/types";
import { FavoritePulse } from "@/social/favorites/favorite-pulse";
import { RueckblickWidget } from "./on-this-day-widget";
import { TurnierTagWidget } from "./tournament-day-widget";
import { NaechstesMatchWidget } from "./upcoming-matches-widget";
import { useHomeWidgets } from "./use-home-widgets";
import { type ExtraWidget, zusatzInWelt } from "./widgets";

/**
 * The Record type demands a component for each ExtraWidget, so a new kind does not compile until
 * it has an entry here.
 */
const BLOECKE: Record<ExtraWidget, ComponentType<{ world: AppWorld }>> = {
  naechste: NaechstesMatchWidget,
  turnierTag: TurnierTagWidget,
  freunde: FavoritePulse,
  rueckblick: RueckblickWidget,
};

/** The blocks that the user added to the overview. */
export function ExtraBlocks() {
  const { world } = useAppWorld();
  const { liste } = useHomeWidgets();
  // The world is part of each block's React key, so changing it mounts the blocks anew.
  return zusatzInWelt(liste ?? [], world).map((key) => {
    const Block = BLOECKE[key];
    return <Block key={`${key}-${world}`} world={world} />;
  });
}
