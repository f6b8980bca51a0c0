/*
 * Shows when a tournament opens for entries, how far off that is, and a button that sets or
 * removes a reminder. The card exists only while the entry window is in its "oeffnet" state. An
 * effect asks whether a reminder is scheduled whenever the tournament object changes; after that
 * the button turns the state over, but only once the change has gone through.
 */
import { useEffect, useState } from "react";
import type { GltaTournamentRow } from "@/federation/types";
import { isPlainDay, unterzeile } from "@/i18n/dates";
import { fmtWeekdayShort, fmtWeekdayTime } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { useNow } from "@/i18n/use-today";
import { useAction } from "@/loading/use-action";
import { GTxt } from "@/ui/glass/glass-text";
import { Button } from "@/ui/kit/button";
import { InfoNote } from "@/ui/view-kit/info-note";
import { Panel } from "@/ui/view-kit/panel";
import { erinnere, sichereAktuell, vergiss } from "../entry-reminders";
import { type EntryWindowState, meldeLage, restText } from "../entry-window";

/**
 * The unit from restText picks the text and its number fills it: wert 3 with einheit "tag" gives
 * "gw.inDays" with n = 3.
 */
const REMAINING = { tag: "gw.inDays", stunde: "gw.inHours", minute: "gw.inMinutes" } as const;

/** When a tournament will take entries, and a reminder of it. */
export function MeldebeginnKarte({ tournament }: { tournament: GltaTournamentRow }) {
  const now = useNow().getTime();
  const lage = meldeLage(tournament, now);
  return lage.art === "oeffnet" ? <Opening tournament={tournament} lage={lage} /> : null;
}

interface OpeningProps {
  tournament: GltaTournamentRow;
  /**
   * Extract narrows the state to the one case this card handles, so its opening time and remaining
   * time can be read without further checks.
   */
  lage: Extract<EntryWindowState, { art: "oeffnet" }>;
}

function Opening({ tournament, lage }: OpeningProps) {
  const { t, lang } = useI18n();
  const [isOn, setIsOn] = useState(false);
  const { busy, error, run } = useAction(() => t("gw.remindFailed"));
  const { guid, title, entry_opens } = tournament;
  // A plain day carries no time of day, so it is formatted without one and the note about local
  // time is left out.
  const hasTime = !isPlainDay(entry_opens);
  const { wert, einheit } = restText(lage.in);

  useEffect(() => {
    // The cleanup clears this flag, so a late answer for an earlier tournament cannot set the
    // button of the current one.
    let isCurrent = true;
    void sichereAktuell(tournament.guid, tournament.title ?? "", tournament).then((isScheduled) => {
      if (isCurrent) setIsOn(isScheduled);
    });
    return () => {
      isCurrent = false;
    };
  }, [tournament]);

  // A falsy answer from erinnere is turned into a throw so that run sees a failure. Either way of
  // failing skips the last line, and the button keeps showing the old state.
  const toggle = async () => {
    if (isOn) await vergiss(guid);
    else if (!(await erinnere(guid, title ?? "", tournament))) throw new Error("no reminder");
    setIsOn(!isOn);
  };
  return (
    <Panel className="gap-2">
      <GTxt variant="label">{t("gw.entryOpensTitle")}</GTxt>
      <GTxt variant="display">{(hasTime ? fmtWeekdayTime : fmtWeekdayShort)(lage.um, lang)}</GTxt>
      <GTxt variant="caption">
        {unterzeile(t(REMAINING[einheit], { n: wert }), hasTime ? t("gw.entryOpensLocal") : null)}
      </GTxt>
      <Button
        variant={isOn ? "ghost" : "dark"}
        icon={isOn ? "bell-off-outline" : "bell-outline"}
        label={t(isOn ? "gw.remindOff" : "gw.remindOn")}
        disabled={busy}
        onPress={() => void run(toggle)}
      />
      {error ? <InfoNote tone="error" text={error} /> : null}
    </Panel>
  );
}
