/*
 * Edits the rules of a match one by one. Each control reads its value from cfg and hands a partial
 * config to patch, so nothing is stored here and the caller has to merge the change and pass the
 * result back. The games per set also bound the tiebreak threshold and the starting score. The
 * rows for match tiebreak points and for the countdown appear only while the rule they belong to
 * is chosen.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import { GChip } from "@/ui/glass/g-chip";
import { GOpt } from "@/ui/glass/g-opt";
import { GRow } from "@/ui/glass/g-row";
import { GStepper } from "@/ui/glass/g-stepper";
import { GTxt } from "@/ui/glass/glass-text";
import { Toggle } from "@/ui/kit/toggle";
import { gamesPatch, type SetupConfig } from "./setup-config";

const FINAL_SETS = [
  { mode: "tiebreak", text: "setup.finalStandard" },
  { mode: "no_tiebreak", text: "setup.finalAdvantage" },
  { mode: "match_tiebreak", text: "setup.finalMatchTb" },
] as const;

/**
 * Turns a number of games into a level score, 6 into 6:6. It labels the tiebreak threshold as well
 * as the starting score.
 */
const bothAt = (games: number) => `${games}:${games}`;

export interface MoreRulesProps {
  cfg: SetupConfig;
  /**
   * Receives only the fields that change; the caller must keep the others.
   */
  patch: (change: Partial<SetupConfig>) => void;
  /** A match of a draw is never played on time. */
  pfiffGesperrt: boolean;
}

/** The rules behind a format, each on its own. */
export function WeitereRegeln({ cfg, patch, pfiffGesperrt }: MoreRulesProps) {
  const t = useT();
  // With 6 games the tiebreak choices read 6:6 and 5:5, and the starting score runs from 0:0 to
  // 5:5. Since other fields depend on this number, its stepper goes through gamesPatch instead of
  // patching games_per_set alone: going down to 5 also lowers a starting score of 5:5 to 3:3.
  const games = cfg.games_per_set;
  // Null means a tiebreak at the full number of games, so in sets to 6 both null and 6 select 6:6.
  // Choosing that option writes null, choosing the other writes games - 1, here 5.
  const tiebreakAtEnd = cfg.tiebreak_at === null || cfg.tiebreak_at === games;
  // Choosing tiebreaks only sets the match tiebreak as final set in the same patch, which also
  // brings up its points row; going back leaves the final set as it is. The 10 points and 60
  // minutes shown for null are display values that are not written until the stepper is used. The
  // whistle toggle is locked only while it is off, so a timed mode that is already on can still be
  // ended when pfiffGesperrt is set.
  return (
    <View>
      <Rule text="setup.gamesPerSet">
        <GStepper
          label={t("setup.gamesPerSet")}
          value={games}
          min={2}
          max={19}
          onChange={(next) => patch(gamesPatch(cfg, next))}
        />
      </Rule>
      <Rule text="setup.tiebreakAt">
        <GOpt
          options={[
            { value: true, label: bothAt(games) },
            { value: false, label: bothAt(games - 1) },
          ]}
          value={tiebreakAtEnd}
          onChange={(atEnd) => patch({ tiebreak_at: atEnd ? null : games - 1 })}
        />
      </Rule>
      <Rule text="setup.scoring">
        <GOpt
          options={[
            { value: "ad", label: t("setup.ad") },
            { value: "no_ad", label: t("setup.noAd") },
          ]}
          value={cfg.scoring_mode}
          onChange={(scoring_mode) => patch({ scoring_mode })}
        />
      </Rule>
      <Rule text="setup.gamesStart">
        <GStepper
          label={t("setup.gamesStart")}
          value={cfg.games_start ?? 0}
          min={0}
          max={games - 1}
          format={bothAt}
          onChange={(games_start) => patch({ games_start })}
        />
      </Rule>
      <Rule text="setup.nurTiebreaks">
        <GOpt
          options={[
            { value: false, label: t("setup.nurTiebreaksNein") },
            { value: true, label: t("setup.nurTiebreaksJa") },
          ]}
          value={!!cfg.nur_tiebreaks}
          onChange={(only) =>
            patch(only ? { nur_tiebreaks: true, final_set_mode: "match_tiebreak" } : { nur_tiebreaks: false })
          }
        />
      </Rule>
      <Rule text="setup.tiebreakPoints">
        <GStepper
          label={t("setup.tiebreakPoints")}
          value={cfg.tiebreak_points}
          min={2}
          max={21}
          onChange={(tiebreak_points) => patch({ tiebreak_points })}
        />
      </Rule>
      <View className="gap-2.5 border-gline-hair border-t py-3">
        <GTxt variant="vaRow">{t("setup.finalSet")}</GTxt>
        <View className="flex-row flex-wrap gap-2">
          {FINAL_SETS.map(({ mode, text }) => (
            <GChip
              key={mode}
              label={t(text)}
              selected={cfg.final_set_mode === mode}
              onPress={() => patch({ final_set_mode: mode })}
            />
          ))}
        </View>
      </View>
      {cfg.final_set_mode === "match_tiebreak" ? (
        <Rule text="setup.matchTbPoints">
          <GStepper
            label={t("setup.matchTbPoints")}
            value={cfg.match_tiebreak_points ?? 10}
            min={2}
            max={21}
            onChange={(match_tiebreak_points) => patch({ match_tiebreak_points })}
          />
        </Rule>
      ) : null}
      <Rule text="setup.whistle">
        <Toggle
          accessibilityLabel={t("setup.whistle")}
          value={cfg.whistle_mode}
          disabled={pfiffGesperrt && !cfg.whistle_mode}
          onChange={(whistle_mode) => patch({ whistle_mode })}
        />
      </Rule>
      {cfg.whistle_mode ? (
        <>
          <GTxt variant="vaSub" className="pb-2">
            {t("setup.whistleHint")}
          </GTxt>
          <Rule text="setup.whistleMinutes">
            <GStepper
              label={t("setup.whistleMinutes")}
              value={cfg.whistle_countdown_min ?? 60}
              min={10}
              max={180}
              onChange={(whistle_countdown_min) => patch({ whistle_countdown_min })}
            />
          </Rule>
        </>
      ) : null}
      <Rule text="setup.advancedStats">
        <Toggle
          accessibilityLabel={t("setup.advancedStats")}
          value={cfg.advanced_stats}
          onChange={(advanced_stats) => patch({ advanced_stats })}
        />
      </Rule>
      <GTxt variant="vaSub">{t(cfg.advanced_stats ? "setup.advancedOn" : "setup.advancedOff")}</GTxt>
    </View>
  );
}

/**
 * Translates the key for the visible text only. Steppers and toggles inside get the same key again
 * as their own label.
 */
function Rule({ text, children }: { text: TextKey; children: ReactNode }) {
  const t = useT();
  return (
    <GRow>
      <GTxt variant="vaRow" className="shrink">
        {t(text)}
      </GTxt>
      {children}
    </GRow>
  );
}
