/*
 * Turns everything the setup has settled into the input for a new match, either one to be played
 * live or one whose result is already known. Both kinds take players, ratings and binding from the
 * same helper and differ in their rules: the live match uses the chosen ones, the finished match
 * those read from its score. The names in the form are the link between the parts, since players'
 * ratings are looked up by trimmed name.
 */
import type { DrawTie } from "@/draw-matches/draw-tie";
import type { GltaFixtureContext } from "@/draw-matches/load-glta-fixture";
import { divisionAusDrawLabel } from "@/federation/glta/draws";
import { newId } from "@/platform/ids";
import { ITN_SLOTS } from "@/store/itn-slots";
import type { NewMatchInput, QuickMatchInput } from "@/store/match-service";
import type {
  GltaDivision,
  GltaFixtureRef,
  MatchItn,
  MatchPlayerRow,
  MatchRatings,
  Side,
  SideRatings,
} from "@/store/types";
import type { SetupForm } from "./form-state";
import { cfgFuer, mitAufgabe } from "./format/entered-score";
import { type SetupConfig, withOnlySet, withPlayableStart } from "./format/setup-config";
import { type BindingInput, bindungFuer } from "./match-binding";
import { aufschlagAusWahl, fieldsOf, isPartner, type PlayerField, sideOf } from "./setup-form";
import type { RatingChoice, SourceKind } from "./setup-source";

/** A GLTA draw match as the setup has loaded it. */
export interface GltaSetupContext {
  ref: GltaFixtureRef;
  fixture: GltaFixtureContext;
  ownSide: Side | null;
}

/** What the setup has settled about the match to come. */
export interface MatchDraft {
  form: SetupForm;
  quelle: SourceKind;
  konto: string | null;
  rating: RatingChoice;
  /** The user's side; null for other people's match. */
  trackerSide: Side | null;
  tie: DrawTie | null;
  glta: GltaSetupContext | null;
  bewerb: BindingInput["bewerb"];
  /** The user's own division in the GLTA's ranking. */
  division: GltaDivision | null;
}

/** The user stands first on the own side; everybody else is a guest. */
function spielerListe({ form, trackerSide, tie }: MatchDraft): MatchPlayerRow[] {
  // With trackerSide null no side matches, so all rows are guests. The ids come from newId on
  // every call, so build the input once per match and pass it on.
  return fieldsOf(form.discipline).map((field) => {
    const side = sideOf(field);
    const place = isPartner(field) ? 1 : 0;
    // Draw sides list their ids in playing order: the partner on side B reads sideB.ids[1].
    // Without an id the row gets no oetv_player_id at all.
    const oetvId = tie?.[side === "A" ? "sideA" : "sideB"].ids[place];
    return {
      side,
      player_id: newId(),
      display_name: form.names[field].trim(),
      is_guest: place === 1 || side !== trackerSide,
      ...(oetvId && { oetv_player_id: oetvId }),
    };
  });
}

function itnOverrides({ form }: MatchDraft): MatchItn {
  const entered: MatchItn = {};
  for (const field of fieldsOf(form.discipline)) {
    // The slot's index becomes a partner flag: 0 fits the first player of a side, 1 the partner.
    const slot = ITN_SLOTS.find(({ side, index }) => side === sideOf(field) && !!index === isPartner(field));
    const known = form.itn.get(form.names[field].trim());
    // A player without a known ITN leaves both the value and its secure flag unset.
    if (!slot || !known) continue;
    entered[slot.itn] = known.itn;
    entered[slot.secure] = known.secure;
  }
  return entered;
}

function ratingsOf<T>(
  { names, discipline }: SetupForm,
  values: ReadonlyMap<string, T | null>,
): SideRatings<T> {
  // Unlike the ITN slots, an unknown rating is written as null. The partners' keys a2 and b2 exist
  // only in doubles.
  const of = (field: PlayerField) => values.get(names[field].trim()) ?? null;
  const ratings = { a: of("a"), b: of("b") };
  return discipline === "doubles" ? { ...ratings, a2: of("a2"), b2: of("b2") } : ratings;
}

function ratings({ form, rating, glta, division }: MatchDraft): MatchRatings | undefined {
  switch (rating.ratingSystem) {
    case "lk":
      return { lk: ratingsOf(form, form.lk) };
    case "swiss":
      return { swiss: ratingsOf(form, form.swiss) };
    // With a draw match loaded, the division comes from its draw label alone; the user's own
    // division counts only without one.
    case "glta":
      return {
        glta: { division: glta ? divisionAusDrawLabel(glta.fixture.match.draw_label).division : division },
      };
    // "itn" ends here too, because its values travel separately as itnOverrides.
    default:
      return undefined;
  }
}

function shared(draft: MatchDraft) {
  const { form, rating, quelle, tie, glta, bewerb } = draft;
  const fixture = glta && { ref: glta.ref, turnierTitel: glta.fixture.tournament.title };
  return {
    trackerProfileId: draft.konto,
    trackerSide: draft.trackerSide,
    players: spielerListe(draft),
    discipline: form.discipline,
    ratingSystem: rating.ratingSystem ?? undefined,
    itnOverrides: rating.ratingSystem === "itn" ? itnOverrides(draft) : undefined,
    ratings: ratings(draft),
    bindung: bindungFuer({ quelle, tie, glta: fixture, bewerb }),
  };
}

/** The rules of a live match. */
export function liveConfig({ form, rating }: Pick<MatchDraft, "form" | "rating">): SetupConfig {
  const { match_kind } = rating;
  // Match kind and first server replace what the config holds. With best_of 1, a "match_tiebreak"
  // final set then becomes a "tiebreak" to match_tiebreak_points. A games_start of 5 with the
  // tiebreak at 4 is lowered to 3.
  const chosen = { ...form.config, match_kind, first_server: form.serve.firstServer };
  return withPlayableStart(withOnlySet(chosen));
}

export function newMatchInput(draft: MatchDraft): NewMatchInput {
  // Only the serving order is taken from here; the config gets its first_server from the same
  // serve choice in liveConfig.
  const { first_servers } = aufschlagAusWahl(draft.form.serve, draft.form.discipline);
  return { ...shared(draft), config: liveConfig(draft), firstServers: first_servers };
}

/** The rules by which the entered result was played. */
export const resultConfig = ({ score, retired }: Pick<SetupForm, "score" | "retired">): SetupConfig =>
  cfgFuer(mitAufgabe(score, retired));

/**
 * The rules in form.config play no part here: they follow from the score and the retirement, and
 * only the match kind is added from the rating choice.
 */
export function quickMatchInput(draft: MatchDraft): QuickMatchInput {
  const { form, rating } = draft;
  return {
    ...shared(draft),
    config: { ...resultConfig(form), match_kind: rating.match_kind },
    scoreText: form.score,
    winnerSide: form.winner,
    retired: form.retired,
  };
}
