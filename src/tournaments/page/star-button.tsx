/*
 * Draws one button from the sign-in state and the watch list that the caller hands in. With a
 * session a press toggles the star, without one it leads to the welcome screen, and the label, the
 * icon and the spoken texts follow the same state.
 */
import { useRouter } from "expo-router";
import { useT } from "@/i18n/provider";
import { useAuth } from "@/session/use-auth";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { useStars, type WatchListAccess } from "../use-stars";

export interface StarButtonProps {
  /** The tournament's. */
  id: string;
  watchList: WatchListAccess;
}

/** Saves a tournament to the account's watch list; guests are asked to get an account. */
export function StarButton({ id, watchList }: StarButtonProps) {
  const t = useT();
  const router = useRouter();
  const isSignedIn = useAuth().session !== null;
  const { starred, toggle } = useStars(watchList);
  // For a guest the star stays off, whatever useStars holds.
  const isOn = isSignedIn && starred.has(id);
  return (
    <SecondaryButton
      icon={isOn ? "star" : "star-outline"}
      label={t(isOn ? "va.turnierakte.aktion.gemerkt" : "va.turnierakte.aktion.merken")}
      aktiv={isOn}
      accessibilityLabel={t(
        isOn ? "va.turnierakte.aktion.gemerktVorlese" : "va.turnierakte.aktion.merkenVorlese",
      )}
      accessibilityHint={isSignedIn ? undefined : t("va.turnierakte.aktion.merkenGast")}
      onPress={() => (isSignedIn ? toggle(id, !isOn) : router.push("/(auth)/welcome"))}
    />
  );
}
