import { reloadAppAsync } from "expo";
import { useT } from "@/i18n/provider";
import { Button } from "@/ui/kit/button";
import { Layer } from "@/ui/kit/layer";
import { Screen } from "@/ui/kit/screen";
import { EmptyState } from "@/ui/kit/states";

const tryAgain = () => void reloadAppAsync();

/** Lies over every screen while another tab has the database: none could show or keep a match. */
export function OpenElsewhere() {
  const t = useT();
  return (
    <Layer animationType="none" onClose={tryAgain}>
      <Screen glass>
        <EmptyState
          icon="tennis"
          title={t("common.openElsewhere")}
          body={t("common.openElsewhereBody")}
          action={<Button label={t("common.retry")} onPress={tryAgain} />}
        />
      </Screen>
    </Layer>
  );
}
