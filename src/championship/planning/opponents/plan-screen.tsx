/*
 * Loads a team's season plan and shows either its overview or the view of one opponent. The outer
 * component owns the route parameter, the loading and the two pieces of state that have to outlive
 * the content; the inner one derives everything else on each render. The raw plan is first
 * narrowed to the drawn group, then turned into rows, and the open key picks one of them. Failed
 * changes travel from the actions into the state above and from there through the context to the
 * place that was tapped.
 */
import { useLocalSearchParams } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { einParam } from "@/common/route-param";
import { useT } from "@/i18n/provider";
import { alleWidgetsNeuLaden } from "@/loading/use-focus-reload";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { useZiehen } from "@/ui/loading/use-ziehen";
import { SILENT } from "@/ui/primitives/spoken";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";
import { useStepBack } from "@/ui/view-kit/use-step-back";
import type { TeamId } from "../../league/rows";
import { carryOverNow } from "../cockpit/carry-over";
import type { SeasonPlanData } from "./load-plan";
import { Begegnung } from "./opponent-view";
import { type PlanFailure, PlanFailureContext } from "./plan-failure";
import { mannschaftsSchluessel, planAgainst } from "./plan-keys";
import { Uebersicht } from "./plan-overview";
import { opponentsAhead, planUebersicht } from "./season-plan";
import { usePlanActions, useSeasonPlan, useShownPlan } from "./use-season-plan";
import { MeineBereitschaft, WishTallyCard } from "./wish-card";

/** A team's plan for a season: who plays against whom. */
export function MmPlanScreen() {
  const t = useT();
  const teamId = einParam(useLocalSearchParams<{ teamId?: string }>().teamId);
  const gate = useWeltTor("itn");
  const load = useSeasonPlan(teamId, gate.bereit);
  // Both outlast a failed reload, which takes the content away.
  const [failure, setFailure] = useState<PlanFailure | null>(null);
  // A key and not the team object, because a reload brings new objects while the key of the same
  // team stays equal.
  const [open, setOpen] = useState<string | null>(null);
  const { data, failed } = load;
  // Only a loaded plan with at least one opponent gets past here. The key mounts the content
  // afresh for another team, so nothing held inside it is carried across.
  if (teamId && data && data.gegner.length > 0 && !failed) {
    return (
      <PlanInhalt
        key={teamId}
        {...{ teamId, data, open, failure, setFailure }}
        reload={load.reload}
        onOpen={setOpen}
      />
    );
  }
  // Takes the remaining cases: the gate, loading, an error and a plan without opponents. Its
  // content can therefore be the empty state alone.
  return (
    <DataScreen
      gate={gate}
      load={load}
      title={t("mm.plan.titel")}
      titleLines={2}
      subtitle={data ? subtitleOf(data, t("mm.plan.fuer", { saison: data.saison })) : undefined}
      errorTitle={t("va.gemeinsam.fehler")}
      fallback={gate.bereit && teamId ? teamPage(teamId) : "/(tabs)/meisterschaft"}
      placeholder={
        <Skelett>
          <SkelettKarte hoehe={90} />
          <SkelettKarte hoehe={320} radius="panel" />
        </Skelett>
      }
    >
      {() => (
        <EmptyState
          inline
          icon="calendar-blank-outline"
          title={t("mm.plan.titel")}
          body={t("mm.plan.leer")}
        />
      )}
    </DataScreen>
  );
}

/**
 * The const assertion keeps the pathname a literal type, where a plain object would widen it to
 * string.
 */
const teamPage = (teamId: TeamId) => ({ pathname: "/mm/mannschaft/[teamId]", params: { teamId } }) as const;

/**
 * A team without a club name is shown by its own name alone. Both screens use this, so the heading
 * stays the same once the content arrives.
 */
const subtitleOf = ({ team }: SeasonPlanData, season: string): string =>
  dotted([team.club_name, team.name].filter(Boolean).join(" "), season);

