import { gltaKalenderZiel } from "@/session/world/world-access";
import { WorldRedirect } from "@/ui/world/world-redirect";

/** The GLTA has no page of its own: its address leads to the calendar. */
export const GltaKalenderWeiterleitung = () => <WorldRedirect world="glta" to={gltaKalenderZiel()} />;
