/*
 * Draws one match as a panel: a press layer first, then the content above it. The layer carries
 * the spoken text of the whole card and opens the match, while a tournament, a person or the point
 * analysis with a page of its own takes its presses itself. The finished model is handed down to
 * the parts, which keep no state. The tournament line, the ratings and the footer vanish when they
 * have nothing to show, and both player rows come from one component that picks its side of the
 * model by name.
 */
import { type Href, useRouter } from "expo-router";
import type { ReactElement } from "react";
import { Text, View } from "react-native";
import { fmtItn, type ItnCalculation } from "@/federation/rating/itn";
import { fmtDate } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { scoreZeilenStil, TABULAR } from "@/ui/display";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { IconButton } from "@/ui/kit/icon-button";
import { nameReach } from "@/ui/primitives/name-reach";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { type Reach, Touchable } from "@/ui/primitives/touchable";
import { itnDeltaStil, satzstandStil } from "@/ui/result-display";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { Pill } from "@/ui/view-kit/pill";
import { cardMark, cardText } from "./card-label";
import { type CardPerson, type MatchCardModel, rechnungOhneDoppel } from "./card-model";

export interface MatchCardProps {
  karte: MatchCardModel;
  onLongPress?: () => void;
}

/** A match in a list. */
export function PartieKarte({ karte, onLongPress }: MatchCardProps) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const { ziel, oben, unten, fuss, warnung } = karte;
  // Both sides go into one call because the room around a name depends on its neighbours. The
  // distances 4 and 6 go with gap-1 between the names of a side and gap-1.5 between the sides, so
  // change them together with those classes.
  const [upper, lower] = nameReach(oben.namen, unten.namen, { within: 4, between: 6 });
  // Without ziel the layer gets no press handler, yet a long press still works if the list passed
  // one.
  return (
    <GlassPanel className="gap-1.5 px-4 py-3.5">
      <PressLayer
        label={cardText(karte, t, lang)}
        onPress={ziel ? () => router.push(ziel) : undefined}
        onLongPress={onLongPress}
      />
      <Kopf karte={karte} />
      <TournamentLine karte={karte} />
      <Ratings karte={karte} />
      <View className="mt-1 gap-1.5 border-gline-hair border-t pt-2.5" style={BETWEEN}>
        <Seite karte={karte} zeile="oben" reach={upper} />
        <Seite karte={karte} zeile="unten" reach={lower} />
      </View>
      {fuss || warnung ? <Footer text={fuss} warnung={warnung} /> : null}
    </GlassPanel>
  );
}

function Kopf({ karte: { datum, fun, aufzeichnungZiel } }: { karte: MatchCardModel }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const { tinte } = useGlas();
  // The date and the pill let a press through to the card; the analysis button stands outside that
  // wrapper because it has a press of its own. Its negative margins let it reach beyond the row
  // without making the row taller.
  return (
    <View className="flex-row items-center gap-2" style={BETWEEN}>
      <Through className="flex-1 flex-row items-center justify-between gap-2">
        <GTxt variant="caption" style={TABULAR}>
          {fmtDate(datum, lang)}
        </GTxt>
        {fun ? <Pill label={t("va.gemeinsam.fun")} /> : null}
      </Through>
      {aufzeichnungZiel ? (
        <View className="-my-2.5 -mr-2">
          <IconButton
            name="chart-box-outline"
            size={18}
            color={tinte(0.7)}
            accessibilityLabel={t("va.gemeinsam.aufzeichnung.ansehen")}
            onPress={() => router.push(aufzeichnungZiel)}
          />
        </View>
      ) : null}
    </View>
  );
}

function TournamentLine({ karte: { turnier, turnierZiel } }: { karte: MatchCardModel }) {
  const t = useT();
  // An empty title counts as none. Returning null rather than an empty text keeps the panel from
  // opening a gap for it.
  if (!turnier) return null;
  return (
    <CardLink ziel={turnierZiel} label={t("va.gemeinsam.zumTurnier", { name: turnier })}>
      <GTxt variant="bodyMedium" className="text-[14px] leading-[19px]" numberOfLines={2}>
        {turnier}
      </GTxt>
    </CardLink>
  );
}

interface CardLinkProps {
  ziel?: Href | null;
  label: string;
  /**
   * How far the touch area reaches beyond the content; 6 where the caller gives nothing. Names
   * pass a measured value, as they stand close together.
   */
  slop?: Reach;
  children: ReactElement;
}

/** Leads to a page of its own; without one a press reaches the card. */
function CardLink({ ziel, label, slop, children }: CardLinkProps) {
  const router = useRouter();
  if (!ziel) return <Through className="shrink">{children}</Through>;
  // self-start keeps the link as wide as its text, so a press on the rest of the row still reaches
  // the card.
  return (
    <Touchable
      className="max-w-full shrink self-start"
      slop={slop ?? 6}
      accessibilityRole="link"
      accessibilityLabel={label}
      onPress={() => router.push(ziel)}
    >
      {children}
    </Touchable>
  );
}

function Ratings({ karte }: { karte: MatchCardModel }) {
  const t = useT();
  const rechnung = rechnungOhneDoppel(karte.itn, karte.oben);
  const marke = cardMark(karte, t);
  // A mark alone is enough for the row, and ml-auto then holds it at the right edge even with no
  // calculation beside it.
  if (!rechnung && !marke) return null;
  return (
    <Through className="flex-row items-center gap-2">
      {rechnung ? <Calculation rechnung={rechnung} gestrichen={karte.gestrichen} /> : null}
      {marke ? (
        <GTxt variant="caption" className="ml-auto">
          {marke}
        </GTxt>
      ) : null}
    </Through>
  );
}

