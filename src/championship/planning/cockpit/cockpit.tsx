/*
 * Draws a captain's start page for one team from a single loaded state. The screen takes the
 * team's id from the route, loads once the gate is ready, and hands the same state to every
 * section, so the sections load nothing for their display themselves. Most rows just open another
 * screen. Asking the players for their readiness, sharing an invitation and entering the deadlines
 * happen on the page itself. After the deadlines are saved, the reload handed down as onSaved
 * fetches the state again, and the sections are drawn from the new one.
 */
import { type Href, useLocalSearchParams, useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { failureText } from "@/backend/failure-text";
import { dotted } from "@/common/dotted";
import { einParam } from "@/common/route-param";
import { personName } from "@/federation/person-name";
import { useI18n, useT } from "@/i18n/provider";
import { useAction } from "@/loading/use-action";
import { useLoad } from "@/loading/use-load";
import { shareText } from "@/platform/share";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { Button } from "@/ui/kit/button";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { teilenText } from "@/ui/share-card/share-text";
import { ActionRow } from "@/ui/view-kit/action-row";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { SectionRow } from "@/ui/view-kit/section-header";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";
import { CockpitKarte } from "../../league/seasons/cockpit-card";
import { PHASE_SCHRITT, schrittZiel } from "../../league/seasons/phase";
import { saisonAnzeige } from "../../league/seasons/season-names";
import { bereitschaftEinholen } from "../squad/wish-store";
import { brueckenCaption, phaseSentence, planCaption, squadLine } from "./cockpit-lines";
import { DeadlineEntry } from "./deadline-entry";
import { type CockpitState, loadCockpit } from "./load-cockpit";

/** A captain's start page for one team: what is due, how far the plans are, and the way to every tool. */
export function MmCockpitScreen() {
  const t = useT();
  const router = useRouter();
  // A missing parameter becomes an empty id, so the load key and the loader get a string in every
  // case.
  const teamId = einParam(useLocalSearchParams<{ teamId?: string }>().teamId) ?? "";
  const gate = useWeltTor("itn");
  // The captain comes back from the tools, and what was done there has to show.
  const load = useLoad(gate.bereit ? ["mm.cockpit", teamId] : null, () => loadCockpit(teamId), "focus");
  // The load may succeed and still give no state. That case is not an error: it shows a text and a
  // button to the team's own page, which works from the id in the route alone.
  return (
    <DataScreen
      keyboard
      gate={gate}
      load={load}
      title={t("mm.cockpit.titel")}
      errorTitle={t("va.gemeinsam.fehler")}
      fallback="/(tabs)/meisterschaft"
      placeholder={
        <Skelett>
          <SkelettKarte hoehe={160} radius="panel" />
          <SkelettKarte hoehe={96} />
          <SkelettKarte hoehe={96} />
        </Skelett>
      }
    >
      {(state) =>
        state ? (
          <Cockpit state={state} onSaved={load.reload} />
        ) : (
          <EmptyState
            inline
            icon="shield-account-outline"
            title={t("mm.cockpit.titel")}
            body={t("mm.cockpit.fremd")}
            action={
              <Button
                variant="dark"
                label={t("mm.cockpit.akte")}
                onPress={() => router.push({ pathname: "/mm/mannschaft/[teamId]", params: { teamId } })}
              />
            }
          />
        )
      }
    </DataScreen>
  );
}

function Cockpit({ state, onSaved }: { state: CockpitState; onSaved: () => Promise<unknown> }) {
  const { t, lang } = useI18n();
  const router = useRouter();
  const { team, lage } = state;
  // The phase decides both the label and the target of the main button. The label is there for
  // every phase, but a target may be missing, and then the card gets no press handler.
  const step = schrittZiel(lage);
  const stepText = t(PHASE_SCHRITT[lage.phase]);
  return (
    <>
      <CockpitKarte
        kicker={dotted(team.club_name, team.name, t("mm.cockpit.duFuehrst"))}
        phase={lage.phase}
        titel={stepText}
        text={phaseSentence(state, t, lang)}
        knopf={stepText}
        onKnopf={step ? () => router.push(step) : undefined}
      />
      <Squad state={state} />
      <Plan state={state} />
      <Bridge state={state} />
      <Prospects state={state} />
      <Tools state={state} onSaved={onSaved} />
    </>
  );
}

interface SectionProps {
  state: CockpitState;
}

/** The team that the tools work on: in another season it has another id. */
const phaseTeam = ({ lage, team }: CockpitState) => ({ teamId: lage.teamId ?? team.team_id });

/**
 * Gives a function that turns a target into a press handler. The double arrow matters: open(...)
 * is called while drawing, and only the inner function, called on the press, may navigate.
 */
function useOpen() {
  const router = useRouter();
  return (href: Href) => () => router.push(href);
}

/**
 * Shows how far the squad is and lets the captain ask the players or invite them. Both actions
 * need the season of the phase and are left out without one, whereas the way to the squad's own
 * screen stays open even when no figures were loaded.
 */
function Squad({ state }: SectionProps) {
  const t = useT();
  const open = useOpen();
  const { team, planTeam, lage, kader } = state;
  // Only the request to the players runs through this action, so busy and error belong to that row
  // and its note, not to the invitation.
  const { busy, error, run } = useAction((failure) =>
    failureText(failure, t, "mm.cockpit.kader.einholenFehler"),
  );
  /** How many were asked. */
  const [asked, setAsked] = useState<number | null>(null);
  // Set anew by each share: true only if the text was copied, and back to false when a later share
  // ends in another way.
  const [isCopied, setCopied] = useState(false);
  const saison = saisonAnzeige(lage.saison).titel;
  // The squad can be there without a tally of the answers; the caption then leaves that part out.
  const tally = kader?.bereitschaft;

  // Takes the season as an argument because lage.saison may be empty; the row that calls this is
  // drawn only when it is set.
  const ask = (season: string) =>
    run(async () => {
      // Clears the earlier count first, so that an old result does not stand there as the answer
      // to the request now running.
      setAsked(null);
      setAsked(await bereitschaftEinholen(planTeam, season));
    });
  const invite = async () => {
    const head = t("mm.cockpit.einladung.kopf", { mannschaft: team.name, saison });
    setCopied((await shareText(teilenText(head, t))) === "copied");
  };
  // Null means that nothing was asked yet and gives no note, while 0 is a real result with a text
  // of its own. A plain truth test on asked would hide the second case.
  const answer =
    asked !== null && t(`mm.cockpit.kader.${asked ? "eingeholt" : "eingeholtKeine"}`, { n: asked });
  return (
    <View>
      <SectionRow
        title={t("mm.cockpit.kader.titel", { saison })}
        count={kader && t("mm.cockpit.kader.bestaetigt", { n: kader.bestaetigt })}
      />
      <ListCard>
        <ActionRow
          icon="account-group-outline"
          label={kader ? squadLine(kader, t) : t("mm.kader.knopf")}
          caption={dotted(
            kader && t("mm.cockpit.kader.vorschlag", { saison: saisonAnzeige(kader.gespieltIn).titel }),
            tally && t("mm.cockpit.kader.bereitschaft", { ...tally }),
          )}
          wholeCaption
          onPress={open({ pathname: "/mm/kader/[teamId]", params: phaseTeam(state) })}
        />
        {lage.saison ? (
          <ActionRow
            icon="bell-ring-outline"
            label={t("mm.cockpit.kader.einholen")}
            caption={t("mm.cockpit.kader.einholenCaption")}
            wholeCaption
            disabled={busy}
            onPress={() => void ask(lage.saison!)}
          />
        ) : null}
        {lage.saison ? (
          <ActionRow
            icon="share-variant-outline"
            label={t("mm.cockpit.kader.einladen")}
            caption={t(isCopied ? "common.copied" : "mm.cockpit.kader.einladenCaption")}
            onPress={() => void invite()}
          />
        ) : null}
      </ListCard>
      <Note text={error ?? answer} isError={error !== null} />
    </View>
  );
}

/**
 * Accepts false or an empty text and then draws nothing, so callers can pass a condition straight
 * in.
 */
function Note({ text, isError = false }: { text: string | false; isError?: boolean }) {
  return text ? (
    <View className="pt-2">
      <InfoNote text={text} tone={isError ? "error" : "info"} />
    </View>
  ) : null;
}

/**
 * Leads to the plan for the opponents and, from the phase in which the group is known, to the
 * matrix as well. The first row stays usable without a plan: its label and caption then fall back
 * to general texts.
 */
function Plan({ state }: SectionProps) {
  const t = useT();
  const open = useOpen();
  const { plan, lage } = state;
  // Names the two phases before the draw, so a phase added later counts as drawn unless it is
  // listed here.
  const isDrawn = lage.phase !== "raster" && lage.phase !== "meldung";
  return (
    <View>
      <SectionRow title={t("mm.cockpit.plan.titel")} />
      <ListCard>
        <ActionRow
          icon="calendar-check-outline"
          label={plan?.gegner ? t("mm.cockpit.plan.gegner", { n: plan.gegner }) : t("mm.plan.knopf")}
          caption={planCaption(plan, t)}
          onPress={open({ pathname: "/mm/plan/[teamId]", params: phaseTeam(state) })}
        />
        {isDrawn ? (
          <ActionRow
            icon="calendar-multiselect-outline"
            label={t("mm.cockpit.matrix.knopf")}
            caption={t("mm.cockpit.matrix.caption")}
            onPress={open({ pathname: "/mm/matrix/[teamId]", params: phaseTeam(state) })}
          />
        ) : null}
      </ListCard>
    </View>
  );
}

/**
 * Lists the club's other teams with what they plan with our players. A team that the user also
 * leads opens its own cockpit, any other its team page. The target takes that row's team_id and
 * not the id from phaseTeam, which stands for our own team. With no other teams the list is left
 * out, and the note changes from the rule to a text for a club with one team.
 */
function Bridge({ state: { bruecke, vormerk, kader } }: SectionProps) {
  const t = useT();
  const open = useOpen();
  return (
    <View>
      <SectionRow title={t("mm.cockpit.bruecke.titel")} />
      {bruecke.length > 0 ? (
        <ListCard>
          {bruecke.map((team) => (
            <ActionRow
              key={team.team_id}
              icon="bridge"
              label={team.name}
              caption={brueckenCaption(team, vormerk, kader?.namen, t)}
              wholeCaption
              onPress={open({
                pathname: team.ist_kapitaen ? "/mm/cockpit/[teamId]" : "/mm/mannschaft/[teamId]",
                params: { teamId: team.team_id },
              })}
            />
          ))}
        </ListCard>
      ) : null}
      <Note text={t(`mm.cockpit.bruecke.${bruecke.length > 0 ? "regel" : "allein"}`)} />
    </View>
  );
}

/**
 * Limits only the names in the label; the count in the header covers all prospects. With seven of
 * them, the label names three and the header says 7.
 */
const SHOWN_PROSPECTS = 3;

function Prospects({ state }: SectionProps) {
  const t = useT();
  const open = useOpen();
  const { interessenten, planungsSaison } = state;
  // Falls back to the player's id where no name can be formed, so nobody drops out of the list.
  const names = interessenten?.slice(0, SHOWN_PROSPECTS).map((row) => personName(row) ?? row.player_id);
  // An empty object leaves the season out of the route altogether, instead of passing an empty
  // parameter.
  const season = planungsSaison ? { saison: planungsSaison } : {};
  return (
    <View>
      <SectionRow
        title={t("mm.cockpit.interessenten.titel")}
        count={interessenten && t("mm.cockpit.interessenten.neu", { n: interessenten.length })}
      />
      <ListCard>
        <ActionRow
          icon="account-plus-outline"
          label={names?.join(", ") || t("mm.cockpit.interessenten.keine")}
          caption={t("mm.cockpit.interessenten.caption")}
          onPress={open({ pathname: "/mm/meldung/[teamId]", params: { ...phaseTeam(state), ...season } })}
        />
      </ListCard>
    </View>
  );
}

/**
 * Gathers the ways that do not depend on the phase. The team's page therefore opens with the id of
 * the loaded team, not with the one from phaseTeam. Deadlines are stored by federation and season,
 * so their row needs a planning season and is missing without one.
 */
function Tools({ state, onSaved }: SectionProps & { onSaved: () => Promise<unknown> }) {
  const t = useT();
  const open = useOpen();
  const { team, planungsSaison, frist } = state;
  return (
    <View>
      <SectionRow title={t("mm.cockpit.werkzeuge")} />
      <ListCard>
        <ActionRow
          icon="folder-account-outline"
          label={t("mm.cockpit.akte")}
          caption={t("mm.cockpit.akteCaption")}
          onPress={open({ pathname: "/mm/mannschaft/[teamId]", params: { teamId: team.team_id } })}
        />
        {planungsSaison ? (
          <DeadlineEntry fed={team.fed} saison={planungsSaison} stored={frist} onSaved={onSaved} />
        ) : null}
        <ActionRow
          icon="shield-account-outline"
          label={t("mm.kapitaene.knopf")}
          caption={t("mm.kapitaene.caption")}
          onPress={open("/mm/kapitaene")}
        />
      </ListCard>
    </View>
  );
}
