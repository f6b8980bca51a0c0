/*
 * Words the notices about new tournaments and closing entries. Each entry needs the tournament's
 * name and answers null without it, which leaves the backend's texts in place. The two kinds for
 * new tournaments split on the count: several share a summary that names one, a single one is
 * described with its place.
 */
import { number, text } from "@/common/values";
import type { Wording } from "./wording";

/** New tournaments and the end of their entries. */
export const tournamentWordings: Record<string, Wording> = {
  oetv_new_tournaments: (data, t) => {
    const name = text(data.name);
    // A missing count means one. With 4 and the name "Open" the German texts are "4 neue Turniere"
    // and "u. a. Open".
    const n = number(data.count) ?? 1;
    const city = text(data.city);
    if (!name) return null;
    if (n > 1) {
      return { title: t("notif.newTournamentsTitle", { n }), body: t("notif.newTournamentsBody", { name }) };
    }
    return {
      title: t("notif.newTournamentTitle"),
      body: city ? t("notif.newTournamentInCity", { name, city }) : name,
    };
  },

  glta_new_tournaments: (data, t) => {
    const name = text(data.name);
    const n = number(data.count) ?? 1;
    // Missing parts drop out before joining: "Graz, AUT" with both, "AUT" with the country alone.
    const place = [text(data.city), text(data.country)].filter(Boolean).join(", ");
    if (!name) return null;
    if (n > 1) {
      const title = t("notif.gltaNewTournamentsTitle", { n });
      return { title, body: t("notif.newTournamentsBody", { name }) };
    }
    return {
      title: t("notif.gltaNewTournamentTitle"),
      body: place ? t("notif.newTournamentInPlace", { name, place }) : name,
    };
  },

  oetv_deadline: (data, t) => {
    const name = text(data.name);
    const days = number(data.days);
    if (!name || days === null) return null;
    // One day left gives the title for tomorrow, two days the one for a deadline that is drawing
    // near.
    return {
      title: t(days <= 1 ? "notif.deadlineTomorrowTitle" : "notif.deadlineSoonTitle"),
      body: t("notif.deadlineBody", { name, days }),
    };
  },
};