/**
 * The arrow tells better or worse, not the sign of the change. A lower ITN is the stronger one, so
 * an upward arrow can stand beside a negative number.
 */
const ARROWS = { besser: "menu-up", schlechter: "menu-down", gleich: "equal" } as const;

function Calculation({ rechnung, gestrichen }: { rechnung: ItnCalculation; gestrichen: boolean }) {
  const t = useT();
  const { tinte } = useGlas();
  const textInk = useTextInk();
  // The parts are optional. With the earlier value dropped, a fall of 0.05 to 5.15 reads "ITN
  // −0,050 = 5,150"; filtering before the join avoids a double space where that value is missing.
  const { vorher, delta, deltaWert, nachher, richtung } = rechnung;
  // One colour serves the ring, the icon and the change. It can be absent, hence the fallback ink
  // for ring and icon. A discarded result loses the colour in its text but keeps it in the ring.
  const farbe = itnDeltaStil(deltaWert, useSemantik());
  return (
    <>
      {richtung ? (
        <View
          className="size-[18px] items-center justify-center rounded-full border"
          style={{ borderColor: farbe?.color ?? tinte(0.7) }}
        >
          <Icon
            name={ARROWS[richtung]}
            size={richtung === "gleich" ? 10 : 16}
            color={farbe?.color ?? tinte(0.7)}
          />
        </View>
      ) : null}
      <GTxt
        variant="scoreSm"
        className="shrink text-[13px] leading-[18px]"
        style={satzstandStil(gestrichen, gestrichen ? [TABULAR, { color: textInk(0.55) }] : TABULAR)}
      >
        {[t("oetv.itn"), vorher].filter(Boolean).join(" ")}
        {delta ? <Text style={gestrichen ? undefined : farbe}> {delta}</Text> : null}
        {nachher ? ` = ${nachher}` : null}
      </GTxt>
    </>
  );
}

interface SideProps {
  karte: MatchCardModel;
  zeile: "oben" | "unten";
  /**
   * One entry for each name of this side, in the same order; the index joins the two lists.
   */
  reach: readonly Reach[];
}

function Seite({ karte, zeile, reach }: SideProps) {
  const textInk = useTextInk();
  // The word in zeile is compared with the winner here and serves as the key of the model's side
  // in the next line, so the two must keep the same vocabulary.
  const { fett, gedimmt } = scoreZeilenStil(zeile, karte.sieger);
  const { namen, saetze } = karte[zeile];
  // Font and ink go to the names and to the set counts alike, so that a row stands out or steps
  // back as a whole.
  const font = fett ? "font-manrope-bold" : "font-manrope";
  const style = { color: textInk(gedimmt ? 0.7 : 1) };
  // Set counts repeat, as in 6:4 6:4, so the position serves as the key instead of the text.
  return (
    <View className="flex-row items-center gap-2" style={BETWEEN}>
      <View className="min-w-0 flex-1 gap-1" style={BETWEEN}>
        {namen.map((person, i) => (
          <Person key={i} {...person} reach={reach[i]} font={font} style={style} />
        ))}
      </View>
      <Through className="flex-row gap-1.5">
        {saetze.map((games, i) => (
          <GTxt
            key={i}
            variant="scoreSm"
            className={`min-w-[22px] text-right ${font}`}
            style={[TABULAR, style]}
          >
            {games}
          </GTxt>
        ))}
      </Through>
    </View>
  );
}

/**
 * The fields of a card person are spread into these props; only the look and the touch area are
 * added by the row.
 */
interface PersonProps extends CardPerson {
  /**
   * Undefined where the list has no entry for the name; the link then falls back to its default.
   */
  reach: Reach | undefined;
  font: string;
  style: { color: string };
}

function Person({ name, itn, ich, ziel, delta, deltaWert, reach, font, style }: PersonProps) {
  const t = useT();
  const semantik = useSemantik();
  // The dot keeps its place for everybody and only its colour depends on ich, so the names line
  // up. The rating and the change are tested separately: either may stand without the other. The
  // text of the change comes from delta, its colour from deltaWert.
  return (
    <View className="flex-row items-center gap-1.5" style={BETWEEN}>
      <Through className={`size-[5px] rounded-full ${ich ? "bg-gink" : ""}`} />
      <View className="min-w-0 flex-1 flex-row flex-wrap items-center gap-x-1.5" style={BETWEEN}>
        <CardLink ziel={ziel} label={name} slop={reach}>
          <GTxt className={`text-[14px] leading-[20px] ${font}`} style={style} numberOfLines={1}>
            {name}
          </GTxt>
        </CardLink>
        {itn != null || delta ? (
          <Through className="flex-row gap-1.5">
            {itn == null ? null : (
              <GTxt variant="caption" style={TABULAR}>
                {[t("oetv.itn"), fmtItn(itn)].join(" ")}
              </GTxt>
            )}
            {delta ? (
              <GTxt variant="caption" style={[TABULAR, itnDeltaStil(deltaWert, semantik)]}>
                {delta}
              </GTxt>
            ) : null}
          </Through>
        ) : null}
      </View>
    </View>
  );
}

function Footer({ text, warnung }: { text?: string | null; warnung?: string | null }) {
  const { error } = useSemantik();
  // The first text stays even when only a warning exists. With a single child, justify-between
  // would move the warning to the left edge.
  return (
    <Through className="flex-row items-center justify-between gap-2">
      <GTxt variant="caption" className="shrink" numberOfLines={2}>
        {text}
      </GTxt>
      {warnung ? (
        <GTxt variant="caption" style={{ color: error }}>
          {warnung}
        </GTxt>
      ) : null}
    </Through>
  );
}
