/*
 * Draws a card for each team that the user leads, with the step that is due. The phase picks the
 * title and the text, to which phaseText adds the opponent and the date where a meeting is at
 * hand. The button leads to the step, the card itself to the team's cockpit.
 */
import { useRouter } from "expo-router";
import { dotted } from "@/common/dotted";
import { viennaDay } from "@/i18n/dates";
import { fmtWeekdayDate } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import { useI18n } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { gegnerVon } from "../league/meeting-view";
import { CockpitKarte } from "../league/seasons/cockpit-card";
import type { CaptainCockpitEntry } from "../league/seasons/load-cockpits";
import { type CaptainPhaseState, PHASE_SCHRITT, PHASE_TEXT, schrittZiel } from "../league/seasons/phase";
import { cockpitZiel } from "../links";

/**
 * Only spieltag and abwaegen have a sentence with opponent and date; without a meeting or team
 * they too get the phase's plain text. An empty date is replaced as well, hence || and not ??.
 */
function phaseText({ phase, begegnung, teamId }: CaptainPhaseState, t: Translate, lang: Language): string {
  if (!begegnung || !teamId || (phase !== "spieltag" && phase !== "abwaegen")) return t(PHASE_TEXT[phase]);
  const gegner = gegnerVon(begegnung, teamId) ?? "—";
  const datum = fmtWeekdayDate(viennaDay(begegnung.scheduled), lang) || t("mm.ohneTermin");
  return t(`mm.cockpit.satz.${phase}`, { gegner, datum });
}

/** What is due for each team that the user leads. */
export function Cockpits({ entries }: { entries: readonly CaptainCockpitEntry[] }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  return entries.map(({ team, lage }) => {
    // Without a target the button gets no handler, but the card can still be pressed.
    const step = schrittZiel(lage);
    return (
      <CockpitKarte
        key={team.team_id}
        kicker={dotted(team.club_name, team.name, t("mm.cockpit.duFuehrst"))}
        phase={lage.phase}
        titel={t(PHASE_SCHRITT[lage.phase])}
        text={phaseText(lage, t, lang)}
        knopf={t(PHASE_SCHRITT[lage.phase])}
        onKnopf={step ? () => router.push(step) : undefined}
        onPress={() => router.push(cockpitZiel(team.team_id))}
      />
    );
  });
}
