/*
 * Shows a short note behind an icon: the error tone changes the icon and colours both it and the
 * text, while the info tone leaves the text in the colour of its variant.
 */
import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { useGlas, useSemantik } from "@/ui/theme/theme";

export interface InfoNoteProps {
  text: string;
  tone?: "info" | "error";
}

export function InfoNote({ text, tone = "info" }: InfoNoteProps) {
  const glas = useGlas();
  const { error } = useSemantik();
  const fehler = tone === "error";
  return (
    <View className="flex-row gap-2">
      <Icon
        name={fehler ? "alert-circle-outline" : "information-outline"}
        size={16}
        color={fehler ? error : glas.tinte(0.6)}
      />
      <GTxt variant="vaSub" className="flex-1" style={fehler && { color: error }}>
        {text}
      </GTxt>
    </View>
  );
}
