/*
 * Shows the user's own tournaments as two groups of rows, those of the given world and the neutral
 * ones, and offers a sheet to join a shared tournament by code. The list and its reload both come
 * from useTournaments in the outer component, which hands the reload to the sheet. After a join
 * the sheet closes, waits for that reload and only then opens the tournament's page.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { failureReason } from "@/backend/failure-text";
import { useT } from "@/i18n/provider";
import { useAction } from "@/loading/use-action";
import { featureAktiv } from "@/session/prefs";
import type { AppWorld } from "@/session/types";
import { useAuth } from "@/session/use-auth";
import type { Tournament } from "@/store/tournament";
import { joinSharedTournament } from "@/sync/shared-tournaments/sharing";
import { bookingOpen, eventPointsSoFar, tournamentFinished } from "@/tournaments/event-progress";
import { eigeneTurniereNachWelt } from "@/tournaments/own-by-world";
import { useTournaments } from "@/tournaments/use-own-tournaments";
import { Button } from "@/ui/kit/button";
import { FormField } from "@/ui/kit/form-field";
import { Input } from "@/ui/kit/input";
import { Sheet } from "@/ui/kit/sheet";
import { Txt } from "@/ui/kit/text";
import { ActionRow } from "@/ui/view-kit/action-row";
import { ListCard } from "@/ui/view-kit/list-card";
import { Pill } from "@/ui/view-kit/pill";
import { SectionRow } from "@/ui/view-kit/section-header";
import { useStillHere } from "@/ui/view-kit/use-still-here";
import { datumsKopf, zeile } from "./labels";
import { LeerSatz } from "./list-kit";

/**
 * Serves both as the input's maximum length and as the least trimmed length that enables the
 * button. Spaces at the edges therefore do not count: a space and 7 letters fill the field, trim
 * to 7 and leave the button disabled.
 */
const CODE_LENGTH = 8;

/** The user's own tournaments of one world, and those that belong to neither. */
export function TurniereEigene({ welt }: { welt: AppWorld }) {
  const t = useT();
  const { tournaments, loading, reload } = useTournaments();
  const [joinOpen, setJoinOpen] = useState(false);
  const eigene = eigeneTurniereNachWelt(tournaments, welt);
  const isEmpty = eigene.welt.length + eigene.neutral.length === 0;
  const canJoin = featureAktiv("eigeneTurniere");
  // Without the join feature an empty list leaves nothing to show, so the heading goes too. With
  // it the section stays, because the join row must be reachable by someone who has no tournament
  // yet.
  if (isEmpty && !canJoin) return null;
  return (
    <>
      <SectionRow title={t("va.turniere.meine.eigene")} />
      {isEmpty && !loading ? <LeerSatz text={t("va.turniere.leer.eigene")} /> : null}
      <Rows turniere={eigene.welt} />
      {eigene.neutral.length > 0 ? <SectionRow title={t("va.turniere.meine.neutral")} /> : null}
      <Rows turniere={eigene.neutral} />
      {canJoin ? (
        <>
          <ActionRow
            icon="ticket-outline"
            label={t("va.turniere.meine.beitreten")}
            caption={t("va.turniere.meine.beitretenText")}
            trailing="plus"
            divider={false}
            onPress={() => setJoinOpen(true)}
          />
          <JoinSheet open={joinOpen} onClose={() => setJoinOpen(false)} onJoined={reload} />
        </>
      ) : null}
    </>
  );
}

function Rows({ turniere }: { turniere: readonly Tournament[] }) {
  // Returning early keeps an empty group from drawing a card with no rows in it.
  if (turniere.length === 0) return null;
  return (
    <ListCard>
      {turniere.map((turnier) => (
        <Zeile key={turnier.id} turnier={turnier} />
      ))}
    </ListCard>
  );
}

