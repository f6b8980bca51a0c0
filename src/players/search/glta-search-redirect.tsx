import { gltaSpielerSucheZiel } from "@/session/world/world-access";
import { WorldRedirect } from "@/ui/world/world-redirect";

/** The tour's player search is a part of the players tab. */
export const GltaSpielerSucheWeiterleitung = () => <WorldRedirect world="glta" to={gltaSpielerSucheZiel()} />;
