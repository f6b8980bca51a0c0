/*
 * Collects the view kit's score, statistic and comparison displays along with their loading
 * placeholders. There is no state: every value is a constant, and the handlers do nothing. The
 * samples lean towards the ends of the range, such as zero against zero, chances close to 0 and 1,
 * and scores with tie-breaks or no play at all.
 */
import { ScoreTile } from "@/ui/score/score-tile";
import { DuellePanel } from "@/ui/view-kit/duels";
import { BigNumber, MetricCompare, StatInline } from "@/ui/view-kit/figures";
import { ListCard } from "@/ui/view-kit/list-card";
import { HeroPanel, Panel } from "@/ui/view-kit/panel";
import { FormResults, ResultBadge } from "@/ui/view-kit/results";
import { Skelett, SkelettBalken, SkelettKarte } from "@/ui/view-kit/skeleton";
import { KleinerUmschalter } from "@/ui/view-kit/switches";
import { SiegchanceBalken } from "@/ui/view-kit/win-chance-bar";
import { SiegchanceZeile } from "@/ui/view-kit/win-chance-row";
import { MARLENE, VALENTINA } from "../people";
import { Specimen } from "../specimen";

const nothing = () => undefined;
/**
 * The switch using these has the fixed value "einzel" and an empty handler, so it stays on that
 * entry when pressed.
 */
const DISCIPLINES = [
  { value: "einzel", label: "Einzel" },
  { value: "doppel", label: "Doppel" },
];
/**
 * The wins of both sides add up to the text on the first duel panel: 3 + 2 = 5 matches. Change one
 * and the other has to follow.
 */
const ICH = { name: MARLENE, siege: 3 };
const GEGNER = { name: VALENTINA, siege: 2 };

export function VaFigures() {
  // Bars and numbers are passed separately in the metric comparison: left and right are the shown
  // texts, a and b the values behind them. With 0 and 0 the sum is zero, so a share can't be found
  // by dividing by it; the duel panel with no wins on either side is the same case. That panel
  // gets spread copies, so the shared players keep 3 and 2. The chances serve as React keys and
  // must differ; rounded to whole percent, 0.004 and 0.999 would read 0 and 100.
  return (
    <>
      <Specimen title="ScoreTile">
        <ScoreTile nameA={MARLENE} nameB={VALENTINA} scoreSummary="6:4 6:7(5) [10:8]" onPress={nothing} />
        <ScoreTile nameA="Ida" nameB="Paul" scoreSummary="6:4 6:7(3) 7:6(11) 6:7(4) 3:2*" />
        <ScoreTile nameA="Ida" nameB="Paul" scoreSummary="w.o." />
      </Specimen>
      <Specimen title="BigNumber, StatInline, MetricCompare">
        <HeroPanel>
          <BigNumber value="4,812" caption="ITN · besser als 78 % im Verein" />
          <StatInline
            items={[
              { value: "81–47", label: "Bilanz" },
              { value: "63 %", label: "Siegquote" },
              { value: "12.345", label: "Punkte im Jahr" },
            ]}
          />
        </HeroPanel>
        <Panel className="gap-3">
          <MetricCompare title="Asse" left="7" right="2" a={7} b={2} />
          <MetricCompare title="Doppelfehler" left="0" right="0" a={0} b={0} />
        </Panel>
      </Specimen>
      <Specimen title="Results">
        <FormResults results={[true, false, true, true, false, true]} />
        <ResultBadge won />
        <ResultBadge won={false} />
      </Specimen>
      <Specimen title="Win chance">
        {[0.004, 0.3, 0.5, 0.7, 0.999].map((p) => (
          <SiegchanceBalken key={p} p={p} label={`Siegchance ${MARLENE}`} />
        ))}
        <SiegchanceBalken p={0.55} kompakt />
        <ListCard>
          <SiegchanceZeile caption="aus ITN und Form" wert="62 %" startOffen>
            <SiegchanceBalken p={0.62} zeigeZahl={false} />
          </SiegchanceZeile>
        </ListCard>
      </Specimen>
      <Specimen title="DuellePanel">
        <DuellePanel ich={ICH} gegner={GEGNER} pill="5 Matches" hinweis="Zuletzt 6:4 6:3 im Juni" />
        <DuellePanel
          ich={ICH}
          gegner={GEGNER}
          kopfRechts={<KleinerUmschalter options={DISCIPLINES} value="einzel" onChange={nothing} />}
        />
        <DuellePanel
          variante="kompakt"
          ich={ICH}
          gegner={GEGNER}
          aktion={{ label: "Vergleichen", onPress: nothing }}
        />
        <DuellePanel ich={{ ...ICH, siege: 0 }} gegner={{ ...GEGNER, siege: 0 }} onPress={nothing} />
        <DuellePanel ich={ICH} gegner={GEGNER} offen="laedt" />
      </Specimen>
      <Specimen title="Skelett">
        <Skelett>
          <SkelettBalken breite="60%" hoehe={20} />
          <SkelettBalken breite="40%" rund />
          <SkelettKarte hoehe={80} />
        </Skelett>
      </Specimen>
    </>
  );
}
