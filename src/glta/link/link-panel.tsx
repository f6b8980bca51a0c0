/*
 * Shows the GLTA player linked to the account inside a panel, or the step that leads to a link. A
 * guest gets a button to the welcome route; a signed-in user gets a load of the identity, whose
 * outcome picks the error, the loading state, the link form or the linked player. Making a link
 * reloads that identity, while removing one writes null to both link fields and then replaces the
 * loaded value with null, which brings the form back.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { setMyGltaLink } from "@/federation/glta/link";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useOneAction } from "@/loading/use-one-action";
import { confirm } from "@/platform/dialogs";
import { useAppWorld } from "@/session/app-world";
import { useAuth } from "@/session/use-auth";
import { GltaRankingKachel } from "@/ui/charts/glta-ranking-tile";
import { OHNE_WERT } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Button } from "@/ui/kit/button";
import { Icon } from "@/ui/kit/icon";
import { LoadingState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { useSemantik } from "@/ui/theme/theme";
import { Panel } from "@/ui/view-kit/panel";
import { GltaLinkForm, type GltaLinkFormProps } from "./glta-link-form";
import { type GltaIdentity, loadIdentity } from "./load-identity";

type Prefill = Pick<GltaLinkFormProps, "initialName" | "initialMemberId">;

/** The user's official GLTA player, or the way to link one. */
export function LinkPanel(prefill: Prefill) {
  const t = useT();
  // Link is mounted only with a session, so a guest never starts the load of an identity.
  const isSignedIn = useAuth().session !== null;
  return (
    <Panel className="gap-3">
      <GTxt variant="label" accessibilityRole="header">
        {t("gw.linkTitle")}
      </GTxt>
      {isSignedIn ? <Link {...prefill} /> : <NeedsAccount />}
    </Panel>
  );
}

function NeedsAccount() {
  const t = useT();
  const router = useRouter();
  return (
    <>
      <GTxt variant="vaSub">{t("gw.linkGuestBody")}</GTxt>
      <Button
        variant="dark"
        icon="account-plus-outline"
        label={t("auth.secureAccount")}
        onPress={() => router.push("/(auth)/welcome")}
      />
    </>
  );
}

function Link(prefill: Prefill) {
  const t = useT();
  // The loaded value has three cases: undefined before an answer, null for an account without a
  // link, and an identity.
  const { data: identity, failed, reload, change } = useLoad("gltaIdentity", loadIdentity, "focus");
  if (failed) {
    return <LoadError inline title={t("gw.linkErrorTitle")} body={t("gw.linkErrorBody")} onRetry={reload} />;
  }
  // This check must come before the falsy one below: undefined would pass that too, and the form
  // would show up for linked users while their data is still loading.
  if (identity === undefined) return <LoadingState inline label={t("gw.linkLoading")} />;
  // The callback only says that a link was made; the name and the rankings come from the reload.
  if (!identity) return <GltaLinkForm {...prefill} onLinked={() => void reload()} />;
  return <Linked identity={identity} onUnlinked={() => change(() => null)} />;
}

function Linked({ identity, onUnlinked }: { identity: GltaIdentity; onUnlinked: () => void }) {
  const t = useT();
  const { success } = useSemantik();
  const { refresh } = useAppWorld();
  const { busy, run } = useOneAction();
  // A link can hold a ref but no name; the placeholder then stands in the heading and in the
  // question before unlinking.
  const name = identity.name ?? OHNE_WERT;

  // onUnlinked comes after the awaited write, so a rejected write leaves the linked player on the
  // screen. The refresh of the app world is not awaited, and the action ends without it.
  const applyUnlink = () =>
    run("unlink", async () => {
      await setMyGltaLink({ glta_player_ref: null, glta_player_name: null });
      onUnlinked();
      void refresh();
    });

  // The question is asked outside run, so the action begins only after a yes, and a no changes
  // nothing.
  const ask = async () => {
    const agreed = await confirm({
      title: t("gw.unlinkTitle"),
      message: t("gw.unlinkBody", { name }),
      yes: t("gw.unlinkConfirm"),
      no: t("common.cancel"),
      destructive: true,
    });
    if (agreed) await applyUnlink();
  };

  return (
    <>
      <View className="flex-row items-center gap-2">
        <Icon name="check-decagram" size={20} color={success} />
        <GTxt variant="vaSection" className="flex-1" numberOfLines={2}>
          {name}
        </GTxt>
      </View>
      {identity.rankings.map((row) => (
        <View key={row.category} className="border-gline-hair border-t pt-3">
          <GltaRankingKachel row={row} />
        </View>
      ))}
      {identity.rankings.length === 0 ? <GTxt variant="vaSub">{t("gw.rankingsPendingBody")}</GTxt> : null}
      <Button
        variant="ghost"
        size="sm"
        label={t("gw.unlinkAction")}
        loading={busy !== null}
        onPress={() => void ask()}
      />
    </>
  );
}
