/*
 * Words the notifications about friends, favourites, own matches, draws and new accounts. Each
 * entry reads its fields from the untyped data through helpers that give null for what is
 * unusable, then returns a title and body, or null if an essential field is missing. Bodies are
 * mostly joined by line from the parts that exist, and a null body leaves the backend's in place.
 */
import { number, text } from "@/common/values";
import { rundenName } from "@/federation/rounds";
import type { TextKey, Translate } from "@/i18n/translate";
import { line, names, type PushPayload, time } from "./payload";
import type { Wording } from "./wording";

/**
 * Makes a wording for the kinds whose two texts need nothing but the acting person's name. Without
 * a name it gives up on both texts.
 */
const about =
  (title: TextKey, body: TextKey): Wording =>
  ({ actor_name }, t) => {
    const name = text(actor_name);
    return name ? { title: t(title), body: t(body, { name }) } : null;
  };

/**
 * Kept outside the table because one kind, match_shared, chooses between these two by its event.
 */
const comment = about("notif.commentTitle", "notif.commentBody");
const like = about("notif.likeTitle", "notif.likeBody");

function against({ opponents, opponent }: PushPayload, t: Translate): string | null {
  // The single opponent counts only if opponents is null or missing; an empty list does not fall
  // back to it. ["A", "B"] becomes "A / B".
  const name = names(opponents ?? opponent).join(" / ");
  return name ? t("notif.against", { name }) : null;
}

/** The federation's "¼ F" as every screen calls it. */
function roundOf(value: unknown, t: Translate): string | null {
  // A round that rundenName has no label for is shown as it was sent, and one that is no text
  // gives null.
  const round = text(value);
  const label = rundenName(round);
  return label ? t(label.key, label.params) : round;
}

/** Friends, favourites and the account's own matches. */
export const playerWordings: Record<string, Wording> = {
  claim_request: (_, t) => ({ title: t("notif.claimRequestTitle"), body: t("notif.claimRequestBody") }),
  claim_confirmed: (_, t) => ({ title: t("notif.claimConfirmedTitle"), body: t("notif.claimConfirmedBody") }),
  friend_request: about("notif.friendRequestTitle", "notif.friendRequestBody"),
  friend_accepted: about("notif.friendAcceptedTitle", "notif.friendAcceptedBody"),
  participation_invite: about("notif.tagTitle", "notif.tagBody"),
  mention: about("notif.mentionTitle", "notif.mentionBody"),

  match_shared: (data, t, lang) => {
    if (data.event === "comment") return comment(data, t, lang);
    return data.event === "like" ? like(data, t, lang) : null;
  },

  favorite_soon: (data, t) => {
    const name = text(data.player);
    // A date alone, such as "2026-05-03", is shorter than the 16 characters that time asks for.
    // The title would then lack its hour, so the backend's texts stay.
    const start = time(data.scheduled);
    if (!name || !start) return null;
    const round = roundOf(data.round ?? data.round_info, t);
    const court = text(data.court ?? data.court_name);
    return {
      title: t("notif.favSoonTitle", { name, time: start }),
      body: line(against(data, t), round, court, text(data.tournament)),
    };
  },

  favorite_next: (data, t) => {
    const name = text(data.player);
    const partners = names(data.partners).join(" / ");
    // Read as a number here, unlike in favorite_soon: 2 becomes "Runde 2" in German, while the
    // string "2" is ignored.
    const round = number(data.round);
    const body = line(
      against(data, t),
      partners ? t("notif.withPartner", { name: partners }) : null,
      round === null ? null : t("notif.roundN", { n: round }),
      text(data.tournament),
    );
    // The body is required as well. A name with nothing to say about the match is left to the
    // backend.
    return name && body ? { title: t("notif.favNextTitle", { name }), body } : null;
  },

  favorite_result: (data, t) => {
    const name = text(data.player);
    if (!name) return null;
    // Compares with real booleans. A missing won or the string "true" claims neither win nor loss
    // and takes the neutral title.
    const ended = data.won === false ? "notif.favLossTitle" : "notif.favResultTitle";
    return {
      title: t(data.won === true ? "notif.favWinTitle" : ended, { name }),
      body: line(text(data.result ?? data.score), against(data, t), text(data.event ?? data.tournament)),
    };
  },

  own_schedule: (data, t) => {
    const start = time(data.scheduled);
    // Without a boolean it is unknown whether the time is new or was moved, and the two titles say
    // different things.
    if (!start || typeof data.changed !== "boolean") return null;
    return {
      title: t(data.changed ? "notif.ownScheduleChangedTitle" : "notif.ownScheduleTitle", { time: start }),
      body: line(against(data, t), roundOf(data.round, t), text(data.court), text(data.tournament)),
    };
  },

  oetv_fav_entry: ({ player, tournament }, t) => {
    const name = text(player);
    return name ? { title: t("notif.favEntryTitle", { name }), body: text(tournament) } : null;
  },

  oetv_draw_ready: (data, t) => {
    const title = t("notif.drawReadyTitle");
    const competition = text(data.competition);
    const tournament = text(data.tournament);
    // A draw that exists as a PDF is worded by its competition. If that is missing, the branch
    // ends with null and does not try the body below.
    if (data.draw_pdf === true) {
      return competition
        ? { title, body: line(t("notif.drawPdfBody", { name: competition }), tournament) }
        : null;
    }
    const body = line(against(data, t), competition, tournament);
    return body ? { title, body } : null;
  },

  admin_neues_konto: (data, t) => {
    const name = text(data.name);
    const anbieter = text(data.anbieter);
    // For an account without a name: the provider is mentioned if known, otherwise a general
    // sentence is used.
    const unnamed = anbieter
      ? t("notif.adminKontoBodyAnbieter", { anbieter })
      : t("notif.adminKontoBodyOhne");
    return {
      title: t("notif.adminKontoTitle"),
      body: name ? t("notif.adminKontoBody", { name }) : unnamed,
    };
  },
};
