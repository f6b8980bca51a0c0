/*
 * Prints a plain table that leads from a purpose to the component for it. It draws none of the
 * components it names.
 */
import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { Specimen } from "../specimen";

/**
 * The component names are mere text, so renaming a component does not change them here or raise an
 * error. Each purpose also serves as the key of its row and must therefore be unique. The "as
 * const" makes each entry a fixed pair.
 */
const CHOICES = [
  ["The next step of a screen", "PrimaryButtonVA, in a FormFooter"],
  ["Whatever else can be done", "SecondaryButton, two in a row"],
  ["A way to more of the same", "TextLink; in a ListCard an ActionRow"],
  ["A button without words", "IconButton; AktionenKnopf opens several actions"],
  ["One of two to four, over the full width", "SegmentsVA; for the parts of a page TabsLine"],
  ["One of two or three, beside a heading", "KleinerUmschalter"],
  ["One of many", "FilterSelect over a list, SelectField in a form"],
  ["Any of several", "SelectChip"],
  ["On or off", "Toggle; for a number GStepper"],
  ["A state that cannot be pressed", "Pill"],
] as const;

/** Which of the buttons, chips and switches a new screen takes. The others belong to screens that have them. */
export function Choosing() {
  return (
    <Specimen title="What to take">
      {CHOICES.map(([purpose, component]) => (
        <View key={purpose}>
          <GTxt variant="vaSub">{purpose}</GTxt>
          <GTxt variant="vaRow">{component}</GTxt>
        </View>
      ))}
    </Specimen>
  );
}
