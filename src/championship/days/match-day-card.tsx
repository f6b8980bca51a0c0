/*
 * Draws one match day with its date, a link to each meeting, the age of the answer and a button
 * for each possible answer. The card keeps no answer itself: the marked button follows
 * `tag.antwort`, a press goes up through `onWahl`, and the outcome comes back through the props.
 * Lines, meeting ids and team ids are joined by position, so all three must have the same order.
 */
import { type Href, useRouter } from "expo-router";
import { View } from "react-native";
import { fmtWeekdayDate, NBSP } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useAge } from "@/i18n/use-today";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon, type IconName } from "@/ui/kit/icon";
import { FitText } from "@/ui/primitives/fit-text";
import { SILENT, Spoken } from "@/ui/primitives/spoken";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { mitDeckkraft } from "@/ui/theme/translucent";
import { VA_RADIUS } from "@/ui/view-kit/constants";
import { InfoNote } from "@/ui/view-kit/info-note";
import { begegnungZiel } from "../links";
import { matchDayLines } from "./match-day-lines";
import type { MatchDay, MatchDayAnswer } from "./match-days";

/**
 * The buttons appear in this order, which is also the order in which `nextAnswer` steps through
 * the answers.
 */
const ANSWERS: { answer: MatchDayAnswer; icon: IconName; size: number }[] = [
  { answer: "kann", icon: "check-bold", size: 20 },
  { answer: "doppel", icon: "alpha-d", size: 30 },
  { answer: "nein", icon: "close-thick", size: 18 },
];

export interface MatchDayCardProps {
  tag: MatchDay;
  /** An answer is being stored. */
  beschaeftigt?: boolean;
  /** The answer could not be stored. */
  fehlgeschlagen?: boolean;
  /** Where the user is lined up. */
  aufstellung?: string | null;
  /** Also reports a press on the answer that already holds. */
  onWahl: (answer: MatchDayAnswer) => void;
}

/** One of the user's match days, and whether they can play. */
export function SpieltagKarte({
  tag,
  beschaeftigt = false,
  fehlgeschlagen = false,
  aufstellung,
  onWahl,
}: MatchDayCardProps) {
  const { t, lang } = useI18n();
  const { success, error } = useSemantik();
  // Only null is open. "nein" is an answer like the others and takes away the coloured border.
  const isOpen = tag.antwort === null;
  // If the day can't be formatted, its raw text is shown, so that the heading and the hints of the
  // buttons are not left blank.
  const date = fmtWeekdayDate(tag.spieltag, lang) || tag.spieltag;
  const lines = matchDayLines(tag, t);
  const wann = useAge(tag.antwort_am, true);
  // Without an age this is falsy: the spoken text then leaves it out, and the visible line falls
  // back to a space that keeps its height.
  const answered = wann && t("mm.spieltage.gesetzt", { wann });
  // Read out at the date, on behalf of the silent block below the links as well. Whatever is added
  // to that block has to be added here too, or screen readers won't mention it. Missing parts are
  // filtered out, so no stray full stops are left.
  const spoken = [date, ...lines, aufstellung, isOpen ? t("mm.spieltage.offen") : answered];
  return (
    <GlassPanel
      radius={VA_RADIUS.karte}
      className="gap-3 p-4"
      style={isOpen && { borderColor: error, borderWidth: 1.5 }}
    >
      <View className="gap-0.5">
        <Spoken label={spoken.filter(Boolean).join(". ")}>
          <GTxt variant="vaSection">{date}</GTxt>
        </Spoken>
        {lines.map((line, i) => (
          <MeetingLink
            key={tag.meeting_ids[i]}
            line={line}
            target={begegnungZiel(tag.meeting_ids[i]!, tag.team_ids[i])}
          />
        ))}
        <View className="gap-0.5" {...SILENT}>
          {aufstellung ? (
            <GTxt variant="vaSub" style={{ color: success }}>
              {aufstellung}
            </GTxt>
          ) : null}
          {/* The answers stay where they are once one is given. */}
          <GTxt variant="vaMeta">{answered || NBSP}</GTxt>
        </View>
      </View>
      <View className="flex-row gap-2">
        {ANSWERS.map(({ answer, ...icon }) => (
          <AnswerButton
            key={answer}
            {...icon}
            answer={answer}
            date={date}
            isSelected={answer === tag.antwort}
            isOpen={isOpen}
            disabled={beschaeftigt}
            onPress={() => onWahl(answer)}
          />
        ))}
      </View>
      {fehlgeschlagen ? <InfoNote tone="error" text={t("mm.spieltage.fehler")} /> : null}
      {tag.kollision ? (
        <View className="border-gline-hair border-t pt-3">
          <InfoNote tone="error" text={t("mm.spieltage.kollision")} />
        </View>
      ) : null}
    </GlassPanel>
  );
}

