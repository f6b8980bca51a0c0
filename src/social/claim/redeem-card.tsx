/*
 * Renders the card in which a claim code is typed, checked and then redeemed. All state comes from
 * one hook: typing clears the preview, so the button falls back to checking, while a found preview
 * swaps it for the claiming button and shows whose matches they are. The done key of the keyboard
 * runs the same check as the button, length guard included.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { Avatar } from "@/ui/kit/avatar";
import { Button } from "@/ui/kit/button";
import { FormField } from "@/ui/kit/form-field";
import { Input } from "@/ui/kit/input";
import { Kpi } from "@/ui/kit/kpi";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import type { ClaimPreview } from "./claims";
import { useClaim } from "./use-claim";

/**
 * Limits typing alone. A code from the link reaches the state without passing this limit, and the
 * hook itself checks just the lower bound.
 */
const LONGEST_CODE = 12;

/** Claims the matches of a guest player with the code of whoever recorded them. */
export function RedeemCard({ linkCode }: { linkCode: string }) {
  const t = useT();
  const claim = useClaim(linkCode);
  const { preview } = claim;
  return (
    <Card className="gap-3">
      <FormField error={claim.error}>
        <Input
          value={claim.code}
          onChangeText={claim.type}
          error={claim.error !== null}
          placeholder={t("share.code")}
          accessibilityLabel={t("share.code")}
          maxLength={LONGEST_CODE}
          autoCapitalize="characters"
          autoCorrect={false}
          autoComplete="off"
          returnKeyType="done"
          onSubmitEditing={claim.check}
          className="text-center"
          style={{ letterSpacing: 4 }}
        />
      </FormField>
      {preview ? (
        <>
          <GuestRow preview={preview} />
          <Button label={t("claim.getStats")} loading={claim.claiming} onPress={claim.claim} />
        </>
      ) : (
        <Button
          variant="outline"
          label={t("claim.checkCode")}
          loading={claim.checking}
          disabled={!claim.canCheck}
          onPress={claim.check}
        />
      )}
    </Card>
  );
}

/**
 * Mounted once a check has found something. The polite live region lets Android's screen reader
 * announce the result without cutting off what it is saying.
 */
function GuestRow({ preview }: { preview: ClaimPreview }) {
  const t = useT();
  const tracker = `${t("history.tracker")}: ${preview.tracker_name}`;
  return (
    <View className="flex-row items-center gap-3" accessibilityLiveRegion="polite">
      <Avatar name={preview.ghost_name} initialenAnzahl={2} size={44} />
      <View className="min-w-0 flex-1 gap-0.5">
        <Txt variant="bodyStrong" numberOfLines={1}>
          {preview.ghost_name}
        </Txt>
        <Txt variant="caption">{tracker}</Txt>
      </View>
      <Kpi value={preview.match_count} label={t("stats.played", { n: preview.match_count })} />
    </View>
  );
}
