/*
 * Turns the state of the setup screen into its wording: field labels, subtitles, the format, the
 * first server and the two sides to choose from. `feldLabel` and `unterzeile` return bare keys for
 * the caller to translate, while `untertitel`, `formatText` and `serveText` take `t` and return
 * finished text. Nothing here changes the setup it is given.
 */
import { kurzform, type MatchFormat } from "@/federation/match-format";
import type { TextKey, Translate } from "@/i18n/translate";
import { RATING_SYSTEMS } from "@/store/rating-systems";
import type { Side } from "@/store/types";
import type { Choice } from "@/ui/primitives/choice";
import type { SetupForm } from "./form-state";
import { formatBeschriftung, type SetupConfig } from "./format/setup-config";
import {
  ersterAufschlaegerName,
  firstServerField,
  isPartner,
  type PlayerField,
  sideOf,
  teamName,
} from "./setup-form";
import type { MatchSetup } from "./use-match-setup";

const SLOTS = { a: "spielerA", a2: "spielerA2", b: "spielerB", b2: "spielerB2" } as const;

/** What a player is to the user: partner, opponent, or just a place where the user does not play. */
export function feldLabel(field: PlayerField, trackerSide: Side | null) {
  const partner = isPartner(field);
  const own = partner ? ("partner" as const) : ("du" as const);
  const other = partner ? ("gegner2" as const) : ("gegner" as const);
  // With the user on side A, `b2` becomes `gegner2` and `a2` becomes `partner`. Without a tracker
  // side nobody is "du", so `b2` falls back to the neutral `spielerB2`.
  const role = trackerSide ? (sideOf(field) === trackerSide ? own : other) : SLOTS[field];
  return `va.vorbereitung.feld.${role}` satisfies TextKey;
}

export function untertitel({ draft }: MatchSetup, t: Translate): string {
  const { quelle, tie, glta } = draft;
  if (quelle !== "oetv" && quelle !== "glta") return t("va.vorbereitung.untertitel");
  const system = RATING_SYSTEMS[quelle === "oetv" ? "itn" : "glta"].label;
  const turnier = quelle === "oetv" ? tie?.tournamentName : glta?.fixture.tournament.title;
  return turnier ? t("va.vorbereitung.untertitelKontext", { system, turnier }) : system;
}

export function unterzeile({ params, festePaarung, modus }: MatchSetup) {
  // The order decides: a template outranks a fixed pairing, and only without both does the mode
  // choose the line.
  const about = params.vorlage ? "vorlage" : festePaarung ? "kontext" : modus;
  return `va.vorbereitung.unterzeile.${about}` satisfies TextKey;
}

/**
 * Fills what a setup may leave unset, since `kurzform` takes a complete format: a match tiebreak
 * then goes to 10 points and games start at 0.
 */
const matchFormat = (config: SetupConfig): MatchFormat => ({
  ...config,
  match_tiebreak_points: config.match_tiebreak_points ?? 10,
  games_start: config.games_start ?? 0,
  nur_tiebreaks: !!config.nur_tiebreaks,
});

export function formatText({ form, draft }: MatchSetup, t: Translate): string {
  const label = formatBeschriftung(form.config);
  if (label.art === "gewinnsaetze") {
    const { n } = label;
    return n === 1 ? t("va.vorbereitung.format.gewinnsatz") : t("va.vorbereitung.format.gewinnsaetze", { n });
  }
  if (label.art === "eigen") {
    // Only a match of an ÖTV draw has its own format spelled out; elsewhere a general label stands
    // for it.
    return draft.tie ? kurzform(matchFormat(form.config)) : t("va.vorbereitung.format.eigen");
  }
  const format = t(`va.vorbereitung.format.${label.art}`);
  return label.bestOf ? t("va.vorbereitung.format.mitBestOf", { format, n: label.bestOf }) : format;
}

export function serveText({ form, draft }: MatchSetup, t: Translate): string {
  const { serve, discipline, names } = form;
  const name = ersterAufschlaegerName(serve, discipline, names);
  if (!name) return t("va.vorbereitung.feld.nameFehlt");
  // In doubles the user's side may serve first through the partner, so the side alone does not
  // make it the user.
  const isUser = serve.firstServer === draft.trackerSide && !isPartner(firstServerField(serve, discipline));
  return isUser ? t("va.vorbereitung.aufschlag.du", { name: name.split(/\s+/)[0] ?? name }) : name;
}

/** Both sides by their players, or by their letter while those are missing. */
export const sideOptions = ({ names, discipline }: SetupForm): Choice<Side>[] =>
  (["A", "B"] as const).map((side) => ({ value: side, label: teamName(names, discipline, side) || side }));
