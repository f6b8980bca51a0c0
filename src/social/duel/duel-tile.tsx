/*
 * Draws the card tile for one match: both players with avatar and name, the score and rating
 * change between them, and the author's win chance as a bar below. DuellTile merges the post with
 * an optional CardDuel into two side objects and passes them, with the derived winner, loser and
 * chance, to the small components further down. The post alone is enough for names and result; the
 * duel adds partners, ratings and the chance. Side a is the author and side b the opponent, and
 * the letters held in winner and loser follow that order.
 */
import { type Href, useRouter } from "expo-router";
import { Text, View } from "react-native";
import { spielerRoute } from "@/backend/identity";
import { istKampflos } from "@/federation/rating/itn";
import { NBSP } from "@/i18n/formats";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { Avatar } from "@/ui/kit/avatar";
import { Tile } from "@/ui/kit/surfaces";
import { FitText } from "@/ui/primitives/fit-text";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { Touchable } from "@/ui/primitives/touchable";
import { itnDeltaStil } from "@/ui/result-display";
import { parseScoreSummary, siegerSeite } from "@/ui/score/score-summary";
import { useAccent } from "@/ui/theme/readable-colours";
import { useSemantik } from "@/ui/theme/theme";
import { siegchanceProzent } from "@/ui/view-kit/win-chance";
import type { FeedPost } from "../posts/types";
import { type CardDuel, nameUndPartner } from "./card-duel";
import {
  type DuelSide,
  duellDeltaText,
  itnText,
  kurzName,
  nameLines,
  scoreLines,
  scoreZeile,
  spokenDuel,
} from "./duel-texts";

export interface DuelTileProps {
  post: FeedPost;
  duell?: CardDuel | null;
  onPress?: () => void;
  /** The win chance may come later, or not at all: its room is there from the start. */
  keepsRoom?: boolean;
  /** Tells who played and the result, and leads nowhere. */
  namesOnly?: boolean;
}

/** The bar and the line below it. */
const CHANCE_HEIGHT = 33;

/** The match on a card: its author against the opponent. */
export function DuellTile({
  post,
  duell = null,
  onPress,
  keepsRoom = false,
  namesOnly = false,
}: DuelTileProps) {
  const t = useT();
  const { scoreSummary, won } = post;
  const score = scoreZeile(scoreSummary);
  // Without a readable score the tile renders nothing at all, even if names and a duel are known.
  if (!score) return null;
  // The post may hold a pair in one string, such as "Pichler Jan / Ott Kim". The first name
  // becomes side b, and the second serves as its partner if the duel names none.
  const opponent = nameUndPartner(post.opponentName);
  // Under namesOnly this drops ratings, change and chance in one go. The partners below are read
  // from duell itself, so they still appear.
  const rating = namesOnly ? null : duell;
  const a = {
    name: post.authorName,
    uri: post.authorAvatarUrl,
    itn: rating?.autorItn ?? null,
    partner: duell?.autorPartner ?? null,
    partnerItn: rating?.autorPartnerItn ?? null,
  };
  // The translated placeholder is for display only. The link of this side is built from
  // opponent.name, so the placeholder is not used to look up a player.
  const b = {
    name: opponent.name ?? t("feed.opponent"),
    itn: rating?.gegnerItn ?? null,
    partner: duell?.gegnerPartner ?? opponent.partner,
    partnerItn: rating?.gegnerPartnerItn ?? null,
  };
  const [linesOfA = [], linesOfB = []] = nameLines(a.name, b.name);
  const winner = siegerSeite(won, parseScoreSummary(scoreSummary).cols);
  // Only a match that was really played has a pale side: winner "A" makes loser "B". In a
  // walkover, or with no known winner, loser is null and both sides stay at full strength.
  const loser = winner && !istKampflos(scoreSummary) ? (winner === "A" ? "B" : "A") : null;
  const p = siegchanceProzent(rating?.erwartung);
  const isCoup = rating?.coup ?? false;
  // The same sentence is shown under the bar and handed to spokenDuel, so the spoken label and the
  // visible text agree.
  const chance = p === null ? null : t(isCoup ? "feed.duellCoup" : "feed.duellErwartung", { p });
  // The ratings follow the post, whose card must not grow then.
  const shown = { hasItn: !namesOnly, hasPartner: !!(a.partner || b.partner) };
  return (
    <Tile className="gap-3">
      <PressLayer label={spokenDuel(a, b, score, chance, t)} onPress={onPress} />
      <View className="flex-row items-start gap-1.5" style={BETWEEN}>
        <Side
          {...a}
          {...shown}
          lines={linesOfA}
          route={namesOnly ? null : spielerRoute(a.name)}
          isDim={loser === "A"}
        />
        <Through className="min-w-0 flex-1 items-center gap-1 pt-2.5">
          <Score lines={scoreLines(score)} />
          <Change duell={rating} />
        </Through>
        <Side
          {...b}
          {...shown}
          lines={linesOfB}
          route={namesOnly ? null : spielerRoute(opponent.name)}
          isDim={loser === "B"}
        />
      </View>
      {p === null ? (
        keepsRoom && <View style={{ height: CHANCE_HEIGHT }} />
      ) : (
        <Through className="gap-1.5">
          <Chance p={p} isCoup={isCoup} />
          <View className="flex-row justify-between gap-3">
            <ChanceText isCoup={isCoup}>{chance}</ChanceText>
            {winner ? (
              <GTxt variant="vaMeta" className="shrink text-right" numberOfLines={2}>
                {t("feed.duellSieg", { n: kurzName(winner === "A" ? a.name : b.name) })}
              </GTxt>
            ) : null}
          </View>
        </Through>
      )}
    </Tile>
  );
}

