/*
 * Draws one team in one season as a card, with its standing, roles, form, next or last meeting and
 * the user's appearances. Everything comes in by props; the chance and the appearances may arrive
 * later than the rest, and `isCounting` tells the card to hold room for them. A press layer
 * carries the card's action and one spoken label, while the contents are laid through it and the
 * tool buttons stand above it.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { viennaDay } from "@/i18n/dates";
import { fmtDayShort, NBSP } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import type { IconName } from "@/ui/kit/icon";
import { BETWEEN, PressLayer, Through } from "@/ui/primitives/press-layer";
import { Panel } from "@/ui/view-kit/panel";
import { Pill } from "@/ui/view-kit/pill";
import { FormResults } from "@/ui/view-kit/results";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { gruppeText } from "../league/league-names";
import { ChanceKachel } from "../league/strength/chance-tile";
import { lastMeetingLine, nextMeetingLine } from "./team-card-lines";
import type { TeamCardModel } from "./team-cards";

export interface TeamTool {
  icon: IconName;
  /**
   * Also the button's key in the card, so two tools of one card need different labels.
   */
  label: string;
  onPress: () => void;
}

/**
 * Leaves out what only ordering and grouping need, so a card can be drawn without the tab's full
 * model. A missing state counts as a running season.
 */
type Shown = Omit<TeamCardModel, "saison" | "wann" | "zustand" | "team"> &
  Partial<Pick<TeamCardModel, "zustand">>;

export interface TeamCardProps extends Shown {
  /**
   * Just the fields the card reads, so a full team row is not required.
   */
  team: Pick<TeamCardModel["team"], "team_id" | "name" | "group_name" | "auf_liste" | "ist_kapitaen">;
  saisonTitel: string;
  /** Of winning the next meeting. */
  chance?: number | null;
  /** How many boards the user played for the team. */
  einsaetze?: number | null;
  /** Neither is known yet; their places are kept free, or what is below would move when they come. */
  isCounting?: boolean;
  /**
   * Stands after the role, or alone if the user has none in the team.
   */
  zweitePille?: string;
  werkzeuge?: readonly TeamTool[];
  onPress?: () => void;
}

/** A team in one season: where it stands, what comes next and what the user did for it. */
export function MannschaftKarte({ werkzeuge = [], onPress, ...card }: TeamCardProps) {
  const { t, lang } = useI18n();
  // The default holds for this function only. `Corner` gets the state as it was passed, and there
  // an undefined one simply is not "kommend".
  const { team, rang, ausWievielen, punkte, naechste, letzte, einsaetze, zustand = "laeuft" } = card;
  const isOver = zustand === "vorbei";
  const title = dotted(
    team.name,
    gruppeText(team.group_name, (n) => t("mm.gruppe.nr", { n })),
  );
  // A false condition stands for a part to leave out. The season is named only when it is not the
  // running one, where it would say nothing new.
  const standing = dotted(
    rang !== null && ausWievielen !== null && t("mm.platz", { rang, aus: ausWievielen }),
    punkte !== null && t("mm.punkte", { punkte }),
    zustand !== "laeuft" && card.saisonTitel,
  );
  // The next meeting takes precedence. A last meeting without a full score gives null, and then
  // the line is left out.
  const meeting = naechste
    ? nextMeetingLine(naechste, team.team_id, t, lang)
    : letzte && lastMeetingLine(letzte, team.team_id, t, lang);
  // Zero appearances give no text, just like an unknown number.
  const played = einsaetze ? t("mm.akte.einsaetze", { n: einsaetze }) : null;
  const label = [title, standing, isOver && t("mm.akte.vorbei"), meeting, played].filter(Boolean).join(". ");
  // Counts decided rounds only: true, null, false gives 2. It decides whether the form shows at
  // all and is its `max`.
  const rounds = card.form.filter((won) => won !== null).length;
  // A line is kept free only where a number is likely to come: for a team on whose list the user
  // is and which has played. Elsewhere the empty line would vanish again and move what is below.
  const isPlayedKept = card.isCounting && team.auf_liste && rounds > 0;
  return (
    <Panel className={`gap-3 ${isOver ? "opacity-[0.72]" : ""}`}>
      <PressLayer label={label} onPress={onPress} />
      <Through className="flex-row items-start justify-between gap-3">
        <View className="min-w-0 flex-1 items-start gap-1">
          <GTxt variant="vaSection" numberOfLines={2}>
            {title}
          </GTxt>
          {standing ? <GTxt variant="vaSub">{standing}</GTxt> : null}
          <Roles team={team} extra={card.zweitePille} />
        </View>
        <View>
          <Corner {...card} isOver={isOver} />
        </View>
      </Through>
      {rounds > 0 ? (
        <Through spoken>
          <FormResults results={card.form} max={rounds} label={t("mm.akte.runden", { n: rounds })} />
        </Through>
      ) : null}
      {meeting || played || isPlayedKept ? (
        <Through className="gap-1 border-gline-hair border-t pt-3">
          {meeting ? <GTxt variant="vaSub">{meeting}</GTxt> : null}
          {played || isPlayedKept ? <GTxt variant="vaSub">{played ?? NBSP}</GTxt> : null}
        </Through>
      ) : null}
      {werkzeuge.length > 0 ? (
        <View className="flex-row gap-2" style={BETWEEN}>
          {werkzeuge.map((tool) => (
            <SecondaryButton key={tool.label} {...tool} />
          ))}
        </View>
      ) : null}
    </Panel>
  );
}

/**
 * A captain who is also on the list gets the captain's pill only.
 */
function Roles({ team, extra }: { team: TeamCardProps["team"]; extra?: string }) {
  const { t } = useI18n();
  const role = team.ist_kapitaen ? t("mm.kapitaen") : team.auf_liste ? t("mm.aufListe") : null;
  // Without a pill the row is dropped, or its margin would remain.
  if (!role && !extra) return null;
  return (
    <View className="mt-0.5 flex-row flex-wrap gap-1.5">
      {role ? <Pill label={role} /> : null}
      {extra ? <Pill label={extra} /> : null}
    </View>
  );
}

type CornerProps = Pick<TeamCardProps, "chance" | "zustand" | "von" | "naechste" | "isCounting"> & {
  isOver: boolean;
};

/**
 * Shows one thing at most, by precedence: the chance, the room kept for it, the mark of a season
 * that is over, or the day a coming season begins.
 */
function Corner({ chance, zustand, von, naechste, isCounting, isOver }: CornerProps) {
  const { t, lang } = useI18n();
  // Tested by type, because a chance of 0 must be shown while null and undefined must not.
  if (typeof chance === "number") return <ChanceKachel chance={chance} />;
  // Without a next meeting there is no chance to wait for, so the corner is free for a pill at
  // once.
  if (isCounting && naechste) return <View className="w-[52px]" />;
  if (isOver) return <Pill label={t("mm.akte.vorbei")} />;
  const datum = zustand === "kommend" && fmtDayShort(viennaDay(von), lang);
  return datum ? <Pill label={t("mm.zone.ab", { datum })} /> : null;
}
