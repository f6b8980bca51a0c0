/*
 * Shows a club's plan of who plays in which team and stores each change right after it is made.
 * The screen loads the entry and hands it to the content, which works out the preview from the
 * draft anew at each render. A tap makes a new draft, which first replaces the one in the loaded
 * data and is then sent. The answer comes back merged with what other captains have stored, and is
 * shown only if the draft on screen is still the one that was sent. A ref keeps the last unsent
 * draft, so that a later load can send it before it reads.
 */
import { useLocalSearchParams } from "expo-router";
import { useRef, useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { einParam } from "@/common/route-param";
import { fmtDateTime } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useBackOnline } from "@/loading/use-back-online";
import { useFreshOnReturn } from "@/loading/use-fresh-on-return";
import { type Load, useLoad } from "@/loading/use-load";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { LoadError } from "@/ui/loading/load-error";
import { useSemantik } from "@/ui/theme/theme";
import { AktionenSheet } from "@/ui/view-kit/actions";
import { InfoNote } from "@/ui/view-kit/info-note";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { SectionRow } from "@/ui/view-kit/section-header";
import type { SignUp } from "../../tab/interest";
import { Comparison } from "./comparison";
import {
  type EntryDraft,
  playersOf,
  teamsOf,
  withAssignment,
  withNewcomer,
  withNewTeam,
  withoutNewcomer,
  withTeamSwitched,
} from "./entry-draft";
import { meldeVorschau, type PreviewPlayer, type TeamToEnter } from "./entry-preview";
import type { EntryPlan } from "./entry-store";
import {
  type DraftOrigin,
  type DraftToSave,
  loadEntry,
  type RegistrationData,
  saveAgain,
  saveDraft,
} from "./load-entry";
import { Newcomers } from "./newcomers";
import { SignUps, type SignUpsProps } from "./sign-ups";
import { MannschaftsBlock, SpielerZeile, TeamSums } from "./team-block";

/**
 * Describes the draft on screen, not the connection: "failed" stays until a new change or the next
 * attempt sets "saving".
 */
type SaveState = "saved" | "saving" | "failed";

/** What was read, with what the captain has made of the draft since. */
interface EntryOnScreen extends RegistrationData {
  /** What these changes began with. */
  since?: DraftOrigin;
  /**
   * Missing after a load, which counts as "saved".
   */
  saveState?: SaveState;
}

/** A club's captains try out who is entered in which team next season. */
export function MmMeldungScreen() {
  const t = useT();
  const params = useLocalSearchParams<{ teamId?: string; saison?: string }>();
  const teamId = einParam(params.teamId);
  // Without a season in the route this is null, and loadEntry then plans for the season after the
  // team's own.
  const target = einParam(params.saison)?.trim() ?? null;
  const gate = useWeltTor("itn");
  /** The last draft, until the backend has it. */
  const unsaved = useRef<DraftToSave | null>(null);
  // Without a team id the answer is null, which ends in the empty state and not in an error.
  const read = async (isWhole = false): Promise<EntryOnScreen | null> =>
    teamId ? loadEntry(teamId, target, isWhole) : null;
  const load = useLoad(
    gate.bereit ? ["mm.entry", teamId, target] : null,
    async () => {
      // The draft has to go out before the plan is read, or the answer would replace it with the
      // older stored one. If the connection fails again, saveAgain throws, so the ref keeps the
      // draft for the next attempt. A draft that the backend refuses is dropped, and the stored
      // plan is read instead.
      if (unsaved.current) await saveAgain(unsaved.current);
      unsaved.current = null;
      return read();
    },
    "once",
  );
  // The ref is set before sending and stays set when saving throws, so a failed draft is still
  // there for the next load.
  const save = async (plan: DraftToSave) => {
    unsaved.current = plan;
    const stored = await saveDraft(plan);
    // A newer draft may have taken the ref meanwhile. If A is sent, then B, the answer to A must
    // not clear B.
    if (unsaved.current === plan) unsaved.current = null;
    return stored;
  };
  useFreshOnReturn(load, async () => {
    // Such a change is nowhere but on this screen. Sent again only because somebody looks at it, it would undo what another
    // captain has decided since.
    if (unsaved.current) throw new Error("a change is not stored yet");
    // Asks for a whole entry, so a part that can't be read makes this fail instead of coming back
    // as an incomplete plan.
    const fresh = await read(true);
    if (!fresh?.key) throw new Error("there is no stored plan to show instead");
    return fresh;
  });
  return (
    <DataScreen
      keyboard
      gate={gate}
      load={load}
      hidesOld
      title={t("mm.meldung.titel")}
      titleLines={2}
      subtitle={dotted(load.data?.verein, load.data?.saison)}
      errorTitle={t("va.gemeinsam.fehler")}
      fallback="/(tabs)/meisterschaft"
    >
      {(data) =>
        data ? (
          <MeldungInhalt data={data} onSave={save} load={load} />
        ) : (
          <EmptyState inline tone="neutral" icon="account-group-outline" title={t("mm.meldung.leer")} />
        )
      }
    </DataScreen>
  );
}

