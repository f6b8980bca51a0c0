/*
 * Loads the doubles planner of one meeting and lets the user step through the scores after the
 * singles, with the target, a recommended plan and alternatives for the score shown. The loaded
 * day goes through adviceFor, and the choice made by hand selects one of the plans that come back.
 * Saving hands the selected plan to savePlan, whose result replaces the loaded planner. If that
 * result is null, the planner is read again before a message appears. The choice belongs to the
 * real score at which it was made and is ignored once that score changes.
 */
import { useLocalSearchParams } from "expo-router";
import { useDeferredValue, useState } from "react";
import { View } from "react-native";
import { failureText } from "@/backend/failure-text";
import { dotted } from "@/common/dotted";
import { einParam } from "@/common/route-param";
import { surname } from "@/common/surname";
import { fmtDezimal, fmtProzent } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useAction } from "@/loading/use-action";
import { useFreshOnReturn } from "@/loading/use-fresh-on-return";
import { useLoad } from "@/loading/use-load";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { GStepper } from "@/ui/glass/g-stepper";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { LoadError } from "@/ui/loading/load-error";
import { Touchable } from "@/ui/primitives/touchable";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { Panel } from "@/ui/view-kit/panel";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { SectionRow } from "@/ui/view-kit/section-header";
import { DoppelBrett } from "./doubles-board";
import { adviceFor, type DoublesAdvice, type DoublesDay, pairsIn } from "./doubles-day";
import { loadPlanner, type Planner, savePlan } from "./load-planner";
import type { InterimStanding } from "./patterns";
import type { DoublesPlan, DoublesTarget } from "./plans";

/** Which pairs to send into the doubles, for any score after the singles. */
export function MmDoppelScreen() {
  const t = useT();
  const params = useLocalSearchParams<{ meetingId?: string; team?: string }>();
  const [meetingId, team] = [einParam(params.meetingId), einParam(params.team)];
  const gate = useWeltTor("itn");
  // Without a meeting id this resolves to null, which leads to the empty state below and not to an
  // error.
  const read = async () => (meetingId ? loadPlanner(meetingId, team) : null);
  // The key stays null until the gate is ready. Meeting and team are both part of it, since the
  // planner depends on both.
  const load = useLoad(gate.bereit ? [meetingId, team] : null, read, "once");
  useFreshOnReturn(load, read);
  const teams = load.data?.teams ?? [];
  return (
    <DataScreen
      gate={gate}
      load={load}
      hidesOld
      title={t("mm.doppel.titel")}
      subtitle={teams.length === 2 ? teams.join(" – ") : undefined}
      titleLines={2}
      errorTitle={t("va.gemeinsam.fehler")}
      fallback="/(tabs)/meisterschaft"
    >
      {(planner) =>
        planner?.day ? (
          <DoppelInhalt
            planner={planner}
            day={planner.day}
            reload={load.reload}
            onSaved={(saved) => load.change(() => saved)}
            readAgain={async () => {
              // The planner on display is replaced after the read has finished. If the read
              // throws, the old one stays and the failure goes on to the caller.
              const fresh = await read();
              load.change(() => fresh);
            }}
          />
        ) : (
          <EmptyState inline icon="tennis" title={t("mm.aufgebot.regel.ohneKatalog")} />
        )
      }
    </DataScreen>
  );
}

/** The stepper follows the finger; the plans come as soon as they are drawn. */
function useAdvice(day: DoublesDay, eigene: number): DoublesAdvice {
  // React first renders with the previous value and then again with the new one. After a tap from
  // 3 to 4 the stepper already shows 4 while the advice may still be that for 3.
  const shown = useDeferredValue(eigene);
  return adviceFor(day, shown);
}

/** What was chosen by hand. It ends with the score for which it was. */
interface Choice {
  /**
   * The real score when the choice was made, as scoreOf writes it, for example "3/6". Null stands
   * for a score that was not known yet.
   */
  score: string | null;
  /**
   * Own wins set on the stepper; without them the real score is shown.
   */
  wins?: number;
  /**
   * A key from pairsOf and not an index, so it finds the same pairs on the same boards even if the
   * plans come in another order. Without it the best plan is taken.
   */
  pairs?: string;
}

/** The score before the open doubles, once it is known. */
const scoreOf = ({ isKnown, standStart, basis }: DoublesDay): string | null =>
  isKnown ? `${standStart}/${basis}` : null;

interface ContentProps {
  planner: Planner;
  day: DoublesDay;
  reload: () => unknown;
  onSaved: (planner: Planner) => void;
  /** Unlike `reload`, it leaves the screen as it is meanwhile. */
  readAgain: () => Promise<void>;
}

/**
 * An outdated choice is not cleared but passed over while rendering, so no effect is needed and no
 * frame shows it. Moving the stepper stores wins without pairs and thereby returns to the best
 * plan; tapping an alternative stores both.
 */
