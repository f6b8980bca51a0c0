import { createContext, type ReactNode, use } from "react";

const SkinContext = createContext(false);

/** Everything inside is drawn in the glass skin, whatever lies between. */
export function GlassSkin({ children }: { children: ReactNode }) {
  return <SkinContext value={true}>{children}</SkinContext>;
}

export const useGlassSkin = (): boolean => use(SkinContext);
