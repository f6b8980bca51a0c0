/*
 * Lists the matches a post can be about, below a first row for none, and marks the chosen one. The
 * parent holds the choice and is handed the match or null; whether the list is unfolded is the
 * state kept here. Rows compare matches by identity, so the chosen one has to be an element of the
 * list, as an equal copy would stay unmarked.
 */
import { type ReactNode, useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { relativeTime } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import type { MyMatch } from "@/matches/history/my-match";
import { TABULAR } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { Touchable } from "@/ui/primitives/touchable";
import { satzLuft } from "@/ui/result-display";
import { useTextInk } from "@/ui/theme/readable-colours";
import { ActionRow } from "@/ui/view-kit/action-row";
import { ListCard } from "@/ui/view-kit/list-card";
import { SectionRow } from "@/ui/view-kit/section-header";
import { schluesselFuer } from "../result-key";

export interface MatchChoiceProps {
  matches: readonly MyMatch[];
  /** The keys of those that were posted already. */
  posted: ReadonlySet<string>;
  chosen: MyMatch | null;
  onChoose: (match: MyMatch | null) => void;
}

/** With more of them, the field to write in would be out of sight. */
const SHOWN_FIRST = 3;

/** Which of the user's matches a post is about, if any. */
export function MatchChoice({ matches, posted, chosen, onChoose }: MatchChoiceProps) {
  const { t, lang } = useI18n();
  const [isOpen, setOpen] = useState(false);
  // Of 12 matches 3 are shown and the last row offers 9 more. Tapping it shows them all, which
  // also removes that row, so the list does not fold up again. A match named by the link is sorted
  // to the front and is therefore visible from the start.
  const shown = isOpen ? matches : matches.slice(0, SHOWN_FIRST);
  const captionOf = (match: MyMatch) => {
    // A match without a key cannot be looked up among the posted ones and gets no note. The note
    // is information alone: a posted match can still be chosen.
    const key = schluesselFuer(match);
    return dotted(
      match.event,
      relativeTime(match.playedOn, lang),
      t(match.won ? "history.won" : "history.lost"),
      key && posted.has(key) && t("compose.gepostet"),
    );
  };
  return (
    <View className="gap-2">
      <SectionRow title={t("compose.attachMatch")} />
      <GTxt variant="vaSub">{t("va.konto.aktuelles.nurEigene")}</GTxt>
      <ListCard>
        <PickRow label={t("compose.noMatch")} isChosen={!chosen} onPress={() => onChoose(null)} />
        {shown.map((match, i) => (
          <PickRow
            key={i}
            label={t("va.konto.aktuelles.gegen", {
              name: match.opponents.join(" / ") || t("feed.opponent"),
            })}
            caption={captionOf(match)}
            isChosen={match === chosen}
            onPress={() => onChoose(match)}
          >
            {satzLuft(match.result)}
          </PickRow>
        ))}
        {shown.length < matches.length ? (
          <ActionRow
            label={t("tally.more", { n: matches.length - shown.length })}
            trailing="none"
            onPress={() => setOpen(true)}
          />
        ) : null}
      </ListCard>
    </View>
  );
}

interface PickRowProps {
  label: string;
  caption?: string;
  isChosen: boolean;
  onPress: () => void;
  /** Stands at the end of the row. */
  children?: ReactNode;
}

/**
 * The column for the check mark keeps its width when empty, so the results line up and do not
 * shift when the choice changes.
 */
function PickRow({ label, caption, isChosen, onPress, children }: PickRowProps) {
  const textInk = useTextInk();
  // Unchosen rows are dimmed to 0.7. A label with a caption below it keeps its normal ink, and
  // there the tone applies to the result at the end of the row.
  const tone = { color: textInk(isChosen ? 1 : 0.7) };
  return (
    <Touchable
      className="min-h-14 flex-row items-center gap-3 px-4 py-2"
      selected={isChosen}
      onPress={onPress}
    >
      <View className="min-w-0 flex-1 gap-0.5">
        <GTxt variant="vaRow" numberOfLines={2} style={caption ? undefined : tone}>
          {label}
        </GTxt>
        {caption ? (
          <GTxt variant="vaSub" numberOfLines={3}>
            {caption}
          </GTxt>
        ) : null}
      </View>
      <GTxt variant="vaRow" style={[TABULAR, tone]}>
        {children}
      </GTxt>
      <View className="w-[18px]">{isChosen ? <Icon name="check" size={18} /> : null}</View>
    </Touchable>
  );
}
