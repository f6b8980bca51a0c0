import { useReducer } from "react";
import { foldName } from "@/backend/fold-name";
import { type Loaded, useLoaded } from "@/backend/use-loaded";
import { useMyOetvId } from "@/federation/oetv/use-my-oetv-id";
import { heuteLokal } from "@/i18n/formats";
import type { ItnDraft } from "@/matches/itn-forecast/itn-live-preview";
import { istSelbePerson } from "@/matches/local-matches";
import type { DrawTie } from "@/oetv/draw-tie";
import { ladeTie } from "@/oetv/load-draw-tie";
import { itnFuerPartie } from "@/oetv/match-itn";
import { useAppWorld } from "@/shell/app-world";
import { featureAktiv } from "@/shell/prefs";
import { useAuth } from "@/shell/session";
import { usePrefs } from "@/shell/use-prefs";
import { getMatch } from "@/store/matches";
import { getPerson } from "@/store/people";
import { getTournament, listTournaments } from "@/store/tournaments";
import type { Side, TournamentRoundCode } from "@/store/types";
import { mitGltaSeiten, mitTie, mitVorlage, type SetupForm, startForm } from "./form-state";
import { loadGltaContext } from "./glta-context";
import type { MatchDraft } from "./match-draft";
import { turnierOptionen } from "./own-tournament/next-round";
import {
  istVerband,
  rolleBeimKontext,
  seitenWahl,
  seiteWahlNoetig,
  trackerSideFuer,
} from "./players/own-side";
import { useGltaEntryDivision } from "./ratings/glta-entry-division";
import { fieldsOf, nachtragNurFun, namesOf, segmentSichtbar } from "./setup-form";
import { leer, type SetupParams } from "./setup-params";
import {
  aufzeichnungsRegel,
  FUN,
  pruefeLokalenBewerb,
  pruefeOffiziellenKontext,
  quelleAusParams,
  wertungFuer,
  wertungsAngebot,
} from "./setup-source";

export type ChangeForm = (change: Partial<SetupForm> | ((form: SetupForm) => SetupForm)) => void;

const changed = (form: SetupForm, change: Parameters<ChangeForm>[0]): SetupForm =>
  typeof change === "function" ? change(form) : { ...form, ...change };

/** The route's parameters, with the event that was chosen on the screen in place of theirs. */
const effectiveParams = (route: SetupParams, { option }: SetupForm): SetupParams =>
  option ? { ...route, tournamentId: option.turnierId, eventId: option.eventId, round: option.round } : route;

