/*
 * Provides the paper that the season's pictures are drawn on, and the text parts that belong on
 * it. `SeasonCard` derives one ink from the chosen background and hands it down by context, so the
 * contents follow the background without being told. The text parts read that ink through
 * `useCardInk` and differ in whether they shrink to fit. Text size is fixed inside the card, since
 * its height follows from its width and cannot grow with the text.
 */
import { createContext, type ReactNode, type Ref, use } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import type { Disziplin } from "@/federation/discipline";
import { useT } from "@/i18n/provider";
import { Wordmark } from "@/ui/kit/wordmark";
import { FitText } from "@/ui/primitives/fit-text";
import { FixedTextSize, PlainText, type PlainTextProps } from "@/ui/primitives/plain-text";
import { HintergrundFlaeche } from "@/ui/share-card/background-surface";
import { type ShareBackground, shareInk } from "@/ui/share-card/backgrounds";
import { PictureFrame } from "@/ui/share-card/picture-frame";
import { mitDeckkraft } from "@/ui/theme/translucent";

/**
 * White applies only to parts rendered outside a card.
 */
const CardInk = createContext("#FFFFFF");

/** The colour of all that is drawn on a card, at an opacity. */
export function useCardInk(): (opacity?: number) => string {
  // Returns a function rather than a colour, so a component calls the hook once and can ask for
  // several opacities.
  const ink = use(CardInk);
  return (opacity = 1) => mitDeckkraft(ink, opacity);
}

/**
 * The desk subtracts this twice to get the width of the contents, and the record card adds it back
 * to find the height.
 */
export const CARD_PADDING = 22;
/** Height to width. */
export const CARD_RATIO = 5 / 4;

export interface SeasonCardProps {
  /** What becomes the picture. */
  ref: Ref<View>;
  jahr: number;
  disziplin: Disziplin;
  background: ShareBackground;
  /**
   * The outer width, padding included; 380 makes a card 475 high.
   */
  width: number;
  children: ReactNode;
}

/** A season card's paper with its head and its foot. */
export function SeasonCard({ ref, jahr, disziplin, background, width, children }: SeasonCardProps) {
  const t = useT();
  // The head uses this value directly, because `SeasonCard` itself stands outside the provider it
  // renders and `useCardInk` would not see it here.
  const ink = shareInk(background.tinte);
  const discipline = t(`disziplin.${disziplin}`);
  return (
    <PictureFrame
      ref={ref}
      frame="rounded-[28px]"
      testID="season-card"
      style={{ width, height: width * CARD_RATIO, padding: CARD_PADDING, backgroundColor: background.grund }}
    >
      <HintergrundFlaeche h={background} />
      <CardInk value={ink}>
        <FixedTextSize value={true}>
          <View className="flex-row items-center gap-3">
            <FitText
              className="min-w-0 flex-1 font-manrope-bold text-[11px] uppercase tracking-[1.4px]"
              style={{ color: mitDeckkraft(ink, 0.7) }}
            >
              {dotted(t("saisonKarten.kopf", { jahr }), discipline)}
            </FitText>
            <Wordmark size={12} color={ink} />
          </View>
          <View className="flex-1 justify-center">{children}</View>
          <CardText opacity={0.6} className="font-manrope-medium text-[10.5px] leading-[14px]">
            {t("saison.bezugIch", { disziplin: discipline })}
          </CardText>
        </FixedTextSize>
      </CardInk>
    </PictureFrame>
  );
}

export interface CardTextProps extends PlainTextProps {
  opacity?: number;
}

/**
 * The caller's style comes last and so can replace the colour. Without an opacity the ink is used
 * in full.
 */
export function CardText({ opacity, style, ...rest }: CardTextProps) {
  return <PlainText {...rest} style={[{ color: useCardInk()(opacity) }, style]} />;
}

/** Figures in one line, smaller where they would not fit. */
export function CardFigure({ opacity, style, ...rest }: CardTextProps) {
  const color = useCardInk()(opacity);
  // Digits of equal width keep figures aligned. `min` stands before the caller's props, so a
  // caller may set another limit.
  return <FitText min={0.5} {...rest} style={[{ color, fontVariant: ["tabular-nums"] }, style]} />;
}

export function CardCaption({ children }: { children: string }) {
  return (
    <FitText
      className="font-manrope-semibold text-[10.5px] uppercase tracking-[1px]"
      style={{ color: useCardInk()(0.65) }}
    >
      {children}
    </FitText>
  );
}
