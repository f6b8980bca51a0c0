/*
 * Renders one competition of a tournament as a foldable row. The head sums up the name, the user's
 * entry or fit, the number of entries and a caption; below it stand the user's entry with the next
 * match and a link to the published draw, whether the row is open or not. Only the children depend
 * on the open state, which the parent owns and changes through onToggle. The props are handed on
 * whole to the head and to the entry, so both work from the same draw state and neither loads
 * anything.
 */
import { useRouter } from "expo-router";
import type { ReactNode } from "react";
import { View } from "react-native";
import type { CompetitionEntries } from "@/federation/oetv/entries";
import type { OetvCompetitionRow, OetvDrawMatchRow } from "@/federation/types";
import { unterzeile } from "@/i18n/dates";
import { fmtDezimal } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import type { TextKey } from "@/i18n/translate";
import { openLink } from "@/platform/links";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { Touchable } from "@/ui/primitives/touchable";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { FoldRow } from "@/ui/view-kit/fold-row";
import { Pill } from "@/ui/view-kit/pill";
import type { MyCompetitionEntry } from "./competition-matching";
import type { DrawPublicationState } from "./draw-publication";
import { opponentsOf } from "./draws/draw-data";
import { timeText } from "./scheduled";

/**
 * A category without a key here is not lost: the caption then shows the raw value of the row.
 */
const AGE_CLASSES: Record<string, TextKey> = {
  other: "oetv.classAdult",
  seniors: "oetv.classSenior",
  juniors: "oetv.classYouth",
  kids: "oetv.classKids",
};

/**
 * There is no key for unbekannt, so the caption says nothing about the draw where its state is not
 * known.
 */
const DRAWN: Partial<Record<DrawPublicationState, TextKey>> = {
  liegtVor: "va.turnierakte.bewerbe.auslosungLiegtVor",
  offen: "va.turnierakte.bewerbe.auslosungOffen",
};

export interface CompetitionRowProps {
  tournamentId: string;
  bewerb: OetvCompetitionRow;
  /**
   * Null when no entry list belongs to the competition; the head then shows no count, whereas an
   * empty list shows a count of 0.
   */
  block: CompetitionEntries | null;
  stand: DrawPublicationState;
  /** The user's entry. */
  meldung: MyCompetitionEntry | null;
  /**
   * The user's next match in this competition. While there is one, MyEntry shows it in place of
   * the draw state.
   */
  naechstes: OetvDrawMatchRow | null;
  meinePlayerId: string | null;
  /** Whether the user could enter. */
  passt: boolean;
  open: boolean;
  onToggle: () => void;
  /** Shown while the row is open. */
  children?: ReactNode;
}

/** A competition of a tournament. */
export function CompetitionRow(props: CompetitionRowProps) {
  const { meldung, bewerb, open, children } = props;
  const t = useT();
  // The children are mounted only while the row is open, so state kept inside them is lost when it
  // folds.
  return (
    <View className="px-4 py-1">
      <Kopf {...props} />
      {meldung ? <MyEntry {...props} meldung={meldung} /> : null}
      {bewerb.draw_pdf_url ? (
        <RowLink
          icon="file-pdf-box"
          label={t("oetv.viewDraw")}
          accessibilityLabel={t("oetv.viewDrawPdf")}
          onPress={() => void openLink(bewerb.draw_pdf_url ?? "")}
        />
      ) : null}
      {open ? <View className="gap-4 py-3">{children}</View> : null}
    </View>
  );
}

