import { foldName } from "@/backend/fold-name";
import { type DrawTie, istDoppel } from "@/draw-matches/draw-tie";
import type { ItnDraft, ItnDrafts } from "@/matches/itn-forecast/itn-live-preview";
import { ITN_SLOTS } from "@/store/itn-slots";
import { istSelbePerson } from "@/store/local-matches";
import { ratedIn } from "@/store/rating-systems";
import type { Discipline, MatchRow, RatingSystemId, Side } from "@/store/types";
import { winnerByScore } from "./format/entered-score";
import { DEFAULT_CFG, type SetupConfig } from "./format/setup-config";
import type { TurnierOption } from "./own-tournament/tournament-options";
import {
  isFederation,
  type Role,
  rolleBeimKontext,
  seitenWahl,
  seiteWahlNoetig,
  trackerSideFuer,
} from "./players/own-side";
import {
  type EntryInput,
  modusBeimEinstieg,
  type PlayerNames,
  type ServeChoice,
  type SetupMode,
} from "./setup-form";
import type { SetupParams } from "./setup-params";
import { type RatingChoice, type RecordingRule, type SourceKind, wertungFuer } from "./setup-source";

type MatchKind = SetupConfig["match_kind"];

/** Everything that the user or a preset has settled so far. */
export interface SetupForm {
  modus: SetupMode;
  role: Role;
  /** The user chose the role, although a draw would tell it. */
  roleChosen: boolean;
  /** The user's side, picked where no draw tells it. */
  wahlSeite: Side | null;
  discipline: Discipline;
  names: PlayerNames;
  config: SetupConfig;
  /** The rules as a draw told them; null until it has. */
  drawConfig: SetupConfig | null;
  /** Null as long as the match's source decides. */
  kind: MatchKind | null;
  system: RatingSystemId | null;
  /** Rating systems added for this match only. */
  added: readonly RatingSystemId[];
  /** The rating system of the match whose rules are being changed. */
  templateSystem: RatingSystemId | null;
  itn: ItnDrafts;
  lk: ReadonlyMap<string, number | null>;
  swiss: ReadonlyMap<string, string | null>;
  serve: ServeChoice;
  score: string;
  winner: Side;
  /** The user named the winner, whatever the score says. */
  winnerChosen: boolean;
  retired: boolean;
  rulesOpen: boolean;
  /** The own tournament's event that the match was assigned to here. */
  option: TurnierOption | null;
}

export type ChangeForm = (change: Partial<SetupForm> | ((form: SetupForm) => SetupForm)) => void;

export const changeForm = (form: SetupForm, change: Parameters<ChangeForm>[0]): SetupForm =>
  typeof change === "function" ? change(form) : { ...form, ...change };

export function startForm(params: SetupParams, account: string, festePaarung: boolean): SetupForm {
  const participant = params.participant?.trim();
  const entry: EntryInput = { vorlage: params.vorlage, festePaarung };
  return {
    modus: modusBeimEinstieg({ modus: params.modus, ...entry }),
    role: participant ? "tracker" : "self",
    roleChosen: false,
    wahlSeite: null,
    discipline: params.discipline === "doubles" ? "doubles" : "singles",
    names: { a: participant || account, a2: "", b: params.opponent ?? "", b2: "" },
    config: DEFAULT_CFG,
    drawConfig: null,
    kind: null,
    system: null,
    added: [],
    templateSystem: null,
    itn: new Map(),
    lk: new Map(),
    swiss: new Map(),
    serve: { firstServer: "A", firstA: 0, firstB: 0 },
    score: "",
    winner: "A",
    winnerChosen: false,
    retired: false,
    rulesOpen: false,
    option: null,
  };
}

const playerNames = (a: readonly string[], b: readonly string[]): PlayerNames => ({
  a: a[0] ?? "",
  a2: a[1] ?? "",
  b: b[0] ?? "",
  b2: b[1] ?? "",
});

/** Takes over the rules that a draw tells. It may be read again, and what the user chose meanwhile stays. */
function withDrawRules(form: SetupForm, rules: Partial<SetupConfig>, mayBeGuessed: boolean): SetupForm {
  const { config, drawConfig, rulesOpen } = form;
  if (drawConfig && config !== drawConfig) return form;
  const told = { ...config, ...rules, whistle_mode: false };
  return {
    ...form,
    config: told,
    drawConfig: told,
    rulesOpen: rulesOpen || (!drawConfig && mayBeGuessed),
  };
}

/** Takes over players and format of an ÖTV draw match. A template knows better how it was played. */
export function withTie(form: SetupForm, tie: DrawTie, hasTemplate: boolean): SetupForm {
  const filled: SetupForm = {
    ...form,
    discipline: istDoppel(tie) ? "doubles" : "singles",
    names: playerNames(tie.sideA.names, tie.sideB.names),
  };
  if (hasTemplate) return filled;
  const { modus, herkunft } = tie.modus;
  // Sets that are tiebreaks have no games to count.
  const games_per_set = modus.nur_tiebreaks ? form.config.games_per_set : modus.games_per_set;
  return withDrawRules(filled, { ...modus, games_per_set }, herkunft !== "ausschreibung");
}

/** Takes over the players of a GLTA draw match, whose format nobody publishes. */
export const withGltaSides = (form: SetupForm, a: readonly string[], b: readonly string[]): SetupForm =>
  withDrawRules(
    { ...form, discipline: a.length === 2 ? "doubles" : "singles", names: playerNames(a, b) },
    {},
    true,
  );

