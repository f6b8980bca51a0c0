import { useGlas } from "@/ui/theme/theme";
import { mitDeckkraft } from "@/ui/theme/translucent";

// A browser draws gradients by itself, and so need not fetch a drawing library before its first text.

const GLOWS = [
  { name: "indigo", shape: "80% 46% at 15% -12%" },
  { name: "teal", shape: "58% 34% at 95% 25%" },
  { name: "rose", shape: "80% 48% at 50% 105%" },
] as const;

/** The aurora behind a glass screen. */
export function GlassGround() {
  const { ground, aurora, auroraOpacity } = useGlas();
  const glows = GLOWS.map(({ name, shape }) => {
    const [centre, edge] = [auroraOpacity[name], 0].map((opacity) => mitDeckkraft(aurora[name], opacity));
    return `radial-gradient(${shape}, ${centre}, ${edge})`;
  });
  // The first one lies on top.
  const background = `${glows.reverse().join(", ")}, ${ground}`;
  return <div style={{ position: "absolute", inset: 0, pointerEvents: "none", background }} />;
}
