/*
 * Prints one sample line per text style, for the kit and for the glass text component. Both
 * modules export a type called TextVariant, so one is renamed on import.
 */
import { type TextVariant as GlassVariant, GTxt } from "@/ui/glass/glass-text";
import { type TextVariant, Txt } from "@/ui/kit/text";
import { Wordmark } from "@/ui/kit/wordmark";
import { Specimen } from "../specimen";

/**
 * The type rejects an unknown name but does not report a missing one, so a new variant has to be
 * added by hand.
 */
const KIT: TextVariant[] = [
  "display",
  "headline",
  "title",
  "body",
  "bodyStrong",
  "bodySmall",
  "label",
  "caption",
  "score",
  "scoreSm",
  "stat",
];

const GLASS: GlassVariant[] = [
  "vaTitle",
  "vaHero",
  "vaValue",
  "vaSection",
  "vaRow",
  "vaSub",
  "vaMeta",
  "vaKicker",
  "display",
  "headline",
  "score",
  "stat",
  "caption",
];

/**
 * Starts with the variant's own name, so each line labels itself, and adds digits and colons as
 * scores use them.
 */
const sample = (name: string) => `${name} 6:4 7:6`;

export function Texts() {
  return (
    <>
      <Specimen title="Wordmark">
        <Wordmark />
        <Wordmark size={40} />
      </Specimen>
      <Specimen title="Txt">
        {KIT.map((variant) => (
          <Txt key={variant} variant={variant}>
            {sample(variant)}
          </Txt>
        ))}
        <Txt variant="title" className="text-success">
          {sample("green")}
        </Txt>
      </Specimen>
      <Specimen title="GTxt">
        {GLASS.map((variant) => (
          <GTxt key={variant} variant={variant}>
            {sample(variant)}
          </GTxt>
        ))}
      </Specimen>
    </>
  );
}
