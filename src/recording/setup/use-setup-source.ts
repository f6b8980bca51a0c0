/*
 * Turns the route's parameters into a filled form and into the flags a screen needs while that
 * happens. The parameters are first judged into a source, and its kind decides which federation
 * draw gets a real load key; a load that isn't wanted gets null. What arrives takes two ways: into
 * the form through `change`, and out through the returned object. The ÖTV side has a hook of its
 * own because the ITN can only be looked up once the tie is known.
 */
import { useLayoutEffect } from "react";
import { knownFirst } from "@/loading/last-known";
import { type Load, useLoad } from "@/loading/use-load";
import { useMyOetvId } from "@/loading/use-my-oetv-id";
import type { ItnDraft } from "@/matches/itn-forecast/itn-live-preview";
import { useAppWorld } from "@/session/app-world";
import { getMatch } from "@/store/matches";
import { getTournament } from "@/store/tournaments";
import { loadGltaContext, loadItnOf, loadOetvContext, type OetvSetupContext } from "./draw-context";
import { type ChangeForm, withGltaSides, withTemplate, withTie } from "./form-state";
import { isFederation } from "./players/own-side";
import type { SetupParams } from "./setup-params";
import { pruefeLokalenBewerb, pruefeOffiziellenKontext, quelleAusParams } from "./setup-source";

/** Loads what the parameters name, and fills the form with it. */
export function useSetupSource(params: SetupParams, konto: string | null, change: ChangeForm) {
  const world = useAppWorld();
  const oetvId = useMyOetvId();
  const { vorlage } = params;

  // A blank id such as "  " counts as no tournament, so it never becomes a load key.
  const tournamentId = params.tournamentId?.trim() || null;
  const { data: turnier } = useLoad(tournamentId, () => getTournament(tournamentId ?? ""), "once");
  const source = quelleAusParams(params, { turnier, konto }, world);
  const festePaarung = isFederation(source.art);

  const oetv = useOetvContext(source.art === "oetv" ? params : null, change);
  const glta = useLoad(
    source.art === "glta" ? JSON.stringify(params) : null,
    knownFirst((read) => loadGltaContext(params, read)),
    "once",
  );
  const sides = glta.data;
  // The effect runs again when either dependency is a new object. `change` must therefore keep its
  // identity between renders, or the sides would be put into the form again after each one.
  useLayoutEffect(() => {
    if (sides) change((form) => withGltaSides(form, sides.a, sides.b));
  }, [sides, change]);
  useLoad(
    vorlage ?? null,
    async () => {
      const match = await getMatch(vorlage ?? "");
      if (match) change((form) => withTemplate(form, match, festePaarung));
    },
    "once",
  );

  // A source of neither federation also ends up with `glta`, whose key is null then;
  // `festePaarung` keeps `fehlt` false in that case.
  const draw = source.art === "oetv" ? oetv : glta;
  const checks = [pruefeLokalenBewerb(params, { turnier, konto }), pruefeOffiziellenKontext(params, world)];
  return {
    source,
    /** The players come from a federation's draw. */
    festePaarung,
    turnier: turnier ?? null,
    tie: oetv.data?.tie ?? null,
    glta: glta.data ?? null,
    /** The user's side, where the draw tells it. */
    erkannteSeite: draw.data?.ownSide ?? null,
    mitOetv: oetvId !== null,
    laedt: checks.some(({ status }) => status === "laedt") || (festePaarung && !draw.data && draw.loading),
    /** The draw has no such match, or none that can be recorded. */
    fehlt: festePaarung && !draw.data && !draw.loading,
    /** It could not be asked for one. */
    unerreichbar: draw.failed,
    neuLaden: draw.reload,
  };
}

/** The ÖTV draw match that the parameters name, and its players' ITN. */
function useOetvContext(params: SetupParams | null, change: ChangeForm): Load<OetvSetupContext | null> {
  const { oetvTid, oetvKey, vorlage } = params ?? {};
  // The template is left out of the key, so a change of it alone doesn't name another draw match.
  const context = useLoad(
    params && JSON.stringify([oetvTid, oetvKey]),
    knownFirst((read) => loadOetvContext(params ?? {}, read)),
    "once",
  );
  const tie = context.data?.tie;
  useLayoutEffect(() => {
    if (tie) change((form) => withTie(form, tie, !!vorlage));
  }, [tie, vorlage, change]);
  // Keyed by the tie's content, so an equal tie in a new object keeps the same key.
  useLoad(
    tie ? JSON.stringify(tie) : null,
    async () => {
      if (!tie) return;
      const known = await loadItnOf(tie);
      // `ids` and `names` run in parallel: the name at index i belongs to the id at index i. A
      // player without a name or without a known ITN adds no entry.
      const entries = [tie.sideA, tie.sideB].flatMap(({ ids, names }) =>
        ids.flatMap((id, i): [string, ItnDraft][] => {
          const name = names[i]?.trim();
          const itn = known.get(id);
          return name && itn !== undefined ? [[name, { itn, secure: true }]] : [];
        }),
      );
      // Later entries win, so a looked-up ITN replaces one already held under the same name.
      change((form) => ({ ...form, itn: new Map([...form.itn, ...entries]) }));
    },
    "once",
  );
  return context;
}
