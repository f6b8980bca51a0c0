import { useLoad } from "@/loading/use-load";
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
  const { data: stand } = useLoad(
    request,
    async () => (request ? ladeEigeneZurVerbandspartie(JSON.parse(request)) : KEIN_AKTE_STAND),
    "focus",
  );
  return { stand: stand ?? KEIN_AKTE_STAND, bereit: !request || stand !== undefined };
}
