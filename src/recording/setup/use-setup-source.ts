import { useMyOetvId } from "@/federation/oetv/use-my-oetv-id";
import { heuteLokal } from "@/i18n/formats";
import { type Load, useLoad } from "@/loading/use-load";
import type { ItnDraft } from "@/matches/itn-forecast/itn-live-preview";
import type { DrawTie } from "@/oetv/draw-tie";
import { ladeTie } from "@/oetv/load-draw-tie";
import { itnFuerPartie } from "@/oetv/match-itn";
import { useAppWorld } from "@/shell/app-world";
import { getMatch } from "@/store/matches";
import { getTournament } from "@/store/tournaments";
import type { Side } from "@/store/types";
import { type ChangeForm, withGltaSides, withTemplate, withTie } from "./form-state";
import { loadGltaContext } from "./glta-context";
import { isFederation } from "./players/own-side";
import type { SetupParams } from "./setup-params";
import { pruefeLokalenBewerb, pruefeOffiziellenKontext, quelleAusParams } from "./setup-source";

/** Loads what the parameters name, and fills the form with it. */
export function useSetupSource(params: SetupParams, konto: string | null, change: ChangeForm) {
  const world = useAppWorld();
  const oetvId = useMyOetvId();
  const { vorlage } = params;

  const tournamentId = params.tournamentId?.trim() || null;
  const { data: turnier } = useLoad(tournamentId, () => getTournament(tournamentId ?? ""), "once");
  const source = quelleAusParams(params, { turnier, konto }, world);
  const festePaarung = isFederation(source.art);

  const tie = useTie(source.art === "oetv" ? params : null, change);
  const glta = useLoad(
    source.art === "glta" ? JSON.stringify(params) : null,
    async () => {
      const context = await loadGltaContext(params);
      if (context) change((form) => withGltaSides(form, context.a, context.b));
      return context;
    },
    "once",
  );
  useLoad(
    vorlage ?? null,
    async () => {
      const match = await getMatch(vorlage ?? "");
      if (match) change((form) => withTemplate(form, match, festePaarung));
    },
    "once",
  );

  const draw = source.art === "oetv" ? tie : glta;
  const checks = [pruefeLokalenBewerb(params, { turnier, konto }), pruefeOffiziellenKontext(params, world)];
  return {
    source,
    /** The players come from a federation's draw. */
    festePaarung,
    turnier: turnier ?? null,
    tie: tie.data ?? null,
    glta: glta.data ?? null,
    /** The user's side, where the draw tells it. */
    erkannteSeite: tie.data ? sideOfPlayer(tie.data, oetvId) : (glta.data?.ownSide ?? null),
    mitOetv: oetvId !== null,
    laedt: checks.some(({ status }) => status === "laedt") || (festePaarung && !draw.data && draw.loading),
    /** The draw has no such match, or none that can be recorded. */
    fehlt: festePaarung && !draw.data && !draw.loading,
    neuLaden: draw.reload,
  };
}

/** The ÖTV draw match that the parameters name, and its players' ITN. */
function useTie(params: SetupParams | null, change: ChangeForm): Load<DrawTie | null> {
  const { oetvTid = "", oetvKey = "", vorlage } = params ?? {};
  const tie = useLoad(
    params && JSON.stringify([oetvTid, oetvKey]),
    async () => {
      const loaded = await ladeTie(oetvTid.trim(), oetvKey.trim());
      if (loaded) change((form) => withTie(form, loaded, !!vorlage));
      return loaded;
    },
    "once",
  );
  const { tournamentId = "", competition = null, sideA, sideB } = tie.data ?? {};
  const ids = [...(sideA?.ids ?? []), ...(sideB?.ids ?? [])];
  const names = [...(sideA?.names ?? []), ...(sideB?.names ?? [])];
  useLoad(
    tie.data ? JSON.stringify([tournamentId, competition, ids]) : null,
    async () => {
      const known = await itnFuerPartie(tournamentId, competition, ids, heuteLokal());
      const entries = ids.flatMap((id, i): [string, ItnDraft][] => {
        const name = names[i]?.trim();
        const itn = known.get(id);
        return name && itn !== undefined ? [[name, { itn, secure: true }]] : [];
      });
      change((form) => ({ ...form, itn: new Map([...form.itn, ...entries]) }));
    },
    "once",
  );
  return tie;
}

function sideOfPlayer(tie: DrawTie, id: string | null): Side | null {
  if (!id) return null;
  if (tie.sideA.ids.includes(id)) return "A";
  return tie.sideB.ids.includes(id) ? "B" : null;
}
