/*
 * Shows a team's squad as one card per role and lets a captain set roles and wishes there. The
 * screen loads the state for the team id in the route and renders Squad only if there are players.
 * Squad calls useSquadChanges once and passes the result down through RoleCard and PlayerEntry to
 * Controls, whose taps return through changes.save. The cards take roles from that result and not
 * from the loaded state, so a player moves to another card before the write has finished.
 */
import { useLocalSearchParams } from "expo-router";
import { Fragment, useState } from "react";
import { View } from "react-native";
import { einParam } from "@/common/route-param";
import { useT } from "@/i18n/provider";
import { useFreshOnReturn } from "@/loading/use-fresh-on-return";
import { type Load, useLoad } from "@/loading/use-load";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { LoadError } from "@/ui/loading/load-error";
import { LiveRegion } from "@/ui/primitives/live-region";
import { ActionRow } from "@/ui/view-kit/action-row";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";
import { SegmentsVA } from "@/ui/view-kit/switches";
import { loadSquad, type SquadPlayer, type SquadScreenState } from "./load-squad";
import { ROLLEN, type Role } from "./roles";
import { playerLine, playersIn, strongestFirst, wishLine } from "./squad-lines";
import { type SquadChanges, type SquadMessage, useSquadChanges } from "./use-squad-changes";
import { WUENSCHE } from "./wishes";

/** A team's players by the part they play in the captain's plans. */
export function MmKaderScreen() {
  const t = useT();
  const teamId = einParam(useLocalSearchParams<{ teamId?: string }>().teamId);
  // Without a team id the load succeeds with null, which leads to the empty state and not to an
  // error.
  const read = async () => (teamId ? loadSquad(teamId) : null);
  const load = useLoad(["mm.squad", teamId], read, "once");
  useFreshOnReturn(load, read);
  // Undefined until the squad has loaded; the subtitle falls back to the title meanwhile.
  const team = load.data?.team;
  return (
    <DataScreen
      load={load}
      title={t("mm.kader.titel")}
      titleLines={2}
      subtitle={[team?.club_name, team?.name].filter(Boolean).join(" ") || t("mm.kader.titel")}
      errorTitle={t("va.gemeinsam.fehler")}
      fallback={teamId ? { pathname: "/mm/mannschaft/[teamId]", params: { teamId } } : undefined}
      placeholder={
        <Skelett>
          <SkelettKarte hoehe={90} />
          <SkelettKarte hoehe={280} radius="panel" />
        </Skelett>
      }
    >
      {(state) =>
        state && state.spieler.length > 0 ? (
          <Squad state={state} load={load} />
        ) : (
          <EmptyState
            inline
            icon="account-group-outline"
            title={t("mm.kader.titel")}
            body={t("mm.kader.leer")}
          />
        )
      }
    </DataScreen>
  );
}

interface SquadProps {
  state: SquadScreenState;
  load: Load<SquadScreenState | null>;
}

/**
 * A component of its own because useSquadChanges needs a loaded state, and a hook can't be called
 * conditionally in the screen. All cards share this one instance, and with it the pending changes
 * and the last message.
 */
function Squad({ state, load }: SquadProps) {
  const t = useT();
  const changes = useSquadChanges(state, load);
  // These are the decisions as loaded, and they can be missing even for a captain, who then gets
  // an error with a retry. changes.decisions can't tell this, since the hook puts empty ones in
  // their place.
  const { kapitaen, decisions, uebernahme } = state;
  // Each player has an entry in roles, decided or not: with 12 players of whom 5 are decided this
  // gives 7. At 0 the action disappears.
  const suggestions = [...changes.roles.values()].filter(({ gesetzt }) => !gesetzt).length;
  // A new player is named only until a captain gives them a role. Pending changes count, so the
  // name goes at the tap.
  const withoutRole = state.spieler.filter(
    ({ playerId }) => uebernahme?.neu.includes(playerId) && !changes.roles.get(playerId)?.gesetzt,
  );
  const names = (list: readonly string[]) => ({ namen: list.join(", ") });
  return (
    <>
      <InfoNote text={t(kapitaen ? "mm.kader.hinweis" : "mm.kader.nurKapitaen")} />
      {kapitaen && !decisions ? (
        <LoadError inline title={t("va.gemeinsam.fehler")} onRetry={load.reload} />
      ) : null}
      {decisions && suggestions > 0 ? (
        <ListCard>
          <ActionRow
            icon="check-all"
            label={t("mm.kader.vorschlaegeUebernehmen", { n: suggestions })}
            caption={t("mm.kader.vorschlaegeCaption")}
            wholeCaption
            disabled={changes.isAccepting}
            onPress={changes.acceptSuggestions}
          />
        </ListCard>
      ) : null}
      {changes.message && !changes.message.about ? <Message {...changes.message} /> : null}
      {uebernahme?.weg.length ? (
        <InfoNote text={t("mm.kader.uebernahme.weg", names(uebernahme.weg))} />
      ) : null}
      {withoutRole.length > 0 ? (
        <InfoNote
          text={t(
            "mm.kader.uebernahme.neu",
            names(withoutRole.map(({ playerId, name }) => name || playerId)),
          )}
        />
      ) : null}
      {ROLLEN.map((role) => (
        <RoleCard key={role} role={role} state={state} changes={changes} />
      ))}
      {kapitaen ? <InfoNote text={t("mm.kader.notizHinweis")} /> : null}
    </>
  );
}

const Message = ({ text, isFailure }: SquadMessage) => (
  <InfoNote text={text} tone={isFailure ? "error" : "info"} />
);

