import { useRouter } from "expo-router";
import { GTxt, type GTxtProps } from "@/ui/glass/glass-text";
import { Touchable } from "@/ui/primitives/touchable";
import { dossierZiel } from "./navigation";

export interface PlayerNameProps
  extends Pick<GTxtProps, "variant" | "numberOfLines" | "className" | "style" | "accessibilityHint"> {
  name: string;
  /** With an id the name leads to the player's dossier. */
  playerId?: string | null;
  /** Another name stands right above or below: touches between them count for the nearer one. */
  isCrowded?: boolean;
}

export function SpielerName({
  name,
  playerId,
  isCrowded = false,
  accessibilityHint,
  ...rest
}: PlayerNameProps) {
  const router = useRouter();
  const id = playerId?.trim();
  const text = (
    <GTxt variant="vaRow" numberOfLines={1} {...rest}>
      {name}
    </GTxt>
  );
  if (!id) return text;
  return (
    <Touchable
      className="max-w-full shrink"
      slop={{ vertical: isCrowded ? 2 : 13 }}
      accessibilityRole="link"
      accessibilityLabel={name}
      accessibilityHint={accessibilityHint}
      onPress={() => router.push(dossierZiel(id))}
    >
      {text}
    </Touchable>
  );
}