/** Everything the setup screen shows, as one state. */
export function useMatchSetup(route: SetupParams) {
  const { displayName, session } = useAuth();
  const { prefs } = usePrefs();
  const world = useAppWorld();
  const oetvId = useMyOetvId();
  const konto = session?.user.id ?? null;

  const [form, change] = useReducer(changed, null, () =>
    startForm(route, displayName, pruefeOffiziellenKontext(route, world).status === "gueltig"),
  );
  const params = effectiveParams(route, form);
  const { vorlage } = params;

  const tournamentId = params.tournamentId?.trim() || null;
  const { value: turnier } = useLoaded(tournamentId, () => getTournament(tournamentId ?? ""));
  const source = quelleAusParams(params, { turnier, konto }, world);
  const quelle = source.art;
  const festePaarung = istVerband(quelle);

  const tie = useTie(quelle === "oetv" ? params : null, change);
  const glta = useLoaded(
    quelle === "glta" ? JSON.stringify(params) : null,
    () => loadGltaContext(params),
    ({ a, b }) => change((before) => mitGltaSeiten(before, a, b)),
  );
  useLoaded(
    vorlage ?? null,
    () => getMatch(vorlage ?? ""),
    (match) => change((before) => mitVorlage(before, match, festePaarung)),
  );

  const context = quelle === "oetv" ? tie : glta;
  const erkannteSeite = quelle === "oetv" ? sideOfPlayer(tie.value, oetvId) : (glta.value?.ownSide ?? null);
  const role = festePaarung && !form.roleChosen ? rolleBeimKontext(erkannteSeite) : form.role;
  const seiteWaehlen = seiteWahlNoetig({ quelle, role, erkannteSeite });
  const wahlSeite = seitenWahl({ seiteWaehlen, wahlSeite: form.wahlSeite });
  const trackerSide = trackerSideFuer({
    quelle,
    role,
    eigeneSeite: erkannteSeite,
    gltaSeite: erkannteSeite,
    wahlSeite: wahlSeite.gespeichert,
    selbstImFremdBewerb: selbstUnter(form, displayName),
  });

  const modusWaehlbar = segmentSichtbar({ vorlage, festePaarung });
  const modus = modusWaehlbar ? form.modus : "live";
  const regel = aufzeichnungsRegel(source, prefs.ratingSystems, form.templateSystem);
  const angebot = wertungsAngebot(regel, form.added, form.system, world.available);
  // A match on time is never rated; without the clock the choice made before holds again.
  const kind = form.config.whistle_mode ? "fun" : (form.kind ?? regel.standardArt);
  const nurFun = nachtragNurFun({ modus, quelle });
  const rating = nurFun ? FUN : wertungFuer(regel, kind, angebot.system);

  const players = namesOf(form.names, fieldsOf(form.discipline));
  useKnownItn(
    rating.ratingSystem === "itn" ? players.find((name) => !form.itn.has(name)) : undefined,
    change,
  );
  const gltaDivision = useGltaEntryDivision(
    form.discipline,
    rating.ratingSystem === "glta" && quelle !== "glta",
  );

  const draft: MatchDraft = {
    form,
    quelle,
    konto,
    rating,
    trackerSide,
    tie: tie.value ?? null,
    glta: glta.value ?? null,
    bewerb: quelle === "turnier" ? roundOf(params) : null,
    division: gltaDivision?.division ?? null,
  };
  const turnierWaehlbar =
    featureAktiv("eigeneTurniere") && segmentSichtbar({ vorlage, festePaarung }) && !route.tournamentId;
  const { value: tournaments } = useLoaded(turnierWaehlbar ? "all" : null, listTournaments);

  const waiting = [pruefeLokalenBewerb(params, { turnier, konto }), pruefeOffiziellenKontext(params, world)];
  const laedt =
    waiting.some(({ status }) => status === "laedt") || (festePaarung && context.value === undefined);
  return {
    draft,
    form,
    change,
    params,
    kontoName: displayName,
    mitOetv: oetvId !== null,
    turnier: turnier ?? null,
    festePaarung,
    laedt,
    /** The draw has no such match, or none that can be recorded. */
    fehlt: festePaarung && context.value === null,
    neuLaden: context.reload,
    role,
    seiteWaehlen,
    gezeigteSeite: wahlSeite.gezeigt,
    modus,
    modusWaehlbar,
    regel,
    angebot,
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

/** The ÖTV draw match that the parameters name, and its players' ITN. */
function useTie(params: SetupParams | null, change: ChangeForm): Loaded<DrawTie> {
  const { oetvTid = "", oetvKey = "", vorlage } = params ?? {};
  const tie = useLoaded(
    params && JSON.stringify([oetvTid, oetvKey]),
    () => ladeTie(oetvTid.trim(), oetvKey.trim()),
    (loaded) => change((form) => mitTie(form, loaded, !!vorlage)),
  );
  const { tournamentId = "", competition = null, sideA, sideB } = tie.value ?? {};
  const ids = [...(sideA?.ids ?? []), ...(sideB?.ids ?? [])];
  const names = [...(sideA?.names ?? []), ...(sideB?.names ?? [])];
  useLoaded(
    tie.value ? JSON.stringify([tournamentId, competition, ids]) : null,
    () => itnFuerPartie(tournamentId, competition, ids, heuteLokal()),
    (known) => {
      const entries = ids.flatMap((id, i): [string, ItnDraft][] => {
        const name = names[i]?.trim();
        const itn = known.get(id);
        return name && itn !== undefined ? [[name, { itn, secure: true }]] : [];
      });
      change((form) => ({ ...form, itn: new Map([...form.itn, ...entries]) }));
    },
  );
  return tie;
}

/** Looks up one player after another whose ITN nobody has entered yet. */
function useKnownItn(name: string | undefined, change: ChangeForm): void {
  useLoaded(
    name ?? null,
    async (): Promise<ItnDraft> => {
      const person = await getPerson(name ?? "").catch(() => null);
      return { itn: person?.itn ?? null, secure: person?.itn_secure ?? true };
    },
    (known) => {
      // What was entered meanwhile stays.
      if (name) change((form) => ({ ...form, itn: new Map([[name, known], ...form.itn]) }));
    },
  );
}

function sideOfPlayer(tie: DrawTie | null | undefined, id: string | null): Side | null {
  if (!tie || !id) return null;
  if (tie.sideA.ids.includes(id)) return "A";
  return tie.sideB.ids.includes(id) ? "B" : null;
}

/** The user among the first players, in an event that belongs to somebody else. */
function selbstUnter({ names }: SetupForm, account: string): Side | null {
  const own = foldName(account);
  if (!own) return null;
  if (istSelbePerson(names.a, own)) return "A";
  return istSelbePerson(names.b, own) ? "B" : null;
}

function roundOf({ tournamentId, eventId, round }: SetupParams): MatchDraft["bewerb"] {
  if (leer(tournamentId) || leer(eventId) || leer(round)) return null;
  return {
    tournamentId: tournamentId!.trim(),
    eventId: eventId!.trim(),
    round: round!.trim() as TournamentRoundCode,
  };
}
