import { foldName } from "@/backend/fold-name";
import { auslosungsZeileZu, type DecidedDrawRow, finishAus } from "@/federation/finals";
import { groupBy } from "@/federation/group-by";
import { bewegungenAusZeilen, type MovementItem, type MovementRow } from "@/federation/oetv/itn-movements";
import { COUP_SCHWELLE } from "@/federation/rating/win-chance";
import { ankerSchluessel } from "@/federation/recordings";
import type { LabelRef } from "@/federation/rounds";
import type { Translate } from "@/i18n/translate";
import type { MatchCardModel } from "@/matches/card/card-model";
import { ausErgebniszeile } from "@/matches/card/result-card";
import { gegnerMitNummer, type MyMatch } from "@/matches/history/my-match";
import {
  gltaNebenbewerb,
  nebenbewerbBeschriftung,
  ortNebenNamen,
  rundenBeschriftung,
} from "@/matches/round-labels";
import {
  aufzeichnungsZielFuer,
  herkunftVon,
  mitEigenerAufzeichnung,
  type OriginContext,
  type RecordingTarget,
} from "@/recording/fixtures/match-origins";

/** What is known about the user's matches besides the results. All of it may come later or never. */
export interface ResultContext extends Omit<OriginContext, "anker"> {
  ich: { name: string; itn: null };
  /** The user's number in the ÖTV. */
  nu: string | null;
  auslosung: DrawLookup;
  bewegungen: ReadonlyMap<string, readonly MovementRow[]>;
}

/** The decided ÖTV draw match of an entry, if only one can be it. */
export type DrawLookup = (match: MyMatch) => DecidedDrawRow | null;

export function auslosungen(rows: readonly DecidedDrawRow[]): DrawLookup {
  const byTournament = groupBy(rows, ({ turnier }) => foldName(turnier));
  const known = new Map<MyMatch, DecidedDrawRow | null>();
  return (match) => {
    if (match.source !== "oetv") return null;
    const before = known.get(match);
    if (before !== undefined) return before;
    const found = auslosungsZeileZu(byTournament.get(foldName(match.event)) ?? [], {
      tag: match.playedOn,
      gegner: match.opponents,
      turnier: match.event,
      einzel: match.single,
    });
    known.set(match, found);
    return found;
  };
}

const ids = (match: MyMatch) => gegnerMitNummer(match).map(({ pid }) => pid);

/** What to ask the federation for, to know how everybody in these matches moved. */
export const bewegungsAnfragen = (matches: readonly MyMatch[], nu: string): MovementItem[] =>
  matches
    .filter(({ source }) => source === "oetv")
    .map((match) => ({ tag: match.playedOn, meine: [nu, match.partnerId], gegner: ids(match) }));

function aufzeichnungsRoute(target: RecordingTarget): MatchCardModel["aufzeichnungZiel"] {
  if (!target) return null;
  return target.art === "akte"
    ? { pathname: "/match/[id]", params: { id: target.id, reiter: "analyse" } }
    : { pathname: "/oetv/match/[key]", params: { key: target.matchKey, reiter: "analyse" } };
}

function chance({ won, erwartung }: MyMatch, t: Translate): string | null {
  if (erwartung == null) return null;
  const p = Math.round(erwartung * 100);
  return t(won && erwartung < COUP_SCHWELLE ? "feed.duellCoup" : "feed.duellErwartung", { p });
}

/** How far the match was in its tournament: the title, the final or the round, and in which draw. */
function stufe(match: MyMatch, row: DecidedDrawRow | null, t: Translate): (string | null)[] {
  const text = (label: LabelRef | null) => label && t(label.key, label.params);
  if (!row) return [text(match.source === "glta" ? gltaNebenbewerb(match.consolation) : null)];
  const finish = finishAus({ ...row, eigenerAusgang: match.won });
  return [
    text(nebenbewerbBeschriftung(row.field, "itn")),
    finish ? t(`finish.${finish}`) : text(rundenBeschriftung(row.roundInfo)),
  ];
}

const verbunden = (...parts: (string | null | undefined | false)[]) =>
  parts.filter(Boolean).join(" · ") || null;

/** The card of one of the user's results, with all that is known about the match. */
export function ergebnisKarte(match: MyMatch, known: ResultContext, t: Translate): MatchCardModel {
  const row = known.auslosung(match);
  const context = { ...known, anker: row && ankerSchluessel(row.tournamentId, row.matchKey) };
  const origin = herkunftVon(match, mitEigenerAufzeichnung(match, context));
  const moved = known.bewegungen.get(match.playedOn.slice(0, 10));
  const moves =
    moved && match.source === "oetv"
      ? bewegungenAusZeilen(moved, [known.nu, match.partnerId], ids(match))
      : undefined;
  const card = ausErgebniszeile(match, known.ich, moves);
  return {
    ...card,
    turnier: verbunden(card.turnier, ...stufe(match, row, t), ortNebenNamen(match.ort, card.turnier)),
    fun: origin === "fun",
    aufzeichnungZiel: aufzeichnungsRoute(aufzeichnungsZielFuer(match, context)),
    fuss: verbunden(
      origin === "eigene" && t("va.matches.quelle.eigene"),
      chance(match, t),
      match.itn?.delta === null && t("favPulse.notRated"),
    ),
  };
}
