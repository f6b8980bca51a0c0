/*
 * Shows the charts, rings, tiles and bars with made-up figures. The figures are computed once,
 * when the module loads, from fixed formulas and without chance, so the pictures stay the same
 * from one visit to the next. Only the chosen point of the line charts changes while the section
 * is open.
 */
import { useState } from "react";
import { View } from "react-native";
import { useI18n } from "@/i18n/provider";
import { KategorieBalken, MonatsBalken, MonatsBilanzBalken } from "@/ui/charts/bars";
import { GltaRankingKachel } from "@/ui/charts/glta-ranking-tile";
import { LineChart } from "@/ui/charts/line-chart";
import { ZahlKachel } from "@/ui/charts/number-tile";
import { RadarChart } from "@/ui/charts/radar-chart";
import { HeroRing, MiniRing } from "@/ui/charts/rings";
import { ScaleBar } from "@/ui/charts/scale-bar";
import { ZonenChart } from "@/ui/charts/zone-chart";
import { GTxt } from "@/ui/glass/glass-text";
import { Card } from "@/ui/kit/surfaces";
import { Panel } from "@/ui/view-kit/panel";
import { BilanzVerlaufKarte } from "@/ui/view-kit/trend-card";
import { Specimen } from "../specimen";

/**
 * For tiles that should look pressable here but have nowhere to lead.
 */
const nothing = () => undefined;
/**
 * A sine curve with a slow rise on top. The values stay between middle - swing and middle + 2 *
 * swing: wave(9, 55, 14) starts at 55, goes on to about 70, and can leave neither 41 nor 83.
 */
const wave = (count: number, middle: number, swing: number) =>
  Array.from({ length: count }, (_, i) => ({
    value: middle + swing * Math.sin(i * 1.3) + (swing * i) / count,
  }));

const PERCENT = wave(9, 55, 14);
/**
 * Empties the fifth of the nine points but keeps its place, so the points after the gap do not
 * move up.
 */
const GAPS = PERCENT.map((point, i) => (i === 4 ? { value: null } : point));
/**
 * With a swing of 0.08 all values lie within 0.24 of each other, which is less than the minSpanne
 * of 0.25 that the chart below is given.
 */
const RATING = wave(60, 5.2, 0.08);
const MONTHS = ["Jän", "Feb", "Mär", "Apr", "Mai", "Jun", "Jul", "Aug", "Sep", "Okt", "Nov", "Dez"];
/**
 * The remainders give up to 6 wins and 4 losses and cover the special months too: Jän has neither,
 * Jun has 4 wins and no loss, Aug has a loss and no win.
 */
const RECORD = MONTHS.map((label, i) => ({ label, siege: (i * 5) % 7, niederlagen: (i * 3) % 5 }));
/**
 * Three entries a year, in months 1, 5 and 9, so the zero written before the month is right each
 * time. Index 4 gives 2015-05-01, and the 30 entries reach from 2014 to 2023. The 0.04 taken off
 * at each step outweighs the rise in wave, so the values fall over the years.
 */
const CAREER = wave(30, 6, 0.5).map(({ value }, i) => ({
  datum: `${2014 + Math.floor(i / 3)}-0${1 + (i % 3) * 4}-01`,
  itn: value - i * 0.04,
}));

/**
 * Breakbälle with 100 and Wenig Fehler with 0 try out both ends of the axis.
 */
const STYLE = [
  { label: "1. Aufschlag", a: 62, b: 48 },
  { label: "Aufschlagpkt.", a: 71, b: 55 },
  { label: "Return", a: 38, b: 60 },
  { label: "Breakbälle", a: 100, b: 30 },
  { label: "Winner", a: 20, b: 45 },
  { label: "Wenig Fehler", a: 0, b: 52 },
];
/**
 * Falls in steps of 13: 80, 67, 54, 41, 28. The b is only a filler, as this chart is drawn with
 * showB off; wert carries the same number as text.
 */
const SEASON = ["Siegqualität", "Kaliber", "Einsatz", "Ausbeute", "Fortschritt"].map((label, i) => ({
  label,
  a: 80 - 13 * i,
  b: 0,
  wert: String(80 - 13 * i),
}));

