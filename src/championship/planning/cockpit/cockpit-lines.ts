/*
 * Turns the loaded figures of the cockpit into the sentences and captions that its sections show.
 * The functions keep no state: each takes its part of the figures and the translate function, and
 * returns finished text. Where figures are missing, they fall back to a general text instead of a
 * sentence with gaps.
 */
import { dotted } from "@/common/dotted";
import { viennaDay } from "@/i18n/dates";
import { fmtDate } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { Translate } from "@/i18n/translate";
import { gegnerVon } from "../../league/meeting-view";
import type { PlayerNr } from "../../league/rows";
import { PHASE_TEXT } from "../../league/seasons/phase";
import { saisonAnzeige } from "../../league/seasons/season-names";
import type { MyTeamRow } from "../../league/teams";
import { ROLLEN } from "../squad/roles";
import type { BridgeTeamState } from "./bridge";
import type { CockpitPlanFigures, CockpitSquadFigures, CockpitState } from "./load-cockpit";

/** What the captain's phase is about, with the figures of the day. */
export function phaseSentence(
  { lage, bezug, kader }: Pick<CockpitState, "lage" | "bezug" | "kader">,
  t: Translate,
  lang: Language,
): string {
  const { phase, begegnung, teamId, termin } = lage;
  const saison = saisonAnzeige(lage.saison).titel;
  // Which side is the opponent depends on the own team's id, so without a meeting or an id the
  // name stays empty.
  const gegner = (begegnung && teamId && gegnerVon(begegnung, teamId)) || "";
  switch (phase) {
    case "raster":
      // The detailed sentence needs the squad's figures; without them the general text of the
      // phase stands in.
      if (!kader) return t(PHASE_TEXT.raster);
      return t("mm.cockpit.satz.raster", {
        alt: saisonAnzeige(bezug.season_name).titel,
        liste: kader.gemeldet,
        gespielt: kader.gespielt,
        geantwortet: kader.bereitschaft?.geantwortet ?? 0,
        neu: saison,
      });
    case "meldung":
      return termin
        ? t("mm.cockpit.satz.meldung", { datum: fmtDate(termin.datum, lang) })
        : t("mm.cockpit.satz.meldungOhneTermin");
    case "zusammenfuehren":
      return t("mm.cockpit.satz.zusammenfuehren", { saison });
    case "abwaegen":
      // The scheduled time is reduced to its day in Vienna before it is formatted.
      return begegnung
        ? t("mm.cockpit.satz.abwaegen", { datum: fmtDate(viennaDay(begegnung.scheduled), lang), gegner })
        : t(PHASE_TEXT.abwaegen);
    case "spieltag":
      return t("mm.cockpit.satz.spieltag", { gegner });
  }
}

/** "Stamm 6 · Ergänzung 3 · Aushilfe 1 · Ruhend 2" */
export const squadLine = ({ jeSchicht }: CockpitSquadFigures, t: Translate): string =>
  dotted(...ROLLEN.map((role) => `${t(`mm.kader.rolle.${role}`)} ${jeSchicht[role]}`));

export function planCaption(plan: CockpitPlanFigures | null, t: Translate): string {
  if (!plan) return t("mm.plan.caption");
  const { uebernahme, geplant, gruppeAus } = plan;
  // Without a carry-over, the caption gives the number planned and the season of the group. With
  // one, it counts the kept, lapsed and new opponents instead.
  if (!uebernahme) {
    const saison = saisonAnzeige(gruppeAus).titel;
    return dotted(t("mm.cockpit.plan.stand", { geplant }), t("mm.cockpit.plan.gruppe", { saison }));
  }
  return t("mm.cockpit.plan.uebernahme", {
    bleibt: uebernahme.bleibt.length,
    verfallen: uebernahme.verfallen.length,
    neu: uebernahme.neu.length,
  });
}

/**
 * Limits the names, not the count: with five booked players the caption says 5 and names three. In
 * the order of brueckenStaende those are the ones with the most rounds.
 */
const SHOWN_PLAYERS = 3;

/** What another team of the club plans with our players. */
export function brueckenCaption(
  team: Pick<MyTeamRow, "name" | "ist_kapitaen">,
  bookings: readonly BridgeTeamState[],
  names: ReadonlyMap<PlayerNr, string> | undefined,
  t: Translate,
): string {
  // Bookings are matched by the team's name. A team without any gives an empty list and gets a
  // text that depends only on whether the user is its captain too.
  const { spieler = [], sticht } = bookings.find(({ mannschaft }) => mannschaft === team.name) ?? {};
  if (spieler.length === 0) return t(`mm.cockpit.bruecke.${team.ist_kapitaen ? "auchDu" : "andere"}`);
  const namen = spieler
    .slice(0, SHOWN_PLAYERS)
    .map(({ playerId, runden }) => `${names?.get(playerId) ?? playerId} (${runden})`)
    .join(", ");
  const booked = t("mm.cockpit.bruecke.vormerkung", { n: spieler.length, namen });
  // The ending tells who has precedence: the first text if the other team goes first, the second
  // if it does not.
  return `${booked} — ${t(`mm.cockpit.bruecke.${sticht ? "weg" : "vorrang"}`)}`;
}
