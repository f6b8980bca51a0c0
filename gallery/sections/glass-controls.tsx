/*
 * Puts the glass controls on one page, in their normal, selected, quiet and disabled looks. The
 * segment, option, stepper and chip controls are controlled: the component holds their values in
 * state and passes the setters back, so a press is visible at once. The remaining controls get a
 * handler that does nothing, or none, because only their look and press feedback matter here. The
 * choices themselves are constants outside the component and keep their identity between renders.
 */
import { useState } from "react";
import { View } from "react-native";
import { GChip } from "@/ui/glass/g-chip";
import { GFigure } from "@/ui/glass/g-figure";
import { GIconBtn } from "@/ui/glass/g-icon-btn";
import { GOpt } from "@/ui/glass/g-opt";
import { GRow } from "@/ui/glass/g-row";
import { GSeg } from "@/ui/glass/g-seg";
import { GStepper } from "@/ui/glass/g-stepper";
import { GlassCTA } from "@/ui/glass/glass-cta";
import type { GlassIconName } from "@/ui/glass/glass-icon";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Specimen } from "../specimen";

/**
 * The outer level is a line of buttons, the inner pairs are icon and caption. The icon doubles as
 * the React key, so it must not occur twice within a line. The "point" entry is the one drawn
 * disabled.
 */
const OUTCOMES: [GlassIconName, string][][] = [
  [
    ["winner", "Winner"],
    ["forced", "Erzwungen"],
    ["unforced", "Unerzwungen"],
  ],
  [
    ["ace", "Ass"],
    ["fault", "Fehler"],
    ["dfault", "Doppelfehler"],
  ],
  [["point", "Punkt"]],
];
const MODES = [
  { value: "single", label: "Einzel" },
  { value: "double", label: "Doppel" },
];
/**
 * The values stay numbers, so games holds 6 and not "6"; just the label is turned into text.
 */
const GAMES = [4, 6, 8].map((value) => ({ value, label: String(value) }));

/**
 * Kept in one place because the sets text is used twice, as the visible row text and as the label
 * of the stepper.
 */
const SETTINGS = { games: "Spiele pro Satz", sets: "Sätze" };

export function GlassControls() {
  // The start value has to be one of the values in MODES, or no segment would match it.
  const [mode, setMode] = useState("single");
  const [games, setGames] = useState(6);
  // Starts in the middle of the stepper's range of 1 to 5, so both directions can be tried.
  const [sets, setSets] = useState(3);
  // Holds the label of the selected chip. One string for three chips means that selecting "GLTA"
  // deselects "ITN", and pressing the selected chip again changes nothing.
  const [chip, setChip] = useState("ITN");
  const nothing = () => undefined;
  return (
    <>
      <Specimen title="GlassCTA">
        <GlassCTA label="Match starten" onPress={nothing} />
        <GlassCTA label="Später" quiet onPress={nothing} />
        <GlassCTA label="Noch nicht möglich" disabled />
      </Specimen>
      <Specimen title="GSeg, GRow, GOpt, GStepper">
        <GSeg options={MODES} value={mode} onChange={setMode} />
        <GlassPanel className="px-4">
          <GRow divider={false}>
            <GTxt>{SETTINGS.games}</GTxt>
            <GOpt options={GAMES} value={games} onChange={setGames} />
          </GRow>
          <GRow>
            <GTxt>{SETTINGS.sets}</GTxt>
            <GStepper value={sets} min={1} max={5} onChange={setSets} label={SETTINGS.sets} />
          </GRow>
        </GlassPanel>
      </Specimen>
      <Specimen title="GIconBtn">
        {OUTCOMES.map((line, index) => (
          <View key={index} style={{ flexDirection: "row", gap: 8 }}>
            {line.map(([icon, caption]) => (
              <GIconBtn
                key={icon}
                icon={icon}
                caption={caption}
                onPress={nothing}
                disabled={icon === "point"}
              />
            ))}
          </View>
        ))}
      </Specimen>
      <Specimen title="GChip" row>
        {["ITN", "GLTA", "Freundschaft"].map((label) => (
          <GChip key={label} label={label} selected={label === chip} onPress={() => setChip(label)} />
        ))}
        <GChip label="Gesperrt" icon="lock-outline" selected={false} disabled onPress={nothing} />
      </Specimen>
      <Specimen title="GFigure">
        <View style={{ flexDirection: "row", gap: 16 }}>
          <GFigure value="4,812" label="ITN" hint="seit Mai" active onPress={nothing} />
          <GFigure value="+0,12" label="Trend" hint="12 Monate" onPress={nothing} />
          <GFigure value="63 %" label="Quote" />
        </View>
      </Specimen>
    </>
  );
}
