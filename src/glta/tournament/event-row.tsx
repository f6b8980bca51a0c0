/*
 * Draws one event of a tournament: a head with its label, the number of entries and the user's own
 * entry, then its draws, and the list of entries when unfolded. The fold state lives with the
 * caller, which passes offen and is told of taps through onToggle, onDraw and onPlayer. Entries
 * are grouped by section, and each one hands its names to NameLine. The discipline read from the
 * label goes into the count, which can then come out in pairs.
 */
import { View } from "react-native";
import { groupBy } from "@/common/group-by";
import type { GltaDrawListEntry } from "@/federation/glta/draw-matches";
import { echteDrawNr } from "@/federation/glta/draws";
import { meldezahl } from "@/federation/glta/tournaments";
import type { GltaEntryRow, GltaEventRow } from "@/federation/types";
import { unterzeile } from "@/i18n/dates";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { GTxt } from "@/ui/glass/glass-text";
import { Chip } from "@/ui/kit/chip";
import { Touchable } from "@/ui/primitives/touchable";
import { ActionRow } from "@/ui/view-kit/action-row";
import { FoldArrow } from "@/ui/view-kit/fold-row";
import { Pill } from "@/ui/view-kit/pill";
import { TextLink } from "@/ui/view-kit/text-link";
import { NameLine, type NameLineProps } from "../name-line";
import { bewerbTeile } from "./event-label";

/** The user's entry in an event. */
export interface MyEventLine {
  partner: string | null;
  /** What is known of the draw. */
  stand: string | null;
  /**
   * Makes the stand a link; without it the same text is shown but cannot be pressed.
   */
  onStand?: () => void;
}

export interface EventRowProps extends Pick<NameLineProps, "onPlayer"> {
  ev: GltaEventRow;
  rows: readonly GltaEntryRow[];
  draws: readonly GltaDrawListEntry[];
  /**
   * Has an effect on the entries only together with aufklappbar: an event that cannot be unfolded
   * never lists them, even when this is true.
   */
  offen: boolean;
  aufklappbar: boolean;
  onToggle: () => void;
  onDraw: (draw: GltaDrawListEntry) => void;
  /**
   * With null the head has no pill and no partner, and the line about the draw is missing.
   */
  meine: MyEventLine | null;
}

/** An event of a tournament with its draws and, once opened, its entries. */
export function BewerbZeile(props: EventRowProps) {
  const { rows, draws, offen, aufklappbar, onToggle, onDraw, onPlayer, meine } = props;
  return (
    <View className="py-1">
      {aufklappbar ? (
        <Touchable className={HEAD} aria-expanded={offen} onPress={onToggle}>
          <Kopf {...props} />
        </Touchable>
      ) : (
        <View className={HEAD}>
          <Kopf {...props} />
        </View>
      )}
      {meine?.stand ? (
        <View className="px-4 pb-1">
          {meine.onStand ? (
            <TextLink label={meine.stand} onPress={meine.onStand} />
          ) : (
            <GTxt variant="vaSub">{meine.stand}</GTxt>
          )}
        </View>
      ) : null}
      {draws.map((draw) => (
        <DrawRow key={draw.no} draw={draw} onDraw={onDraw} />
      ))}
      {offen && aufklappbar ? <Entries rows={rows} onPlayer={onPlayer} /> : null}
    </View>
  );
}

/**
 * Shared by the pressable and the plain head so that both have the same height and spacing.
 * Standing below BewerbZeile is fine, since the constant is read only when the component renders.
 */
const HEAD = "min-h-14 flex-row items-center gap-3 px-4 py-2";