function Kopf({ bewerb, block, stand, meldung, passt, open, onToggle }: CompetitionRowProps) {
  const { t, lang } = useI18n();
  const { fed_rank_from: from, fed_rank_to: to, age_category, match_condition } = bewerb;
  const itn = (value: number) => fmtDezimal(value, 1, lang);
  const age = AGE_CLASSES[age_category ?? ""];
  const drawn = DRAWN[stand];
  // The rating band needs both limits and is put in ascending order: from 6.5 and to 4.0 still
  // reads as 4.0 to 6.5. A match condition of "-" counts as none.
  const caption = unterzeile(
    from !== null && to !== null
      ? t("va.turniere.karte.band", { von: itn(Math.min(from, to)), bis: itn(Math.max(from, to)) })
      : null,
    age ? t(age) : age_category,
    match_condition === "-" ? null : match_condition,
    // The own entry tells it, or already the next match.
    meldung || !drawn ? null : t(drawn),
  );
  return (
    <FoldRow
      open={open}
      onToggle={onToggle}
      className="min-h-14"
      head={
        <View className="min-w-0 flex-1 gap-0.5">
          <View className="flex-row flex-wrap items-center gap-x-2 gap-y-0.5">
            <GTxt variant="vaRow" className="grow">
              {bewerb.name}
            </GTxt>
            {meldung ? <Pill label={t("va.turnierakte.meldung.gemeldet")} /> : null}
            {!meldung && passt ? <Pill tone="positive" label={t("oetv.fits")} /> : null}
            {block ? (
              <GTxt variant="vaMeta">{t("oetv.entriesCount", { n: block.entries.length })}</GTxt>
            ) : null}
          </View>
          {caption ? <GTxt variant="vaSub">{caption}</GTxt> : null}
        </View>
      }
    />
  );
}

function MyEntry(props: CompetitionRowProps & { meldung: MyCompetitionEntry }) {
  const { tournamentId, meldung, stand, naechstes, meinePlayerId } = props;
  const { t, lang } = useI18n();
  const router = useRouter();
  // All three states are spelled out, so that a state added to DrawPublicationState shows up in
  // type checking here. Null means that no line is shown.
  const zustand = {
    liegtVor: t("va.turnierakte.meldung.auslosungLiegtVor"),
    offen: t("va.turnierakte.meldung.auslosungOffen"),
    unbekannt: null,
  }[stand];
  const partner = meldung.partner && t("va.turnierakte.meldung.mitPartner", { name: meldung.partner });
  // Falsy in two cases: null without a next match, and empty when nobody on the other side is
  // known. Only the second reaches the label, which then says that the opponent is still open.
  const name = naechstes && opponentsOf(naechstes, meinePlayerId);
  const tag = timeText(naechstes?.scheduled ?? null, lang);
  return (
    <View className="gap-0.5">
      {partner ? <GTxt variant="vaSub">{partner}</GTxt> : null}
      {naechstes ? (
        <RowLink
          icon="tennis-ball"
          label={
            !name
              ? unterzeile(t("draw.meineNaechste"), tag, t("draw.gegnerOffen"))
              : tag
                ? t("va.turnierakte.meldung.naechstes", { tag, name })
                : t("va.turnierakte.meldung.naechstesOhneTag", { name })
          }
          onPress={() =>
            router.push({
              pathname: "/oetv/draw/[key]",
              params: { key: naechstes.match_key, tid: tournamentId },
            })
          }
        />
      ) : zustand ? (
        <GTxt variant="vaSub">{zustand}</GTxt>
      ) : null}
    </View>
  );
}

interface RowLinkProps {
  icon: "file-pdf-box" | "tennis-ball";
  label: string;
  accessibilityLabel?: string;
  onPress: () => void;
}

/**
 * The spoken label falls back to the visible one; the draw link passes its own, because its short
 * text does not say that a PDF opens.
 */
function RowLink({ icon, label, accessibilityLabel = label, onPress }: RowLinkProps) {
  const { tinte } = useGlas();
  const textInk = useTextInk();
  return (
    <Touchable
      accessibilityRole="link"
      className="min-h-11 flex-row items-center gap-2"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
    >
      <Icon name={icon} size={16} color={tinte(0.7)} />
      <GTxt variant="vaSub" className="shrink font-manrope-bold" style={{ color: textInk(0.8) }}>
        {label}
      </GTxt>
      <Icon name="chevron-right" size={16} color={tinte(0.6)} />
    </Touchable>
  );
}
