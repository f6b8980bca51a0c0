/*
 * Draws the main page of a season plan from data that the caller has already worked out: notes on
 * what limits the plan, one row per opponent, the captain's tools and the share of meetings per
 * player. Nothing here holds state of its own. Taps go out through the callbacks, and the changed
 * plan comes back in as new props. A change that could not be saved is shown by a FailureAt beside
 * the action whose name it carries, so those names have to match the ones the actions report.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { GTxt } from "@/ui/glass/glass-text";
import { ActionRow } from "@/ui/view-kit/action-row";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import { placesOf } from "../../league/competition";
import type { PlanTeamRef } from "../../league/rows";
import { type BridgeTeamState, brueckenStaende, stichtUns } from "../cockpit/bridge";
import type { SeasonPlanData } from "./load-plan";
import { NameValue } from "./name-value";
import { FailureAt } from "./plan-failure";
import { mannschaftsSchluessel, type PlanMap } from "./plan-keys";
import { freePlacesText } from "./plan-texts";
import { type PlanOverviewRow, planbarerKader, type SeasonPlanPlayer, verteilungImPlan } from "./season-plan";
import type { PlanActions } from "./use-season-plan";

/**
 * The plan and the rows have to come from the same state: the rows fill the list of opponents,
 * while the plan is counted again for the shares per player.
 */
export interface PlanOverviewProps {
  data: SeasonPlanData;
  plan: PlanMap;
  rows: readonly PlanOverviewRow[];
  actions: PlanActions;
  onOpen: (opponent: PlanTeamRef) => void;
}

/** A season's plan at a glance: each opponent, and who plays how often. */
export function Uebersicht({ data, plan, rows, actions, onOpen }: PlanOverviewProps) {
  const t = useT();
  const { kader, kapitaen, format, team } = data;
  const places = placesOf(format);
  // Fewer available players than places brings up a note and also blocks the proposal. With 4
  // places and 3 available players the note names the 3, and the captain's button is disabled.
  const available = planbarerKader(kader).length;
  return (
    <>
      {data.uebernahme ? (
        <CarryOver data={data} actions={actions} />
      ) : (
        <InfoNote text={t("mm.plan.annahme")} />
      )}
      {kapitaen ? null : <InfoNote text={t("mm.plan.nurKapitaen")} />}
      {format ? null : <InfoNote text={t("mm.plan.keinFormat")} />}
      {brueckenStaende(data.vormerkungen).map((state) => (
        <InfoNote key={state.mannschaft} text={bridgeText(state, data, t)} />
      ))}
      {available < places ? <InfoNote text={t("mm.plan.zuDuenn", { n: available })} /> : null}
      <View>
        <SectionRow title={t("mm.plan.titel")} count={rows.length} />
        <ListCard>
          {rows.map((row) => (
            <ActionRow
              key={mannschaftsSchluessel(row.gegner)}
              label={row.titel}
              caption={dotted(
                t(`mm.plan.ampel.${row.ampel}`),
                row.ampel !== "unbekannt" && freePlacesText(row, places, t),
                row.geplant.length === 0 ? t("mm.plan.nichtGeplant") : lettersOf(row, kader),
              )}
              onPress={() => onOpen(row.gegner)}
            />
          ))}
        </ListCard>
      </View>
      {kapitaen ? (
        <CaptainsTools
          teamId={team.team_id}
          onPropose={format && available >= places && !actions.isWriting ? actions.propose : undefined}
        />
      ) : null}
      <Distribution data={data} plan={plan} rows={rows} />
    </>
  );
}

/**
 * Follows the order of the planned ids, not that of the squad. An id that is no longer in the
 * squad, or a player without letters, adds nothing, so the result can be shorter than the plan and
 * even empty.
 */
const lettersOf = ({ geplant }: PlanOverviewRow, squad: readonly SeasonPlanPlayer[]): string =>
  geplant.flatMap((id) => squad.find(({ playerId }) => playerId === id)?.kuerzel ?? []).join(" ");

/** What another team of the club plans with our players. Only teams of one competition go before each other. */
function bridgeText({ mannschaft, spieler, sticht }: BridgeTeamState, data: SeasonPlanData, t: Translate) {
  // Falls back to the id, so that a planned player who is not in our squad is still listed.
  const nameOf = (id: string) => data.kader.find(({ playerId }) => playerId === id)?.name ?? id;
  const n = spieler.length;
  const namen = spieler.map(({ playerId, runden }) => `${nameOf(playerId)} (${runden})`).join(", ");
  // The order of the cases matters: a team that goes before us is reported first, whatever the
  // second check would say. After that comes a team we go before, and what remains is a plain note
  // of what the other team has planned.
  if (sticht) return t("mm.plan.bruecke.gesperrt", { mannschaft, n, namen });
  return stichtUns(data.wir.mannschaft, mannschaft)
    ? t("mm.plan.bruecke.nachrang", { mannschaft, namen })
    : [mannschaft, t("mm.cockpit.bruecke.vormerkung", { n, namen })].join(" ");
}