/** One of the day's meetings; its page says where and when the team meets. */
function MeetingLink({ line, target }: { line: string; target: Href }) {
  const router = useRouter();
  const { tinte } = useGlas();
  // The text takes the remaining width and may shrink, which keeps the arrow visible beside a long
  // line. After three lines it is cut off.
  return (
    <Touchable
      accessibilityRole="link"
      className="min-h-9 flex-row items-center gap-2"
      slop={{ vertical: 4 }}
      onPress={() => router.push(target)}
    >
      <GTxt variant="vaSub" className="min-w-0 flex-1" numberOfLines={3}>
        {line}
      </GTxt>
      <Icon name="chevron-right" size={18} color={tinte(0.6)} />
    </Touchable>
  );
}

interface AnswerButtonProps {
  answer: MatchDayAnswer;
  date: string;
  icon: IconName;
  size: number;
  /**
   * Never true together with `isOpen`, because a null answer matches none of the buttons.
   */
  isSelected: boolean;
  /** Nothing is answered yet: every answer asks to be given. */
  isOpen: boolean;
  /**
   * Comes from one flag for the whole card, so while one answer is being stored the other two are
   * locked as well.
   */
  disabled: boolean;
  onPress: () => void;
}

function AnswerButton({
  answer,
  date,
  icon,
  size,
  isSelected,
  isOpen,
  disabled,
  onPress,
}: AnswerButtonProps) {
  const t = useT();
  const { ink, tinte, panel, line } = useGlas();
  const { success, error } = useSemantik();
  // The colour of each answer, with the opacity of its background and border when selected.
  // "kann", for example, gets a fill of 0.18 and an edge of 0.6. A further kind of answer needs an
  // entry here, or `look` would be undefined.
  const look = {
    kann: { color: success, fill: 0.18, edge: 0.6 },
    doppel: { color: ink, fill: 0.16, edge: 0.5 },
    nein: { color: error, fill: 0.18, edge: 0.6 },
  }[answer];
  // "doppel" has no signal colour of its own and takes its shades from the theme's ink; the other
  // two thin out their own colour.
  const tint = (alpha: number) => (answer === "doppel" ? tinte(alpha) : mitDeckkraft(look.color, alpha));
  // There are three looks. With "kann" given, that button is tinted in its colour, while "doppel"
  // and "nein" turn quiet with a dimmed icon. With nothing given, all three have full ink and bold
  // text, but no tint. The icons differ in size, so they sit in a box of fixed height that keeps
  // the labels level.
  return (
    <Touchable
      className="min-h-14 min-w-11 flex-1 items-center justify-center border px-1 py-1.5"
      style={{
        borderRadius: VA_RADIUS.sekundaer,
        borderColor: isSelected ? tint(look.edge) : line.quiet,
        backgroundColor: isSelected ? tint(look.fill) : panel.quiet,
      }}
      selected={isSelected}
      disabled={disabled}
      accessibilityHint={date}
      onPress={onPress}
    >
      <View className="h-6 items-center justify-center">
        <Icon name={icon} size={size} color={isSelected ? look.color : isOpen ? ink : tinte(0.6)} />
      </View>
      <FitText
        variant="vaMeta"
        className={`max-w-full ${isSelected || isOpen ? "font-manrope-bold text-gink" : ""}`}
      >
        {t(`mm.spieltage.${answer}`)}
      </FitText>
    </Touchable>
  );
}
