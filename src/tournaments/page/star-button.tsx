import { useRouter } from "expo-router";
import { useT } from "@/i18n/provider";
import { useAuth } from "@/session/use-auth";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";

export interface StarButtonProps {
  isStarred: boolean;
  onStar: (isStarred: boolean) => void;
}

/** Saves a tournament to the account's watch list; guests are asked to get an account. */
export function StarButton({ isStarred, onStar }: StarButtonProps) {
  const t = useT();
  const router = useRouter();
  const isSignedIn = useAuth().session !== null;
  const isOn = isSignedIn && isStarred;
  return (
    <SecondaryButton
      icon={isOn ? "star" : "star-outline"}
      label={t(isOn ? "va.turnierakte.aktion.gemerkt" : "va.turnierakte.aktion.merken")}
      aktiv={isOn}
      accessibilityLabel={t(
        isOn ? "va.turnierakte.aktion.gemerktVorlese" : "va.turnierakte.aktion.merkenVorlese",
      )}
      accessibilityHint={isSignedIn ? undefined : t("va.turnierakte.aktion.merkenGast")}
      onPress={() => (isSignedIn ? onStar(!isOn) : router.push("/(auth)/welcome"))}
    />
  );
}