interface ContentProps {
  data: EntryOnScreen;
  onSave: (plan: DraftToSave) => Promise<DraftOrigin>;
  load: Load<EntryOnScreen | null>;
}

/**
 * Keeps no copy of the draft: changes go through load.change, and preview, teams and rows follow
 * from the loaded data. Only the sheet for moving a player has state of its own.
 */
function MeldungInhalt({ data, onSave, load }: ContentProps) {
  const t = useT();
  const { mannschaften: teams, key, stored, interessenten, abgleich } = data;
  // Before the first change the loaded data itself is the origin. load-entry keeps its history of
  // drafts by the identity of this object, so the same one has to be passed on, not a copy.
  const { draft, since = data, saveState = "saved" } = data;
  // The player stays set when the sheet closes, because TargetSheet renders nothing without one.
  // Whether it is open is therefore a state of its own.
  const [moved, setMoved] = useState<PreviewPlayer | null>(null);
  const [isMoving, setMoving] = useState(false);
  const mannschaften = teamsOf(draft, teams);
  const preview = meldeVorschau({
    mannschaften,
    spieler: playersOf(draft, data.spieler),
    zuordnung: draft.zuordnung,
  });

  // Sends a draft that is already on screen, and doesn't reject: a failure ends as the state
  // "failed".
  const save = async (next: EntryDraft) => {
    if (!key) return;
    // Whoever has tapped on hears of that change instead.
    const tell = (news: Partial<EntryOnScreen>) =>
      load.change((now) => (now?.draft === next ? { ...now, ...news } : now));
    tell({ saveState: "saving" });
    // The stored answer becomes the new origin, since its draft may contain decisions of others
    // that must not count as changes made here.
    await onSave({ key, draft: next, since }).then(
      // Another captain may have decided otherwise meanwhile.
      (saved) => tell({ saveState: "saved", draft: saved.draft, since: saved }),
      () => tell({ saveState: "failed" }),
    );
  };
  // Getting the same object back means that nothing was changed, so nothing is sent. The draft
  // must be in the loaded data before save runs, because save reports only on the draft it finds
  // there.
  const change = (next: EntryDraft) => {
    if (next === draft) return;
    load.change((now) => now && { ...now, draft: next, since });
    void save(next);
  };
  // Sends the current draft again, with the same origin as in the failed attempt.
  useBackOnline(saveState === "failed", () => save(draft));
  // Changes just the player's sign-up in the loaded data. The draft keeps its identity, so a save
  // under way can still report.
  const showAnswer: SignUpsProps["onAnswered"] = (player, answer) => {
    const answered = (one: SignUp) => (one.player_id === player ? { ...one, ...answer } : one);
    load.change((now) => now && { ...now, interessenten: now.interessenten.map(answered) });
  };

  // An incomplete entry gives a draft with gaps, and saving it could write those gaps over the
  // stored plan. So the controls that change the draft are left out and a retry is offered.
  const mayChange = !data.isIncomplete;
  const move = (player: PreviewPlayer) => {
    setMoved(player);
    setMoving(true);
  };
  const row = { teams: mannschaften, zuordnung: draft.zuordnung, onMove: mayChange ? move : undefined };
  // Serves both buttons, the one on a team in the preview and the one on a withdrawn team.
  const switchTeam = (team: Pick<TeamToEnter, "teamId" | "name">) => change(withTeamSwitched(draft, team));
  return (
    <>
      {mayChange ? null : <LoadError inline title={t("va.gemeinsam.fehler")} onRetry={load.reload} />}
      <TeamSums befunde={preview.befunde} />
      {preview.mannschaften.map((team) => (
        <View key={team.teamId} className="gap-2">
          <MannschaftsBlock team={team} {...row} />
          {mayChange ? (
            <View className="flex-row">
              <SecondaryButton
                label={t("mm.meldung.feld.ziehen")}
                accessibilityLabel={`${team.name}. ${t("mm.meldung.feld.ziehen")}`}
                onPress={() => switchTeam(team)}
              />
            </View>
          ) : null}
        </View>
      ))}
      {draft.felder
        .filter(({ zurueckgezogen }) => zurueckgezogen)
        .map(({ id, name }) => (
          <View key={id} className="gap-2">
            <SectionRow title={name} />
            <GTxt variant="vaSub">{t("mm.meldung.feld.istZurueck")}</GTxt>
            {mayChange ? (
              <View className="flex-row">
                <SecondaryButton
                  label={t("mm.meldung.feld.zurueck")}
                  accessibilityLabel={`${name}. ${t("mm.meldung.feld.zurueck")}`}
                  onPress={() => switchTeam({ teamId: id, name })}
                />
              </View>
            ) : null}
          </View>
        ))}
      {key && mayChange ? (
        <View className="flex-row">
          <SecondaryButton
            icon="plus-circle-outline"
            label={t("mm.meldung.feld.dazu")}
            onPress={() => change(withNewTeam(draft, teams))}
          />
        </View>
      ) : null}
      {preview.ohneMannschaft.length > 0 ? (
        <View>
          <SectionRow title={t("mm.meldung.ohne")} count={preview.ohneMannschaft.length} />
          {preview.ohneMannschaft.map((player) => (
            <SpielerZeile key={player.playerId} player={player} {...row} />
          ))}
        </View>
      ) : null}
      <SignUps loaded={interessenten} onAnswered={showAnswer} />
      <SaveStatus state={saveState} stored={stored} />
      {key && mayChange ? (
        <Newcomers
          newcomers={draft.zugaenge}
          onAdd={(newcomer) => change(withNewcomer(draft, newcomer))}
          onRemove={(player) => change(withoutNewcomer(draft, player))}
        />
      ) : null}
      {abgleich ? <Comparison {...abgleich} /> : null}
      {key ? <InfoNote text={t("mm.meldung.zielsaison", { saison: key.zielsaison })} /> : null}
      <InfoNote text={t("mm.meldung.hinweis")} />
      <TargetSheet
        open={isMoving}
        player={moved}
        teams={preview.mannschaften}
        current={moved && (draft.zuordnung[moved.playerId] ?? null)}
        onClose={() => setMoving(false)}
        onChoose={(player, team) => change(withAssignment(draft, player, team))}
      />
    </>
  );
}

