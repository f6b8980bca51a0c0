import type { ReactNode } from "react";
import { TabsLine } from "@/ui/view-kit/switches";
import { ReiterInhalt } from "@/ui/view-kit/tab-contents";
import type { MatchFileTab } from "../types";
import { AkteAbschnitt } from "./frame";
import { useAkteReiter } from "./use-akte-texte";

export interface FileTabsProps {
  tab: MatchFileTab;
  onTab: (tab: MatchFileTab) => void;
  children: (tab: MatchFileTab) => ReactNode;
}

/** The tabs of a match file with the content of the one that is open. */
export function FileTabs({ tab, onTab, children }: FileTabsProps) {
  return (
    <>
      <TabsLine options={useAkteReiter()} value={tab} onChange={onTab} />
      <ReiterInhalt value={tab}>{(shown) => <AkteAbschnitt>{children(shown)}</AkteAbschnitt>}</ReiterInhalt>
    </>
  );
}
