/*
 * Lists the players' records in a tournament, cut to a few rows until the user unfolds it.
 * TournamentTally takes finished rows and holds nothing but the open state; kurzliste makes the
 * selection, and Row draws one player. TallySkeleton shares the title and the two size constants,
 * so it has to follow when the list changes its look.
 */
import { useState } from "react";
import { View } from "react-native";
import { unterzeile } from "@/i18n/dates";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";
import { ListCard } from "@/ui/view-kit/list-card";
import { SectionRow } from "@/ui/view-kit/section-header";
import { SkelettKarte } from "@/ui/view-kit/skeleton";
import { kurzliste, type TallyRow } from "./tally";

/**
 * Rows shown while folded, and also the base for the number on the button and for the height of
 * the skeleton.
 */
const SHORT = 6;
/**
 * The skeleton counts one row more than SHORT, for the button below the list: 7 times 45 is 315.
 */
const ROW_HEIGHT = 45;

export interface TournamentTallyProps {
  rows: readonly TallyRow[];
  favorites: ReadonlySet<string> | null;
  /**
   * Without it the rows are shown but disabled.
   */
  onPlayer?: (name: string) => void;
}

/** Who has won how often in a tournament, and who is still in. */
export function TournamentTally({ rows, favorites, onPlayer }: TournamentTallyProps) {
  const t = useT();
  const [isOpen, setIsOpen] = useState(false);
  // Players who are only pending, at 0:0, are left out, so the block stays hidden until the first
  // match counts.
  const played = rows.filter(({ won, lost }) => won + lost > 0);
  if (played.length === 0) return null;
  // Folded, favourites move to the front; unfolded, the rows keep the order they came in, so a
  // favourite may change its place.
  const shown = isOpen ? played : kurzliste(played, favorites, SHORT);
  // With nine players the button offers 3 more. At six or fewer the value is not above 0 and there
  // is no button.
  const more = played.length - SHORT;
  return (
    <View>
      <SectionRow title={t("tally.title")} />
      <ListCard>
        {shown.map((row) => (
          <Row key={row.name} row={row} isFavorite={favorites?.has(row.name) ?? false} onPlayer={onPlayer} />
        ))}
        {more > 0 ? (
          <Touchable
            className="min-h-11 items-center justify-center px-4"
            aria-expanded={isOpen}
            onPress={() => setIsOpen(!isOpen)}
          >
            <GTxt variant="vaSub" className="font-manrope-bold">
              {isOpen ? t("tally.less") : t("tally.more", { n: more })}
            </GTxt>
          </Touchable>
        ) : null}
      </ListCard>
    </View>
  );
}

/** As tall as a record that is not unfolded. */
export function TallySkeleton() {
  const t = useT();
  return (
    <View>
      <SectionRow title={t("tally.title")} />
      <SkelettKarte hoehe={(SHORT + 1) * ROW_HEIGHT} />
    </View>
  );
}

interface RowProps {
  row: TallyRow;
  isFavorite: boolean;
  onPlayer?: (name: string) => void;
}

function Row({ row: { name, won, lost, pending }, isFavorite, onPlayer }: RowProps) {
  const t = useT();
  const { tinte } = useGlas();
  // Also spoken as part of the row's label, after the name and the note that the player is still
  // in.
  const record = `${won}:${lost}`;
  return (
    <Touchable
      className="min-h-11 flex-row items-center gap-2 px-4 py-2"
      disabled={!onPlayer}
      accessibilityLabel={unterzeile(name, pending ? t("tally.pending") : null, record)}
      onPress={() => onPlayer?.(name)}
    >
      <View className="w-[14px]">
        {isFavorite ? <Icon name="star" size={14} color={tinte(0.8)} /> : null}
      </View>
      <GTxt variant="vaRow" className="min-w-0 flex-1 font-manrope-medium" numberOfLines={2}>
        {name}
      </GTxt>
      {pending ? <GTxt variant="vaMeta">{t("tally.pending")}</GTxt> : null}
      <GTxt variant="scoreSm" className="min-w-8 text-right font-manrope-bold">
        {record}
      </GTxt>
    </Touchable>
  );
}
