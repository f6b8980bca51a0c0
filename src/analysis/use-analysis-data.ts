/*
 * Gathers what the analysis pages work from: match history, federation rows, standing, link and
 * tour statistics. Each source loads separately, and until it has answered, its value from the
 * last page stands in. `useStatsDaten` merges both into one object and stores it in the module
 * variable `lastPage`, from which the next page starts.
 */
import { useEffect, useState } from "react";
import { keepLast } from "@/common/keep-last";
import { getMyGltaLink, personOfLink } from "@/federation/glta/link";
import { oetvDiscardAdvice } from "@/federation/oetv/match-summary";
import { getOetvStanding, listOetvMatches } from "@/federation/oetv/mirror";
import { spieltWie } from "@/federation/rating/form";
import type { OetvMatchRow } from "@/federation/types";
import { useBackOnline } from "@/loading/use-back-online";
import { useFocusReload } from "@/loading/use-focus-reload";
import { useLoad } from "@/loading/use-load";
import { useMatchHistory } from "@/matches/history/use-match-history";
import { loadTourStats } from "@/matches/tour-stats/load-tour-stats";
import type { TourStatsLoad } from "@/matches/tour-stats/types";
import { useAppWorld } from "@/session/app-world";
import type { AppWorld } from "@/session/types";
import { useAuth } from "@/session/use-auth";
import type { AnalysisData } from "./types";

/** Fails where the world's federation did not answer, so that half a career never replaces a whole one. */
export async function tourStatsOf(world: AppWorld): Promise<TourStatsLoad> {
  const load = await loadTourStats();
  // Any world other than "glta" is checked against the "oetv" source. A failure of the other
  // source is let through.
  if (load.quellenFehler[world === "glta" ? "glta" : "oetv"])
    throw new Error("The federation did not answer.");
  return load;
}

function formWieAus({ stats, ownItn }: TourStatsLoad): AnalysisData["formWie"] {
  // The own ITN comes first, then the official value of the last entry in the form history. The
  // test for null below is explicit, so a value of 0 would still count.
  const amtlich = ownItn ?? stats.formAlsWertung.at(-1)?.amtlich ?? null;
  const wie = spieltWie(amtlich, stats.formAktuell);
  return amtlich === null || wie === null ? null : { wie, amtlich };
}

type Known = Omit<AnalysisData, "neuLaden">;

/** What the last page knew, and of whom: the next one opens with it instead of a placeholder. */
let lastPage: { owner: string; data: Known } | null = null;

/**
 * One shared array, so that the rows keep their identity between renders as long as none are
 * loaded.
 */
const NO_ROWS: OetvMatchRow[] = [];

const openDiscards = keepLast((rows: readonly OetvMatchRow[]) => oetvDiscardAdvice(rows).remaining);

/** What every page of the analysis is made from, loaded again whenever the page gains the focus. */
export function useStatsDaten(): AnalysisData {
  const { world } = useAppWorld();
  // Account and world together: what was kept for another account or another world does not match
  // and is not shown.
  const owner = `${useAuth().session?.user.id}|${world}`;
  // Read once, when the page mounts. The effect below overwrites `lastPage`, and this page's
  // starting values must not change with it.
  const [start] = useState(() => (lastPage?.owner === owner ? lastPage.data : null));

  const history = useMatchHistory({ knew: start?.alle });
  const rows = useLoad("listOetvMatches", listOetvMatches, "focus");
  const standing = useLoad("getOetvStanding", getOetvStanding, "focus");
  const link = useLoad("getMyGltaLink", getMyGltaLink, "focus");
  const tour = useLoad(["loadTourStats", world], () => tourStatsOf(world), "focus");
  const { matches, quellenFehler, laden } = history;
  useFocusReload(laden, 0);
  const isUnread = Object.values(quellenFehler).includes(true);
  useBackOnline(isUnread, laden);

  // The matches on the device alone would make a wrong record.
  const isKnown = !!start?.alle || (!history.offen && (rows.data !== undefined || rows.failed));
  const verband = rows.data ?? start?.verband ?? NO_ROWS;
  // Undefined means not answered yet, null means answered with nothing. With a starting ITN of
  // 5.2, an open request still shows 5.2, while an answer without a standing replaces it with
  // null.
  const data: Known = {
    alle: isKnown ? matches : null,
    verband,
    offeneStreichungen: openDiscards(verband),
    meineItn: standing.data === undefined ? (start?.meineItn ?? null) : (standing.data?.itn ?? null),
    gltaVerknuepft: link.data === undefined ? !!start?.gltaVerknuepft : personOfLink(link.data) !== null,
    titel: tour.data?.titel ?? start?.titel ?? null,
    tour: tour.data?.stats.matches ?? start?.tour ?? null,
    formWie: tour.data ? formWieAus(tour.data) : (start?.formWie ?? null),
    quellenFehler,
    nichtErreicht: isUnread && matches?.length === 0,
  };
  // Stored after rendering, and only once the matches are known, so a page that is still loading
  // does not overwrite a complete one.
  useEffect(() => {
    if (data.alle) lastPage = { owner, data };
  }, [owner, data]);

  // Starts all five loads side by side and waits for none, so the caller cannot tell from it when
  // they are done.
  const neuLaden = () => {
    for (const load of [laden, rows.reload, standing.reload, link.reload, tour.reload]) void load();
  };
  return { ...data, neuLaden };
}
