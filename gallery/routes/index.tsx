/*
 * Shows one section of the gallery under rows of chips that choose section, theme, language and
 * skin. The address holds the state: a chip only changes a parameter, and the page then draws
 * itself from the new parameters.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useEffect } from "react";
import { View } from "react-native";
import { useI18n } from "@/i18n/provider";
import { Screen } from "@/ui/kit/screen";
import { SelectChip } from "@/ui/kit/select-chip";
import { istModus } from "@/ui/theme/mode";
import { useThema } from "@/ui/theme/theme";
import { sections } from "../sections";

const NAMES = Object.keys(sections);

/** Every choice stands in the address: /?section=buttons&theme=light&lang=en&skin=classic */
export default function Gallery() {
  const {
    section = "choosing",
    theme = "dark",
    lang = "de",
    skin = "glass",
  } = useLocalSearchParams<Record<string, string>>();
  const { setModus } = useThema();
  const { setLang } = useI18n();
  const router = useRouter();
  // An unknown name finds nothing here; the chips still appear, but no section below them.
  const Section = sections[section];

  // Theme and language live in the providers and must be carried over. A theme that istModus
  // refuses leaves the mode as it is, while a language other than "en" becomes German.
  useEffect(() => {
    if (istModus(theme)) setModus(theme);
    setLang(lang === "en" ? "en" : "de");
  }, [theme, lang]);

  // The name is the parameter to set; the others keep their values.
  const choice = (name: string, value: string, current: string) => (
    <SelectChip
      key={value}
      label={value}
      selected={value === current}
      onPress={() => router.setParams({ [name]: value })}
    />
  );

  return (
    <Screen glass={skin === "glass"} scroll={!section.endsWith("long-list")} padded>
      <View testID="sections" style={{ flexDirection: "row", flexWrap: "wrap", gap: 8 }}>
        {NAMES.map((name) => choice("section", name, section))}
      </View>
      <View style={{ flexDirection: "row", flexWrap: "wrap", gap: 8 }}>
        {["dark", "light", "system"].map((value) => choice("theme", value, theme))}
        {["de", "en"].map((value) => choice("lang", value, lang))}
        {["glass", "classic"].map((value) => choice("skin", value, skin))}
      </View>
      {Section && <Section />}
    </Screen>
  );
}
