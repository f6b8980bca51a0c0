import { type Href, useRouter } from "expo-router";
import {
  gehoertZurFrueherenPaarung,
  paarungAusAufzeichnung,
  paarungAusAuslosung,
  seitenSignatur,
} from "@/draw-matches/pairing";
import { DuelleZeile, GeplantAktionen } from "@/draw-matches/planned-match";
import { fixtureTimeText } from "@/draw-matches/termin-text";
import { duellNamen } from "@/federation/first-names";
import { langform, type TournamentMatchFormat } from "@/federation/match-format";
import { itnWeight } from "@/federation/rating/itn";
import { rundenName } from "@/federation/rounds";
import type { OetvDrawMatchRow } from "@/federation/types";
import { unterzeile } from "@/i18n/dates";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { useViennaToday } from "@/i18n/use-today";
import { useBackOnline } from "@/loading/use-back-online";
import { useLoad } from "@/loading/use-load";
import { useMyOetvId } from "@/loading/use-my-oetv-id";
import { ladeAkteZurAuslosung } from "@/matches/file/resolve";
import { useAkteZurPartie } from "@/matches/file/use-akte-zur-partie";
import { ContextRecordingAction } from "@/recording/recording-rows";
import { useAuth } from "@/session/use-auth";
import { PartieKopf } from "@/ui/match-header/match-header";
import { ActionRow } from "@/ui/view-kit/action-row";
import { RoomFor } from "@/ui/view-kit/skeleton";
import { langformWorte } from "../match-format-words";
import { ladeTurnierKopf, type TournamentHead } from "../tournament-head";
import { isDoublesMatch, itnStartbar, kartenZustandItn, zustandItn } from "./match-state";
import { type DrawMatchView, matchViewOf } from "./match-view";
import { loadOfficialSteps, type OfficialStep } from "./official-steps";
import { areAllRated, loadRatings, NO_RATINGS } from "./ratings";
import { Aufzeichnungen } from "./recordings";
import { type RecordingsOfMatch, useRecordingEntries } from "./use-recording-entries";

const NO_STEPS: ReadonlyMap<string, OfficialStep> = new Map();

export interface DrawMatchProps extends RecordingsOfMatch {
  modus: TournamentMatchFormat | null;
  onTurnier?: () => void;
}

/** A draw match with everything that is known of it and can be done with it. */
export function DrawMatch({ modus, onTurnier, ...match }: DrawMatchProps) {
  const { row, recordings } = match;
  const today = useViennaToday();
  const t = useT();
  const router = useRouter();
  const nu = useMyOetvId();
  const drawn = paarungAusAuslosung(row);
  const pairing = seitenSignatur(drawn);
  // One running recording is enough, but it makes the match live only as long as the federation
  // has neither a winner nor a result.
  const live = recordings.some((recording) => recording.live);
  const zustand = zustandItn(row, live);
  const isFinished = zustand === "beendet";

  const head = useLoad(row.tournament_id, () => ladeTurnierKopf(row.tournament_id), "once").data ?? null;
  const rated = useLoad(pairing, () => loadRatings(row), "once");
  const ratings = rated.data ?? NO_RATINGS;
  // Once ratings are there, reading them again does not count as loading, so they stay on the page
  // meanwhile.
  const laedt = !rated.data && rated.loading;
  // What is not known may just not have been read.
  useBackOnline(!!rated.data && !areAllRated(row, ratings), rated.reload);
  // The key is null until the match is finished. It holds the result too, so that a corrected
  // result does not keep the steps read for the former one.
  const steps = useLoad(
    isFinished ? `${pairing}|${row.result}` : null,
    () => loadOfficialSteps(row),
    "once",
  ).data;
  const gewicht = modus ? itnWeight(modus.modus) : undefined;
  // Only a recording with a winner counts, and only if it is of the present pairing. After a
  // change of players, an old recording would otherwise switch the new match to the chance that
  // leaves the duels out.
  const isRecorded = recordings.some(
    (recording) =>
      recording.winner_side !== null && !gehoertZurFrueherenPaarung(drawn, paarungAusAufzeichnung(recording)),
  );
  const sicht = matchViewOf(row, { ratings, steps: steps ?? NO_STEPS, nu, gewicht, isRecorded });
  // An open match passes null and so gets no target, even if the user has recorded it.
  const { punkte, ziel } = useRecordingTarget(match, isFinished ? pairing : null);
  const eintraege = useRecordingEntries(match);

  // The row for the point analysis needs points on this device; a published recording alone only
  // gives the header its target. Until the tournament head is there, `itnStartbar` has no
  // tournament end and goes by the day of the match alone, so a match that was put off can be
  // recorded only after the head has loaded.
  return (
    <>
      <PartieKopf
        {...sicht}
        welt="itn"
        zustand={kartenZustandItn(row, live)}
        kopf={fixtureTimeText(
          {
            welt: "oetv",
            ansetzung: row.scheduled,
            turnierVon: head?.start_date,
            turnierBis: head?.end_date,
          },
          t,
        )}
        modus={modus && formatText(modus, t)}
        ort={unterzeile(row.court_name, row.location_name)}
        quelle={sourceText(row, head, { live, prognose: sicht.prognose }, t)}
        gewicht={gewicht}
        laedt={laedt}
        aufzeichnungZiel={ziel}
      >
        <Duels
          sicht={sicht}
          duelle={laedt && !isDoublesMatch(row) ? ANY_DUELS : ratings.bilanz}
          laedt={laedt}
        />
      </PartieKopf>
      {ziel && punkte > 0 ? (
        <ActionRow
          icon="chart-box-outline"
          label={t("va.geplant.punktanalyse")}
          caption={t("va.geplant.punktanalyseText", { n: punkte })}
          onPress={() => router.push(ziel)}
        />
      ) : null}
      <Aufzeichnungen eintraege={eintraege} />
      <GeplantAktionen
        onTurnier={onTurnier}
        aufnahme={
          isFinished ? null : (
            <ContextRecordingAction
              context={{ world: "itn", tournamentId: row.tournament_id, matchKey: row.match_key }}
              aktuell={drawn}
              canStart={itnStartbar(row, today, head?.end_date)}
              hint={t("draw.trackHint")}
            />
          )
        }
      />
    </>
  );
}

