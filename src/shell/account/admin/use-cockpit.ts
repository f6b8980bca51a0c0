/*
 * Loads what the admin screen shows and runs the decisions on requests. The figures come first,
 * then three further parts one after the other, each shown as soon as it arrives. A finished
 * decision starts a new load, which is how the lists change.
 */
import { useCallback, useRef, useState } from "react";
import { type ClubRoleRequest, offeneVereinsrollen } from "@/championship/clubs/club-roles";
import { type MirrorStatus, spiegelStand } from "@/championship/league/mirror-status";
import { type CaptainRequest, kapitaensAntraege } from "@/championship/team/captains";
import { useFocusReload } from "@/loading/use-focus-reload";
import { useOneAction } from "@/loading/use-one-action";
import { type AdminCockpitData, loadAdminFigures } from "./cockpit";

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

export function useAdminDesk() {
  const [state, setState] = useState(NOTHING);
  // Number of the newest load. An older one that is still running finds a different number and no
  // longer writes, so late answers can't overwrite newer ones.
  const latest = useRef(0);

  const load = useCallback(async () => {
    latest.current += 1;
    const own = latest.current;
    const show = (part: Partial<Cockpit>) => {
      if (own === latest.current) setState((before) => ({ ...before, ...part, now: Date.now() }));
    };
    // A refusal replaces earlier figures with "failed", unlike the parts below.
    show({ cockpit: await loadAdminFigures().catch(() => "failed" as const) });
    // What cannot be read stays as it was.
    const parts = [
      async () => show({ antraege: await kapitaensAntraege() }),
      async () => show({ spiegel: await spiegelStand() }),
      async () => show({ vereinsrollen: await offeneVereinsrollen() }),
    ];
    // Each part has its own catch, so one failure doesn't keep the next from loading.
    for (const part of parts) await part().catch(() => undefined);
  }, []);
  useFocusReload(load);

  const { busy, run } = useOneAction();
  const decide = async (key: string, decision: () => Promise<void>) => {
    await run(key, decision);
    void load();
  };
  return { ...state, load, busy, decide };
}
