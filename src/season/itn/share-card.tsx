/*
 * Draws the season as a card and offers two ways onward: sharing that card as a picture, or
 * opening a further screen for the same year. One ref connects the parts, as the outer component
 * creates it, the card attaches it to its frame, and the share action receives it. The card leads
 * with its strongest available text and ends in a footer chosen by what the season has reached.
 * Nothing is drawn for a season that istTeilbar turns down.
 */
import { useRouter } from "expo-router";
import { type RefObject, useRef } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useOneAction } from "@/loading/use-one-action";
import { ShareSurface } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { PictureFrame } from "@/ui/share-card/picture-frame";
import { sharePicture } from "@/ui/share-card/share-picture";
import { useTextInk } from "@/ui/theme/readable-colours";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { auftaktOffen } from "../report/grade-bar";
import { istTeilbar, teilkarte } from "../report/narrative";
import { MIN_PARTIEN } from "../report/report";
import type { SeasonReport } from "../report/types";
import { useGradeColour } from "./grade-panel";
import { inWordsOf, type SeasonModel, spanWords } from "./season-model";

/** The season as a picture, with the ways to send it. */
export function SharedSeason({ season }: { season: SeasonModel }) {
  const t = useT();
  const router = useRouter();
  // Empty until the card is mounted. The share action gets the ref itself and not its content, so
  // the view is looked up at the time of the press.
  const card = useRef<View>(null);
  // The name given to run comes back in busy, which is how the button knows that its own action is
  // under way.
  const { busy, run } = useOneAction();
  // Has to follow the hooks above, which must run even for a season that is not shown.
  if (!istTeilbar(season.vergleich.jetzt)) return null;
  return (
    <View className="gap-3 pt-3">
      <ShareCard season={season} card={card} />
      <PrimaryButtonVA
        icon="share-variant-outline"
        label={t("saison.teilen")}
        loading={busy === "share"}
        onPress={() => void run("share", () => sharePicture(card, t))}
      />
      <SecondaryButton
        className=""
        label={t("saisonKarten.titel")}
        onPress={() => router.push({ pathname: "/season/teilen", params: { jahr: String(season.jahr) } })}
      />
    </View>
  );
}

function ShareCard({ season, card }: { season: SeasonModel; card: RefObject<View | null> }) {
  const t = useT();
  const textInk = useTextInk();
  const { jahr, disziplin, erzaehlung, vergleich } = season;
  const { momente, bilanz } = teilkarte(erzaehlung, vergleich.jetzt);
  // The first moment becomes the headline and the others follow as smaller lines: three moments
  // give one headline and two lines. With no moment the record of wins and losses is the headline,
  // and the footer is told so through hasRecord to keep it from printing the record twice.
  const [first, ...others] = momente.map(({ text }) => text);
  return (
    <PictureFrame ref={card}>
      <ShareSurface tier="mid" radius={0} className="gap-4 p-5">
        <View className="flex-row items-center justify-between gap-3">
          <GTxt variant="label" className="shrink tracking-[0.06em]" numberOfLines={1}>
            {t("saison.teilkarteKopf", { jahr: String(jahr) })}
          </GTxt>
          <GTxt variant="label">{t("season.brand")}</GTxt>
        </View>
        <GTxt variant="display" className={first ? "text-[22px] leading-[28px]" : ""}>
          {first ?? t("saison.teilkarteBilanz", bilanz)}
        </GTxt>
        {others.map((text) => (
          <GTxt key={text} className="leading-[21px]" style={{ color: textInk(0.8) }}>
            {text}
          </GTxt>
        ))}
        <Footer report={vergleich.jetzt} hasRecord={!first} />
        <GTxt variant="caption">{t("saison.bezugIch", { disziplin: t(`disziplin.${disziplin}`) })}</GTxt>
      </ShareSurface>
    </PictureFrame>
  );
}

/**
 * Shared by both forms of the footer, so that line and spacing stay the same whichever is drawn.
 */
const FOOTER = "flex-row items-center justify-between gap-3 border-gline-hair border-t pt-3";

/** The grade, or else the way to it, or else the record where the card `hasRecord` not yet. */
function Footer({ report, hasRecord }: { report: SeasonReport; hasRecord: boolean }) {
  const t = useT();
  const { note, partien, siege, niederlagen, disziplin } = report;
  // Called before the grade is tested, and so also with null, because a hook may not stand behind
  // a condition.
  const colour = useGradeColour(note);
  if (note) {
    return (
      <View className={FOOTER}>
        <GTxt
          className="font-manrope-extrabold text-[24px] leading-[30px]"
          style={{ color: colour, fontVariant: ["tabular-nums"] }}
        >
          {note.kuerzel}
        </GTxt>
        <GTxt variant="caption" className="shrink text-right">
          {t("saison.teilkarteNote", { note: note.kuerzel, ...spanWords(note.spanne) })}
        </GTxt>
      </View>
    );
  }
  // Reached only without a grade. While the season is still open for one, the footer shows the
  // matches so far against MIN_PARTIEN, whatever the headline says.
  const isOpen = auftaktOffen(report);
  // No grade, none to come, and the record already in the headline: there is nothing left to add.
  // With a moment as headline the record appears here instead.
  if (!isOpen && hasRecord) return null;
  return (
    <View className={FOOTER}>
      <GTxt variant="caption">
        {isOpen
          ? t(inWordsOf(disziplin, "saison.auftaktBalken"), { partien, noetig: MIN_PARTIEN })
          : t("saison.teilkarteBilanz", { siege, niederlagen })}
      </GTxt>
    </View>
  );
}
