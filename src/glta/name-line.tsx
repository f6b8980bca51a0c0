/*
 * Draws the names of one side in a wrapping row, with a flag or country code before a name where
 * one is known and a slash between partners. The match screen and the entries of an event both use
 * it. The handler decides whether names can be pressed, and children follow in the same row.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { flaggeAusIoc } from "@/federation/glta/countries";
import type { GltaPerson } from "@/federation/glta/person";
import { NBSP } from "@/i18n/formats";
import { GTxt } from "@/ui/glass/glass-text";
import { BETWEEN } from "@/ui/primitives/press-layer";
import { Touchable } from "@/ui/primitives/touchable";

export interface NameLineProps {
  /** With their Olympic country codes, where they are known. */
  people: readonly (GltaPerson & { country?: string | null })[];
  /**
   * With null the names are plain text, with no press target around them.
   */
  onPlayer: ((person: GltaPerson) => void) | null;
  /** For the names that did not win. */
  dimmed?: boolean;
  /** Follows the last name. */
  children?: ReactNode;
}

/** The players of one side, each leading to their own page. */
export function NameLine({ people, onPlayer, dimmed = false, children }: NameLineProps) {
  const ink = dimmed ? "text-gink/70" : "";
  const last = people.length - 1;
  return (
    <View className="min-w-0 flex-1 flex-row flex-wrap items-center gap-x-1" style={BETWEEN}>
      {people.map((person, i) => {
        // The slash belongs to the name before it, joined by a no-break space: for two partners
        // the texts are "Berg /" and "Holm", so a wrap between them does not start the new line
        // with a slash.
        const text = (
          <GTxt variant="vaRow" className={`shrink ${ink}`}>
            {i < last ? `${person.name}${NBSP}/` : person.name}
          </GTxt>
        );
        // The index is the key because guid can be null and two people may share a name.
        return (
          <View key={i} className="max-w-full flex-row items-center" style={BETWEEN}>
            <Country code={person.country} />
            {onPlayer ? (
              <Touchable
                className="min-h-9 shrink justify-center"
                accessibilityLabel={person.name}
                onPress={() => onPlayer(person)}
              >
                {text}
              </Touchable>
            ) : (
              text
            )}
          </View>
        );
      })}
      {children}
    </View>
  );
}

function Country({ code }: { code: string | null | undefined }) {
  const flag = flaggeAusIoc(code);
  // A code without a flag is shown as text, and no code takes up no space.
  if (!flag)
    return code ? (
      <GTxt variant="vaMeta" className="mr-1">
        {code}
      </GTxt>
    ) : null;
  return (
    <GTxt variant="vaRow" className="mr-1" role="img" accessibilityLabel={code ?? undefined}>
      {flag}
    </GTxt>
  );
}
