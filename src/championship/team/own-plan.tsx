/*
 * Shows the opponents a line-up is planned against, with the date and the user's own place for
 * each. The rows arrive filtered, sorted and counted from meinPlan, so this code only turns them
 * into text: OwnPlan draws the section, and dateText and placeText supply the two halves of each
 * caption.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { viennaDay } from "@/i18n/dates";
import { fmtDayShort } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import { useI18n } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { GTxt } from "@/ui/glass/glass-text";
import { ActionRow } from "@/ui/view-kit/action-row";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import type { MyPlanPlaces, PlannedOpponent } from "./outlook";

/**
 * Goes from the least known to the most: not planned, planned without a place, then doubles only
 * or singles with the place. With two singles in a meeting, place 3 reads as doubles and place 2
 * as singles with its number.
 */
function placeText({ eingeplant, platz, nurDoppel }: PlannedOpponent, t: Translate): string {
  if (!eingeplant) return t("mm.meinPlan.nichtEingeplant");
  if (platz === null) return t("mm.meinPlan.eingeplant");
  return nurDoppel ? t("mm.meinPlan.doppel") : t("mm.meinPlan.einzel", { n: platz });
}

/**
 * Takes the day through viennaDay, as meinPlan does when it leaves out past meetings, so both mean
 * the same day.
 */
const dateText = ({ datum }: PlannedOpponent, t: Translate, lang: Language): string =>
  datum ? fmtDayShort(viennaDay(datum), lang) : t("mm.meinPlan.terminOffen");

/** What the captain has in mind for the user in the season to come. */
export function OwnPlan({ plan }: { plan: MyPlanPlaces }) {
  const { t, lang } = useI18n();
  const { saison, gegner, geplant, eingeplant } = plan;
  // geplant is the number of rows in gegner, so zero means an empty list; the heading then drops
  // its count instead of showing 0/0.
  const isEmpty = geplant === 0;
  return (
    <View className="gap-2">
      <SectionRow
        title={t("mm.meinPlan.titel", { saison })}
        titleLines={2}
        count={isEmpty ? null : `${eingeplant}/${geplant}`}
      />
      {isEmpty ? (
        <Panel>
          <GTxt variant="vaSub">{t("mm.meinPlan.leer", { saison })}</GTxt>
        </Panel>
      ) : (
        <>
          <ListCard>
            {gegner.map((opponent) => (
              <ActionRow
                key={`${opponent.clubNr} ${opponent.mannschaft}`}
                icon={opponent.eingeplant ? "account-check-outline" : "account-outline"}
                label={t("mm.meinPlan.gegen", {
                  gegner: [opponent.vereinName, opponent.mannschaft].filter(Boolean).join(" "),
                })}
                caption={dotted(dateText(opponent, t, lang), placeText(opponent, t))}
                trailing="none"
              />
            ))}
          </ListCard>
          <InfoNote text={t("mm.meinPlan.hinweis")} />
        </>
      )}
    </View>
  );
}
