/*
 * Renders a panel with the ITN a player would reach by winning or losing the coming matches. The
 * data comes from loadItnOutlook through useLoad; the component computes no rating itself and only
 * formats what it gets. Two totals at the top show the end of the all-won and the all-lost chain,
 * while each row below stands for one match counted from the current ITN. The rows therefore do
 * not add up to the totals.
 */
import { View } from "react-native";
import { fmtItn } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useAppWorld } from "@/session/app-world";
import { TABULAR, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { Spoken } from "@/ui/primitives/spoken";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useSemantik } from "@/ui/theme/theme";
import { Panel } from "@/ui/view-kit/panel";
import { loadItnOutlook } from "./outlook";

/** Where the user's ITN goes with the next matches. Without any that can be counted there is nothing to see. */
export function ItnAusblickBlock() {
  const t = useT();
  const { available } = useAppWorld();
  const { success } = useSemantik();
  const ink = useTextInk();
  // A null key stands in when the app world has no ITN. Missing data then hides the whole panel,
  // and so it does when loadItnOutlook resolves to null.
  const { data } = useLoad(available.itn ? "loadItnOutlook" : null, () => loadItnOutlook());
  if (!data) return null;
  const { start, alleSiege, alleNiederlagen, posten } = data;
  return (
    <Panel className="gap-2">
      <GTxt variant="vaRow" accessibilityRole="header">
        {t("ausblick.titel")}
      </GTxt>
      <View className="flex-row gap-4">
        <Total label={t("ausblick.alleSiege")} itn={alleSiege} color={success} />
        <Total label={t("ausblick.alleNiederlagen")} itn={alleNiederlagen} />
      </View>
      <GTxt variant="vaSub">{t("ausblick.hinweis", { n: posten.length, v: fmtItn(start) })}</GTxt>
      {posten.map(({ key, gegner, sieg, niederlage }) => (
        <Spoken
          key={key}
          label={vorlese(
            gegner,
            `${t("va.gemeinsam.sieg")} ${fmtItn(sieg)}`,
            `${t("va.gemeinsam.niederlage")} ${fmtItn(niederlage)}`,
          )}
          className="flex-row items-baseline gap-3"
        >
          <GTxt variant="vaSub" className="min-w-0 flex-1 text-gink" numberOfLines={1}>
            {gegner}
          </GTxt>
          <GTxt variant="vaRow" style={[TABULAR, { color: success }]}>
            {fmtItn(sieg)}
          </GTxt>
          <GTxt variant="vaRow" style={[TABULAR, { color: ink(0.5) }]}>
            {fmtItn(niederlage)}
          </GTxt>
        </Spoken>
      ))}
    </Panel>
  );
}

/**
 * One figure with its caption. The spoken label repeats caption and formatted number together, and
 * without a color no style is set, so the text keeps that of its variant.
 */
function Total({ label, itn, color }: { label: string; itn: number; color?: string }) {
  return (
    <Spoken label={vorlese(label, fmtItn(itn))} className="flex-1">
      <GTxt variant="vaMeta">{label}</GTxt>
      <GTxt variant="vaValue" className="text-[22px] leading-[30px]" style={color ? { color } : undefined}>
        {fmtItn(itn)}
      </GTxt>
    </Spoken>
  );
}
