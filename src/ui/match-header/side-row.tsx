/*
 * Draws one side of a match as a row: a slot for the winner's dot, the players below one another,
 * then one cell per set. Weight and ink are worked out once from the winner and handed to names
 * and set texts, so both change together. Each player gets a name, a rating or its placeholder,
 * and a calculation line below if there is one. `Rating` and `Calculation` share out the ITN
 * between them: once the calculation has a value before, the rating steps aside.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { fmtItn, type ItnCalculation, rechnungText } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import type { AppWorld } from "@/session/types";
import { type ScoreRow, scoreZeilenStil, TABULAR } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { FitText } from "@/ui/primitives/fit-text";
import { PlainText } from "@/ui/primitives/plain-text";
import { SILENT } from "@/ui/primitives/spoken";
import { type Reach, Touchable } from "@/ui/primitives/touchable";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useSemantik } from "@/ui/theme/theme";
import { VA_RADIUS, VA_SIEGERPUNKT } from "@/ui/view-kit/constants";
import { SkelettBalken } from "@/ui/view-kit/skeleton";
import { FormPille } from "../form-view/form-pill";
import { itnDeltaStil, satzstandStil } from "../result-display";
import type { MatchHeaderPlayer } from "./types";

export interface SideRowProps {
  zeile: ScoreRow;
  spieler: readonly MatchHeaderPlayer[];
  /**
   * Goes with `spieler` by index. A name without an entry gets no extra touch room, because
   * `Touchable` then falls back to a slop of 0.
   */
  reach: readonly Reach[];
  saetze: readonly string[];
  welt: AppWorld;
  sieger: ScoreRow | null;
  /**
   * Strikes out only the calculation lines; names and set texts keep their look.
   */
  gestrichen: boolean;
  /** The ratings are on their way. */
  laedt?: boolean;
}

/** One side of a match: its players and its games set by set. */
export function SideRow({ zeile, spieler, reach, saetze, welt, sieger, gestrichen, laedt }: SideRowProps) {
  const textInk = useTextInk();
  const { fett, gedimmt, punkt } = scoreZeilenStil(zeile, sieger);
  const font = fett ? "font-manrope-bold" : "font-manrope-semibold";
  const farbe = textInk(gedimmt ? 0.62 : 1);
  return (
    <View className="flex-row items-center gap-2">
      {/* Its place stays when there is no dot, so that the names of both rows line up. */}
      <View style={{ width: VA_SIEGERPUNKT }}>{punkt ? <Dot farbe="bg-success" /> : null}</View>
      <View className="min-w-0 flex-1 gap-1.5">
        {spieler.map((person, i) => (
          <View key={i}>
            <View className="flex-row flex-wrap items-center gap-x-1.5 gap-y-2">
              {/* The dot stays beside a name that fills the line. */}
              <View className="max-w-full shrink flex-row items-center gap-1.5">
                <Name {...person} reach={reach[i]} font={font} farbe={farbe} />
                {person.du ? <Dot farbe="bg-gink" /> : null}
              </View>
              {laedt && welt === "itn" ? <RatingRoom /> : <Rating {...person} welt={welt} />}
              {welt === "itn" && person.form ? (
                <FormPille form={person.form} wertung={person.itn} selbst={person.du} />
              ) : null}
            </View>
            {person.rechnung ? <Calculation rechnung={person.rechnung} gestrichen={gestrichen} /> : null}
          </View>
        ))}
      </View>
      {saetze.map((satz, i) => (
        <GTxt
          key={i}
          variant="vaValue"
          className={`min-w-4 text-center text-[20px] leading-[26px] tracking-[-0.5px] ${font}`}
          style={{ color: farbe }}
        >
          {satz}
        </GTxt>
      ))}
    </View>
  );
}

function Dot({ farbe }: { farbe: string }) {
  const size = { width: VA_SIEGERPUNKT, height: VA_SIEGERPUNKT, borderRadius: VA_RADIUS.siegerPunkt };
  // A coloured dot has no text to read out, so screen readers pass over it.
  return <View className={farbe} style={size} {...SILENT} />;
}

type NameProps = MatchHeaderPlayer & { reach: Reach | undefined; font: string; farbe: string };

function Name({ name, ziel, reach, font, farbe }: NameProps) {
  const router = useRouter();
  const text = (
    <FitText variant="vaRow" className={`shrink ${font}`} style={{ color: farbe }}>
      {name}
    </FitText>
  );
  // A name without a page takes no touches, which is why `nameReach` may give its room to the
  // neighbours.
  if (!ziel) return text;
  return (
    <Touchable
      className="max-w-full shrink"
      slop={reach}
      accessibilityRole="link"
      accessibilityLabel={name}
      onPress={() => router.push(ziel)}
    >
      {text}
    </Touchable>
  );
}

function Rating({ welt, division, itn, rechnung }: MatchHeaderPlayer & { welt: AppWorld }) {
  const t = useT();
  // `Calculation` then begins with the label and the value before, so an ITN here would stand
  // there twice. With only a change known, the ITN stays here.
  const eigeneZeile = Boolean(rechnung?.vorher);
  // The type check lets an ITN of 0 through, while null and undefined give no text.
  const wertung = typeof itn === "number" && !eigeneZeile ? `${t("oetv.itn")} ${fmtItn(itn)}` : null;
  // The division counts only in the GLTA world; where it is missing or empty there, the ITN takes
  // its place.
  const text = (welt === "glta" && division) || wertung;
  if (!text) return null;
  return (
    <GTxt variant="vaMeta" style={TABULAR}>
      {text}
    </GTxt>
  );
}

/** As wide as an ITN and a form, so that they find their line free. */
const RatingRoom = () => (
  <>
    <SkelettBalken breite={54} />
    <SkelettBalken breite={84} />
  </>
);

/** The ITN before, its change and the ITN after, as far as known. */
function Calculation({ rechnung, gestrichen }: { rechnung: ItnCalculation; gestrichen: boolean }) {
  const t = useT();
  const semantik = useSemantik();
  const textInk = useTextInk();
  const { vorher, delta, deltaWert, nachher } = rechnung;
  // A struck calculation is paler throughout: the change below then gets no colour of its own
  // either.
  const style = gestrichen ? [TABULAR, { color: textInk(0.55) }] : TABULAR;
  // With everything known this reads like "ITN 5.2 -0.1 = 5.1". Each part after the label drops
  // out alone, and the equals sign goes with the value after.
  return (
    <GTxt
      variant="vaMeta"
      accessibilityLabel={rechnungText(rechnung, t("oetv.itn"))}
      style={satzstandStil(gestrichen, style)}
    >
      {[t("oetv.itn"), vorher].filter(Boolean).join(" ")}
      {delta ? (
        <PlainText style={gestrichen ? undefined : itnDeltaStil(deltaWert, semantik)}> {delta}</PlainText>
      ) : null}
      {nachher ? ` = ${nachher}` : null}
    </GTxt>
  );
}
