import type { AppWorldContextValue } from "@/session/types";
import { ALL_RATING_SYSTEMS } from "@/store/rating-systems";
import type { Tournament } from "@/store/tournament";
import type { RatingSystemId } from "@/store/types";
import { leer, type SetupParams } from "./setup-params";

export type SourceKind = "frei" | "turnier" | "oetv" | "glta";

/** Where a match comes from: nowhere, an event of an own tournament, or a federation's draw. */
export type SetupSource =
  | { art: "frei" | "oetv" | "glta" }
  /** `system` is the event's rating system. */
  | { art: "turnier"; system: RatingSystemId };

/** The four codes; old records may hold others. */
export const systemAusParam = (value: unknown): RatingSystemId | null =>
  ALL_RATING_SYSTEMS.find((system) => system === value) ?? null;

export interface OwnTournamentState {
  /** Undefined while it is being read, null where there is none. */
  turnier: Tournament | null | undefined;
  konto: string | null;
}

export type LocalEventCheck =
  { status: "keiner" | "laedt" | "unbekannt" } | { status: "gueltig"; system: RatingSystemId };

export const belongsToAccount = (tournament: Tournament, account: string | null): boolean =>
  tournament.owner_profile_id == null || tournament.owner_profile_id === account;

export function pruefeLokalenBewerb(
  { tournamentId, eventId, round }: SetupParams,
  { turnier, konto }: OwnTournamentState,
): LocalEventCheck {
  if (leer(tournamentId) || leer(eventId) || leer(round)) return { status: "keiner" };
  if (turnier === undefined) return { status: "laedt" };
  const usable = turnier?.id === tournamentId?.trim() && turnier && belongsToAccount(turnier, konto);
  const event = usable ? turnier.events.find(({ id }) => id === eventId?.trim()) : null;
  const system = event && !event.archived ? systemAusParam(event.rating_system) : null;
  return system ? { status: "gueltig", system } : { status: "unbekannt" };
}

export type WorldState = Pick<AppWorldContextValue, "available" | "ready">;

export type OfficialContextCheck =
  | { status: "keiner" }
  /** "gesperrt": the account is not linked to that federation. */
  | { status: "laedt" | "gueltig" | "gesperrt"; art: "oetv" | "glta" };

export function pruefeOffiziellenKontext(
  { oetvTid, oetvKey, gltaGuid }: SetupParams,
  { available, ready }: WorldState,
): OfficialContextCheck {
  const art = !leer(oetvTid) && !leer(oetvKey) ? "oetv" : !leer(gltaGuid) ? "glta" : null;
  if (!art) return { status: "keiner" };
  if (!ready) return { status: "laedt", art };
  return { status: available[art === "oetv" ? "itn" : "glta"] ? "gueltig" : "gesperrt", art };
}

/** A draw wins over an own tournament, and what cannot be used leaves a free match. */
export function quelleAusParams(
  params: SetupParams,
  own: OwnTournamentState,
  world: WorldState,
): SetupSource {
  const official = pruefeOffiziellenKontext(params, world);
  if (official.status === "gueltig") return { art: official.art };
  if (official.status !== "keiner") return { art: "frei" };
  const event = pruefeLokalenBewerb(params, own);
  return event.status === "gueltig" ? { art: "turnier", system: event.system } : { art: "frei" };
}

/** Which ratings a match from this source may carry. */
export interface RecordingRule {
  quelle: SourceKind;
  systeme: RatingSystemId[];
  /** Systems that can be added for this one match. */
  zuschaltbar: RatingSystemId[];
  /** Whether the user chooses between a fun match and a rated one. */
  artWaehlbar: boolean;
  standardArt: "fun" | "itn";
  standardSystem: RatingSystemId | null;
  /** Whether to tell that official ratings need an official match. */
  freiHinweis: boolean;
}

/** The other systems are rated only where an official match stands behind them. */
const FREI_WERTBAR: readonly RatingSystemId[] = ["lk", "swiss"];

type SystemOrNone = RatingSystemId | null;

const ohneDoppelte = (systems: readonly SystemOrNone[]): RatingSystemId[] => [
  ...new Set(systems.filter((system) => system !== null)),
];

/** `mine` are the systems the user plays in, `template` that of the match whose rules are being changed. */
export function aufzeichnungsRegel(
  source: SetupSource,
  mine: readonly RatingSystemId[],
  template: SystemOrNone = null,
): RecordingRule {
  switch (source.art) {
    case "oetv":
      return official("oetv", "itn");
    case "glta":
      return official("glta", "glta");
    case "turnier":
      return ownTournament(ohneDoppelte([...mine, source.system, template]), source.system);
    case "frei":
      return free(ohneDoppelte([...mine, template]).filter((system) => FREI_WERTBAR.includes(system)));
  }
}

const official = (quelle: SourceKind, system: RatingSystemId): RecordingRule => ({
  quelle,
  systeme: [system],
  zuschaltbar: [],
  artWaehlbar: false,
  standardArt: "itn",
  standardSystem: system,
  freiHinweis: false,
});

const ownTournament = (systeme: RatingSystemId[], system: RatingSystemId): RecordingRule => ({
  quelle: "turnier",
  systeme,
  zuschaltbar: ALL_RATING_SYSTEMS.filter((other) => !systeme.includes(other)),
  artWaehlbar: true,
  standardArt: "itn",
  standardSystem: system,
  freiHinweis: false,
});

const free = (systeme: RatingSystemId[]): RecordingRule => ({
  quelle: "frei",
  systeme,
  zuschaltbar: [],
  artWaehlbar: systeme.length > 0,
  standardArt: "fun",
  standardSystem: systeme[0] ?? null,
  freiHinweis: true,
});

/** "itn" means rated, in whichever system. */
export type RatingChoice =
  { match_kind: "fun"; ratingSystem: null } | { match_kind: "itn"; ratingSystem: RatingSystemId };

export const FUN: RatingChoice = { match_kind: "fun", ratingSystem: null };

/** What the user's choice comes to under a source's rule. */
export function wertungFuer(
  rule: RecordingRule,
  kind: "fun" | "itn",
  system: RatingSystemId | null,
): RatingChoice {
  if ((rule.artWaehlbar ? kind : rule.standardArt) === "fun") return FUN;
  const candidates = [...rule.systeme, ...rule.zuschaltbar];
  const ratingSystem = system && candidates.includes(system) ? system : rule.standardSystem;
  return ratingSystem ? { match_kind: "itn", ratingSystem } : FUN;
}

export interface RatingOffer {
  offered: RatingSystemId[];
  /** Systems that can be added, as far as the account is known there. */
  addable: RatingSystemId[];
  /** The one that a rated match counts for. */
  system: RatingSystemId | null;
}

export function ratingOffer(
  rule: RecordingRule,
  added: readonly RatingSystemId[],
  chosen: SystemOrNone,
  available: WorldState["available"],
): RatingOffer {
  const offered = [...rule.systeme, ...added.filter((system) => rule.zuschaltbar.includes(system))];
  const isOpen = (system: RatingSystemId) =>
    system === "itn" || system === "glta" ? available[system] : true;
  return {
    offered,
    addable: rule.zuschaltbar.filter((system) => !offered.includes(system) && isOpen(system)),
    system: [chosen, rule.standardSystem].find((one) => one && offered.includes(one)) ?? offered[0] ?? null,
  };
}