/**
 * A failure or a save under way goes before the time of the stored plan. If no plan was stored
 * when the entry was loaded, the last case shows nothing.
 */
function SaveStatus({ state, stored }: { state: SaveState; stored: EntryPlan | null }) {
  const { t, lang } = useI18n();
  const { error } = useSemantik();
  if (state === "failed") {
    return (
      <GTxt variant="vaSub" style={{ color: error }} accessibilityLiveRegion="polite">
        {t("mm.meldung.nichtGesichert")}
      </GTxt>
    );
  }
  if (state === "saving") return <GTxt variant="vaSub">{t("mm.meldung.sichert")}</GTxt>;
  if (!stored) return null;
  const v = fmtDateTime(stored.geaendert_am, lang);
  const name = stored.geaendert_name;
  return (
    <GTxt variant="vaSub">
      {name ? t("mm.meldung.zuletztVon", { name, v }) : t("mm.meldung.zuletzt", { v })}
    </GTxt>
  );
}

interface TargetSheetProps {
  open: boolean;
  player: PreviewPlayer | null;
  teams: readonly TeamToEnter[];
  current: string | null;
  onClose: () => void;
  onChoose: (player: string, team: string | null) => void;
}

function TargetSheet({ open, player, teams, current, onClose, onChoose }: TargetSheetProps) {
  const t = useT();
  if (!player) return null;
  // A player can be assigned to a team that is not on offer here, for instance a withdrawn one.
  // Then the row for no team is marked as current, in line with the preview, which lists such a
  // player as without a team.
  const isEntered = teams.some(({ teamId }) => teamId === current);
  // A null team stands for taking the player out of all teams. The current choice is disabled, so
  // choosing it again sends nothing.
  const entry = (team: string | null, label: string, isCurrent: boolean) => ({
    key: team ?? "none",
    label,
    icon: team ? ("account-group-outline" as const) : ("account-off-outline" as const),
    caption: isCurrent ? t("mm.meldung.zielAktuell") : null,
    disabled: isCurrent,
    onPress: () => onChoose(player.playerId, team),
  });
  return (
    <AktionenSheet
      open={open}
      onClose={onClose}
      titel={dotted(player.name, t("mm.meldung.zielWaehlen"))}
      eintraege={[
        ...teams.map(({ teamId, name }) => entry(teamId, name, teamId === current)),
        entry(null, t("mm.meldung.ohne"), !isEntered),
      ]}
    />
  );
}
