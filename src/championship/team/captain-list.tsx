/*
 * Draws the captains of one team and the controls that change them. KapitaensZeile decides which
 * parts appear and spreads its whole props into the row, the appointment and the request, which
 * pick out what they need. Nothing here talks to the backend: a press ends in one of the on…
 * callbacks, and the entries change when the parent passes new ones. The sole local state is
 * whether the list of candidates is open, while `laeuft` comes from the parent and disables the
 * secondary buttons.
 */
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { OHNE_WERT, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { Touchable } from "@/ui/primitives/touchable";
import { Panel } from "@/ui/view-kit/panel";
import { Pill } from "@/ui/view-kit/pill";
import { SpielerName } from "@/ui/view-kit/player-name";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { SectionRow } from "@/ui/view-kit/section-header";
import type { PlayerNr } from "../league/rows";
import type { CaptainCandidate, CaptainEntry } from "./captains";

export interface CaptainListProps {
  eintraege: readonly CaptainEntry[];
  binKapitaen: boolean;
  kannBeantragen: boolean;
  antragLaeuft: boolean;
  antragAbgelehnt: boolean;
  kandidaten: readonly CaptainCandidate[];
  /** An action is running. */
  laeuft?: boolean;
  onErnennen: (player: PlayerNr) => void;
  onEntziehen: (player: PlayerNr) => void;
  onBeantragen: () => void;
  onEntscheiden: (player: PlayerNr, approve: boolean) => void;
}

/** Who leads a team. Its captains appoint others here; its players may ask for the role. */
export function KapitaensZeile(props: CaptainListProps) {
  const t = useT();
  const { eintraege, binKapitaen, kannBeantragen, antragLaeuft } = props;
  // Someone whose request is running may not ask again but still gets the panel, which then shows
  // that they have asked in place of the button.
  const mayAsk = !binKapitaen && (kannBeantragen || antragLaeuft);
  // With no entries, a running request alone does not keep the section: it takes a captain or
  // someone who may ask.
  if (eintraege.length === 0 && !binKapitaen && !kannBeantragen) return null;
  // A player can have two entries, say "verband" and "beantragt", so the row key joins playerId
  // and quelle. With playerId alone, two rows would share a key.
  return (
    <View className="gap-3">
      <View>
        <SectionRow title={t("mm.kapitaenRolle.titel")} />
        {eintraege.length > 0 ? (
          <Panel className="py-1">
            {eintraege.map((entry, i) => (
              <Captain key={`${entry.playerId} ${entry.quelle}`} entry={entry} isFirst={i === 0} {...props} />
            ))}
          </Panel>
        ) : null}
      </View>
      {binKapitaen ? <Appointment {...props} /> : null}
      {mayAsk ? <Request {...props} /> : null}
    </View>
  );
}

type CaptainProps = Pick<CaptainListProps, "binKapitaen" | "laeuft" | "onEntscheiden" | "onEntziehen"> & {
  entry: CaptainEntry;
  isFirst: boolean;
};

/**
 * What a row offers follows from who looks and from its status. Captains approve or refuse a
 * waiting entry and can remove an active one, except a "verband" entry, which is built from the
 * team itself and has no captain row to delete. Others see a pill on a waiting entry and nothing
 * more on an active one.
 */
function Captain({ entry, isFirst, binKapitaen, laeuft, onEntscheiden, onEntziehen }: CaptainProps) {
  const t = useT();
  const { playerId, name, quelle, status } = entry;
  const source = t(`mm.kapitaenRolle.${quelle}`);
  const isWaiting = status === "offen";
  // The visible label is the same on each row, so the name goes into the accessibility label to
  // tell the buttons apart when read aloud.
  const action = (key: "freigeben" | "ablehnen" | "entziehen", onPress: () => void) => {
    const label = t(`mm.kapitaenRolle.${key}`);
    // "entziehen" is listed without an icon so that icon[key] type-checks for all three keys.
    const icon = { freigeben: "check", ablehnen: "close", entziehen: undefined } as const;
    return (
      <SecondaryButton
        label={label}
        icon={icon[key]}
        disabled={laeuft}
        accessibilityLabel={vorlese(label, name)}
        onPress={onPress}
      />
    );
  };
  return (
    <View className={`gap-2 py-2.5 ${isFirst ? "" : "border-gline-hair border-t"}`}>
      <View className="flex-row items-center gap-3" style={BETWEEN}>
        <PressLayer label={vorlese(name, source)} />
        <View className="min-w-0 flex-1 items-start" style={BETWEEN}>
          <SpielerName name={name} playerId={playerId} numberOfLines={2} />
          <Through>
            <GTxt variant="vaSub">{source}</GTxt>
          </Through>
        </View>
        {isWaiting && !binKapitaen ? <Pill label={t("mm.kapitaenRolle.offen")} /> : null}
      </View>
      {binKapitaen && isWaiting ? (
        <View className="flex-row gap-2">
          {action("freigeben", () => onEntscheiden(playerId, true))}
          {action("ablehnen", () => onEntscheiden(playerId, false))}
        </View>
      ) : null}
      {binKapitaen && !isWaiting && quelle !== "verband" ? (
        <View className="flex-row">{action("entziehen", () => onEntziehen(playerId))}</View>
      ) : null}
    </View>
  );
}

function Appointment({ kandidaten, laeuft, onErnennen }: CaptainListProps) {
  const t = useT();
  const [isOpen, setOpen] = useState(false);
  const label = t("mm.kapitaenRolle.ernennen");
  // Folds the list before handing the player on, so it is already closed while the action runs. A
  // failure does not open it again.
  const appoint = (player: PlayerNr) => {
    setOpen(false);
    onErnennen(player);
  };
  return (
    <View className="gap-2">
      <View className="flex-row">
        <SecondaryButton
          icon="account-plus-outline"
          label={label}
          aktiv={isOpen}
          disabled={laeuft || kandidaten.length === 0}
          onPress={() => setOpen(!isOpen)}
        />
      </View>
      {isOpen ? (
        <Panel className="py-1">
          {kandidaten.map(({ playerId, name, rang }) => (
            <Touchable
              key={playerId}
              className="min-h-12 flex-row items-center gap-3"
              accessibilityLabel={vorlese(label, name)}
              onPress={() => appoint(playerId)}
            >
              <GTxt variant="vaSub" className="w-6 text-center">
                {rang ?? OHNE_WERT}
              </GTxt>
              <GTxt variant="vaRow" className="flex-1" numberOfLines={2}>
                {name}
              </GTxt>
            </Touchable>
          ))}
        </Panel>
      ) : null}
    </View>
  );
}

/**
 * A running request wins over an earlier refusal: with both flags set, the pill shows and neither
 * the refusal text nor the button does. After a refusal alone, the same onBeantragen is offered
 * under another label.
 */
function Request({ antragLaeuft, antragAbgelehnt, laeuft, onBeantragen }: CaptainListProps) {
  const t = useT();
  return (
    <Panel className="gap-2">
      <GTxt variant="vaRow" accessibilityRole="header">
        {t("mm.kapitaenRolle.werden")}
      </GTxt>
      {(["werdenText", "was", "wer", "wieLange"] as const).map((line) => (
        <GTxt key={line} variant="vaSub">
          {t(`mm.kapitaenRolle.${line}`)}
        </GTxt>
      ))}
      {antragLaeuft ? (
        <View className="flex-row">
          <Pill label={t("mm.kapitaenRolle.beantragt2")} />
        </View>
      ) : (
        <>
          {antragAbgelehnt ? <GTxt variant="vaSub">{t("mm.kapitaenRolle.abgelehntText")}</GTxt> : null}
          <View className="flex-row">
            <SecondaryButton
              label={t(antragAbgelehnt ? "mm.kapitaenRolle.erneut" : "mm.kapitaenRolle.werden")}
              disabled={laeuft}
              onPress={onBeantragen}
            />
          </View>
        </>
      )}
    </Panel>
  );
}