function DoppelInhalt({ planner, day, reload, onSaved, readAgain }: ContentProps) {
  const t = useT();
  const score = scoreOf(day);
  const [choice, setChoice] = useState<Choice>({ score });
  // The last singles may have ended while the phone was away, or a result was corrected.
  const chosen: Choice = choice.score === score ? choice : { score };
  // Suppose the score was "3/6" and the stepper was moved to 2. When the score becomes "4/6", the
  // choice no longer matches and the stepper shows 4.
  const eigene = chosen.wins ?? day.standStart;
  const advice = useAdvice(day, eigene);
  const { ziel, plaene, betrachtet, verfuegbar } = advice;
  // The key may match no plan, for instance when the day was loaded again with other players; then
  // the first plan applies. With no plans at all this is undefined, and the branches below explain
  // why.
  const plan = plaene.find((one) => pairsOf(one) === chosen.pairs) ?? plaene[0];
  // This return has to stay below the hooks, which React needs in the same order on each render.
  if (!ziel) return <EmptyState inline icon="tennis" title={t("mm.aufgebot.regel.ohneKatalog")} />;
  // An unknown lineup is treated like an empty one here, so the line about stored pairs is simply
  // missing. ApplyButton tells the two apart.
  const stored = pairsIn(planner.gesetzt ?? [], day.kader);
  const standing = t("mm.doppel.stand", { eigene, fremde: day.basis - eigene });
  return (
    <>
      <Panel className="gap-3">
        <View className="flex-row flex-wrap items-center justify-between gap-3">
          <GTxt variant="vaSection" className="shrink">
            {standing}
          </GTxt>
          <GStepper
            value={eigene}
            min={0}
            max={day.basis}
            onChange={(wins) => setChoice({ score, wins })}
            format={(wins) => `${wins} : ${day.basis - wins}`}
            label={standing}
          />
        </View>
        <Situation ziel={ziel} advice={advice} />
      </Panel>
      {plan ? (
        <>
          <PlanSection plan={plan} />
          {stored.length > 0 ? (
            <GTxt variant="vaSub">
              {t("mm.doppel.gespeichert", { paare: dotted(...stored.map(lastNames)) })}
            </GTxt>
          ) : null}
          {planner.binKapitaen ? (
            <ApplyButton
              planner={planner}
              plan={plan}
              reload={reload}
              onSaved={onSaved}
              readAgain={readAgain}
            />
          ) : null}
          {plaene.length > 1 ? (
            <View>
              <SectionRow title={t("mm.doppel.alternativen")} />
              <ListCard>
                {plaene.slice(0, SHOWN_PLANS).map((one, i) => (
                  <AlternativZeile
                    key={i}
                    plan={one}
                    aktiv={one === plan}
                    onPress={() => setChoice({ score, wins: eigene, pairs: pairsOf(one) })}
                  />
                ))}
              </ListCard>
            </View>
          ) : null}
          {betrachtet < verfuegbar ? (
            <InfoNote text={t("mm.doppel.nurBetrachtet", { n: betrachtet, aus: verfuegbar })} />
          ) : null}
        </>
      ) : ziel.offen > 0 ? (
        <EmptyState
          inline
          icon="account-group-outline"
          title={t("mm.doppel.zuWenige", { n: ziel.offen, aus: 2 * ziel.offen })}
        />
      ) : null}
    </>
  );
}

/**
 * The first plan counts among these, so that the user can go back to the recommendation after
 * trying another.
 */
const SHOWN_PLANS = 4;

/** Tells one plan from the others, also once they were worked out anew. */
const pairsOf = ({ bretter }: DoublesPlan): string =>
  JSON.stringify(bretter.map(({ nr, paar }) => [nr, ...paar.spieler.map(({ playerId }) => playerId)]));

/**
 * The satisfies clause makes the compiler ask for a text for each kind of target, while as const
 * keeps the keys as literals.
 */
const TARGET = {
  sieg: "mm.doppel.zielSieg",
  gleichstand: "mm.doppel.zielGleich",
  hoehe: "mm.doppel.zielHoehe",
} as const satisfies Record<DoublesTarget["art"], string>;

const SITUATION = {
  vorne: "mm.gegner.muster.lageVorne",
  gleich: "mm.gegner.muster.lageGleich",
  hinten: "mm.gegner.muster.lageHinten",
} as const satisfies Record<InterimStanding, string>;

/**
 * The pairs come with the most frequent first, so cutting the list drops the rarer ones.
 */
const SHOWN_PATTERN_PAIRS = 3;

/** What the open doubles must bring, how to go about it, and what the opponents usually do. */
function Situation({
  ziel: { art, brauchen, offen },
  advice,
}: {
  ziel: DoublesTarget;
  advice: DoublesAdvice;
}) {
  const t = useT();
  const { muster } = advice;
  // Null means that neither a win nor a draw is in reach any more, so just the margin is left. A
  // target needs at least one double, so the last case stands for two or more. Without open
  // doubles the tactic is not shown.
  const tactic = brauchen === null ? "taktikHoehe" : brauchen === 1 ? "taktikEines" : "taktikMehrere";
  return (
    <View className="gap-1.5 border-gline-hair border-t pt-3">
      <GTxt variant="vaRow">{t(TARGET[art], { n: brauchen ?? 0, aus: offen })}</GTxt>
      {offen > 0 ? <GTxt variant="vaSub">{t(`mm.doppel.${tactic}`)}</GTxt> : null}
      {muster ? (
        <GTxt variant="vaSub">
          {t("mm.doppel.muster", {
            lage: t(SITUATION[muster.stand]),
            n: muster.runden,
            paare: muster.paare
              .slice(0, SHOWN_PATTERN_PAIRS)
              .map(({ namen }) => lastNames(namen))
              .join(", "),
          })}
        </GTxt>
      ) : null}
    </View>
  );
}

