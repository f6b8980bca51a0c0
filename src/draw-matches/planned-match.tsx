/*
 * Renders parts of a federation match's page: the head-to-head record, the actions, and what fills
 * the page when there is no match to show. The components keep no state of their own; data and
 * callbacks come in as props and fixed texts from the translation hook. The actions and the page
 * without a match share one link to the tournament, which appears just where the caller passes a
 * handler.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { Screen } from "@/ui/kit/screen";
import { EmptyState } from "@/ui/kit/states";
import { LoadingPage } from "@/ui/loading/last-read";
import { LoadError } from "@/ui/loading/load-error";
import { Spoken } from "@/ui/primitives/spoken";
import { ActionRow } from "@/ui/view-kit/action-row";

export interface DuelsRowProps {
  ich: string;
  gegner: string;
  siegeIch: number;
  siegeGegner: number;
  /** Which duels are counted. */
  hinweis: string;
}

/** The head-to-head record, inside the head of a match. */
export function DuelleZeile({ ich, gegner, siegeIch, siegeGegner, hinweis }: DuelsRowProps) {
  const t = useT();
  const titel = t("va.gemeinsam.duelle.titel");
  // At 0 and 0 a text replaces the score and the hint is dropped. At 2 and 1 the row reads "2 :
  // 1", the user's wins first, with the hint below.
  const gespielt = siegeIch + siegeGegner > 0;
  // The visible row does not say whose number is whose, so the spoken label carries both names
  // with their wins.
  return (
    <Spoken
      className="gap-0.5 border-gline-hair border-t pt-3"
      label={t("va.gemeinsam.duelle.vorlese", { titel, ich, siegeIch, gegner, siegeGegner })}
    >
      <View className="flex-row flex-wrap items-center justify-between gap-x-3">
        <GTxt variant="vaRow">{titel}</GTxt>
        {gespielt ? (
          <GTxt variant="vaValue">{[siegeIch, siegeGegner].join(" : ")}</GTxt>
        ) : (
          <GTxt variant="vaSub">{t("va.gemeinsam.duelle.leer")}</GTxt>
        )}
      </View>
      {gespielt ? (
        <GTxt variant="vaMeta" numberOfLines={1}>
          {hinweis}
        </GTxt>
      ) : null}
    </Spoken>
  );
}

/** What can be done from the page of a federation match. */
export function GeplantAktionen({ aufnahme, onTurnier }: { aufnahme?: ReactNode; onTurnier?: () => void }) {
  const t = useT();
  return (
    <View>
      {aufnahme}
      {onTurnier ? <TournamentLink onPress={onTurnier} /> : null}
      <GTxt variant="vaMeta" className="pt-5">
        {t("va.geplant.hinweis")}
      </GTxt>
    </View>
  );
}

/**
 * The handler is required here: both callers check theirs first, so the row never appears without
 * a target.
 */
function TournamentLink({ onPress }: { onPress: () => void }) {
  const t = useT();
  return (
    <ActionRow
      icon="trophy-outline"
      label={t("va.geplant.zumTurnier")}
      caption={t("va.geplant.zumTurnierText")}
      onPress={onPress}
    />
  );
}

/**
 * Defined outside the component so that each render passes the same array instead of a new one.
 */
const NONE = [] as const;

export interface NoMatchProps {
  laedt: boolean;
  fehler: boolean;
  onErneut: () => void;
  /**
   * Read just in the last case, when nothing loads and nothing failed.
   */
  onTurnier?: () => void;
  /** What is known without an answer. */
  lastRead?: ReactNode;
}

/** Fills the page of a federation match that is not there: not yet, not now, or not any more. */
export function NoMatch({ laedt, fehler, onErneut, onTurnier, lastRead }: NoMatchProps) {
  const t = useT();
  // Loading is checked before the error, so a retry shows the loading page even if the old error
  // is still set.
  if (laedt) return <LoadingPage label={t("va.gemeinsam.laedt")} lastRead={lastRead} />;
  if (fehler) {
    // What was read last stays visible below the error, so a failed request does not empty the
    // page.
    return (
      <Screen edges={NONE} scroll>
        <LoadError
          title={t("va.geplant.fehler.titel")}
          body={t("va.gemeinsam.fehler")}
          onRetry={onErneut}
          inline
        />
        {lastRead}
      </Screen>
    );
  }
  // Reached when the request is neither running nor failed. There is no retry here and lastRead is
  // left out; the link to the tournament is the one way on.
  return (
    <View className="flex-1 px-4 pb-10">
      <EmptyState
        tone="neutral"
        icon="calendar-remove-outline"
        title={t("va.geplant.ueberholt.titel")}
        body={t("va.geplant.ueberholt.text")}
      />
      {onTurnier ? <TournamentLink onPress={onTurnier} /> : null}
    </View>
  );
}
