/*
 * Draws a panel with one row for each rule finding, or nothing when there are none. The three-way
 * `bestanden` of a finding decides the row's mark, its colour and the verdict that is spoken after
 * the translated text.
 */
import { useT } from "@/i18n/provider";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Spoken } from "@/ui/primitives/spoken";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { Panel } from "@/ui/view-kit/panel";
import type { LineupRuleFinding } from "./lineup-rules";

/** What the federation's rules say about a lineup. Shows nothing without findings. */
export function RuleList({ befunde }: { befunde: readonly LineupRuleFinding[] }) {
  // Has to stay above the early return, because React needs the same hooks in the same order at
  // every render.
  const t = useT();
  if (befunde.length === 0) return null;
  return (
    <Panel className="gap-2">
      <GTxt variant="vaRow" accessibilityRole="header">
        {t("mm.aufgebot.regel.titel")}
      </GTxt>
      {befunde.map((finding, i) => (
        <Rule key={i} finding={finding} />
      ))}
    </Panel>
  );
}

function Rule({ finding: { bestanden, text } }: { finding: LineupRuleFinding }) {
  const t = useT();
  const { ink, tinte } = useGlas();
  const { error } = useSemantik();
  const words = t(text.schluessel, text.werte);
  // Null gets a dash and no verdict. A plain truth test would show it as broken.
  const mark = bestanden === null ? "–" : bestanden ? "✓" : "✕";
  const verdict = bestanden === null ? null : t(`mm.aufgebot.regel.${bestanden ? "ok" : "pruefen"}`);
  // `false` when nothing is broken, which React Native skips in a style list; otherwise its colour
  // wins because it stands last.
  const broken = bestanden === false && { color: error };
  return (
    <Spoken label={vorlese(words, verdict)} className="flex-row gap-2">
      <GTxt
        variant="vaSub"
        className="w-4 text-center"
        style={[{ color: bestanden ? ink : tinte(0.6) }, broken]}
      >
        {mark}
      </GTxt>
      <GTxt variant="vaSub" className="flex-1" style={broken}>
        {words}
      </GTxt>
    </Spoken>
  );
}
