import { useRouter } from "expo-router";
import { View } from "react-native";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { useT } from "@/i18n/provider";
import { Screen } from "@/ui/kit/screen";
import { BackHeader } from "@/ui/view-kit/back-header";
import { useFocusLoad } from "../use-load";
import { useGltaLinked } from "../world/use-glta-linked";
import { useFederationChoice } from "./use-federation-choice";
import { VerbandsListe } from "./verbands-liste";

const hasOetvLink = async (): Promise<boolean> => !!(await getMyOetvLink())?.nu_intern_nr;

/** Where someone plays, to be changed at any time, and which accounts are linked. */
export function Verbaende() {
  const t = useT();
  const router = useRouter();
  const oetv = useFocusLoad(hasOetvLink);
  const glta = useGltaLinked();
  const { gewaehlt, nurZaehlen, umschalten, nurZaehlenSetzen } = useFederationChoice();
  return (
    <Screen glass>
      <View className="px-4">
        <BackHeader title={t("verbaende.titel")} fallback="/profile" />
      </View>
      <Screen scroll edges={["bottom"]}>
        <VerbandsListe
          gewaehlt={gewaehlt}
          onToggle={umschalten}
          nurZaehlen={nurZaehlen}
          onNurZaehlen={nurZaehlenSetzen}
          verknuepft={{ oetv, glta }}
          onVerknuepfen={(key) => router.push(key === "oetv" ? "/oetv/link" : "/glta")}
        />
      </Screen>
    </Screen>
  );
}
