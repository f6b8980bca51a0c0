import { onAccountChange } from "@/backend/account-watch";
import { askService } from "@/backend/client";
import { spanneStart } from "@/backend/measure";
import { discardOwnRows } from "./mirror";

// The federation itself answers only the backend, which asks it on the app's behalf.

type Body = Record<string, string | true>;
type Answer = Record<string, unknown>;

/** The answer, or the status of the refusal; no status means that there was no answer at all. */
type Reply = { data: Answer; status?: never } | { data: null; status: number | null };

async function frage(body: Body, signal?: AbortSignal): Promise<Reply> {
  try {
    const answer = await askService("functions/v1/oetv-player", {
      method: "POST",
      headers: { "Content-Type": "application/json" },
      body: JSON.stringify(body),
      signal,
    });
    return { data: (await answer.json()) ?? {} };
  } catch (error) {
    return { data: null, status: (error as { status?: number }).status ?? null };
  }
}

const text = (value: unknown) => (typeof value === "string" && value ? value : null);
const zahl = (value: unknown) => (typeof value === "number" ? value : null);

// --- Search ---

export interface OetvPlayerHit {
  playerId: string;
  firstname: string | null;
  lastname: string | null;
  clubName: string | null;
  /** Short name of the regional federation. */
  federation: string | null;
  itn: number | null;
  birthYear: number | null;
}

export type OetvPlayerSearchResult =
  { art: "treffer"; hits: OetvPlayerHit[] } | { art: "keinKonto" | "stoerung" | "abgebrochen" };

export const SUCHCACHE_MAX = 200;

const searchCache = new Map<string, OetvPlayerSearchResult>();

export const leereSuchCache = (): void => searchCache.clear();

const watchAccount = onAccountChange(leereSuchCache);

function hitsFrom(row: Answer | null): OetvPlayerHit[] {
  const playerId = text(row?.playerId);
  if (!row || !playerId) return [];
  return [
    {
      playerId,
      firstname: text(row.firstname),
      lastname: text(row.lastname),
      clubName: text(row.club_name),
      federation: text(row.fed_nickname),
      itn: zahl(row.fed_rank),
      birthYear: zahl(row.birth_year),
    },
  ];
}

async function suche(
  lastname: string,
  firstname: string,
  signal?: AbortSignal,
): Promise<OetvPlayerSearchResult> {
  const { data, status } = await frage({ lastname, firstname }, signal);
  if (signal?.aborted) return { art: "abgebrochen" };
  if (status === 401) return { art: "keinKonto" };
  if (!Array.isArray(data?.players)) return { art: "stoerung" };
  return { art: "treffer", hits: data.players.flatMap(hitsFrom) };
}

/** Players of the federation by name. Never fails. */
export async function searchOetvPlayers(
  lastname: string,
  firstname = "",
  { signal }: { signal?: AbortSignal } = {},
): Promise<OetvPlayerSearchResult> {
  const last = lastname.trim();
  const first = firstname.trim();
  if (Math.max(last.length, first.length) < 2) return { art: "treffer", hits: [] };
  watchAccount();
  const key = `${last}|${first}`;
  const known = searchCache.get(key);
  if (known) return known;

  const ende = spanneStart("searchOetvPlayers");
  const result = await suche(last, first, signal);
  if (result.art === "abgebrochen") return result;
  ende();
  if (result.art === "treffer") remember(key, result);
  return result;
}

function remember(key: string, result: OetvPlayerSearchResult): void {
  const [oldest] = searchCache.keys();
  if (searchCache.size >= SUCHCACHE_MAX && oldest !== undefined) searchCache.delete(oldest);
  searchCache.set(key, result);
}

// --- Any player's data ---

/** Where a player's rows come from: fresh from the federation, from an earlier copy, or from nowhere. */
export type OetvPlayerSource = "portal" | "mirror" | "unavailable";

const laufend = new Map<string, Promise<OetvPlayerSource>>();

/** Has the backend fetch a player's data before they are read. Never fails. */
export function ensureOetvPlayer(playerId: string): Promise<OetvPlayerSource> {
  const id = playerId.trim();
  if (!/^NU\d+$/.test(id)) return Promise.resolve("unavailable");
  const running = laufend.get(id);
  if (running) return running;
  const check = sourceOf(id).finally(() => laufend.delete(id));
  laufend.set(id, check);
  return check;
}

async function sourceOf(playerId: string): Promise<OetvPlayerSource> {
  const { data } = await frage({ playerId });
  return data?.source === "portal" || data?.source === "mirror" ? data.source : "unavailable";
}

// --- The own player ---

/** Has the backend fetch the account's own federation data. Never fails. */
export async function refreshOetvData(): Promise<{ ok: boolean; matches: number }> {
  const { data } = await frage({ refresh: true });
  // A refresh that failed half-way may have changed some of the rows.
  discardOwnRows();
  return { ok: data?.refreshed === true, matches: zahl(data?.matches) ?? 0 };
}

export type OetvLinkRefusal = "blocked" | "mismatch" | "notfound" | "needsAccount" | "error";

export type OetvLinkResult =
  | { ok: true; name: string; club: string | null; federation: string | null }
  | { ok: false; reason: OetvLinkRefusal };

const REFUSALS: Readonly<Record<number, OetvLinkRefusal>> = {
  401: "needsAccount",
  403: "mismatch",
  404: "notfound",
  429: "blocked",
};

/** Links the account with a player; the licence number proves that it is the user. Never fails. */
export async function linkOetvPlayer(playerId: string, licenceNr: string): Promise<OetvLinkResult> {
  const { data, status } = await frage({ playerId: playerId.trim(), licenceNr: licenceNr.trim() });
  const isLinked = data?.linked === true;
  // Without an answer the backend may have made the link all the same.
  if (isLinked || status === null) discardOwnRows();
  if (!isLinked) return { ok: false, reason: REFUSALS[status ?? 0] ?? "error" };
  return { ok: true, name: text(data.name) ?? "", club: text(data.club), federation: text(data.federation) };
}