interface DuelsProps {
  sicht: DrawMatchView;
  duelle: { wins: number; losses: number } | null;
  laedt: boolean;
}

/**
 * Figures to build the duels row with while the ratings load. `Duels` returns nothing for null,
 * and wraps the row in `RoomFor` as long as `laedt` is set.
 */
const ANY_DUELS = { wins: 1, losses: 1 };

function Duels({ sicht, duelle, laedt }: DuelsProps) {
  const t = useT();
  const [ich] = sicht.oben.spieler;
  const [gegner] = sicht.unten.spieler;
  // The row is told from the user's view. If they have a side it is the upper one, so `oben` holds
  // their name; in a match of others there is nobody to tell it for.
  if (!sicht.eigeneSeite || !duelle || !ich || !gegner) return null;
  const zeile = (
    <DuelleZeile
      ich={ich.name}
      gegner={gegner.name}
      siegeIch={duelle.wins}
      siegeGegner={duelle.losses}
      hinweis={t("va.geplant.duelleHinweis", duellNamen(ich.name, gegner.name))}
    />
  );
  return laedt ? <RoomFor>{zeile}</RoomFor> : zeile;
}

/**
 * The user's own recording of a finished match: the one with points on this device, else the published one. Without a
 * pairing there is nothing to look for.
 */
function useRecordingTarget({ row, recordings }: RecordingsOfMatch, pairing: string | null) {
  const account = useAuth().session?.user.id ?? null;
  // Account and pairing are both part of the key, so that neither another account's file nor one
  // of a former pairing is taken for this match. Signed out, there is no key.
  const key = account && pairing && [row.tournament_id, row.match_key, account, pairing].join("|");
  const { akte, bereit } = useAkteZurPartie(key, () => ladeAkteZurAuslosung(row, account));
  const { id, punkte } = akte.lokal ?? { id: "", punkte: 0 };
  // Waits for the lookup on the device. Otherwise the target could first lead to the published
  // recording and then change to the local file.
  if (!key || !bereit) return { punkte: 0, ziel: null };
  // With 34 points in the local file, the target is its analysis tab and 34 goes into the caption.
  if (punkte > 0) {
    const ziel: Href = { pathname: "/match/[id]", params: { id, reiter: "analyse" } };
    return { punkte, ziel };
  }
  // Reached without local points, so the caller gets 0 points along with the target and leaves out
  // the analysis row.
  const published = recordings.find(({ recorded_by }) => recorded_by === account);
  const ziel: Href | null = published
    ? { pathname: "/oetv/recording/[id]", params: { id: published.id } }
    : null;
  return { punkte, ziel };
}

/**
 * Only a weight of exactly 1 is worded as counting in full; other weights get the wording for
 * half.
 */
const formatText = ({ modus }: TournamentMatchFormat, t: Translate): string =>
  t("va.geplant.modusZaehlt", {
    modus: langform(modus, langformWorte(t)),
    zaehlt: t(itnWeight(modus) === 1 ? "draw.zaehltVoll" : "draw.zaehltHalb"),
  });

/**
 * Builds the line in the order source, tournament, competition, round, forecast note. The source
 * follows `zustandItn`, so a finished match names the result even while a recording is marked as
 * running.
 */
function sourceText(
  row: OetvDrawMatchRow,
  head: TournamentHead | null,
  { live, prognose }: { live: boolean; prognose: boolean },
  t: Translate,
): string {
  const quelle = { beendet: "itnErgebnis", live: "itnLive", geplant: "itn" } as const;
  const runde = rundenName(row.round_info);
  // The competition appears only together with the tournament's name. Until the head has loaded,
  // or if the row has no competition, the line says singles or doubles instead.
  return unterzeile(
    t(`va.geplant.quelle.${quelle[zustandItn(row, live)]}`),
    head?.name,
    (head?.name && row.competition) || t(`va.gemeinsam.${isDoublesMatch(row) ? "doppel" : "einzel"}`),
    runde && t(runde.key, runde.params),
    prognose ? t("va.geplant.quelle.itnPrognose") : null,
  );
}
