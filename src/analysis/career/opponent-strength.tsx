/*
 * Shows win rates against stronger, even and weaker opponents for the chosen year, and unfolds the
 * matches behind one of them. The rates come from the federation's rows, while the unfolded list
 * shows the user's own matches that belong to those rows. Both go through gegnerFaecher, so a list
 * follows the same rules as its rate. The open strength is the only state; everything else is
 * worked out again on each render.
 */
import { useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import type { OetvMatchRow } from "@/federation/types";
import { fmtProzent } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { partienZu } from "@/matches/history/counting";
import type { MyMatch } from "@/matches/history/my-match";
import { useIch } from "@/matches/use-own-identity";
import { MiniRing } from "@/ui/charts/rings";
import { OHNE_WERT, vorlese } from "@/ui/display";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Touchable } from "@/ui/primitives/touchable";
import { FoldArrow } from "@/ui/view-kit/fold-row";
import { CountedMatches } from "../counted-matches";
import { ALLE_JAHRE, imAnalyseJahr } from "../years";
import { FACH_MIN, type FanRecord, gegnerFaecher, type OpponentFan } from "./career-course";

const matchesIn = ({ wins, losses }: FanRecord) => wins + losses;

/**
 * Seven wins in ten matches give 0.7, while seven in nine give null. As FACH_MIN is above zero,
 * this also rules out a division by zero.
 */
const winRate = (record: FanRecord): number | null =>
  matchesIn(record) < FACH_MIN ? null : record.wins / matchesIn(record);

/**
 * Sets the order of the rings from left to right. The names are also the keys of the record and
 * the endings of the translation keys.
 */
const STRENGTHS = ["staerker", "gleich", "schwaecher"] as const;

export interface OpponentStrengthProps {
  /** All matches of the user in this world, and as the ÖTV has them. */
  partien: readonly MyMatch[];
  /**
   * Carries the ITN values of both players, which the grouping by strength needs.
   */
  verband: readonly OetvMatchRow[];
  jahr: string;
}

/** How often the user beats stronger, even and weaker opponents. Each rate unfolds its matches. */
export function OpponentStrength({ partien, verband, jahr }: OpponentStrengthProps) {
  const t = useT();
  const ich = useIch();
  // One value for all three rings, so opening one closes the other.
  const [open, setOpen] = useState<keyof OpponentFan | null>(null);
  const rows = imAnalyseJahr(verband, jahr, ({ played_on }) => played_on);
  const fan = gegnerFaecher(rows);
  // One strength with enough matches keeps the whole panel. This return has to stay below the
  // hooks, which must run in the same order on each render.
  if (STRENGTHS.every((strength) => winRate(fan[strength]) === null)) return null;
  const period = jahr === ALLE_JAHRE ? t("itnKlassen.alleJahre") : jahr;
  // Runs each row through gegnerFaecher alone: a row that counts lands in exactly one group, and
  // one that is dropped leaves all three at zero. The rows that hit this strength then select the
  // matches to show.
  const against = (strength: keyof OpponentFan) => () =>
    partienZu(
      partien,
      rows.filter((row) => matchesIn(gegnerFaecher([row])[strength]) > 0),
    );
  // A ring with one to nine matches has no rate but can still be unfolded. The key on the list
  // makes it start afresh when another strength is opened.
  return (
    <GlassPanel className="gap-3 p-4">
      <GTxt variant="label" accessibilityRole="header">
        {t("karriere.faecher")}
      </GTxt>
      <View className="flex-row gap-2">
        {STRENGTHS.map((strength) => (
          <StrengthRate
            key={strength}
            label={t(`karriere.${strength}`)}
            rate={winRate(fan[strength])}
            open={strength === open}
            onPress={
              matchesIn(fan[strength]) ? () => setOpen(strength === open ? null : strength) : undefined
            }
          />
        ))}
      </View>
      {open ? <CountedMatches key={open} matches={against(open)} ich={ich} /> : null}
      <GTxt variant="caption">{dotted(t("karriere.faecherHint"), period)}</GTxt>
    </GlassPanel>
  );
}

interface StrengthRateProps {
  label: string;
  /**
   * A share from 0 to 1, or null below the minimum of matches.
   */
  rate: number | null;
  open: boolean;
  /** Missing where there is nothing to unfold. */
  onPress?: () => void;
}

function StrengthRate({ label, rate, open, onPress }: StrengthRateProps) {
  const { lang } = useI18n();
  // 2 wins in 3 would read 67 percent. Without a rate the text is a placeholder, since the ring
  // draws null just like a rate of 0.
  const text = rate === null ? OHNE_WERT : fmtProzent(Math.round(rate * 100), lang);
  return (
    <Touchable
      className="flex-1 items-center gap-1"
      disabled={!onPress}
      aria-expanded={onPress && open}
      accessibilityLabel={vorlese(label, text)}
      onPress={onPress}
    >
      <MiniRing anteil={rate ?? 0} size={56} />
      <GTxt variant="scoreSm">{text}</GTxt>
      <GTxt variant="caption" className="text-center">
        {label}
      </GTxt>
      {onPress ? <FoldArrow open={open} /> : null}
    </Touchable>
  );
}
