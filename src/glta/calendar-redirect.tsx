import { gltaKalenderZiel } from "@/shell/world/world-access";
import { WorldRedirect } from "@/shell/world/world-redirect";

/** The GLTA has no page of its own: its address leads to the calendar. */
export const GltaKalenderWeiterleitung = () => <WorldRedirect world="glta" to={gltaKalenderZiel()} />;
