import { type GltaAccess, useGltaAccess } from "@/loading/use-glta-access";
import { type Load, type LoadKey, useLoad } from "@/loading/use-load";
import { useDrawn } from "@/ui/primitives/use-soon";

export interface MemberLoad<T> extends Omit<Load<T>, "change" | "reload"> {
  /** Set for whoever is no player of the tour. */
  refused: GltaAccess | null;
  reload: () => unknown;
}

/** Loads what only players of the tour see. Where nobody can tell who is one, nothing could be loaded. */
export function useMemberLoad<T>(key: LoadKey, load: () => Promise<T>): MemberLoad<T> {
  const access = useGltaAccess();
  const { status, recheck } = access;
  const { data, failed, loading, reload } = useLoad(status === "granted" ? key : null, load);
  const isDrawn = useDrawn(data !== undefined);
  return {
    refused: status === "guest" || status === "denied" ? access : null,
    data: isDrawn ? data : undefined,
    failed: failed || status === "error",
    loading: loading || status === "loading" || (data !== undefined && !isDrawn),
    reload: status === "error" ? recheck : reload,
  };
}
