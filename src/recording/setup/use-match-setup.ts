/*
 * Joins the route, the account, its preferences and the loaded source into the one object that the
 * setup screen and its texts work from. User input lives in a single reducer form, and the rest is
 * derived anew on each render, each step using the ones before: parameters, source, role, rule,
 * offer, rating and finally the draft that a start needs. The ITN lookup writes its results back
 * through the same `change`, which sends them through that chain again.
 */
import { useReducer } from "react";
import { useLoad } from "@/loading/use-load";
import type { ItnDraft } from "@/matches/itn-forecast/itn-live-preview";
import { useAppWorld } from "@/session/app-world";
import { featureAktiv } from "@/session/prefs";
import { useAuth } from "@/session/use-auth";
import { usePrefs } from "@/session/use-prefs";
import { getPerson } from "@/store/people";
import type { Tournament } from "@/store/tournament";
import { listTournaments } from "@/store/tournaments";
import type { TournamentRoundCode } from "@/store/types";
import {
  type ChangeForm,
  changeForm,
  ownRole,
  type SetupForm,
  selectedRating,
  startForm,
} from "./form-state";
import type { MatchDraft } from "./match-draft";
import { turnierOptionen } from "./own-tournament/tournament-options";
import { useGltaEntryDivision } from "./ratings/use-glta-entry-division";
import { fieldsOf, nachtragNurFun, namesOf, segmentSichtbar } from "./setup-form";
import { leer, type SetupParams } from "./setup-params";
import { aufzeichnungsRegel, FUN, pruefeOffiziellenKontext, ratingOffer } from "./setup-source";
import { useSetupSource } from "./use-setup-source";

/** The route's parameters, with the event that was chosen on the screen in place of theirs. */
const effectiveParams = (route: SetupParams, { option }: SetupForm): SetupParams =>
  option ? { ...route, tournamentId: option.turnierId, eventId: option.eventId, round: option.round } : route;

/** Everything the setup screen shows, as one state. */
export function useMatchSetup(route: SetupParams) {
  const { displayName: accountName, session } = useAuth();
  const { prefs } = usePrefs();
  const world = useAppWorld();
  const konto = session?.user.id ?? null;

  // The initialiser runs once, on the first render. Later changes of route or account do not reset
  // what the user has entered.
  const [form, change] = useReducer(changeForm, null, () =>
    startForm(route, accountName, pruefeOffiziellenKontext(route, world).status === "gueltig"),
  );
  const params = effectiveParams(route, form);
  const { source, erkannteSeite, ...loaded } = useSetupSource(params, konto, change);
  const { festePaarung, tie, glta } = loaded;
  const quelle = source.art;
  const { trackerSide, ...rolle } = ownRole(form, { quelle, erkannteSeite, accountName });

  const entry = { vorlage: params.vorlage, festePaarung };
  const isModeSelectable = segmentSichtbar(entry);
  // Where the choice is hidden, the form's own mode is passed over and the match counts as live.
  const modus = isModeSelectable ? form.modus : "live";
  const regel = aufzeichnungsRegel(source, prefs.ratingSystems, form.templateSystem);
  const offer = ratingOffer(regel, form.added, form.system, world.available);
  const nurFun = nachtragNurFun({ modus, quelle });
  // `nurFun` overrides whatever rating is selected, but leaves the selection in the form, so it
  // returns when the restriction ends.
  const rating = nurFun ? FUN : selectedRating(form, regel, offer.system);

  const players = namesOf(form.names, fieldsOf(form.discipline));
  // The first player without an entry in `form.itn` is looked up; the result adds the entry, and
  // the next render moves on. With Anna and Eva both missing, Anna comes first, then Eva, then
  // null ends it.
  const ohneItn = players.find((name) => !form.itn.has(name));
  useKnownItn((rating.ratingSystem === "itn" && ohneItn) || null, change);
  const gltaDivision = useGltaEntryDivision(
    form.discipline,
    rating.ratingSystem === "glta" && quelle !== "glta",
  );
  // A tournament named by the route is an assignment already, so the list of own tournaments is
  // not read then.
  const isAssignable = featureAktiv("eigeneTurniere") && isModeSelectable && !route.tournamentId;
  const { data: tournaments } = useLoad(isAssignable ? "all" : null, listTournaments, "once");

  const draft: MatchDraft = {
    form,
    quelle,
    konto,
    rating,
    trackerSide,
    tie,
    glta,
    bewerb: quelle === "turnier" ? roundOf(params, loaded.turnier) : null,
    division: gltaDivision?.division ?? null,
  };
  return {
    ...loaded,
    ...rolle,
    draft,
    form,
    change,
    params,
    accountName,
    modus,
    isModeSelectable,
    regel,
    offer,
    nurFun,
    players,
    gltaDivision,
    /** Rounds of own tournaments that the match can be assigned to. */
    turnierOptionen: turnierOptionen(tournaments ?? [], konto),
    meineSysteme: prefs.ratingSystems,
    trackLocation: prefs.trackLocation,
  };
}

export type MatchSetup = ReturnType<typeof useMatchSetup>;

/** Looks up one player after another whose ITN nobody has entered yet. */
function useKnownItn(name: string | null, change: ChangeForm): void {
  useLoad(
    name,
    async () => {
      if (!name) return;
      const person = await getPerson(name).catch(() => null);
      // An unknown person or a failed read still yields an entry, with a null ITN. Without it the
      // name would stay first in line and the players after it would never be looked up.
      const known: ItnDraft = { itn: person?.itn ?? null, secure: person?.itn_secure ?? true };
      // What was entered meanwhile stays.
      change((form) => ({ ...form, itn: new Map([[name, known], ...form.itn]) }));
    },
    "once",
  );
}

function roundOf(
  { tournamentId, eventId, round }: SetupParams,
  turnier: Tournament | null,
): MatchDraft["bewerb"] {
  // A round counts only with all three parts; one blank parameter means no assignment at all.
  if (leer(tournamentId) || leer(eventId) || leer(round)) return null;
  // Trimmed just as `pruefeLokalenBewerb` compares them, so the ids kept are the ones that were
  // found valid.
  return {
    tournamentId: tournamentId!.trim(),
    turnierName: turnier?.name ?? null,
    eventId: eventId!.trim(),
    round: round!.trim() as TournamentRoundCode,
  };
}
