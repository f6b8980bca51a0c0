/*
 * Shows a team's chance of winning a meeting as a bar, with the likeliest final score below it, up
 * to two further scores with their probabilities, and a note that depends on whether the chance is
 * estimated.
 */
import { fmtProzent, NBSP } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { StatInline } from "@/ui/view-kit/figures";
import { InfoNote } from "@/ui/view-kit/info-note";
import { Panel } from "@/ui/view-kit/panel";
import { SiegchanceBalken } from "@/ui/view-kit/win-chance-bar";
import type { Score } from "../league/rows";
import type { MeetingChance } from "../league/strength/meeting-chance";

const FURTHER = 2;

const scoreText = ({ eigene, fremde }: Score) => `${eigene}:${fremde}`;

/** How likely the team wins the meeting, and how it will probably end. */
export function ChancePanel({ chance }: { chance: MeetingChance }) {
  const { t, lang } = useI18n();
  // A p of 0.184 is rounded to 18 before it is formatted. NBSP holds score, dot and percentage
  // together, so that a line does not break between them.
  const further = chance.weitere
    .slice(0, FURTHER)
    .map((score) => [scoreText(score), "·", fmtProzent(Math.round(score.p * 100), lang)].join(NBSP));
  return (
    <Panel className="gap-3">
      <SiegchanceBalken label={t("mm.chance.label")} p={chance.chance} />
      <StatInline
        items={[{ value: scoreText(chance.wahrscheinlichsterAusgang), label: t("mm.chance.ausgang") }]}
      />
      {further.length > 0 ? (
        <GTxt variant="vaSub">{[t("mm.chance.danach"), ...further].join("   ")}</GTxt>
      ) : null}
      <InfoNote text={t(chance.geschaetzt ? "mm.chance.quelleListe" : "mm.chance.quelle")} />
    </Panel>
  );
}