interface RoleCardProps {
  role: Role;
  state: SquadScreenState;
  changes: SquadChanges;
}

/** Those who rest are folded away. */
function RoleCard({ role, state, changes }: RoleCardProps) {
  const t = useT();
  // Only the starting value depends on the role. Once opened, the card of those who rest stays
  // open even when its last player leaves and the toggle goes, so the message about that player
  // can still be seen.
  const [isOpen, setOpen] = useState(role !== "ruhend");
  const players = playersIn(role, state.spieler, changes.roles);
  const n = players.length;
  // Whoever has just got another role is gone from here, but this is where the captain looks.
  const message = changes.message?.about?.role === role ? changes.message : null;
  const subject = state.spieler.find(({ playerId }) => playerId === message?.about?.playerId);
  // The subject may still be among the players, as after a failed change, and the set keeps them
  // from appearing twice. Sorting puts a player who has left back where they stood: if B moves
  // away from between A and C, the rows are A, B, C, and B's row holds just the message.
  const rows = subject ? [...new Set([...players, subject])].sort(strongestFirst) : players;
  return (
    <Panel>
      <SectionRow title={t(`mm.kader.gruppe.${role}`)} count={n} />
      <GTxt variant="vaSub">{t(`mm.kader.gruppe.${role}Sub`)}</GTxt>
      {n === 0 ? (
        <GTxt variant="vaSub" className="pt-3">
          {t("mm.meldung.niemand")}
        </GTxt>
      ) : null}
      {role === "ruhend" && n > 0 ? (
        <ActionRow
          icon="sleep"
          label={isOpen ? t("mm.kader.ruhendVerbergen") : t("mm.kader.ruhendZeigen", { n })}
          expanded={isOpen}
          divider={false}
          onPress={() => setOpen(!isOpen)}
        />
      ) : null}
      {isOpen
        ? rows.map((player) => (
            <Fragment key={player.playerId}>
              {players.includes(player) ? (
                <PlayerEntry player={player} state={state} changes={changes} />
              ) : null}
              <LiveRegion news={player === subject ? message?.text : null}>
                {message && player === subject ? (
                  <View className="pt-3">
                    <Message {...message} />
                  </View>
                ) : null}
              </LiveRegion>
            </Fragment>
          ))
        : null}
    </Panel>
  );
}

interface PlayerEntryProps extends Omit<RoleCardProps, "role"> {
  player: SquadPlayer;
}

function PlayerEntry({ player, state, changes }: PlayerEntryProps) {
  const t = useT();
  const { playerId } = player;
  // rollenKarte has an entry for each player of the state; the fallback covers the undefined that
  // Map.get may return by its type.
  const { rolle, gesetzt } = changes.roles.get(playerId) ?? { rolle: "ergaenzung", gesetzt: false };
  // Read with the pending changes laid over it, which keep the note when the role changes.
  const note = changes.decisions.gesetzt.find(({ player_id }) => player_id === playerId)?.notiz;
  // An empty name falls back to the player's number too.
  const name = player.name || playerId;
  return (
    <View className="mt-3 gap-1 border-gline-hair border-t pt-3">
      <GTxt variant="vaRow">{name}</GTxt>
      <GTxt variant="vaSub">{playerLine(player, !gesetzt, t)}</GTxt>
      {note ? <GTxt variant="vaSub">{t("mm.kader.notiz", { notiz: note })}</GTxt> : null}
      {state.decisions ? (
        <Controls player={player} name={name} role={rolle} isSet={gesetzt} changes={changes} />
      ) : null}
    </View>
  );
}

interface ControlsProps {
  player: SquadPlayer;
  name: string;
  role: Role;
  isSet: boolean;
  changes: SquadChanges;
}

function Controls({ player: { playerId }, name, role, isSet, changes }: ControlsProps) {
  const t = useT();
  const wish = changes.decisions.wuensche.get(playerId);
  // A wish that the player gave can't be changed here, so its switch is left out. One that a
  // captain entered, or none at all, leaves the switch in place.
  const hasOwnWish = wish && !wish.vomKapitaen;
  // A suggested role is passed to the switch as null, so no segment is marked. Choosing the very
  // role that was suggested is therefore a change of its own: save skips a role only if it is the
  // same and already decided. While a write for the player is pending, the controls are dimmed but
  // not disabled.
  return (
    <View className={`gap-1 ${changes.isBusy(playerId) ? "opacity-50" : ""}`}>
      <GTxt variant="vaSub">{wishLine(wish, role, t)}</GTxt>
      {hasOwnWish ? null : (
        <>
          <GTxt variant="vaMeta" className="pt-1">
            {t("mm.kader.fuerIhn")}
          </GTxt>
          <SegmentsVA
            flach
            wraps
            options={WUENSCHE.map((value) => ({ value, label: t(`mm.bereit.wunsch.${value}`) }))}
            value={wish?.wunsch ?? null}
            onChange={(wunsch) => changes.save({ playerId, wunsch }, name)}
            accessibilityLabel={`${t("mm.kader.fuerIhn")} — ${name}`}
          />
        </>
      )}
      {hasOwnWish ? null : <View className="my-1.5 border-gline-hair border-t" />}
      <SegmentsVA
        flach
        nachLabel
        options={ROLLEN.map((value) => ({ value, label: t(`mm.kader.rolle.${value}`) }))}
        value={isSet ? role : null}
        onChange={(rolle) => changes.save({ playerId, rolle }, name)}
        accessibilityLabel={`${t("mm.kader.titel")} — ${name}`}
      />
    </View>
  );
}
