/*
 * Shows what a screen displays when it has no data, is loading or has failed. The loading and
 * error texts come from the translations, while the empty states use fixed sample text.
 */
import { useT } from "@/i18n/provider";
import { Button } from "@/ui/kit/button";
import { EmptyState, ErrorState, LoadingState } from "@/ui/kit/states";
import { Card } from "@/ui/kit/surfaces";
import { Specimen } from "../specimen";

export function States() {
  const t = useT();
  // The empty state appears twice because it can stand alone, with body and action, or sit on a
  // card with just icon and title.
  return (
    <>
      <Specimen title="EmptyState">
        <EmptyState
          inline
          icon="tennis"
          title="Noch keine Matches"
          body="Zeichne dein erstes Match auf, dann steht es hier."
          action={<Button size="sm" label="Match starten" />}
        />
        <Card>
          <EmptyState onCard tone="neutral" icon="calendar-blank-outline" title="Kein Termin" />
        </Card>
      </Specimen>
      <Specimen title="LoadingState">
        <LoadingState inline label={t("common.loading")} />
      </Specimen>
      <Specimen title="ErrorState">
        <ErrorState
          inline
          title={t("common.errorTitle")}
          body={t("common.errorBody")}
          retryLabel={t("common.retry")}
          onRetry={() => undefined}
        />
      </Specimen>
    </>
  );
}
