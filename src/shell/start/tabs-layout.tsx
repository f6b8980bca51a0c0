/*
 * Draws the app's tab bar from one table, in which an entry gives a route name, a text key and an
 * icon and becomes one screen of the navigator. Sizes follow from the bottom inset and the
 * system's font scale, colours from the theme. What the hooks report about bookings, a match day
 * and the available federations decides which tabs carry a dot and whether the league's tab is
 * there.
 */
import { Tabs } from "expo-router";
import { type StyleProp, StyleSheet, type TextStyle, useWindowDimensions } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useMmPunkt } from "@/championship/days/use-mm-punkt";
import { useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import { useAppWorld } from "@/session/app-world";
import { useBookingAttention } from "@/tournaments/use-own-tournaments";
import { Icon, type IconName } from "@/ui/kit/icon";
import { FitText } from "@/ui/primitives/fit-text";
import { TAB_LEISTE, tabLeistenMasse } from "@/ui/tab-bar-measures";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useThema } from "@/ui/theme/theme";
import { colors, glassFonts } from "@/ui/theme/tokens";

/**
 * Both are optional, so that an empty object spread into a screen's options sets no badge.
 */
type BottomTabBadge = { tabBarBadge?: string; tabBarBadgeStyle?: StyleProp<TextStyle> };

interface Tab {
  name: string;
  label: TextKey;
  icon: IconName;
}

/**
 * The order here is the order in the bar. A name is also the key into `dots`, and the league's is
 * compared once more for `href`, so a renamed entry has to change there too.
 */
const TABS: Tab[] = [
  { name: "index", label: "navA.overview", icon: "home-outline" },
  { name: "people", label: "navA.players", icon: "account-group-outline" },
  { name: "tournaments", label: "navA.tournaments", icon: "trophy-outline" },
  { name: "match-center", label: "navA.matches", icon: "text-box-outline" },
  { name: "meisterschaft", label: "mm.tab", icon: "shield-outline" },
];

/** The app's main tabs. */
export function TabsLayout() {
  const t = useT();
  const { thema, glas } = useThema();
  const textInk = useTextInk();
  const { available, world } = useAppWorld();
  const { bottom } = useSafeAreaInsets();
  const { fontScale } = useWindowDimensions();
  // Counts only while the app shows `glta`: with a booking waiting and `itn` on show, the tab has
  // no dot.
  const booking = useBookingAttention();
  const matchDay = useMmPunkt(available.itn);
  const bar = tabLeistenMasse(bottom, fontScale);

  // A badge without a text is a dot.
  const dots: Record<string, BottomTabBadge> = {
    tournaments:
      booking && world === "glta"
        ? {
            tabBarBadge: "",
            tabBarBadgeStyle: [styles.bookingDot, { backgroundColor: glas.ink, borderColor: glas.chrome }],
          }
        : {},
    meisterschaft: matchDay ? { tabBarBadge: "", tabBarBadgeStyle: styles.matchDayDot } : {},
  };

  // In expo-router a tab whose `href` is null is left out of the bar, while undefined keeps its
  // usual link: without `available.itn` four of the five tabs remain. A name that `dots` does not
  // know spreads undefined, which adds nothing.
  return (
    <Tabs
      screenOptions={{
        headerShown: false,
        sceneStyle: { backgroundColor: thema === "dunkel" ? colors.court : glas.ground },
        tabBarLabelPosition: "below-icon",
        // Above `maxSkalierung` scaling is switched off altogether, not held at the limit.
        tabBarLabel: ({ color, children }) => (
          <FitText allowFontScaling={fontScale <= TAB_LEISTE.maxSkalierung} style={[styles.label, { color }]}>
            {children}
          </FitText>
        ),
        tabBarActiveTintColor: glas.ink,
        tabBarInactiveTintColor: textInk(0.65),
        tabBarActiveBackgroundColor: glas.tinte(0.07),
        tabBarStyle: {
          height: bar.hoehe,
          paddingTop: bar.polsterOben,
          paddingBottom: bar.polsterUnten,
          backgroundColor: glas.chrome,
          borderTopColor: glas.line.hair,
          borderTopWidth: StyleSheet.hairlineWidth,
        },
        tabBarItemStyle: [styles.item, { minHeight: bar.kachel }],
        tabBarIconStyle: styles.icon,
      }}
    >
      {TABS.map(({ name, label, icon }) => (
        <Tabs.Screen
          key={name}
          name={name}
          options={{
            title: t(label),
            ...dots[name],
            // The league is one of the ÖTV's.
            href: name === "meisterschaft" && !available.itn ? null : undefined,
            tabBarIcon: ({ color }) => (
              <Icon name={icon} size={TAB_LEISTE.iconGroesse} color={String(color)} />
            ),
          }}
        />
      ))}
    </Tabs>
  );
}

/**
 * The booking dot is 14 wide; less an edge of 2 on both sides, 10 of ink remain, and the radius of
 * 7, half the width, makes it round.
 */
const styles = StyleSheet.create({
  item: {
    marginHorizontal: 3,
    paddingVertical: 0,
    borderRadius: 10,
    overflow: "hidden",
  },
  icon: { width: 28, height: TAB_LEISTE.iconHuelle, alignItems: "center", justifyContent: "center" },
  // Its edge keeps it apart from an icon of the same colour.
  bookingDot: { top: 0, width: 14, minWidth: 14, height: 14, borderRadius: 7, borderWidth: 2 },
  matchDayDot: { top: 4, minWidth: 8, maxHeight: 8, borderRadius: 999 },
  label: {
    marginTop: TAB_LEISTE.abstand,
    // Five tabs leave a long label no room for the tile's own padding.
    marginHorizontal: -TAB_LEISTE.kachelPolster,
    maxWidth: "120%",
    textAlign: "center",
    fontFamily: glassFonts.semibold,
    fontSize: TAB_LEISTE.labelSchrift,
    lineHeight: TAB_LEISTE.labelZeile,
  },
});
