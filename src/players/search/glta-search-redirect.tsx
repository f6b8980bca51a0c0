import { gltaSpielerSucheZiel } from "@/shell/world/world-access";
import { WorldRedirect } from "@/shell/world/world-redirect";

/** The tour's player search is a part of the players tab. */
export const GltaSpielerSucheWeiterleitung = () => <WorldRedirect world="glta" to={gltaSpielerSucheZiel()} />;