export function Charts() {
  const { lang } = useI18n();
  // Shared by two line charts of different length. Scrubbing through the 60 points of the first
  // can hand the second an index that its nine points do not have. Null means that no point is
  // chosen.
  const [index, setIndex] = useState<number | null>(3);
  // The lowest itn is the best one. On a tie the earlier entry stays, because only a smaller value
  // replaces it.
  const best = CAREER.reduce((a, b) => (b.itn < a.itn ? b : a));
  // Several specimens get values at or past the edge on purpose of comparison: rings with -1 and 4
  // beside one with 0.3, a bar with 44 of 20, a scale up to 20 with 99 and with null, and line
  // charts with a single point and with none.
  return (
    <>
      <Specimen title="BilanzVerlaufKarte">
        <BilanzVerlaufKarte
          zeitraum="2025"
          wert="81–47"
          beschriftung={["63 % gewonnen", "128 Matches", "nicht zu sehen"]}
          verlauf={{
            titel: "Siegquote je Monat",
            pill: { label: "+4 %", tone: "positive" },
            punkte: GAPS,
            linie: { endLabel: "66 %" },
            monate: MONTHS,
          }}
        />
        <BilanzVerlaufKarte wert="1–0" verlauf={{ titel: "Siegquote je Monat", punkte: [{ value: 1 }] }} />
      </Specimen>
      <Specimen title="LineChart">
        <Panel>
          <GTxt testID="chosen" variant="vaSub">
            {index}
          </GTxt>
          <LineChart
            points={RATING}
            decimals={2}
            unit=""
            minSpanne={0.25}
            gewaehlt={index}
            onScrub={setIndex}
          />
        </Panel>
        <Panel>
          <LineChart
            points={GAPS}
            pointsB={wave(9, 40, 6)}
            gewaehlt={index}
            onPressPoint={setIndex}
            notation="sprache"
          />
        </Panel>
        <Panel>
          <LineChart points={[{ value: 50 }]} height={90} />
          <LineChart points={[]} height={90} />
        </Panel>
      </Specimen>
      <Specimen title="HeroRing, MiniRing">
        <HeroRing
          label="Siegquote"
          anteil={0.63}
          wert="63 %"
          sub="128 Matches"
          fussLinks={{ wert: "81", label: "Siege" }}
          fussRechts={{ wert: "47", label: "Niederlagen" }}
          onPress={nothing}
        />
        <View style={{ flexDirection: "row", gap: 12 }}>
          <MiniRing anteil={-1} />
          <MiniRing anteil={0.3} />
          <MiniRing anteil={4} />
        </View>
      </Specimen>
      <Specimen title="ZahlKachel">
        <View style={{ flexDirection: "row", gap: 12 }}>
          <ZahlKachel
            label="Gewonnene Matches"
            wert="81"
            sub="von 128"
            onPress={nothing}
            viz={<MiniRing anteil={0.63} />}
          />
          <ZahlKachel label="Punkte" wert="1.234.567" sub="GLTA-Punkte im Jahr" />
        </View>
      </Specimen>
      <Specimen title="Bars">
        <Panel>
          <MonatsBilanzBalken monate={RECORD} />
        </Panel>
        <Panel>
          <MonatsBalken monate={RECORD.slice(0, 4)} />
        </Panel>
        <Panel>
          <KategorieBalken
            zeilen={[
              { name: "Viertelfinale", sub: "12 Turniere", wert: 12, max: 20 },
              { name: "Finale", sub: "2024", wert: 0, max: 20 },
              { name: "Titel", wert: 44, max: 20 },
            ]}
          />
        </Panel>
      </Specimen>
      <Specimen title="ScaleBar">
        <Panel className="gap-5">
          <ScaleBar
            value={4.8}
            min={1}
            max={10.3}
            lowerBetter
            minLabel="1,0 stark"
            maxLabel="10,3 Anfänger"
          />
          <ScaleBar
            value={13}
            min={0}
            max={20}
            minLabel="F-"
            maxLabel="S+"
            band={{ von: 11, bis: 15 }}
            gesperrt={{ von: 2, bis: 17 }}
            caption="Spanne C bis B+"
          />
          <ScaleBar value={99} min={0} max={20} />
          <ScaleBar value={null} min={0} max={20} />
        </Panel>
      </Specimen>
      <Specimen title="RadarChart">
        <Panel>
          <RadarChart axes={STYLE} />
        </Panel>
        <Panel>
          <RadarChart axes={SEASON} showB={false} />
        </Panel>
      </Specimen>
      <Specimen title="ZonenChart, GltaRankingKachel">
        <Panel>
          <ZonenChart verlauf={{ punkte: CAREER, best }} lang={lang} />
        </Panel>
        <Card style={{ gap: 24 }}>
          <GltaRankingKachel row={{ category_label: "Men's Singles", level: "B", points: 1000, rank: 12 }} />
          <GltaRankingKachel
            row={{ category_label: "Mixed Doubles", level: "open", points: 50000, rank: 3 }}
          />
          <GltaRankingKachel row={{ category_label: "Doubles", level: null, points: 480, rank: null }} />
        </Card>
      </Specimen>
    </>
  );
}
