/*
 * Shows the form controls with state of their own, so that they can be tried out and not just
 * looked at. Each control gets its value from the state in Fields and reports changes back to it;
 * a few specimens are fixed instead, to show an error, an icon or a disabled control.
 */
import { useState } from "react";
import { Chip, type ChipTone } from "@/ui/kit/chip";
import { FormField } from "@/ui/kit/form-field";
import { Input } from "@/ui/kit/input";
import { Segment } from "@/ui/kit/segment";
import { SelectChip } from "@/ui/kit/select-chip";
import { Stepper } from "@/ui/kit/stepper";
import { Toggle } from "@/ui/kit/toggle";
import { Specimen } from "../specimen";

/**
 * Each tone is also the label of its chip, so a new tone added here shows up under its own name.
 */
const TONES: ChipTone[] = ["neutral", "gold", "error", "success", "rival", "bare"];
const PERIODS = [
  { value: "all", label: "Gesamt" },
  { value: "season", label: "Saison" },
  { value: "year", label: "12 Monate" },
];
/**
 * Without "as const" the values would widen to plain strings, and setView, which takes only "list"
 * or "grid", would no longer fit as the handler. The period above is kept as a string and does not
 * need it.
 */
const VIEWS = [
  { value: "list", label: "Liste", icon: "text-box-outline" },
  { value: "grid", label: "Kacheln", icon: "chart-box-outline" },
] as const;

export function Fields() {
  const [name, setName] = useState("");
  const [period, setPeriod] = useState("all");
  const [view, setView] = useState<"list" | "grid">("list");
  const [count, setCount] = useState(3);
  // Drives two switches that stand opposite each other. The second shows the reverse and turns it
  // round again when storing: switching it on stores false, and the first goes off.
  const [on, setOn] = useState(true);
  // Holds the label itself, so choosing one surface releases the one before. Halle is not part of
  // this choice.
  const [chosen, setChosen] = useState("Sand");
  return (
    <>
      <Specimen title="Input">
        <FormField label="Name" hint="So sehen dich andere.">
          <Input value={name} onChangeText={setName} placeholder="Vor- und Nachname" />
        </FormField>
        <FormField label="Lizenznummer" error="Diese Nummer gibt es nicht.">
          <Input error tabular icon="account-search-outline" defaultValue="123 456" />
        </FormField>
        <Input icon="magnify" placeholder="Spieler suchen" />
      </Specimen>
      <Specimen title="Segment">
        <Segment options={PERIODS} value={period} onChange={setPeriod} />
        <Segment options={VIEWS} value={view} onChange={setView} compact />
      </Specimen>
      <Specimen title="Toggle" row>
        <Toggle value={on} onChange={setOn} accessibilityLabel="Live" />
        <Toggle value={!on} onChange={(next) => setOn(!next)} accessibilityLabel="Private" />
        <Toggle value disabled onChange={setOn} accessibilityLabel="Locked" />
      </Specimen>
      <Specimen title="Stepper">
        <Stepper value={count} min={0} max={5} onChange={setCount} />
      </Specimen>
      <Specimen title="SelectChip" row>
        {["Sand", "Hartplatz", "Rasen", "Teppich"].map((label) => (
          <SelectChip
            key={label}
            label={label}
            selected={label === chosen}
            onPress={() => setChosen(label)}
          />
        ))}
        <SelectChip label="Halle" icon="home-outline" selected={false} disabled onPress={() => undefined} />
      </Specimen>
      <Specimen title="Chip" row>
        {TONES.map((tone) => (
          <Chip key={tone} tone={tone} label={tone} icon="circle-small" />
        ))}
      </Specimen>
    </>
  );
}
