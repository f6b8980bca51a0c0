/*
 * Names the guest to be invited and, on a press, fetches the code for them. The name is looked up
 * in the given match, and the code lives in this screen's state, where it takes the place of the
 * button once it is there. Local changes are pushed before the code is requested, and a failure of
 * either step ends in a dialog.
 */
import { useLocalSearchParams } from "expo-router";
import { useState } from "react";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { tellFailure } from "@/loading/tell-failure";
import { useAction } from "@/loading/use-action";
import { useLoad } from "@/loading/use-load";
import { tell } from "@/platform/dialogs";
import { useAuth } from "@/session/use-auth";
import { getMatch } from "@/store/matches";
import { inviteFrom, isUnknownGuest } from "@/sync/invite";
import { pushRest } from "@/sync/push-runner";
import { Button } from "@/ui/kit/button";
import { LoadingState } from "@/ui/kit/states";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { InviteCode } from "@/ui/view-kit/invite-code";

/**
 * Empty without a match id, when the match is not found, or when the player is not in it.
 */
const nameIn = async (matchId: string | undefined, playerId: string): Promise<string> => {
  const match = matchId ? await getMatch(matchId) : null;
  return match?.players.find(({ player_id }) => player_id === playerId)?.display_name ?? "";
};

/**
 * A guest the backend does not know gets a hint of its own, the case that the push in create is
 * there to avert. Other errors take the general path.
 */
const tellWhyNoCode = (error: unknown, t: Translate): Promise<void> =>
  isUnknownGuest(error)
    ? tell(t("common.errorTitle"), t("result.backupFailedHint"), t("common.close"))
    : tellFailure(error, t);

/** Makes a code with which a guest player claims their matches. */
export function InviteGuest() {
  const t = useT();
  const { playerId = "", matchId } = useLocalSearchParams<{ playerId?: string; matchId?: string }>();
  const { session } = useAuth();
  const { data, loading } = useLoad([matchId, playerId], () => nameIn(matchId, playerId), "once");
  // An empty name must fall back as well, hence || and not ??.
  const name = data || t("common.guest");
  const [code, setCode] = useState<string | null>(null);
  const creating = useAction();

  const create = () => {
    // Stops before anything is pushed when there is no player or no session.
    if (!playerId || !session) {
      void tell(t("auth.secureAccount"), t("profile.guestBody"), t("common.close"));
      return;
    }
    void creating.run(async () => {
      try {
        // The backend has to know the guest before it takes a code for them.
        await pushRest();
        // The match is read after the push, so inviteFrom sees it as it stands then. Without a
        // match id it gets null and has only the player id to go by.
        setCode(await inviteFrom(matchId ? await getMatch(matchId) : null, playerId));
      } catch (error) {
        void tellWhyNoCode(error, t);
      }
    });
  };

  // If loading ends without data, the card still appears, with the general word for a guest, and a
  // code can be made all the same.
  return (
    <DetailScreen title={t("share.inviteTitle")} schliessen>
      {data === undefined && loading ? (
        <LoadingState inline label={t("common.loading")} />
      ) : (
        <Card className="gap-4">
          <Txt>{t("share.inviteBody", { name })}</Txt>
          {code ? (
            <>
              <Txt variant="label">{t("share.code")}</Txt>
              <InviteCode code={code} />
              <Txt variant="caption">{t("share.inviteHowTo", { name })}</Txt>
            </>
          ) : (
            <Button
              wrap
              icon="account-plus-outline"
              label={t("result.invite", { name })}
              loading={creating.busy}
              onPress={create}
            />
          )}
        </Card>
      )}
    </DetailScreen>
  );
}
