/*
 * Gives the sections of the analysis pages a common frame of title, optional basis line and
 * content, and a plain line of text for a section that has nothing to show.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { SectionRow } from "@/ui/view-kit/section-header";
import type { SectionId } from "../areas";
import type { DrillDownProps } from "../types";

export interface SectionProps extends Partial<Pick<DrillDownProps, "onLage">> {
  id: SectionId;
  titel: string;
  /** What the section was counted from. */
  basis?: string;
  children?: ReactNode;
}

/**
 * The reported y is relative to the direct parent, so an extra wrapper around a section changes
 * what onLage receives. Without onLage no layout handler is attached.
 */
export function Abschnitt({ id, titel, basis, onLage, children }: SectionProps) {
  return (
    <View className="gap-3" onLayout={onLage && (({ nativeEvent }) => onLage(id, nativeEvent.layout.y))}>
      <View>
        <SectionRow title={titel} />
        {basis ? (
          <GTxt variant="vaMeta" className="-mt-1.5">
            {basis}
          </GTxt>
        ) : null}
      </View>
      {children}
    </View>
  );
}

export function AbschnittLeer({ text }: { text: string }) {
  return <GTxt variant="vaSub">{text}</GTxt>;
}
