import { View } from "react-native";
import { flaggeAusIoc } from "@/federation/glta/countries";
import { GTxt } from "@/ui/glass/glass-text";
import { BETWEEN } from "@/ui/view-kit/press-layer";
import { Touchable } from "@/ui/view-kit/touchable";

export interface NameLineProps {
  names: readonly string[];
  /** The Olympic country code of each name. */
  countries?: readonly (string | null)[] | null;
  onPlayer: ((name: string) => void) | null;
  /** For the names that did not win. */
  dimmed?: boolean;
}

const SEPARATOR = " / ";

/** The players of one side, each leading to their own page. */
export function NameLine({ names, countries, onPlayer, dimmed = false }: NameLineProps) {
  const ink = dimmed ? "text-gink/70" : "";
  return (
    <View className="min-w-0 flex-1 flex-row flex-wrap items-center" style={BETWEEN}>
      {names.map((name, i) => {
        const text = (
          <GTxt variant="vaRow" className={`shrink ${ink}`}>
            {name}
          </GTxt>
        );
        return (
          <View key={i} className="max-w-full flex-row items-center" style={BETWEEN}>
            <Country code={countries?.[i]} />
            {onPlayer ? (
              <Touchable
                className="min-h-9 shrink justify-center"
                accessibilityLabel={name}
                onPress={() => onPlayer(name)}
              >
                {text}
              </Touchable>
            ) : (
              text
            )}
            {i < names.length - 1 ? <GTxt variant="vaSub">{SEPARATOR}</GTxt> : null}
          </View>
        );
      })}
    </View>
  );
}

function Country({ code }: { code: string | null | undefined }) {
  const flag = flaggeAusIoc(code);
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
