import type { ReactNode } from "react";
import { View } from "react-native";
import { Txt } from "@/ui/kit/text";

interface SpecimenProps {
  title: string;
  /** Side by side instead of one below the other. */
  row?: boolean;
  children: ReactNode;
}

/** One component in its states. Styled in place, so that the app's style sheet knows nothing of it. */
export function Specimen({ title, row = false, children }: SpecimenProps) {
  return (
    <View style={{ gap: 12, paddingBottom: 20 }}>
      <Txt variant="label">{title}</Txt>
      <View
        style={row ? { flexDirection: "row", flexWrap: "wrap", alignItems: "center", gap: 10 } : { gap: 12 }}
      >
        {children}
      </View>
    </View>
  );
}