function Kopf({ ev, rows, offen, aufklappbar, meine }: EventRowProps) {
  const t = useT();
  // The count is null without entries. It also stays hidden when the event neither unfolds nor
  // holds an entry of the user.
  const count = countText(ev, rows, t);
  return (
    <>
      <View className="min-w-0 flex-1 gap-0.5">
        <GTxt variant="vaRow">{ev.label}</GTxt>
        {meine?.partner ? (
          <GTxt variant="vaSub">{t("va.turnierakte.meldung.mitPartner", { name: meine.partner })}</GTxt>
        ) : null}
      </View>
      {aufklappbar || meine ? (
        <View className="shrink items-end gap-1">
          {meine ? <Pill label={t("va.turnierakte.meldung.gemeldet")} /> : null}
          {count ? (
            <GTxt variant="vaMeta" className="text-right">
              {count}
            </GTxt>
          ) : null}
        </View>
      ) : null}
      {aufklappbar ? <FoldArrow open={offen} /> : null}
    </>
  );
}

function countText(ev: GltaEventRow, rows: readonly GltaEntryRow[], t: Translate): string | null {
  if (rows.length === 0) return null;
  // The label only supplies a hint; the doppel that meldezahl returns decides between the two
  // texts. With paare 8 and solo 1 both numbers are shown, with solo 0 only the pairs.
  const { zeilen, paare, solo, doppel } = meldezahl(rows, bewerbTeile(ev.label).disziplin === "doubles");
  if (!doppel) return t("gw.entriesCount", { n: zeilen });
  return unterzeile(t("gw.entriesPairs", { n: paare }), solo > 0 ? t("gw.entriesSolo", { n: solo }) : null);
}

export function DrawRow({ draw, onDraw }: Pick<EventRowProps, "onDraw"> & { draw: GltaDrawListEntry }) {
  const t = useT();
  // The number on the screen comes from echteDrawNr, while the list key and onDraw keep working
  // with the draw as it was given. A draw without a label uses this text as its label and drops
  // the caption, so the number is not shown twice.
  const number = t("gw.drawN", { n: echteDrawNr(draw.no) });
  return (
    <ActionRow
      icon="tournament"
      label={draw.label ?? number}
      caption={draw.label ? number : null}
      onPress={() => onDraw(draw)}
    />
  );
}

function Entries({ rows, onPlayer }: Pick<EventRowProps, "rows" | "onPlayer">) {
  const t = useT();
  // An entry without a section counts as main draw: rows with null, "maindraw" and "qualification"
  // make two groups, not three. A heading appears only when there is more than one group.
  const sections = [...groupBy(rows, ({ section }) => section ?? "maindraw")];
  // An event can be unfolded before it has entries; this text then takes the place of an empty
  // list.
  if (sections.length === 0) {
    return (
      <GTxt variant="vaSub" className="px-4 pb-3">
        {t("upNext.fieldPending")}
      </GTxt>
    );
  }
  return (
    <View className="gap-3 px-4 pb-3">
      {sections.map(([section, entries]) => (
        <View key={section}>
          {sections.length > 1 ? (
            <GTxt variant="label" accessibilityRole="header">
              {sectionTitle(section, t)}
            </GTxt>
          ) : null}
          {entries.map((row) => (
            <MeldeZeile key={row.row_idx} row={row} onPlayer={onPlayer} />
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * A section other than the two known ones is shown under its own name, untranslated, so its
 * entries still have a heading.
 */
function sectionTitle(section: string, t: Translate): string {
  if (section === "maindraw") return t("gw.entriesMaindraw");
  return section === "qualification" ? t("gw.entriesQualification") : section;
}

/** One entry: a player or a pair. */
export function MeldeZeile({ row, onPlayer }: Pick<NameLineProps, "onPlayer"> & { row: GltaEntryRow }) {
  // Countries belong to names by position. With two names and one country, the second person gets
  // undefined, as everyone does when the row has no countries. The row gives names without a guid,
  // hence null.
  const people = row.names.map((name, i) => ({ name, guid: null, country: row.countries?.[i] }));
  return (
    <View className="min-h-11 flex-row items-center gap-2">
      <NameLine people={people} onPlayer={onPlayer} />
      {row.seed === null ? null : <Chip label={`[${row.seed}]`} className="self-center" />}
    </View>
  );
}
