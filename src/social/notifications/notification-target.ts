/*
 * Turns the payload of a notification into the route of the screen it is about. Control starts in
 * notificationTarget, which settles the kind and asks targetOf; that tries ids, matches,
 * tournaments, the championship and then general screens, and the first route found wins.
 * matchTarget and tournamentTarget answer null when a field they need is missing, so that a
 * broader choice further down can take over. Values from the payload are encoded on their way into
 * a route.
 */
import { number, text } from "@/common/values";
import { names, type PushPayload } from "./payload";

const GLTA_CALENDAR = "/(tabs)/tournaments?view=kalender&welt=glta";
const OETV_CALENDAR = "/(tabs)/tournaments?view=kalender&welt=itn";

/** Half a character, as a cut text may end in one, cannot be encoded. */
const encoded = (value: unknown): string =>
  encodeURIComponent(String(value).replace(/[\ud800-\udfff]/gu, ""));

/** "?name=value&…" of the values that are not empty. */
function query(parameters: Record<string, string | null>): string {
  // Null and "" drop out here, but the string "0" is truthy and stays, which keeps a lost match's
  // won=0 in the address.
  const given = Object.entries(parameters).filter(([, value]) => value);
  return given.length > 0 ? `?${given.map(([name, value]) => `${name}=${encoded(value)}`).join("&")}` : "";
}

const YES: unknown[] = [true, "true", 1, "1"];
const NO: unknown[] = [false, "false", 0, "0"];

/**
 * The route itself carries what is known of the match. Player "Eva", opponents ["A", "B"] and won
 * false give "?player=Eva&opponents=A%20%2F%20B&won=0".
 */
function gltaMatch(data: PushPayload): string {
  const list = (value: unknown) => (Array.isArray(value) ? names(value).join(" / ") : null);
  // Three outcomes: "1", "0", or null for anything in neither list, and then the parameter is left
  // out.
  const won = YES.includes(data.won) ? "1" : null;
  const parameters = {
    player: text(data.player),
    opponents: list(data.opponents),
    partners: list(data.partners),
    tournament: text(data.tournament),
    tguid: text(data.tournament_guid),
    round: String(data.round ?? ""),
    draw: String(data.draw ?? ""),
    score: text(data.score),
    won: NO.includes(data.won) ? "0" : won,
  };
  return `/gltaworld/match${query(parameters)}`;
}

/** A favourite's match or the account's own, as long as the data still says which one. */
function matchTarget(kind: string, data: PushPayload): string | null {
  const player = text(data.player);
  const playerId = text(data.player_id);
  const key = text(data.match_key);
  const isOetv = data.source === "oetv";
  const isGlta = data.source === "glta";

  if (kind === "favorite_result" && isOetv && playerId && key) {
    return `/oetv/match/${encoded(key)}${query({ pid: playerId })}`;
  }
  if ((kind === "favorite_result" || kind === "favorite_next") && isGlta && player) return gltaMatch(data);
  if (kind === "favorite_soon" && isOetv && key) {
    return `/oetv/draw/${encoded(key)}${query({ tid: text(data.tournament_id) })}`;
  }
  // Comes after the exact match and draw routes, as it takes any favourite that has a player id.
  // Placed higher it would hide them.
  if (kind.startsWith("favorite") && data.player_id) return `/oetv/player/${encoded(data.player_id)}`;
  if (kind.startsWith("favorite") && isGlta && data.player) {
    return `/gltaworld/player?name=${encoded(data.player)}`;
  }
  if (kind === "own_schedule" && text(data.oetv_tournament_id) && key) {
    return `/oetv/draw/${encoded(key)}?tid=${encoded(data.oetv_tournament_id)}`;
  }
  return null;
}

function tournamentTarget(kind: string, data: PushPayload): string | null {
  if (kind === "glta_entry_opens" && text(data.guid)) return `/gltaworld/${encoded(data.guid)}`;
  if (kind === "glta_new_tournaments") {
    const guid = text(data.glta_guid ?? data.guid);
    // A missing count stands for one tournament. With a count of 3 the calendar opens even if a
    // guid is there.
    const isOne = (number(data.count) ?? 1) <= 1;
    return guid && isOne ? `/gltaworld/${encoded(guid)}` : GLTA_CALENDAR;
  }
  if (!data.oetv_tournament_id) return null;
  const competition = kind === "oetv_draw_ready" ? text(data.competition_id) : null;
  return `/oetv/${encoded(data.oetv_tournament_id)}${query({ comp: competition?.trim() ?? null })}`;
}

const TEAM_SCREENS = new Map([
  ["mm_planung_start", "cockpit"],
  ["mm_bereitschaft_neu", "cockpit"],
  ["mm_meldefrist", "cockpit"],
  ["mm_bereitschaft_frage", "plan"],
  ["mm_interesse_neu", "meldung"],
  ["mm_interesse_antwort", "mannschaft"],
  ["mm_termine_da", "mannschaft"],
]);

function championshipTarget(kind: string, data: PushPayload): string {
  const team = text(data.team_id);
  const ownTeam = text(data.eigene_team_id);
  const screen = TEAM_SCREENS.get(kind);
  if (kind === "mm_antwort_fehlt") return "/mm/spieltage";
  // Needs both the team and a listed kind: "mm_meldefrist" with team "T1" and zielsaison "2026"
  // leads to "/mm/cockpit/T1?saison=2026". Otherwise the choices below apply, down to the
  // championship tab.
  if (team && screen) return `/mm/${screen}/${encoded(team)}${query({ saison: text(data.zielsaison) })}`;
  if (kind === "mm_vormerkung" && ownTeam) return `/mm/cockpit/${encoded(ownTeam)}`;
  if (data.meeting_id) return `/mm/begegnung/${encoded(data.meeting_id)}${query({ team })}`;
  return "/(tabs)/meisterschaft";
}

function targetOf(kind: string, data: PushPayload): string | null {
  if (data.post_id) return `/post/${encoded(data.post_id)}`;
  if (data.match_id) return `/match/${encoded(data.match_id)}`;
  // Matches and tournaments go before the "mm_" kinds because championshipTarget has an answer for
  // whatever it is given, so nothing after it would be reached.
  const target = matchTarget(kind, data) ?? tournamentTarget(kind, data);
  if (target) return target;
  if (kind.startsWith("mm_")) return championshipTarget(kind, data);
  if (kind === "oetv_new_tournaments") return "/(tabs)/tournaments?view=kalender&neu=1&welt=itn";
  if (kind.startsWith("oetv")) return OETV_CALENDAR;
  if (kind === "claim_confirmed") return "/matches";
  if (data.request_id) return "/claim";
  return kind.startsWith("friend") || data.requester_id || data.friend_id ? "/friends" : null;
}

/** The screen that a notification is about, or null when it names none. */
export function notificationTarget(data: PushPayload, kind?: string | null): string | null {
  // A kind passed in wins over the one inside the data. The test below turns "/post/.." into null
  // but lets "/post/..a" through.
  const target = targetOf(kind ?? text(data.kind) ?? "", data);
  // An id made of dots would lead to another screen even when it is encoded.
  return target && /\/\.{1,2}(?=[/?]|$)/.test(target) ? null : target;
}
