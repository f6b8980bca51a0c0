/*
 * Shows the setup step for linking a tour profile. The parent holds the result: `link` comes in,
 * and the form reports back through `onLink`, which leads to one of the two finished views.
 */
import { View } from "react-native";
import { GltaLinkForm } from "@/glta/link/glta-link-form";
import { useT } from "@/i18n/provider";
import { useAuth } from "@/session/use-auth";
import { Icon } from "@/ui/kit/icon";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { useSemantik } from "@/ui/theme/theme";
import { Question } from "./question";

/** What became of the player's profile on the tour: linked under this name, or left until there is an account. */
export type GltaLinkState = { name: string } | "deferred" | null;

export interface GltaStepProps {
  link: GltaLinkState;
  /**
   * Called with the linked name, or with "deferred" when a guest puts the linking off.
   */
  onLink: (link: GltaLinkState) => void;
}

export function GltaStep({ link, onLink }: GltaStepProps) {
  const t = useT();
  return (
    <>
      <Question title={t("psetup.q2Title")} text={t("psetup.q2Hint")} />
      <Card className="gap-3">
        <Txt variant="label">{t("gw.linkTitle")}</Txt>
        <Link link={link} onLink={onLink} />
        <Txt variant="caption">{t("psetup.gltaNote")}</Txt>
      </Card>
    </>
  );
}

function Link({ link, onLink }: GltaStepProps) {
  const t = useT();
  const { session } = useAuth();
  const { success } = useSemantik();
  // Has to come before the check below, because the string is truthy too but carries no name.
  if (link === "deferred") {
    return <Txt className="text-success">{t("psetup.gltaDeferredSaved")}</Txt>;
  }
  if (link) {
    return (
      <View className="flex-row items-center gap-2">
        <Icon name="check-decagram" color={success} />
        <Txt variant="bodyStrong" className="flex-1">
          {t("psetup.gltaLinkedAs", { name: link.name })}
        </Txt>
      </View>
    );
  }
  // Nothing decided yet. The intro depends on whether there is a session, while the form is the
  // same for both.
  return (
    <>
      <Txt variant="caption">{t(session ? "gw.linkIntro" : "psetup.gltaGuestHint")}</Txt>
      <GltaLinkForm
        compact
        onLinked={(name) => onLink({ name })}
        onGuestDeferred={() => onLink("deferred")}
      />
    </>
  );
}
