import { useCallback } from "react";
import { useFocusLoad } from "@/shell/use-load";
import {
  KEIN_AKTE_STAND,
  ladeEigeneZurVerbandspartie,
  type MatchFileResolution,
  type ResolutionRequest,
} from "./resolve";

export interface OwnRecording {
  stand: MatchFileResolution;
  /** There is an answer, or nothing to look for. */
  bereit: boolean;
}

/** The recordings of a federation match, looked up again whenever the screen gains the focus. */
export function useEigeneAufzeichnung({
  anker,
  hinweis,
  verband,
  uid,
}: Omit<ResolutionRequest, "verband"> & { verband: ResolutionRequest["verband"] | null }): OwnRecording {
  // As text, the request is the same for as long as it asks the same.
  const request = verband && JSON.stringify({ anker, hinweis, verband, uid } satisfies ResolutionRequest);
  const load = useCallback(
    async () => request && { request, stand: await ladeEigeneZurVerbandspartie(JSON.parse(request)) },
    [request],
  );
  const answer = useFocusLoad(load);
  const stand = answer && answer.request === request ? answer.stand : null;
  return { stand: stand ?? KEIN_AKTE_STAND, bereit: !request || stand !== null };
}
