import { useRouter } from "expo-router";
import { useT } from "@/i18n/provider";
import { alleWidgetsNeuLaden } from "@/loading/use-focus-reload";
import { useZiehen } from "@/loading/use-ziehen";
import { useAppWorld } from "@/shell/app-world";
import { verbandsSchluessel } from "@/shell/world/availability";
import { oetvKalenderZiel } from "@/shell/world/world-access";
import { ActionRow } from "@/ui/view-kit/action-row";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { ListCard } from "@/ui/view-kit/list-card";
import { MyTournamentsBlock } from "./my-tournaments";
import { OetvBlock } from "./official-block";
import { ItnAusblickBlock } from "./outlook-block";

/** Everything that the ÖTV has to do with the user. */
export function MyOetv() {
  const t = useT();
  const pull = useZiehen(alleWidgetsNeuLaden);
  return (
    <DetailScreen title={t("oetv.myTitle")} fallback="/(tabs)" refreshControl={pull}>
      <OetvBlock />
      <ItnAusblickBlock />
      <MyTournamentsBlock />
      <Onward />
    </DetailScreen>
  );
}

function Onward() {
  const t = useT();
  const router = useRouter();
  const { available } = useAppWorld();
  return (
    <ListCard>
      <ActionRow
        label={t("tourStats.title")}
        caption={t(verbandsSchluessel("tourStats.caption", available))}
        onPress={() => router.push("/tour-stats")}
      />
      <ActionRow
        label={t("oetv.calendar")}
        caption={t("oetv.calendarCaption")}
        onPress={() => router.push(oetvKalenderZiel())}
      />
    </ListCard>
  );
}