interface PlanContentProps {
  teamId: TeamId;
  data: SeasonPlanData;
  reload: () => Promise<unknown>;
  /**
   * Held by the parent and null when there is nothing to report. It is handed down through the
   * context, while the setter goes to the actions.
   */
  failure: PlanFailure | null;
  setFailure: (failure: PlanFailure | null) => void;
  /** The key of the opponent whose view is open. */
  open: string | null;
  onOpen: (key: string | null) => void;
}

function PlanInhalt({ teamId, data, reload, failure, setFailure, open, onOpen }: PlanContentProps) {
  const t = useT();
  const pull = useZiehen(alleWidgetsNeuLaden);
  const whole = useShownPlan(data);
  const actions = usePlanActions(data, reload, setFailure);
  const { wishes, isWriting } = actions;
  const { kader, format, kapitaen } = data;
  const gegner = opponentsAhead(data.gegner);
  // Takes in all opponents of the group, not just those ahead, so that planAgainst removes only
  // teams outside it.
  const group = data.gegner.map(({ mannschaft }) => mannschaft);
  // Once the group is drawn, nobody plays against those who are not in it.
  const plan = data.uebernahme ? planAgainst(whole, group) : whole;
  const ahead = gegner.map(({ mannschaft }) => mannschaft);
  // Needs the whole plan: the narrowed one has already lost the opponents outside the group, and
  // with them the entries that lapsed.
  const uebernahme = data.uebernahme && carryOverNow(data.uebernahme, whole, ahead);
  const rows = planUebersicht(kader, gegner, plan, format);
  // A key that is null or no longer among the opponents gives -1, which leaves row and opponent
  // undefined and shows the overview. Both are read with one index, so planUebersicht has to
  // return one row per opponent in the same order.
  const at = gegner.findIndex(({ mannschaft }) => mannschaftsSchluessel(mannschaft) === open);
  const [row, opponent] = [rows[at], gegner[at]];
  const close = () => onOpen(null);
  // Called on every render, as a hook must be; the flag tells it whether there is an open view to
  // step back from.
  useStepBack(!!opponent, close);
  const frame = {
    title: t("mm.plan.titel"),
    titleLines: 2,
    subtitle: subtitleOf(data, t("mm.plan.fuer", { saison: data.saison })),
    refreshControl: pull,
  };
  return (
    <PlanFailureContext value={failure}>
      {/* It stays, so that a captain comes back to the same place in it. */}
      <View className={opponent ? "hidden" : "flex-1"} {...(opponent ? SILENT : {})}>
        <DetailScreen {...frame} fallback={teamPage(teamId)}>
          {wishes === undefined ? (
            <Skelett>
              <SkelettKarte hoehe={150} />
              {kapitaen ? <SkelettKarte hoehe={109} /> : null}
            </Skelett>
          ) : null}
          {wishes?.playerId ? (
            <MeineBereitschaft data={data} wishes={wishes} isWriting={isWriting} onChoose={actions.setWish} />
          ) : null}
          {kapitaen && wishes?.tally ? <WishTallyCard tally={wishes.tally} /> : null}
          <Uebersicht
            data={{ ...data, uebernahme }}
            plan={plan}
            rows={rows}
            actions={actions}
            onOpen={(team) => onOpen(mannschaftsSchluessel(team))}
          />
        </DetailScreen>
      </View>
      {row && opponent ? (
        <DetailScreen {...frame} onBack={close}>
          <Begegnung
            zeile={row}
            gegner={opponent}
            kader={kader}
            format={format}
            kapitaen={kapitaen}
            isWriting={isWriting}
            vormerkungen={data.vormerkungen}
            onSetzen={(players, at) => actions.setLineup(opponent.mannschaft, players, at)}
            onSchliessen={close}
          />
        </DetailScreen>
      ) : null}
    </PlanFailureContext>
  );
}
