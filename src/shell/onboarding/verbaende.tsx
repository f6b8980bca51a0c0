/*
 * Connects the stored federation choice and the link state of two accounts to the list that shows
 * them. The choice comes from useFederationChoice, the links from separate loads, and asking to
 * link an account opens its own route.
 */
import { useRouter } from "expo-router";
import { getMyOetvLink } from "@/federation/oetv/mirror";
import { useT } from "@/i18n/provider";
import { useGltaLinked } from "@/loading/use-glta-linked";
import { useLoad } from "@/loading/use-load";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { useFederationChoice } from "./use-federation-choice";
import { VerbandsListe } from "./verbands-liste";

/**
 * A missing link and a link without a number both give false.
 */
const hasOetvLink = async (): Promise<boolean> => !!(await getMyOetvLink())?.nu_intern_nr;

/** Where someone plays, to be changed at any time, and which accounts are linked. */
export function Verbaende() {
  const t = useT();
  const router = useRouter();
  // Null stands for not known yet; the list offers linking only on a definite false, so nothing
  // flashes up while this loads.
  const oetv = useLoad("link", hasOetvLink, "focus").data ?? null;
  const glta = useGltaLinked();
  const { gewaehlt, nurZaehlen, umschalten, nurZaehlenSetzen } = useFederationChoice();
  return (
    <DetailScreen title={t("verbaende.titel")} fallback="/profile">
      <VerbandsListe
        gewaehlt={gewaehlt}
        onToggle={umschalten}
        nurZaehlen={nurZaehlen}
        onNurZaehlen={nurZaehlenSetzen}
        verknuepft={{ oetv, glta }}
        onVerknuepfen={(key) => router.push(key === "oetv" ? "/oetv/link" : "/glta")}
      />
    </DetailScreen>
  );
}
