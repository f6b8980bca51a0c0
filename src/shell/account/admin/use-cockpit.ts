import { useCallback, useRef, useState } from "react";
import { type ClubRoleRequest, offeneVereinsrollen } from "@/championship/clubs/club-roles";
import { type MirrorStatus, spiegelStand } from "@/championship/league/mirror-status";
import { type CaptainRequest, kapitaensAntraege } from "@/championship/team/captains";
import { useFocusReload } from "@/loading/use-focus-reload";
import { type AdminCockpitData, loadCockpit } from "./cockpit";

export interface Cockpit {
  /** Null until it was loaded or refused. */
  cockpit: AdminCockpitData | "failed" | null;
  antraege: CaptainRequest[];
  spiegel: MirrorStatus | null;
  vereinsrollen: ClubRoleRequest[];
  /** When the newest of it arrived. */
  now: number;
}

const NOTHING: Cockpit = { cockpit: null, antraege: [], spiegel: null, vereinsrollen: [], now: 0 };

export function useCockpit() {
  const [state, setState] = useState(NOTHING);
  const latest = useRef(0);

  const load = useCallback(async () => {
    latest.current += 1;
    const own = latest.current;
    const show = (part: Partial<Cockpit>) => {
      if (own === latest.current) setState((before) => ({ ...before, ...part, now: Date.now() }));
    };
    show({ cockpit: await loadCockpit().catch(() => "failed" as const) });
    show({ antraege: await kapitaensAntraege().catch(() => []) });
    show({ spiegel: await spiegelStand().catch(() => null) });
    show({ vereinsrollen: await offeneVereinsrollen().catch(() => []) });
  }, []);
  useFocusReload(load);

  /** The request that is being decided. */
  const [busy, setBusy] = useState<string | null>(null);
  const decide = async (key: string, decision: () => Promise<void>) => {
    setBusy(key);
    try {
      await decision();
    } finally {
      setBusy((current) => (current === key ? null : current));
      void load();
    }
  };
  return { ...state, load, busy, decide };
}
