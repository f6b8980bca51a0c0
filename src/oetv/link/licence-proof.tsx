/*
 * Shows the chosen player and asks for the licence number that proves the user is that player.
 * Pressing the button or the keyboard's done key sends both to the federation service. A refusal
 * becomes a text under the field; a success starts the follow-up work in the background and
 * reports to the parent at once. The typed licence belongs to the parent, while the busy and error
 * state lives here.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import {
  linkOetvPlayer,
  type OetvLinkRefusal,
  type OetvPlayerHit,
  refreshOetvData,
} from "@/federation/oetv/player-service";
import { fmtItn } from "@/federation/rating/itn";
import { zusammen } from "@/i18n/formats";
import { useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import { useAction } from "@/loading/use-action";
import { useAppWorld } from "@/session/app-world";
import { GlassCTA } from "@/ui/glass/glass-cta";
import { GTxt } from "@/ui/glass/glass-text";
import { Input } from "@/ui/kit/input";
import { InfoNote } from "@/ui/view-kit/info-note";
import { Panel } from "@/ui/view-kit/panel";
import { vereinAusVerknuepfungMerken } from "./home-club";
import { fullName } from "./player-search";

/**
 * Counted without surrounding blanks: "12 " is still too short, "123" is enough to try.
 */
const MIN_DIGITS = 3;

/**
 * Typed as a full record, so a new refusal reason does not compile until it has a text here. Two
 * reasons may share one, as the last two do.
 */
const REFUSED: Record<OetvLinkRefusal, TextKey> = {
  mismatch: "oetvLink.wrong",
  blocked: "oetvLink.blocked",
  needsAccount: "oetv.needAccountBody",
  notfound: "oetvLink.failed",
  error: "oetvLink.failed",
};

export interface LicenceProofProps {
  player: OetvPlayerHit;
  licence: string;
  onLicence: (licence: string) => void;
  onLinked: () => void;
}

/** Where the user proves to be the player they found. */
export function LicenceProof({ player, licence, onLicence, onLinked }: LicenceProofProps) {
  const t = useT();
  const { refresh } = useAppWorld();
  const { busy, error, setError, run } = useAction();
  const isReady = licence.trim().length >= MIN_DIGITS;
  // Compared with null and not merely tested for truth, so that a rating of 0 would still be
  // shown.
  const rating = player.itn === null ? null : zusammen(t("oetv.itn"), fmtItn(player.itn));

  const link = () => {
    // The done key calls this too and knows nothing of the disabled button, so the length is
    // checked again.
    if (!isReady) return;
    void run(async () => {
      const result = await linkOetvPlayer(player.playerId, licence);
      if (!result.ok) return setError(t(REFUSED[result.reason]));
      // None of this may keep the user waiting, and none of it is lost for good when it fails.
      void refreshOetvData();
      void refresh();
      // Nobody awaits this promise, so its failure would not reach `run` and has to be caught on
      // the spot.
      vereinAusVerknuepfungMerken(player).catch(() => undefined);
      // Called last, since the parent may leave the screen in response.
      onLinked();
    });
  };

  return (
    <>
      <Panel className="flex-row items-center gap-3">
        <View className="min-w-0 flex-1 gap-0.5">
          <GTxt variant="vaSection">{fullName(player)}</GTxt>
          <GTxt variant="vaSub">{dotted(player.clubName, player.federation)}</GTxt>
        </View>
        {rating ? <GTxt variant="vaRow">{rating}</GTxt> : null}
      </Panel>
      <GTxt variant="body">{t("oetvLink.licenceHint")}</GTxt>
      <Input
        tabular
        value={licence}
        onChangeText={(typed) => {
          onLicence(typed);
          // The message belongs to the number that was refused, so it goes with the first change
          // to it.
          setError(null);
        }}
        error={error !== null}
        placeholder={t("oetvLink.licence")}
        accessibilityLabel={t("oetvLink.licence")}
        keyboardType="number-pad"
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="done"
        onSubmitEditing={link}
      />
      {error ? (
        <View accessibilityLiveRegion="polite">
          <InfoNote tone="error" text={error} />
        </View>
      ) : null}
      <GlassCTA
        label={t(busy ? "oetvLink.linking" : "oetvLink.link")}
        disabled={busy || !isReady}
        onPress={link}
      />
    </>
  );
}
