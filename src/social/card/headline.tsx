/*
 * Renders the headline block of a card that has a reason to stand out: a coloured band naming the
 * reason, and below it a sentence of at most three lines. The rating gap is worked out first,
 * because schlagzeileWahl needs it to choose between the sentence with the number and the one
 * without.
 */
import { View } from "react-native";
import { fmtDezimal } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { glass } from "@/ui/theme/tokens";
import type { CardDuel } from "../duel/card-duel";
import type { FeedPost } from "../posts/types";
import { type FeedReason, GRUND_BAND, itnAbstand, schlagzeileWahl } from "./reason";

export interface HeadlineProps {
  post: Pick<FeedPost, "won" | "opponentName">;
  grund: FeedReason;
  duell: CardDuel | null;
}

/** Says in a few words why a card is worth a look. */
export function Schlagzeile({ post, grund, duell }: HeadlineProps) {
  const { t, lang } = useI18n();
  // Null when the duel or a rating is missing. With the author at 5.2 and the opponent at 4.9 it
  // is 0.3, shown with one decimal.
  const gap = itnAbstand(duell?.autorItn, duell?.gegnerItn);
  const { key, mitAbstand } = schlagzeileWahl(grund, post.won, gap);
  return (
    <View className="gap-1.5">
      <View className="self-start rounded-full px-2.5 py-1" style={{ backgroundColor: glass.aurora.teal }}>
        <GTxt
          variant="vaMeta"
          className="font-manrope-extrabold uppercase tracking-[0.06em]"
          style={{ color: glass.ground }}
          numberOfLines={1}
        >
          {t(GRUND_BAND[grund])}
        </GTxt>
      </View>
      <GTxt variant="title" className="leading-[23px]" numberOfLines={3}>
        {t(key, {
          name: post.opponentName || t("feed.opponent"),
          abstand: mitAbstand && gap !== null ? fmtDezimal(gap, 1, lang) : "",
        })}
      </GTxt>
    </View>
  );
}
