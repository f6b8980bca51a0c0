/*
 * Sums up a player's dossier: the duels with the user, the latest decided singles and the way to
 * the ranking page. The duels have a discipline switch of their own, which does not affect the
 * recent matches below them. Those are cut from the list passed in and rely on its order, and
 * their link hands over to the caller through onAlle.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import type { Disziplin } from "@/federation/discipline";
import { vorname } from "@/federation/first-names";
import { useT } from "@/i18n/provider";
import { PartieKarte } from "@/matches/card/match-card";
import { DisziplinUmschalter } from "@/matches/discipline-switch";
import { ActionRow } from "@/ui/view-kit/action-row";
import { DuellePanel } from "@/ui/view-kit/duels";
import { SectionRow } from "@/ui/view-kit/section-header";
import { siegchanceProzent } from "@/ui/view-kit/win-chance";
import { SiegchanceZeile } from "@/ui/view-kit/win-chance-row";
import { DuellePartien } from "../opponents/duel-matches";
import { WinChanceBlock } from "../opponents/win-chance-block";
import { duelsWith, type GltaCard } from "./glta-view";
import type { GltaDossier } from "./load-glta-player";

/**
 * The number of matches shown before the link to all of them.
 */
const RECENT = 2;

export interface GltaOverviewProps {
  d: GltaDossier;
  /** Newest first. */
  partien: readonly GltaCard[];
  onAlle: () => void;
}

export function GltaUeberblickReiter({ d, partien, onAlle }: GltaOverviewProps) {
  const t = useT();
  const router = useRouter();
  // Filtering comes before cutting, so doubles and undecided matches take up no place. From a
  // doubles, a decided single, an undecided single and a decided single, the second and the fourth
  // are shown. The filter keeps the order, newest first.
  const played = partien.filter(({ disziplin, line }) => disziplin === "einzel" && line.decided);
  const recent = played.slice(0, RECENT);
  return (
    <>
      <Duels d={d} />
      {recent.length > 0 ? (
        <View className="gap-3">
          <SectionRow
            title={t("va.dossier.letzteMatches")}
            linkLabel={t("va.gemeinsam.alle")}
            onLinkPress={onAlle}
          />
          {recent.map(({ key, karte }) => (
            <PartieKarte key={key} karte={karte} />
          ))}
        </View>
      ) : null}
      <ActionRow
        icon="podium"
        label={t("va.dossier.rangliste.label")}
        caption={t("va.dossier.rangliste.text")}
        divider={false}
        onPress={() =>
          router.push({ pathname: "/gltaworld/ranking", params: { guid: d.guid ?? "", name: d.name } })
        }
      />
    </>
  );
}

/** The user against the player: what was, and what to expect. */
function Duels({ d }: { d: GltaDossier }) {
  const t = useT();
  // Both hooks stand above the early return, so that they run on each render, whether or not there
  // are duels to show.
  const [disziplin, setDisziplin] = useState<Disziplin>("einzel");
  const duelle = duelsWith(d, disziplin, t);
  // Null removes the whole panel, the switch and the chance of winning included. A result with
  // empty zeilen keeps it, so the user can still switch to the other discipline.
  if (!duelle) return null;
  const doppel = disziplin === "doppel";
  // The record is told from the user's side: wins go to the user, and losses are the player's
  // victories.
  const { wins, losses, zeilen } = duelle;
  // Where no first name is found, the full name stands in, so the labels are not left without a
  // name.
  const ruf = vorname(d.name) || d.name;
  // Compared with null below and not by truthiness, so a chance of 0 percent is still printed as a
  // number.
  const p = siegchanceProzent(d.chance?.p);
  return (
    <DuellePanel
      ich={{ name: vorname(d.me?.name), siege: wins }}
      gegner={{ name: ruf, siege: losses }}
      hinweis={t(doppel ? "va.dossier.duelle.hinweisGltaDoppel" : "va.dossier.duelle.hinweisGlta", {
        n: zeilen.length,
      })}
      leerText={t(doppel ? "va.dossier.duelle.keineDoppel" : "va.dossier.duelle.keineEinzel")}
      kopfRechts={<DisziplinUmschalter disziplin={disziplin} onDisziplin={setDisziplin} />}
    >
      <DuellePartien karten={zeilen} />
      <SiegchanceZeile
        label={t("va.dossier.siegchance.label", { name: ruf })}
        caption={t("va.dossier.siegchance.gltaText")}
        wert={p === null ? null : t("va.dossier.siegchance.wert", { p })}
        divider={false}
      >
        <WinChanceBlock chance={d.chance} opponentName={d.name} done />
      </SiegchanceZeile>
    </DuellePanel>
  );
}
