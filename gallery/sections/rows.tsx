/*
 * Lays out the basic building blocks of lists and statistics: rows, key figures, avatars, bars and
 * legend dots. Most of it is fixed input chosen to cover variants and edge cases. The one thing
 * that reacts is the first line of key figures, where a press moves the active mark. Colours come
 * from the theme, so the samples follow it.
 */
import { useState } from "react";
import { View } from "react-native";
import { Avatar } from "@/ui/kit/avatar";
import { Kpi } from "@/ui/kit/kpi";
import { LegendDot } from "@/ui/kit/legend-dot";
import { ListRow } from "@/ui/kit/list-row";
import { SegmentedBar } from "@/ui/kit/segmented-bar";
import { Card, Divider } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { useGlas } from "@/ui/theme/theme";
import { CLUB, MARLENE } from "../people";
import { Specimen } from "../specimen";

/**
 * The three figures fit together: 81 wins in 128 matches are 63.3 percent, shown as 63 %. The
 * label is key, caption and selection value at once, so it must be unique.
 */
const FIGURES = [
  { label: "Matches", value: "128" },
  { label: "Siege", value: "81" },
  { label: "Siegquote", value: "63 %" },
];

const RESULT = "6:4 6:3";

export function Rows() {
  // The series colours are shared by the bar and the legend below it, which keeps the two in step.
  const { series, kategorie } = useGlas();
  // Must start with a label from FIGURES, otherwise no figure would be active. The second line of
  // figures gets neither this value nor a handler and shows the plain look.
  const [figure, setFigure] = useState("Siege");
  const nothing = () => undefined;
  // Several inputs are edge cases. One avatar has a name that is just a space, another an image
  // path named as missing, where a fallback is needed. The bar gets values 3, 0 and 1, so its
  // coloured parts should stand at three to one; the zero part is plain red, so any width given to
  // it would stand out. A second bar has no parts at all.
  return (
    <>
      <Specimen title="ListRow">
        <Card>
          <ListRow
            leading={<Avatar name={MARLENE} />}
            title={MARLENE}
            titleLines={2}
            caption={`ITN 4,812 · ${CLUB}`}
            trailing={<Txt variant="scoreSm">{RESULT}</Txt>}
            chevron
            onPress={nothing}
          />
          <Divider />
          <ListRow strong title="Ohne Bild" chevron onPress={nothing} />
          <Divider />
          <ListRow title="Aufzeichnung löschen" destructive onPress={nothing} />
          <Divider />
          <ListRow title="Gesperrt" disabled onPress={nothing} />
        </Card>
      </Specimen>
      <Specimen title="Kpi">
        <View style={{ flexDirection: "row", justifyContent: "space-between" }}>
          {FIGURES.map(({ label, value }) => (
            <Kpi
              key={label}
              label={label}
              value={value}
              active={label === figure}
              onPress={() => setFigure(label)}
            />
          ))}
        </View>
        <View style={{ flexDirection: "row", justifyContent: "space-between" }}>
          {FIGURES.map((entry) => (
            <Kpi key={entry.label} {...entry} />
          ))}
        </View>
      </Specimen>
      <Specimen title="Avatar" row>
        <Avatar name="Anna Maria Huber" initialenAnzahl={2} size={56} />
        <Avatar name="Anna" serving size={56} />
        <Avatar name="Paul" ton={kategorie.kuehl[1]} />
        <Avatar name="Ida" uri="/missing.png" ton={kategorie.warm[2]} />
        <Avatar name="Ida" uri="/favicon.ico" />
        <Avatar name="Karl" dim />
        <Avatar name=" " size={28} />
      </Specimen>
      <Specimen title="SegmentedBar, LegendDot">
        <SegmentedBar
          parts={[
            { value: 3, color: series.a },
            { value: 0, color: "red" },
            { value: 1, color: series.b },
          ]}
        />
        <SegmentedBar parts={[]} />
        <View style={{ flexDirection: "row", gap: 16 }}>
          <LegendDot color={series.a} label="Gewonnen" />
          <LegendDot color={series.b} label="Verloren" form="umriss" />
        </View>
      </Specimen>
    </>
  );
}
