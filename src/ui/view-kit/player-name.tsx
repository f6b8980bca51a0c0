import { useRouter } from "expo-router";
import { GTxt, type GTxtProps } from "@/ui/glass/glass-text";
import { textLink } from "@/ui/primitives/key-press";
import { dossierZiel } from "./navigation";

export interface PlayerNameProps
  extends Pick<GTxtProps, "variant" | "numberOfLines" | "className" | "style" | "accessibilityHint"> {
  name: string;
  /** With an id the name leads to the player's dossier. */
  playerId?: string | null;
}

export function SpielerName({ name, playerId, accessibilityHint, ...rest }: PlayerNameProps) {
  const router = useRouter();
  const id = playerId?.trim();
  const link = id && {
    ...textLink(() => router.push(dossierZiel(id))),
    accessibilityLabel: name,
    accessibilityHint,
  };
  return (
    <GTxt variant="vaRow" numberOfLines={1} {...rest} {...link}>
      {name}
    </GTxt>
  );
}
