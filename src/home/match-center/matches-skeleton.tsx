import { View } from "react-native";
import { Skelett, SkelettBalken, SkelettKarte } from "@/ui/view-kit/skeleton";

export const RecordSkeleton = () => <SkelettKarte hoehe={124} radius="panel" />;

export interface MatchesSkeletonProps {
  mitBilanz?: boolean;
  karten?: number;
}

/** Stands in for the record, the first month and its match cards, each where it will be. */
export function MatchesSkelett({ mitBilanz = true, karten = 3 }: MatchesSkeletonProps) {
  return (
    <Skelett>
      {mitBilanz ? <RecordSkeleton /> : null}
      <View className="min-h-11 justify-center">
        <SkelettBalken breite={96} hoehe={16} />
      </View>
      {Array.from({ length: karten }, (_, i) => (
        <SkelettKarte key={i} hoehe={142} />
      ))}
    </Skelett>
  );
}