/** What the plan has become since the group was drawn. */
function CarryOver({ data, actions }: Pick<PlanOverviewProps, "data" | "actions">) {
  const t = useT();
  const { uebernahme, saison, vorsaison, gegner, kapitaen } = data;
  // The caller renders this only with a carry-over, but the type allows null. The check stands
  // after useT because hooks have to run in the same order on every render.
  if (!uebernahme) return null;
  const { bleibt, verfallen, neu } = uebernahme;
  // Compares the objects themselves, not their keys, so neu has to hold the same team objects as
  // gegner. A copy would still be counted below, but its title would not be listed.
  const toPlan = neu.flatMap((team) => gegner.find(({ mannschaft }) => mannschaft === team)?.titel ?? []);
  // These opponents are named from their own reference, not looked up in gegner. A team without a
  // club name gets no gap in front, as in "Herren 1 (4)".
  const lapsed = verfallen.map(({ gegner: { vereinName, mannschaft }, geplant }) =>
    [vereinName, mannschaft, `(${geplant})`].filter(Boolean).join(" "),
  );
  const counts = { bleibt: bleibt.length, verfallen: verfallen.length, neu: neu.length };
  return (
    <Panel className="gap-2">
      <GTxt variant="vaSection" accessibilityRole="header">
        {t("mm.plan.uebernahme.titel", { saison })}
      </GTxt>
      <GTxt variant="vaRow">{t("mm.plan.uebernahme.stand", counts)}</GTxt>
      {lapsed.length > 0 ? (
        <GTxt variant="vaSub">{t("mm.plan.uebernahme.verfallen", { namen: lapsed.join(", ") })}</GTxt>
      ) : null}
      {toPlan.length > 0 ? (
        <GTxt variant="vaSub">{t("mm.plan.uebernahme.neu", { namen: toPlan.join(", ") })}</GTxt>
      ) : null}
      {vorsaison ? (
        <GTxt variant="vaSub">{t("mm.plan.uebernahme.hinweis", { saison: vorsaison })}</GTxt>
      ) : null}
      {kapitaen && lapsed.length > 0 ? (
        <View>
          <ActionRow
            destruktiv
            divider={false}
            icon="delete-outline"
            label={t("mm.plan.uebernahme.loeschen")}
            disabled={actions.isWriting}
            onPress={actions.deleteLapsed}
            trailing="none"
          />
          <FailureAt at="lapsed" />
        </View>
      ) : null}
    </Panel>
  );
}

/**
 * Without onPropose the row stays visible but disabled, and the empty function only satisfies the
 * row's need for a handler. The caller leaves it out while a change is being written, without a
 * format, or with too few players.
 */
function CaptainsTools({ teamId, onPropose }: { teamId: string; onPropose?: () => void }) {
  const t = useT();
  const router = useRouter();
  return (
    <ListCard>
      <View>
        <ActionRow
          icon="auto-fix"
          label={t("mm.plan.vorschlag")}
          caption={t("mm.plan.vorschlagHinweis")}
          wholeCaption
          disabled={!onPropose}
          onPress={onPropose ?? (() => undefined)}
          trailing="none"
        />
        <FailureAt at="propose" />
      </View>
      <ActionRow
        icon="account-group-outline"
        label={t("mm.plan.kaderKnopf")}
        caption={t("mm.kader.caption")}
        onPress={() => router.push({ pathname: "/mm/kader/[teamId]", params: { teamId } })}
      />
    </ListCard>
  );
}

function Distribution({ data, plan, rows }: Omit<PlanOverviewProps, "actions" | "onOpen">) {
  const t = useT();
  const shares = verteilungImPlan(data.kader, plan);
  // Relies on the shares being sorted from most to least. An empty squad gives 0 for both, which
  // shows the line that nobody is planned. That line and the one with the minimum exclude each
  // other, since least is above 0 only if most is too.
  const [most, least] = [shares[0]?.anzahl ?? 0, shares.at(-1)?.anzahl ?? 0];
  const tight = rows.filter(({ ampel }) => ampel === "eng").length;
  return (
    <View>
      <SectionRow title={t("mm.plan.verteilung")} count={data.gegner.length * placesOf(data.format)} />
      <Panel className="gap-2">
        {shares.map(({ spieler, anzahl }) => (
          <NameValue key={spieler.playerId} name={spieler.name} value={String(anzahl)} />
        ))}
        {least > 0 ? <GTxt variant="vaSub">{t("mm.plan.mindestens", { n: least })}</GTxt> : null}
        {most === 0 ? <GTxt variant="vaSub">{t("mm.plan.niemand")}</GTxt> : null}
        {shares.length > 0 && tight > 0 ? (
          <GTxt variant="vaSub">{[`${tight}×`, t("mm.plan.ampel.eng")].join(" ")}</GTxt>
        ) : null}
      </Panel>
    </View>
  );
}