const rulesOf = (match: MatchRow): SetupConfig => ({
  match_kind: match.match_kind,
  best_of: match.best_of,
  games_per_set: match.games_per_set,
  tiebreak_at: match.tiebreak_at,
  tiebreak_points: match.tiebreak_points,
  final_set_mode: match.final_set_mode,
  match_tiebreak_points: match.match_tiebreak_points,
  scoring_mode: match.scoring_mode,
  games_start: match.games_start ?? null,
  nur_tiebreaks: match.nur_tiebreaks ?? null,
  whistle_mode: match.whistle_mode,
  whistle_countdown_min: match.whistle_countdown_min,
  advanced_stats: match.advanced_stats,
  first_server: match.first_server,
});

/**
 * Takes over a match whose rules are being changed. Who plays a match of a draw is told by the draw: the match may
 * have been started before it changed.
 */
export function withTemplate(form: SetupForm, match: MatchRow, festePaarung: boolean): SetupForm {
  const system = match.rating_system ? ratedIn(match) : null;
  const { A: firstA, B: firstB } = match.first_servers ?? { A: form.serve.firstA, B: form.serve.firstB };
  const rules: SetupForm = {
    ...form,
    config: rulesOf(match),
    kind: match.match_kind,
    system: system ?? form.system,
    templateSystem: system,
    serve: { firstServer: match.first_server, firstA, firstB },
    itn: new Map([...form.itn, ...itnOf(match)]),
    rulesOpen: true,
  };
  if (festePaarung) return rules;
  const side = (wanted: Side) => playersOf(match, wanted).map(({ display_name }) => display_name);
  return {
    ...rules,
    role: match.tracker_side === "A" ? "self" : "tracker",
    discipline: match.discipline === "doubles" ? "doubles" : "singles",
    names: playerNames(side("A"), side("B")),
  };
}

const playersOf = ({ players }: MatchRow, side: Side) => players.filter((player) => player.side === side);

const itnOf = (match: MatchRow): [string, ItnDraft][] =>
  ITN_SLOTS.flatMap(({ side, index, itn, secure }) => {
    const name = playersOf(match, side)[index]?.display_name.trim();
    const value = match[itn] ?? null;
    return name && value !== null ? [[name, { itn: value, secure: match[secure] ?? true }]] : [];
  });

/** The winner follows the score until the user names one. */
export const withScore = (form: SetupForm, score: string): SetupForm => ({
  ...form,
  score,
  winner: (!form.winnerChosen && winnerByScore(score)) || form.winner,
});

/** Assigns the match to an event of an own tournament, or to none. */
export function withTournament(form: SetupForm, option: TurnierOption | null, account: string): SetupForm {
  if (!option) return { ...form, option };
  const { discipline, participant } = option;
  const a = participant ?? (form.names.a || account);
  const role: Role = participant ? "tracker" : "self";
  // The event decides afresh what the match counts for.
  return { ...form, option, discipline, role, names: { ...form.names, a }, kind: null, system: null };
}

/** Whoever records for others is not the first player, unless a draw says so. */
export function withRole(form: SetupForm, role: Role, account: string, festePaarung: boolean): SetupForm {
  if (festePaarung) return { ...form, role, roleChosen: true };
  const a = form.names.a.trim();
  if (role === "tracker") {
    return { ...form, role, names: { ...form.names, a: a === account.trim() ? "" : form.names.a } };
  }
  return { ...form, role, names: { ...form.names, a: a ? form.names.a : account } };
}

/** A match on time is never rated; without the clock the choice made before holds again. */
export function selectedRating(
  { config, kind }: Pick<SetupForm, "config" | "kind">,
  rule: RecordingRule,
  system: RatingSystemId | null,
): RatingChoice {
  return wertungFuer(rule, config.whistle_mode ? "fun" : (kind ?? rule.standardArt), system);
}

interface RoleContext {
  quelle: SourceKind;
  /** The user's side, where the draw tells it. */
  erkannteSeite: Side | null;
  accountName: string;
}

/** Whether and where the user plays. */
export function ownRole(form: SetupForm, { quelle, erkannteSeite, accountName }: RoleContext) {
  const isFromContext = isFederation(quelle) && !form.roleChosen;
  const role = isFromContext ? rolleBeimKontext(erkannteSeite) : form.role;
  const seiteWaehlen = seiteWahlNoetig({ quelle, role, erkannteSeite });
  const { gezeigt, gespeichert } = seitenWahl({ seiteWaehlen, wahlSeite: form.wahlSeite });
  const selbstImFremdBewerb = ownSideAmong(form.names, accountName);
  return {
    role,
    seiteWaehlen,
    gezeigteSeite: gezeigt,
    trackerSide: trackerSideFuer({
      quelle,
      role,
      erkannteSeite,
      wahlSeite: gespeichert,
      selbstImFremdBewerb,
    }),
  };
}

/** The user among the first players of an event that belongs to somebody else. */
function ownSideAmong(names: PlayerNames, account: string): Side | null {
  const own = foldName(account);
  if (!own) return null;
  if (istSelbePerson(names.a, own)) return "A";
  return istSelbePerson(names.b, own) ? "B" : null;
}
