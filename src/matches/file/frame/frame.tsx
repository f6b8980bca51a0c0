import type { Href } from "expo-router";
import type { ReactNode } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { AktionenKnopf, type SheetActions } from "@/ui/view-kit/actions";
import type { BackHeaderProps } from "@/ui/view-kit/back-header";
import { DetailScreen, type DetailScreenProps } from "@/ui/view-kit/detail-screen";
import { Skelett, SkelettBalken, SkelettKarte } from "@/ui/view-kit/skeleton";

/** Where the way back from a match ends when nothing lies before it. */
export const FILE_FALLBACK = "/(tabs)/match-center";

export interface MatchFileFrameProps {
  untertitel?: string;
  onBack?: () => void;
  /** Where back leads when there is nothing to go back to. */
  fallback?: Href;
  /** What the share button offers. */
  aktionen?: SheetActions;
}

/** How a page about one match is framed, whatever loads it. */
export function useMatchFileFrame({
  untertitel,
  onBack,
  fallback = FILE_FALLBACK,
  aktionen,
}: MatchFileFrameProps): BackHeaderProps {
  const t = useT();
  return {
    title: t("va.matchakte.titel"),
    subtitle: untertitel,
    onBack,
    fallback,
    right: aktionen && (
      <AktionenKnopf art="teilen" titel={t("va.matchakte.teilen.titel")} eintraege={aktionen} />
    ),
  };
}

/** The frame of a page about one match. */
export function MatchakteRahmen({
  scroll,
  children,
  ...frame
}: MatchFileFrameProps & Pick<DetailScreenProps, "scroll" | "children">) {
  return (
    <DetailScreen keyboard scroll={scroll} {...useMatchFileFrame(frame)}>
      {children}
    </DetailScreen>
  );
}

/** What stands below each other on the page. */
export const AkteAbschnitt = ({ children }: { children: ReactNode }) => (
  <View className="gap-4">{children}</View>
);

/** `ohneKopf`: the head of the match stands there already. */
export function MatchakteSkelett({ ohneKopf = false }: { ohneKopf?: boolean }) {
  return (
    <Skelett className="gap-5">
      {ohneKopf ? null : <SkelettKarte hoehe={212} radius="panel" />}
      <View className="flex-row gap-5">
        <SkelettBalken breite={64} hoehe={14} />
        <SkelettBalken breite={56} hoehe={14} />
        <SkelettBalken breite={52} hoehe={14} />
      </View>
      <SkelettBalken breite="42%" hoehe={16} />
      {[0, 1, 2, 3].map((row) => (
        <View key={row} className="gap-2">
          <SkelettBalken breite="100%" hoehe={12} />
          <SkelettBalken breite="100%" hoehe={5} />
        </View>
      ))}
    </Skelett>
  );
}