function Zeile({ turnier }: { turnier: Tournament }) {
  const t = useT();
  const router = useRouter();
  const { id, name, starts_on, ends_on, location_name, events } = turnier;
  // An open booking changes two places in the row: the pill replaces the chevron, and the status
  // text drops out of the caption.
  const isOpen = bookingOpen(turnier);
  // A booked event counts what was earned, with null as 0; one that is not booked counts its
  // points so far. With 40 booked, one booked event at null and 15 so far in a third, the sum is
  // 40 + 0 + 15 = 55. A sum of 0 is left out of the caption.
  const pts = events.reduce(
    (sum, event) => sum + (event.booked ? (event.points_earned ?? 0) : eventPointsSoFar(event)),
    0,
  );
  const status = t(tournamentFinished(turnier) ? "va.turniere.meine.beendet" : "va.turniere.meine.aktiv");
  return (
    <ActionRow
      icon="trophy-outline"
      label={name}
      caption={zeile([
        datumsKopf(starts_on, ends_on, t("va.gemeinsam.monateLang")),
        location_name,
        events.map(({ label }) => label).join(", "),
        pts > 0 ? t("tournament.pointsShort", { pts }) : null,
        isOpen ? null : status,
      ])}
      trailing={isOpen ? <Pill label={t("va.turniere.meine.einbuchenOffen")} /> : "chevron"}
      onPress={() => router.push({ pathname: "/tournament/[id]", params: { id } })}
    />
  );
}

interface JoinSheetProps {
  open: boolean;
  onClose: () => void;
  /**
   * Awaited before the tournament's page is opened, so it has to resolve for the navigation to
   * happen.
   */
  onJoined: () => Promise<void>;
}

function JoinSheet({ open, onClose, onJoined }: JoinSheetProps) {
  const t = useT();
  const router = useRouter();
  const isSignedIn = useAuth().session !== null;
  const [code, setCode] = useState("");
  // Asked after the awaits in join, since the user can leave the screen while the requests run.
  const isStillHere = useStillHere();
  // Failures without a reason of their own get the general sentence about joining.
  const { busy, error, setError, run } = useAction(
    (failure) => failureReason(failure, t) ?? t("shared.joinFailed"),
  );

  // The steps depend on their order: nothing is cleared or closed until the tournament is there,
  // so after a failed join the sheet is still open with the typed code and the error under it.
  const join = () =>
    run(async () => {
      const tournament = await joinSharedTournament(code);
      // An answer without a tournament does not reject by itself. Throwing sends it down the same
      // failure path as a rejected request.
      if (!tournament) throw new Error("no such code");
      // The sheet's component stays mounted while it is closed, so without this the old code would
      // be there at the next opening.
      setCode("");
      onClose();
      await onJoined();
      // The user may have moved on during the join or the reload; a push now would pull them away
      // from where they went.
      if (isStillHere()) router.push({ pathname: "/tournament/[id]", params: { id: tournament.id } });
    });

  return (
    <Sheet open={open} onClose={onClose} title={t("shared.joinTitle")}>
      {isSignedIn ? (
        <FormField label={t("shared.joinTitle")} error={error}>
          <View className="gap-3">
            <Input
              value={code}
              onChangeText={(text) => {
                // The input's autoCapitalize is only a hint to the keyboard and does not touch
                // pasted text, so the capitals are made here as well.
                setCode(text.toUpperCase());
                // The error belongs to the code that was sent, so it goes as soon as the text
                // changes.
                setError(null);
              }}
              placeholder={t("shared.codePh")}
              maxLength={CODE_LENGTH}
              autoCapitalize="characters"
              autoCorrect={false}
            />
            <Button
              label={t("shared.joinBtn")}
              loading={busy}
              disabled={code.trim().length < CODE_LENGTH}
              onPress={() => void join()}
            />
          </View>
        </FormField>
      ) : (
        <View className="gap-3">
          <Txt variant="caption">{t("shared.loginToJoin")}</Txt>
          <Button
            label={t("auth.signIn")}
            onPress={() => {
              // Closed first, because the open state lives in the parent and would still be true
              // when the user comes back from signing in.
              onClose();
              router.push("/(auth)/welcome");
            }}
          />
        </View>
      )}
    </Sheet>
  );
}
