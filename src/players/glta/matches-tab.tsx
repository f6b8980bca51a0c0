/*
 * Shows a player's matches in one discipline, grouped by month and within it by tournament,
 * followed by common opponents and the tally against each opponent. The tournaments arrive already
 * grouped; they are filtered by the chosen discipline first and split into months afterwards, so a
 * month without a fitting match does not appear. Each month is handed to WhenNear as a function
 * together with an estimated height, so its cards need not be built up front.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { sum } from "@/common/numbers";
import { nurDisziplin } from "@/federation/discipline";
import { useT } from "@/i18n/provider";
import { gltaSpielerZiel } from "@/matches/card/glta-card";
import { PartieKarte } from "@/matches/card/match-card";
import { DisziplinUmschalter } from "@/matches/discipline-switch";
import { nachMonat } from "@/matches/tour-stats/by-month";
import { MonatsKopf } from "@/matches/tour-stats/month-heading";
import { useDisziplin } from "@/matches/use-disziplin";
import { TABULAR } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { WhenNear } from "@/ui/primitives/when-near";
import { ActionRow } from "@/ui/view-kit/action-row";
import { SectionRow } from "@/ui/view-kit/section-header";
import { TextLink } from "@/ui/view-kit/text-link";
import type { OpponentTally } from "../opponents/common-ground";
import { CommonOpponents } from "../opponents/common-opponents";
import type { GltaTournamentGroup } from "./glta-view";
import type { GltaDossier } from "./load-glta-player";

export interface GltaTabProps {
  d: GltaDossier;
  turniere: readonly GltaTournamentGroup[];
}

/**
 * Estimated heights of a heading and of a match card. They only feed monthHeight, and should
 * follow when the look of either changes, or the space reserved for a month no longer fits its
 * content.
 */
const HEADING = 56;
const CARD = 150;

/**
 * One heading for the month, then one for each tournament plus its cards. Two tournaments with one
 * and two matches give 56 + (56 + 150) + (56 + 300) = 618.
 */
const monthHeight = (groups: readonly GltaTournamentGroup[]): number =>
  HEADING + sum(groups.map(({ partien }) => HEADING + partien.length * CARD));

export function GltaMatchesReiter({ d, turniere }: GltaTabProps) {
  const t = useT();
  const router = useRouter();
  const { disziplin, setDisziplin } = useDisziplin();
  const shown = nurDisziplin(disziplin);
  // Each group is copied with its fitting matches, so the groups passed in stay untouched for the
  // other tabs. Returning an empty array makes flatMap drop a tournament in which the player did
  // not play this discipline.
  const groups = turniere.flatMap((group) => {
    const partien = group.partien.filter((match) => match.disziplin === shown);
    return partien.length > 0 ? { ...group, partien } : [];
  });
  // This text is for a player who has tournaments but no match in the chosen discipline. With no
  // tournaments at all, the general text about missing matches is shown instead.
  const none =
    shown === "doppel" ? "va.dossier.matches.keineDoppelGlta" : "va.dossier.matches.keineEinzelGlta";
  // The key of a month carries the discipline as well, so a switch mounts its block anew with the
  // height of the new selection. With the month alone, the block would be reused for different
  // content.
  return (
    <>
      <View className="flex-row items-center justify-between gap-3">
        <GTxt variant="vaSection" className="shrink" accessibilityRole="header">
          {t("va.dossier.matches.alle")}
        </GTxt>
        <DisziplinUmschalter disziplin={shown} onDisziplin={setDisziplin} />
      </View>
      {groups.length === 0 ? (
        <GTxt variant="vaSub">{t(turniere.length > 0 ? none : "gw.noMatchesBody")}</GTxt>
      ) : null}
      {nachMonat(groups, ({ date }) => date).map(({ key, datum, zeilen }) => (
        <WhenNear key={`${shown} ${key}`} height={monthHeight(zeilen)}>
          {() => (
            <View className="gap-3">
              <MonatsKopf datum={datum} />
              {zeilen.map(({ guid, title, partien }) => (
                <View key={guid} className="gap-3">
                  <ActionRow
                    label={title}
                    divider={false}
                    onPress={() => router.push({ pathname: "/gltaworld/[guid]", params: { guid } })}
                  />
                  {partien.map((match) => (
                    <PartieKarte key={match.key} karte={match.karte} />
                  ))}
                </View>
              ))}
            </View>
          )}
        </WhenNear>
      ))}
      <CommonOpponents common={d.common} ofTour namen={{ theirs: d.name }} />
      {d.gegner.length > 0 ? <Opponents gegner={d.gegner} /> : null}
    </>
  );
}

/**
 * The link to the rest appears only beyond this number: six opponents are listed without it, while
 * with seven the first six are shown and the link names all seven.
 */
const SHOWN_FIRST = 6;

function Opponents({ gegner }: { gegner: readonly OpponentTally[] }) {
  const t = useT();
  const router = useRouter();
  // Goes from false to true only; the full list stays open until the component is unmounted.
  const [all, setAll] = useState(false);
  return (
    <View>
      <SectionRow title={t("opp.hisOpponents")} />
      {(all ? gegner : gegner.slice(0, SHOWN_FIRST)).map(({ name, id, wins, losses }) => (
        <ActionRow
          key={id ?? name}
          label={name}
          trailing={
            <GTxt variant="vaRow" style={TABULAR}>
              {[wins, losses].join("–")}
            </GTxt>
          }
          accessibilityLabel={`${name}, ${wins}–${losses}`}
          onPress={() => router.push(gltaSpielerZiel({ name, guid: id }))}
        />
      ))}
      {!all && gegner.length > SHOWN_FIRST ? (
        <TextLink label={t("opp.hisOpponentsShowAll", { n: gegner.length })} onPress={() => setAll(true)} />
      ) : null}
    </View>
  );
}
