/*
 * Lists the rating systems offered to this user, each with a switch. The rules come from
 * rating-choice, and a switch stores the whole new list through set.
 */
import { useT } from "@/i18n/provider";
import { useAppWorld } from "@/session/app-world";
import type { PrefsAccess } from "@/session/use-prefs";
import { RATING_SYSTEMS } from "@/store/rating-systems";
import { isLastActive, offeredSystems, switchedSystems } from "./rating-choice";
import { SettingsCard, SwitchRow } from "./settings-card";

/** The ratings that can be chosen when a match is set up. */
export function RatingSystemsCard({ prefs: { ratingSystems: chosen }, set }: PrefsAccess) {
  const t = useT();
  // Depends on the world, so the glta row appears once the tour is known to be available.
  const offered = offeredSystems(useAppWorld().available.glta);
  return (
    <SettingsCard title={t("settings.ratingSystems")} hint={t("settings.ratingSystemsHint")}>
      {offered.map((system, i) => {
        const { label, regionKey } = RATING_SYSTEMS[system];
        // Checked against the offered systems, not all chosen ones: with glta and itn chosen but
        // no tour, itn is the last visible one and is locked.
        const locked = isLastActive(system, chosen, offered);
        return (
          <SwitchRow
            key={system}
            title={`${label} · ${t(regionKey)}`}
            caption={locked ? t("settings.ratingSystemsLast") : null}
            value={chosen.includes(system)}
            locked={locked}
            onChange={(on) => set("ratingSystems", switchedSystems(system, on, chosen))}
            divider={i < offered.length - 1}
          />
        );
      })}
    </SettingsCard>
  );
}