/** "Huber/Gruber" */
const lastNames = (names: readonly string[]): string => names.map(surname).join("/");

// The average has a comma in English as well.
const average = (wins: number): string => fmtDezimal(wins, 1, "de");

function PlanSection({ plan: { bretter, zielChance, erwartet, regel, draussen } }: { plan: DoublesPlan }) {
  const { t, lang } = useI18n();
  // With a target, its chance is shown as a whole percentage: 0.625 becomes 63. Without one there
  // is no such chance, and the average number of doubles won takes its place.
  const worth =
    zielChance === null
      ? t("mm.doppel.erwartet", { n: average(erwartet) })
      : fmtProzent(Math.round(zielChance * 100), lang);
  return (
    <View className="gap-3">
      <View>
        <SectionRow title={t("mm.doppel.empfehlung")} count={worth} />
        <ListCard>
          {bretter.map((board) => (
            <DoppelBrett key={board.nr} brett={board} />
          ))}
        </ListCard>
      </View>
      {regel.bestanden ? null : <InfoNote text={t(regel.text.schluessel, regel.text.werte)} />}
      {draussen.length > 0 ? (
        <GTxt variant="vaSub">
          {t("mm.doppel.draussen", { namen: draussen.map(({ name }) => name).join(", ") })}
        </GTxt>
      ) : null}
    </View>
  );
}

interface ApplyProps extends Pick<ContentProps, "planner" | "reload" | "onSaved" | "readAgain"> {
  plan: DoublesPlan;
}

/**
 * Writes the selected plan and reports the outcome. It has three endings: the saved planner is
 * passed up, a null result leads to a new read and a message, and a thrown failure is left to
 * useAction, which gets its text from failureText.
 */
function ApplyButton({ planner, plan, reload, onSaved, readAgain }: ApplyProps) {
  const t = useT();
  const [isSaved, setSaved] = useState(false);
  // The hooks come before the check for an unknown lineup, because that check may return early in
  // one render and not in the next.
  const { busy, error, setError, run } = useAction((failure) =>
    failureText(failure, t, "va.gemeinsam.fehler"),
  );
  // Whoever does not know the lineup must not write over it.
  if (!planner.gesetzt) return <LoadError inline title={t("va.gemeinsam.fehler")} onRetry={reload} />;
  const save = () =>
    run(async () => {
      // Null means that the plan was not saved because the lineup had changed in the meantime,
      // which is what the message further down tells the user.
      const saved = await savePlan(planner, plan);
      setSaved(saved !== null);
      if (saved) {
        onSaved(saved);
        return;
      }
      // The new lineup is fetched first, so that the message appears next to what is stored now.
      // If this read throws, the message is not set and the failure counts instead.
      await readAgain();
      setError(t("mm.doppel.overtaken"));
    });
  return (
    <>
      <SecondaryButton
        className="w-full"
        label={t(isSaved ? "mm.doppel.gesendet" : "mm.doppel.uebernehmenKnopf")}
        icon={isSaved ? "check" : "content-save-outline"}
        disabled={busy}
        onPress={() => void save()}
      />
      {error ? <InfoNote tone="error" text={error} /> : null}
    </>
  );
}

interface AlternativeProps {
  plan: DoublesPlan;
  aktiv: boolean;
  onPress: () => void;
}

/**
 * One row of the list of plans. The row in use is marked as selected and drawn in full strength,
 * the others are dimmed.
 */
function AlternativZeile({ plan: { zielChance, erwartet, bretter }, aktiv, onPress }: AlternativeProps) {
  const { t, lang } = useI18n();
  // The same choice as in PlanSection, but the average stands here without words: 1.5 expected
  // wins read "1,5".
  const worth = zielChance === null ? average(erwartet) : fmtProzent(Math.round(zielChance * 100), lang);
  // Pairs follow the order of the boards, with a slash inside a pair and a dot between pairs.
  const pairs = dotted(...bretter.map(({ paar }) => lastNames(paar.spieler.map(({ name }) => name))));
  return (
    <Touchable
      className={`min-h-12 flex-row items-center gap-3 px-4 py-2 ${aktiv ? "" : "opacity-75"}`}
      selected={aktiv}
      accessibilityLabel={[worth, pairs, t("mm.doppel.uebernehmen")].join(". ")}
      onPress={onPress}
    >
      <GTxt variant="vaValue" className="min-w-14">
        {worth}
      </GTxt>
      <GTxt variant="vaSub" className="min-w-0 flex-1 text-gink">
        {pairs}
      </GTxt>
    </Touchable>
  );
}
