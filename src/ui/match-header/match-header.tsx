import { type Href, useRouter } from "expo-router";
import type { ReactNode } from "react";
import { View, type ViewProps } from "react-native";
import { dotted } from "@/common/dotted";
import { ausblickSichtbar, itnAusblick, saetzeSichtbar, zustandPill } from "@/federation/rating/itn-history";
import { useT } from "@/i18n/provider";
import type { AppWorld } from "@/session/types";
import { type ScoreRow, satzReihen, scoreboardVorlese } from "@/ui/display";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { nameReach } from "@/ui/primitives/name-reach";
import { Spoken } from "@/ui/primitives/spoken";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";
import { VA_RADIUS } from "@/ui/view-kit/constants";
import { Pill } from "@/ui/view-kit/pill";
import { RoomFor } from "@/ui/view-kit/skeleton";
import { SiegchanceBalken } from "@/ui/view-kit/win-chance-bar";
import { ItnOutlookTable } from "./outlook";
import { SideRow } from "./side-row";
import type { MatchHeaderPlayer, MatchHeaderSide, MatchViewState } from "./types";

export interface MatchHeaderProps {
  welt: AppWorld;
  zustand: MatchViewState;
  oben: MatchHeaderSide;
  unten: MatchHeaderSide;
  sieger?: ScoreRow | null;
  /** Date, time or tournament, as the page words it. */
  kopf?: string;
  modus?: string | null;
  ort?: string | null;
  quelle?: string | null;
  quellePill?: string | null;
  /** The upper side's probability to win, from 0 to 1. */
  siegchance?: number | null;
  /**
   * Passed on to the rating outlook; nothing else in the panel depends on it.
   */
  gewicht?: number;
  /** The players' ratings are on their way. What follows from them finds its room kept free. */
  laedt?: boolean;
  /** The result does not count. */
  gestrichen?: boolean;
  fun?: boolean;
  aufzeichnungZiel?: Href | null;
  children?: ReactNode;
}

/** The head of every page about one match. */
export function PartieKopf(props: MatchHeaderProps) {
  const { welt, zustand, oben, unten, sieger = null, gestrichen = false } = props;
  const t = useT();
  const saetze = satzReihen(oben.saetze ?? [], unten.saetze ?? []);
  // Decided for both sides together: if either has sets to show, both rows get theirs, otherwise
  // neither does.
  const hasSets = saetzeSichtbar(zustand, saetze.oben) || saetzeSichtbar(zustand, saetze.unten);
  // The result is read by position below, 0 for "oben" and 1 for "unten", so these arguments must
  // keep the order of the rows.
  const reach = nameReach(oben.spieler, unten.spieler, { within: 6, between: 12 });
  // Only a planned match names a missing opponent as open. In other states a side without players
  // stays empty.
  const open: MatchHeaderPlayer[] = zustand === "geplant" ? [{ name: t("draw.gegnerOffen") }] : [];
  const zeilen = (["oben", "unten"] as const).map((zeile, i) => ({
    zeile,
    spieler: props[zeile].spieler.length > 0 ? props[zeile].spieler : open,
    reach: reach[i] ?? [],
    saetze: hasSets ? saetze[zeile] : [],
  }));
  // The same rows in words. A pair counts as "du" when either player is the user, and the winner
  // is marked here because a listener can't see how the row is drawn.
  const spoken = zeilen.map(({ zeile, spieler, ...rest }) => ({
    ...rest,
    namen: spieler.map(({ name }) => name),
    du: spieler.some(({ du }) => du),
    sieger: sieger === zeile,
  }));
  const words = { du: t("va.gemeinsam.du"), sieger: t("va.gemeinsam.scoreboard.sieger") };
  const setting = dotted(props.modus, props.ort);

  return (
    <GlassPanel radius={VA_RADIUS.panel} className="gap-3 p-4">
      <HeadLine {...props} />
      <Spoken
        role="group"
        label={scoreboardVorlese(spoken, words)}
        {...usePlayerActions([...oben.spieler, ...unten.spieler])}
        className="gap-3"
      >
        {zeilen.map((zeile) => (
          <SideRow
            key={zeile.zeile}
            {...zeile}
            welt={welt}
            sieger={sieger}
            gestrichen={gestrichen}
            laedt={props.laedt}
          />
        ))}
      </Spoken>
      {setting ? <GTxt variant="vaMeta">{setting}</GTxt> : null}
      <ChancePart {...props} />
      {welt === "itn" && ausblickSichtbar(zustand) ? <OutlookPart {...props} /> : null}
      <SourceLine text={props.quelle} pill={props.quellePill} />
      {props.children}
    </GlassPanel>
  );
}

