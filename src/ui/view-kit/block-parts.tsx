/*
 * Two replacements for a block without its content: a message with a link to try again, or one
 * skeleton card of a given height. The result of `onErneut` is dropped, so it has to deal with its
 * own failures.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { GTxt } from "../glass/glass-text";
import { Skelett, SkelettKarte } from "./skeleton";
import { TextLink } from "./text-link";

/** A block that could not be loaded, and the way to try again. */
export function BlockFehler({ text, onErneut }: { text: string; onErneut: () => unknown }) {
  const t = useT();
  return (
    <View accessibilityLiveRegion="polite">
      <GTxt variant="vaSub">{text}</GTxt>
      <TextLink label={t("va.gemeinsam.erneut")} onPress={() => void onErneut()} />
    </View>
  );
}

export function KartenSkelett({ hoehe = 72 }: { hoehe?: number }) {
  return (
    <Skelett>
      <SkelettKarte hoehe={hoehe} />
    </Skelett>
  );
}
