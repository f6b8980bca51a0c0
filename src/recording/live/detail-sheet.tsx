/*
 * Asks in a sheet how the last point was made: by whom in doubles, with which wing and stroke, and
 * in which direction. The pending detail comes in as a prop, and its action decides the title. A
 * press goes to the PointEntry as a choice with one field, and the marked keys follow from the
 * detail that comes back. Closing the sheet commits the detail as it stands.
 */
import { useState } from "react";
import { View } from "react-native";
import type { Member } from "@/engine/types";
import { useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import { haptics } from "@/platform/haptics";
import { playerToSide } from "@/store/match-config";
import { namenDerSeite } from "@/store/side-names";
import type { MatchRow } from "@/store/types";
import { GTxt } from "@/ui/glass/glass-text";
import { Sheet } from "@/ui/kit/sheet";
import { FitText } from "@/ui/primitives/fit-text";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";
import type { PointEntry } from "./point-entry";
import {
  type DetailChoice,
  type DetailedAction,
  type DIRECTIONS,
  directionsFor,
  type PendingDetail,
  strokesFor,
  wingsFor,
} from "./shot-detail";

/**
 * The title asks for what matters most about the action. As a Record it must name each
 * DetailedAction, so a new one does not compile without a title.
 */
const TITLE: Record<DetailedAction, TextKey> = {
  forced_error: "live.whoTitle",
  winner: "live.shotTitle",
  unforced_error: "live.subtypeTitle",
};

const DIRECTION: Record<(typeof DIRECTIONS)[number], TextKey> = {
  net: "live.subNet",
  long: "live.subLong",
  wide: "live.subWide",
  frame: "live.subFrame",
  other: "live.subOther",
};

export interface DetailSheetProps {
  /**
   * Null closes the sheet. A changed detail must be a new object, since DetailSheet compares by
   * identity.
   */
  detail: PendingDetail | null;
  entry: PointEntry;
  match: MatchRow;
}

/** Asks how the point was made. It goes on by itself, so nobody has to answer. */
export function DetailSheet({ detail, entry, match }: DetailSheetProps) {
  const t = useT();
  // The sheet keeps its contents while it slides away.
  const [shown, setShown] = useState(detail);
  // Setting state while rendering makes React render again at once, before the old contents can
  // appear. The comparison ends the loop, and a null detail is skipped so that the last one stays
  // for the closing slide.
  if (detail && detail !== shown) setShown(detail);
  const isDoubles = match.discipline === "doubles";
  // The names of the acting player's side. In singles the list is empty and its group disappears.
  const members = shown && isDoubles ? namenDerSeite(match, playerToSide(shown.actor)) : [];

  return (
    <Sheet open={detail !== null} onClose={entry.commitDetail} title={shown ? t(TITLE[shown.action]) : ""}>
      {shown ? (
        <Choices detail={shown} members={members} pick={(choice) => entry.pickDetail(choice)} />
      ) : null}
    </Sheet>
  );
}

interface ChoicesProps {
  detail: PendingDetail;
  members: readonly string[];
  pick: (choice: DetailChoice) => void;
}

/**
 * Draws up to four groups: person, wing, stroke and direction. The options come from the detail
 * itself, so they can differ from one action to another.
 */
function Choices({ detail, members, pick }: ChoicesProps) {
  const t = useT();
  return (
    <View className="gap-4 pt-1">
      <Group>
        {members.map((name, index) => {
          // The position in the list is what gets stored, not the name, so namenDerSeite must give
          // the names in the order in which Member counts them.
          const person = index as Member;
          return (
            <Choice
              key={name}
              label={name}
              isWide
              isName
              selected={detail.person === person}
              onPress={() => pick({ person })}
            />
          );
        })}
      </Group>
      <Group>
        {wingsFor(detail).map((wing) => (
          <Choice
            key={wing}
            label={t(`shot.${wing}`)}
            isWide
            selected={detail.wing === wing}
            onPress={() => pick({ wing })}
          />
        ))}
      </Group>
      <Group>
        {strokesFor(detail).map((stroke) => (
          <Choice
            key={stroke}
            label={t(`shot.${stroke}`)}
            selected={detail.stroke === stroke}
            onPress={() => pick({ stroke })}
          />
        ))}
      </Group>
      <Group>
        {directionsFor(detail).map((dir) => (
          <Choice
            key={dir}
            label={t(DIRECTION[dir])}
            selected={detail.dir === dir}
            onPress={() => pick({ dir })}
          />
        ))}
      </Group>
    </View>
  );
}

/**
 * Without children it renders nothing, because an empty View would still add a gap between its
 * neighbours.
 */
function Group({ children }: { children: React.ReactNode[] }) {
  return children.length > 0 ? <View className="flex-row flex-wrap gap-2">{children}</View> : null;
}

interface ChoiceProps {
  label: string;
  selected: boolean;
  isWide?: boolean;
  /** May take two lines. */
  isName?: boolean;
  onPress: () => void;
}

/**
 * Wide keys start from 45% of the row, so two fit side by side; the others start from 30%, which
 * makes three. They grow to fill what is left. A name may wrap onto a second line, while other
 * labels shrink to as little as 0.75 of their size.
 */
function Choice({ label, selected, isWide = false, isName = false, onPress }: ChoiceProps) {
  const { ink, ctaInk } = useGlas();
  // The tap is felt first, whatever the choice then changes.
  const press = () => {
    haptics.selection();
    onPress();
  };
  const color = selected ? ctaInk : ink;
  const ground = selected ? "border-transparent bg-gcta" : "border-gline-mid bg-gpanel-mid";
  return (
    <Touchable
      selected={selected}
      onPress={press}
      className={`min-h-[52px] grow items-center justify-center rounded-2xl border px-2 active:opacity-80 ${isWide ? "basis-[45%]" : "basis-[30%]"} ${ground}`}
    >
      {isName ? (
        <GTxt
          className="text-center font-manrope-bold text-[15px] leading-[19px]"
          style={{ color }}
          numberOfLines={2}
        >
          {label}
        </GTxt>
      ) : (
        <FitText min={0.75} className="font-manrope-bold text-[15px]" style={{ color }}>
          {label}
        </FitText>
      )}
    </Touchable>
  );
}
