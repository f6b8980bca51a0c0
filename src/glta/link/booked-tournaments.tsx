/*
 * Lists the user's booked tournaments with date and points, for singles or doubles. Both lists are
 * loaded together and held as one value, and the switch only picks which of them is shown. A tap
 * on a row opens its tournament.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { bookedEntries } from "@/federation/glta/booked-entries";
import { fmtDate } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import type { Discipline } from "@/store/types";
import { fmtPts } from "@/ui/charts/glta-ranking";
import { GTxt } from "@/ui/glass/glass-text";
import { ActionRow } from "@/ui/view-kit/action-row";
import { Panel } from "@/ui/view-kit/panel";
import { SegmentsVA } from "@/ui/view-kit/switches";

/**
 * The two requests run side by side. If one fails, the whole load fails, so a half-filled result
 * is never returned.
 */
async function loadBooked() {
  const [singles, doubles] = await Promise.all([bookedEntries("singles"), bookedEntries("doubles")]);
  return { singles, doubles };
}

/** The GLTA points that the user's own tournaments brought. */
export function BookedTournaments() {
  const { t, lang } = useI18n();
  const router = useRouter();
  const booked = useLoad("booked", loadBooked, "focus").data;
  const [discipline, setDiscipline] = useState<Discipline>("singles");
  // The panel stays away until the lists are there, and also when both are empty. With only one
  // empty it is shown, and the text below the switch explains the empty one.
  if (!booked || booked.singles.length + booked.doubles.length === 0) return null;
  // Both lists are already in memory, so a change of discipline needs no new load.
  const entries = booked[discipline];
  return (
    <Panel className="gap-2">
      <GTxt variant="label" accessibilityRole="header">
        {t("glta.booked")}
      </GTxt>
      <SegmentsVA
        options={[
          { value: "singles", label: t("setup.singles") },
          { value: "doubles", label: t("setup.doubles") },
        ]}
        value={discipline}
        onChange={setDiscipline}
      />
      {entries.map(({ tournamentId, label, at, points }, i) => (
        <ActionRow
          key={i}
          label={label}
          caption={`${fmtDate(at, lang)} · ${t("gw.pointsN", { n: fmtPts(points, lang) })}`}
          divider={i < entries.length - 1}
          onPress={() => router.push({ pathname: "/tournament/[id]", params: { id: tournamentId } })}
        />
      ))}
      {entries.length === 0 ? (
        <GTxt variant="vaSub">{t("glta.bookedEmpty", { disc: t(`setup.${discipline}`) })}</GTxt>
      ) : null}
    </Panel>
  );
}