/** Lets a phone's screen reader open the players, whose links it cannot reach within the block. */
function usePlayerActions(players: readonly MatchHeaderPlayer[]): ViewProps {
  const t = useT();
  const router = useRouter();
  // Players without a link are dropped before numbering, so an action's name is a position in this
  // list. If the first of two players has no link, action "0" opens the second.
  const linked = players.filter(({ ziel }) => ziel);
  return {
    accessibilityActions: linked.map(({ name }, i) => ({
      name: String(i),
      label: t("va.spieler.aktivitaeten.profilOeffnen", { name }),
    })),
    onAccessibilityAction: ({ nativeEvent }) => {
      // A name that is no number or lies outside the list finds nothing, and nothing opens.
      const ziel = linked[Number(nativeEvent.actionName)]?.ziel;
      if (ziel) router.push(ziel);
    },
  };
}

/**
 * Joins a doubles pair as "A / B".
 */
const namen = ({ spieler }: MatchHeaderSide) => spieler.map(({ name }) => name).join(" / ");

/**
 * Brings its own line at the top. A part with nothing to show must therefore return null before it
 * gets here, or the line would stand alone.
 */
function Abschnitt({ children }: { children: ReactNode }) {
  return <View className="border-gline-hair border-t pt-3">{children}</View>;
}

/**
 * The heading grows even when `kopf` is missing, which keeps the pills at the right edge.
 */
function HeadLine({ kopf, zustand, fun, gestrichen, aufzeichnungZiel }: MatchHeaderProps) {
  const t = useT();
  const router = useRouter();
  const { tinte } = useGlas();
  const { schluessel, tone } = zustandPill(zustand);
  return (
    <View className="flex-row flex-wrap items-center justify-end gap-2">
      <GTxt
        variant="vaMeta"
        className="grow text-[10px] uppercase leading-[14px] tracking-[0.7px]"
        numberOfLines={2}
      >
        {kopf}
      </GTxt>
      <View className="shrink flex-row flex-wrap items-center justify-end gap-1.5">
        <Pill label={t(schluessel)} tone={tone} />
        {fun ? <Pill label={t("va.gemeinsam.fun")} /> : null}
        {gestrichen ? <Pill label={t("va.gemeinsam.partie.gestrichen")} /> : null}
        {aufzeichnungZiel ? (
          <Touchable
            slop={13}
            accessibilityLabel={t("va.gemeinsam.aufzeichnung.ansehen")}
            onPress={() => router.push(aufzeichnungZiel)}
          >
            <Icon name="chart-box-outline" size={18} color={tinte(0.7)} />
          </Touchable>
        ) : null}
      </View>
    </View>
  );
}

/**
 * The label names the upper side, because `siegchance` is that side's probability.
 */
function ChancePart({ oben, siegchance, laedt }: MatchHeaderProps) {
  const t = useT();
  // Compared with null and not by truthiness, since 0 is a valid chance and must still draw the
  // bar.
  const isKnown = siegchance != null;
  if (!isKnown && !laedt) return null;
  const label = t("va.gemeinsam.siegchance.fuer", { name: namen(oben) });
  // The 0.5 is reached only while loading, where the bar sits inside `RoomFor` and merely gives it
  // its size.
  const bar = <SiegchanceBalken kompakt p={siegchance ?? 0.5} label={label} />;
  return <Abschnitt>{isKnown ? bar : <RoomFor>{bar}</RoomFor>}</Abschnitt>;
}

const ANY_ITN = 5;

function OutlookPart({ oben, unten, gewicht, laedt }: MatchHeaderProps) {
  const t = useT();
  const spieler = (seite: MatchHeaderSide) => seite.spieler.map(({ itn, sicher }) => ({ itn, sicher }));
  const ausblick = itnAusblick(spieler(oben), spieler(unten), gewicht);
  const anybody = (seite: MatchHeaderSide) => seite.spieler.map(() => ({ itn: ANY_ITN }));
  // Uses the real number of players per side, so the table reserves the right number of rows. The
  // weight is left out, as these figures serve only the layout.
  const standIn = laedt ? itnAusblick(anybody(oben), anybody(unten)) : null;
  return (
    <Abschnitt>
      {ausblick ? (
        <ItnOutlookTable ausblick={ausblick} oben={oben} unten={unten} />
      ) : standIn ? (
        <RoomFor>
          <ItnOutlookTable ausblick={standIn} oben={oben} unten={unten} />
        </RoomFor>
      ) : (
        <GTxt variant="vaMeta">{t("va.gemeinsam.partie.ausblickFehlt")}</GTxt>
      )}
    </Abschnitt>
  );
}

/** Where the result comes from. */
function SourceLine({ text, pill }: { text?: string | null; pill?: string | null }) {
  const { tinte } = useGlas();
  // Either a text or a pill is enough for the line; an empty string counts as missing.
  if (!text && !pill) return null;
  return (
    <Abschnitt>
      <View className="flex-row items-center gap-2">
        <Icon name="check" size={14} color={tinte(0.62)} />
        <GTxt variant="vaMeta" className="flex-1 text-[10px] leading-[14px]">
          {text}
        </GTxt>
        {pill ? <Pill label={pill} /> : null}
      </View>
    </Abschnitt>
  );
}
