/*
 * Offers the ways from the profile form to the federation profiles: one row for each that is
 * available, or a single row for linking when there is none. The rows merely navigate and change
 * nothing in the form.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useAppWorld } from "@/session/app-world";
import { ActionRow } from "@/ui/view-kit/action-row";
import { SectionRow } from "@/ui/view-kit/section-header";

/** The federation profiles, which are looked after on screens of their own. */
export function FederationRows() {
  const t = useT();
  const router = useRouter();
  // Nothing is drawn until the app world is ready and decided; otherwise the linking row could
  // flash up before the available profiles are known.
  const { available, ready, undecided } = useAppWorld();
  // The first row draws its divider only when the second follows, so no line is left at the end.
  if (!ready || undecided) return null;
  return (
    <View>
      <SectionRow title={t("va.konto.profilBearbeiten.verbaende")} />
      {available.itn ? (
        <ActionRow
          label={t("va.konto.verknuepfungen.oetv")}
          caption={t("va.konto.profilBearbeiten.oetvText")}
          divider={available.glta}
          onPress={() => router.push("/oetv/me")}
        />
      ) : null}
      {available.glta ? (
        <ActionRow
          label={t("va.konto.verknuepfungen.glta")}
          caption={t("va.konto.profilBearbeiten.gltaText")}
          divider={false}
          onPress={() => router.push("/glta")}
        />
      ) : null}
      {available.itn || available.glta ? null : (
        <ActionRow
          label={t("va.konto.profilBearbeiten.verknuepfen")}
          caption={t("va.konto.profilBearbeiten.keine")}
          divider={false}
          onPress={() => router.push("/oetv/link")}
        />
      )}
    </View>
  );
}