/**
 * A score that needs several lines drops from 22px to 16px type; FitText may then shrink a long
 * line further, down to its min.
 */
const Score = ({ lines }: { lines: string[] }) => (
  <View className="max-w-full items-center">
    {lines.map((line) => (
      <FitText
        key={line}
        min={0.5}
        variant="stat"
        className={`max-w-full ${lines.length > 1 ? "text-[16px] leading-[20px]" : "text-[22px] leading-[28px]"}`}
      >
        {line}
      </FitText>
    ))}
  </View>
);

/**
 * What one half of the tile needs. The two flags are worked out once in DuellTile for both sides,
 * so their rows appear or vanish together.
 */
interface SideProps extends DuelSide {
  uri?: string | null;
  /** The name as it is written. */
  lines: readonly string[];
  /**
   * Null makes the side plain content instead of a link.
   */
  route: Href | null;
  isDim: boolean;
  hasItn: boolean;
  /** Whether either side has one: then both keep the line free, to stay level. */
  hasPartner: boolean;
}

function Side({ name, lines, uri, itn, partner, partnerItn, route, isDim, hasItn, hasPartner }: SideProps) {
  const t = useT();
  const router = useRouter();
  // Two sides of 30% leave 40% of the row, less the gaps, for score and change.
  const className = "w-[30%] items-center gap-0.5";
  // Only avatar and name fade for the loser. The rating and partner lines sit outside the faded
  // View, since fading them too would make them paler than the rest.
  const content = (
    <>
      {/* The lines below are as pale already. */}
      <View className={`max-w-full items-center gap-1 ${isDim ? "opacity-55" : ""}`}>
        <Avatar name={name} uri={uri} size={44} initialenAnzahl={2} />
        <View className="max-w-full items-center">
          {lines.map((line, i) => (
            <FitText
              key={i}
              min={0.7}
              variant="vaMeta"
              className="max-w-full font-manrope-bold text-gink uppercase"
            >
              {line}
            </FitText>
          ))}
        </View>
      </View>
      {hasItn ? <Line text={itnText(itn, t)} /> : null}
      {hasPartner ? (
        <>
          <Line text={partner && t("oetvMatch.withPartner", { name: kurzName(partner) })} />
          {hasItn ? <Line text={itnText(partnerItn, t)} /> : null}
        </>
      ) : null}
    </>
  );
  // Both branches share className and content, so a side keeps its width and layout whether or not
  // it is a link.
  if (!route) return <Through className={className}>{content}</Through>;
  return (
    <Touchable
      className={className}
      accessibilityRole="link"
      accessibilityLabel={name}
      onPress={() => router.push(route)}
    >
      {content}
    </Touchable>
  );
}

/**
 * A null text becomes a non-breaking space, which still takes up a line. If only the author has a
 * partner, the opponent's column gets this blank line and the rows stay level.
 */
const Line = ({ text }: { text: string | null }) => (
  <FitText min={0.7} variant="vaMeta" className="max-w-full text-center">
    {text ?? NBSP}
  </FitText>
);

function Change({ duell }: { duell: CardDuel | null }) {
  const t = useT();
  // Both hooks have to run before the early return below, because React needs the same hooks in
  // the same order on each render, also once a delta turns up later.
  const color = itnDeltaStil(duell?.delta, useSemantik());
  const text = duellDeltaText(duell, t);
  if (!text) return null;
  return (
    <GTxt variant="vaMeta" className="text-center" numberOfLines={2}>
      {text.before}
      <Text style={color}>{text.delta}</Text>
      {text.after}
    </GTxt>
  );
}

/** Where the author's chance lay between 0 and 100. */
function Chance({ p, isCoup }: { p: number; isCoup: boolean }) {
  const accent = useAccent();
  // One value sets the width of the filled part and the position of the marker: p = 18 gives "18%"
  // for both. The negative margins are half the marker's own width, 6 of 12px for the dot and 1 of
  // 2px for the stroke, so its centre lies on the value.
  const left = `${p}%` as const;
  return (
    <View className="h-3 justify-center">
      <View className="h-1 overflow-hidden rounded-full bg-gtrack">
        <View className="h-1 bg-gink/50" style={{ width: left }} />
      </View>
      {isCoup ? (
        <View className="absolute -ml-1.5 size-3 rounded-full" style={{ left, backgroundColor: accent }} />
      ) : (
        <View className="absolute -ml-px h-3 w-0.5 bg-gink" style={{ left }} />
      )}
    </View>
  );
}

function ChanceText({ isCoup, children }: { isCoup: boolean; children: string | null }) {
  const accent = useAccent();
  // When isCoup is false the style is false too, which React Native ignores, so the variant's own
  // colour stays.
  return (
    <GTxt variant="vaMeta" className="shrink" style={isCoup && { color: accent }} numberOfLines={2}>
      {children}
    </GTxt>
  );
}
