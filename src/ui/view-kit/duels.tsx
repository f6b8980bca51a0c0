/*
 * Draws the wins of two players against each other in a panel, in a full or a compact form. What
 * is known of the counts is settled first: `ersatz` holds skeleton bars or a sentence, and while
 * it is there neither figures nor notes are drawn. The same parts then go into one of two frames,
 * a panel that is a single button or a plain one that can hold controls beside its spoken text.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { duelleStand, TABULAR } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import type { IconName } from "@/ui/kit/icon";
import { SILENT, Spoken } from "@/ui/primitives/spoken";
import { ActionRow } from "./action-row";
import { Panel } from "./panel";
import { Pill } from "./pill";
import { Skelett, SkelettBalken } from "./skeleton";

interface DuelSide {
  name: string;
  siege: number;
}

export interface DuelsPanelProps {
  ich: DuelSide;
  gegner: DuelSide;
  /** "kompakt" shows the counts in one line and can end in an action. */
  variante?: "dossier" | "kompakt";
  titel?: string;
  pill?: string;
  /** Takes the pill's place. */
  kopfRechts?: ReactNode;
  hinweis?: string | null;
  zusatz?: string | null;
  leerText?: string;
  /** Set while the counts are not known. */
  offen?: "laedt" | "fehler" | null;
  fehlerText?: string;
  onPress?: () => void;
  aktion?: { icon?: IconName; label: string; onPress: () => void };
  children?: ReactNode;
}

/** The head-to-head record of the user and one opponent. */
export function DuellePanel({ variante = "dossier", onPress, aktion, children, ...props }: DuelsPanelProps) {
  const t = useT();
  const { ich, gegner, offen } = props;
  const titel = props.titel ?? t("va.gemeinsam.duelle.titel");
  const leerText = props.leerText ?? t("va.gemeinsam.duelle.leer");
  const fehlerText = props.fehlerText ?? t("va.gemeinsam.duelle.fehler");
  const stand = duelleStand(ich.siege, gegner.siege);
  const kompakt = variante === "kompakt";

  // A failure is looked at before the empty record, so its text wins whatever counts came along
  // with it. Null means that the figures can stand.
  const ersatztext = offen === "fehler" ? fehlerText : stand.leer ? leerText : null;
  const spoken =
    offen === "laedt" || ersatztext !== null
      ? `${titel}. ${ersatztext ?? t("va.gemeinsam.laedt")}`
      : t("va.gemeinsam.duelle.vorlese", {
          titel,
          ich: ich.name,
          siegeIch: stand.ich,
          gegner: gegner.name,
          siegeGegner: stand.gegner,
        });

  // Loading comes first here, so bars are drawn even when `stand.leer` holds for the counts passed
  // in meanwhile.
  const ersatz =
    offen === "laedt" ? (
      <Loading kompakt={kompakt} />
    ) : (
      ersatztext && <GTxt variant="vaSub">{ersatztext}</GTxt>
    );
  // Notes explain the figures and go away with them. The index will do as a key, since the list
  // has the same two places each time and an absent note leaves null in its own.
  const notes = [props.hinweis, props.zusatz].map((text, i) =>
    text && !ersatz ? (
      <GTxt key={i} variant="vaMeta" className="text-[10px] leading-[16px]">
        {text}
      </GTxt>
    ) : null,
  );
  const { kopfRechts } = props;
  // Only the compact head shows this line: 3 and 2 wins read "3 : 2".
  const figures = ersatz ? null : (
    <GTxt variant="vaSection" className="tracking-[-0.3px]" style={TABULAR}>
      {[stand.ich, stand.gegner].join(" : ")}
    </GTxt>
  );
  // In the compact form the figures take the right end, so neither the pill nor `kopfRechts`
  // appears in it. The title is silent because `spoken` already contains it, and a head outside
  // the spoken block would say it a second time.
  const head = (
    <View className="flex-row items-center justify-between gap-3">
      <GTxt variant="vaRow" className="shrink text-[13px] leading-[18px]" numberOfLines={2} {...SILENT}>
        {titel}
      </GTxt>
      {kompakt ? figures : (kopfRechts ?? (props.pill ? <Pill label={props.pill} /> : null))}
    </View>
  );
  // The compact form adds nothing between head and notes, as its figures are in the head.
  const content = (
    <>
      {kopfRechts ? null : head}
      {ersatz ??
        (kompakt ? null : (
          <View>
            <View className="flex-row justify-between gap-3">
              <Name text={t("va.gemeinsam.duelle.duSeite", { name: ich.name })} />
              <Name text={gegner.name} />
            </View>
            <View className="flex-row items-center justify-between">
              <Wins anzahl={stand.ich} />
              <GTxt variant="vaMeta">{t("va.gemeinsam.duelle.siege")}</GTxt>
              <Wins anzahl={stand.gegner} rechts />
            </View>
          </View>
        ))}
      {notes}
    </>
  );

  // Buttons within a button could not be reached on their own, so an action or children keep the
  // panel from being pressable, and `onPress` is then not attached.
  const pressbar = onPress && !aktion && !children;
  if (pressbar) {
    return (
      <Panel onPress={onPress} accessibilityLabel={spoken} className="gap-2.5">
        {content}
      </Panel>
    );
  }
  return (
    <Panel className="gap-2.5">
      {/* What is spoken as one cannot hold a control. */}
      {kopfRechts ? head : null}
      <Spoken label={spoken} className="gap-2.5">
        {content}
      </Spoken>
      {children}
      {kompakt && aktion ? (
        <ActionRow
          icon={aktion.icon ?? "compare-horizontal"}
          label={aktion.label}
          onPress={aktion.onPress}
          divider={false}
        />
      ) : null}
    </Panel>
  );
}

function Name({ text }: { text: string }) {
  return (
    <GTxt variant="vaMeta" className="shrink text-[10px] leading-[14px]" numberOfLines={1}>
      {text}
    </GTxt>
  );
}

/**
 * Both counts take an equal share of the width, which keeps the word between them centred when one
 * has more digits, as with 12 and 3.
 */
function Wins({ anzahl, rechts = false }: { anzahl: number; rechts?: boolean }) {
  return (
    <GTxt
      variant="vaValue"
      className={`flex-1 text-[29px] leading-[34px] tracking-[-1px] ${rechts ? "text-right" : ""}`}
    >
      {anzahl}
    </GTxt>
  );
}

/**
 * In the full form the first bar is 29 high, like the type size of the counts whose place it
 * takes.
 */
function Loading({ kompakt }: { kompakt: boolean }) {
  return (
    <Skelett className="gap-2">
      <SkelettBalken breite="40%" hoehe={kompakt ? 12 : 29} />
      <SkelettBalken breite="60%" hoehe={10} />
    </Skelett>
  );
}
