/*
 * Shows the request figures of the current screen in a small box at the top right. `schirmBilanz`
 * gives a snapshot and `abonniere` tells of changes, upon which a new snapshot goes into the
 * state. A press folds the box to a dot and back.
 */
import { useEffect, useState } from "react";
import { Pressable, StyleSheet, Text, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { abonniere, istDev, schirmBilanz } from "@/backend/measure";
import { useT } from "@/i18n/provider";

/** In development builds, what the current screen costs. */
export const MessOverlay = () => (istDev() ? <MeasuringBox /> : null);

/**
 * A component of its own, so that outside development builds nothing subscribes.
 */
function MeasuringBox() {
  const t = useT();
  const { top } = useSafeAreaInsets();
  const [balance, setBalance] = useState(schirmBilanz);
  const [open, setOpen] = useState(true);

  useEffect(() => {
    const read = () => setBalance(schirmBilanz());
    // Catches what changed between the first render and this effect, when nobody was listening
    // yet.
    read();
    return abonniere(read);
  }, []);

  const { schirm, rundreisen, authRundreisen, msBisLetzteAntwort, bytes, letzteSpanne } = balance;
  // 1536 bytes show as "1.5", and 1 of 4 as 25 percent. Without any `rundreisen` the share is 0,
  // as the division would give NaN.
  const figures = {
    schirm,
    n: rundreisen,
    ms: Math.round(msBisLetzteAntwort),
    kb: (bytes / 1024).toFixed(1),
    auth: rundreisen > 0 ? Math.round((authRundreisen / rundreisen) * 100) : 0,
  };
  return (
    <View style={[styles.place, { top: top + 4 }]}>
      <Pressable hitSlop={8} onPress={() => setOpen(!open)} style={styles.box}>
        {open ? <Text style={styles.line}>{t("dev.messung", figures)}</Text> : null}
        {open && letzteSpanne ? (
          <Text style={[styles.line, styles.second]}>
            {t("dev.messungSpanne", { name: letzteSpanne.name, ms: Math.round(letzteSpanne.ms) })}
          </Text>
        ) : null}
        {open ? null : <Text style={[styles.line, styles.second]}>·</Text>}
      </Pressable>
    </View>
  );
}

/**
 * `box-none` lets touches beside the box reach the screen below.
 */
const styles = StyleSheet.create({
  place: { position: "absolute", right: 8, pointerEvents: "box-none" },
  box: { borderRadius: 6, paddingHorizontal: 6, paddingVertical: 3, backgroundColor: "rgba(0,0,0,0.72)" },
  line: { color: "#FFFFFF", fontSize: 10, lineHeight: 14, fontVariant: ["tabular-nums"] },
  second: { color: "#4FD1C5" },
});
