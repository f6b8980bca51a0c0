import type { Href } from "expo-router";
import { gltaSpielerZiel } from "@/matches/card/glta-card";
import { dossierZiel } from "@/ui/view-kit/navigation";

interface Player {
  welt: "itn" | "glta";
  key: string;
  guid: string | null;
  name: string;
}

/** A federation player's dossier. The GLTA finds players without a profile by their name. */
export const spielerZiel = ({ welt, key, guid, name }: Player): Href =>
  welt === "glta" ? gltaSpielerZiel({ name, guid }) : dossierZiel(key);
