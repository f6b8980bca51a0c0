/*
 * Draws one check row per federation and a separate row for only counting matches. The list holds
 * no state: what is chosen, linked or locked comes in as props, and presses go out through
 * callbacks. A chosen federation that can be linked gets a link under its row once it is known to
 * be unlinked, and one that cannot be linked gets a note, with an explanation at the end of the
 * panel.
 */
import { Text, View } from "react-native";
import { useT } from "@/i18n/provider";
import { ANGEBUNDEN, VERBAENDE, type Verband, type VerbandKey } from "@/session/federations";
import type { LinkingStep } from "@/session/purpose";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Divider } from "@/ui/kit/surfaces";
import { TextLink } from "@/ui/view-kit/text-link";
import { CheckRow } from "./check-row";

export interface FederationListProps {
  gewaehlt: readonly VerbandKey[];
  /**
   * Gets the pressed key, not a new list; the caller works out what the toggle means.
   */
  onToggle: (key: VerbandKey) => void;
  nurZaehlen: boolean;
  /**
   * Gets the new value, the opposite of the one shown.
   */
  onNurZaehlen: (on: boolean) => void;
  /** Null where it is not known. */
  verknuepft?: Record<LinkingStep, boolean | null>;
  /**
   * Left out, no row offers linking, even where an account is known to be unlinked.
   */
  onVerknuepfen?: (key: LinkingStep) => void;
  /**
   * Moves the counting row above the federations; it is drawn below them by default.
   */
  nurZaehlenOben?: boolean;
  /**
   * Dims and disables the federation rows and explains why underneath. The counting row stays
   * usable, so a person can get out of the locked state.
   */
  gesperrt?: boolean;
}

/** The federations one can play in, and the choice of none. */
export function VerbandsListe({
  gewaehlt,
  onToggle,
  nurZaehlen,
  onNurZaehlen,
  verknuepft,
  onVerknuepfen,
  nurZaehlenOben = false,
  gesperrt = false,
}: FederationListProps) {
  const t = useT();
  // Built once and placed at one of two spots below, so both positions behave the same.
  const countOnlyRow = (
    <GlassPanel radius={22} className="px-4">
      <CheckRow
        title={t("onboarding.nurZaehlen")}
        caption={t("onboarding.nurZaehlenSub")}
        accessibilityLabel={t("onboarding.nurZaehlen")}
        checked={nurZaehlen}
        onPress={() => onNurZaehlen(!nurZaehlen)}
      />
    </GlassPanel>
  );
  return (
    <View className="gap-3">
      {nurZaehlenOben ? countOnlyRow : null}
      <GlassPanel radius={22} className={`px-4 ${gesperrt ? "opacity-45" : ""}`}>
        {VERBAENDE.map((eintrag, i) => (
          <View key={eintrag.key}>
            {i > 0 ? <Divider /> : null}
            <Row
              eintrag={eintrag}
              gewaehlt={gewaehlt.includes(eintrag.key)}
              verknuepft={eintrag.angebunden ? verknuepft?.[eintrag.key] : undefined}
              gesperrt={gesperrt}
              onToggle={onToggle}
              onVerknuepfen={onVerknuepfen}
            />
          </View>
        ))}
        {gewaehlt.some((key) => !ANGEBUNDEN.includes(key)) ? (
          <>
            <Divider />
            <GTxt variant="caption" className="py-3 leading-[17px]">
              {t("verbaende.angebundenHeute")}
            </GTxt>
          </>
        ) : null}
      </GlassPanel>
      {gesperrt ? (
        <GTxt variant="caption" className="leading-[17px]" accessibilityLiveRegion="polite">
          {t("onboarding.verbaendeGesperrt")}
        </GTxt>
      ) : null}
      {nurZaehlenOben ? null : countOnlyRow}
    </View>
  );
}

interface RowProps extends Pick<FederationListProps, "onToggle" | "onVerknuepfen"> {
  eintrag: Verband;
  gewaehlt: boolean;
  /**
   * Undefined for a federation that cannot be linked or when the caller passes no links, null
   * while the answer is not known.
   */
  verknuepft?: boolean | null;
  gesperrt: boolean;
}

function Row({ eintrag, gewaehlt, verknuepft, gesperrt, onToggle, onVerknuepfen }: RowProps) {
  const t = useT();
  const { key, flagge, name, subKey, angebunden } = eintrag;
  // Only a definite true adds the linked remark; false, null and undefined leave the plain
  // subtitle.
  const unterzeile = verknuepft ? `${t(subKey)} · ${t("verbaende.verknuepft")}` : t(subKey);
  // The strict comparison matters: a chosen federation with false gets the link, with null it does
  // not. The chain ends on the callback, so the link appears only when there is something to call.
  const fehlt = angebunden && gewaehlt && verknuepft === false && onVerknuepfen;
  return (
    <>
      <CheckRow
        leading={
          <Text className="w-8 text-center text-[22px]" allowFontScaling={false} aria-hidden>
            {flagge}
          </Text>
        }
        title={name}
        caption={unterzeile}
        note={gewaehlt && !angebunden ? t("verbaende.nochNicht") : null}
        checked={gewaehlt}
        disabled={gesperrt}
        onPress={() => onToggle(key)}
      />
      {fehlt ? (
        <View className="-mt-2 flex-row pl-11">
          <TextLink
            label={t(key === "oetv" ? "fed.linkOetvTitle" : "fed.linkGltaTitle")}
            onPress={() => onVerknuepfen(key)}
          />
        </View>
      ) : null}
    </>
  );
}
