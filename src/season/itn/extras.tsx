/*
 * Shows figures beyond the grade: a line on the strongest opponents, then up to two rows of tiles,
 * one about opponents and close matches, one about sets. Each tile opens the matches that its
 * figure is drawn from. Tiles without data are left out, and with no tile at all the section goes
 * too, while the line on the opponents stands on its own.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { groupBy } from "@/common/group-by";
import { useT } from "@/i18n/provider";
import { ZahlKachel } from "@/ui/charts/number-tile";
import { GTxt } from "@/ui/glass/glass-text";
import { TextLink } from "@/ui/view-kit/text-link";
import { recordText } from "../record-text";
import { saisonExtras, staerksteGegnerSaison } from "../report/extras";
import { zahl } from "../report/words";
import { SectionHead } from "../section-head";
import type { DetailsProps } from "./details";
import { TileRow } from "./tile-row";

const TILE = 150;

/** Figures that the grade does not tell. */
export function Extras({ season: { jahr, partien, imJahr }, onEvidence }: DetailsProps) {
  const t = useT();
  // Grouped by the first four characters of the date, so "2024-05-12" falls under "2024". Matches
  // without a date share the empty key and so count for no year.
  const strongest = staerksteGegnerSaison(
    groupBy(partien, ({ played_on }) => played_on?.slice(0, 4) ?? ""),
    jahr,
  );
  const extras = saisonExtras(imJahr);
  const { itnBesiegter, besiegteMitItn, eng, ohneSatzverlust, bagelsFuer, bagelsGegen, ctb, belege } = extras;
  // The key does double duty: it names the tile for React and picks its matches from belege. It
  // must therefore be unique among the tiles of a row.
  const tile = (label: string, wert: string, sub: string, key: keyof typeof belege) => (
    <ZahlKachel
      key={key}
      label={label}
      wert={wert}
      sub={sub}
      onPress={() => onEvidence({ titel: label, zeilen: belege[key] })}
    />
  );
  // A condition that fails leaves false or null in the list. The filter removes these, so that the
  // length checks below count real tiles only.
  const opponents = [
    itnBesiegter !== null &&
      tile(
        t("saisonExtras.itnBesiegter"),
        zahl(itnBesiegter, 2),
        t("saisonExtras.itnBesiegterSub", { n: besiegteMitItn }),
        "besiegte",
      ),
    eng && tile(t("saisonExtras.eng"), recordText(eng), t("saisonExtras.engSub"), "eng"),
  ].filter(Boolean);
  // Bagels and match tie-breaks are tested by their sum, so a one-sided result such as 0 : 2 still
  // gets its tile.
  const sets = [
    ohneSatzverlust &&
      tile(
        t("saisonExtras.glatt"),
        `${ohneSatzverlust.anzahl}/${ohneSatzverlust.von}`,
        t("saisonExtras.glattSub"),
        "glatt",
      ),
    bagelsFuer + bagelsGegen > 0 &&
      tile(t("saisonExtras.bagels"), `${bagelsFuer} : ${bagelsGegen}`, t("saisonExtras.bagelsSub"), "bagels"),
    ctb.gewonnen + ctb.verloren > 0 &&
      tile(
        t("karriere.ctb"),
        recordText({ wins: ctb.gewonnen, losses: ctb.verloren }),
        dotted(t("karriere.ctbSub"), t("karriere.beide")),
        "ctb",
      ),
  ].filter(Boolean);
  // Shown as a link below the tiles and not as a tile, and therefore not part of the count that
  // decides whether the section appears.
  const { ohneSatzgewinn } = extras;
  return (
    <>
      {strongest ? (
        <GTxt variant="title">{t("saisonExtras.staerkste", { itn: zahl(strongest.schnitt, 2) })}</GTxt>
      ) : null}
      {opponents.length + sets.length > 0 ? (
        <View className="gap-2">
          <SectionHead title={t("saisonExtras.titel")} />
          {opponents.length > 0 ? <TileRow minWidth={TILE}>{opponents}</TileRow> : null}
          {sets.length > 0 ? <TileRow minWidth={TILE}>{sets}</TileRow> : null}
          {ohneSatzgewinn && ohneSatzgewinn.anzahl > 0 ? (
            <TextLink
              label={t("saisonExtras.chancenlos", { n: ohneSatzgewinn.anzahl, von: ohneSatzgewinn.von })}
              onPress={() =>
                onEvidence({ titel: t("saisonExtras.chancenlosTitel"), zeilen: belege.chancenlos })
              }
            />
          ) : null}
        </View>
      ) : null}
    </>
  );
}
