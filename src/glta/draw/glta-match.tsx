/*
 * Shows one match of a draw: a header with players, time and sets, the user's record against the
 * opponent, a way to the point analysis, and the actions for a planned match. Whether the match is
 * finished decides most of it: only then are a result and a locally kept record looked for, and
 * only before that is recording offered. The side the user plays on decides which side stands
 * above, and names, sets and winner have to follow the same turn. The time request is built by a
 * function of its own, because the remembered view of a match uses it too.
 */
import { type Href, useRouter } from "expo-router";
import { canRecordGlta } from "@/draw-matches/glta-fixture";
import type { GltaFixtureContext } from "@/draw-matches/load-glta-fixture";
import { paarungAusGlta, seitenSignatur } from "@/draw-matches/pairing";
import { DuelleZeile, GeplantAktionen } from "@/draw-matches/planned-match";
import { fixtureTimeText } from "@/draw-matches/termin-text";
import { duellNamen } from "@/federation/first-names";
import { gltaEigeneSeite } from "@/federation/glta/draw-matches";
import { type GltaPerson, gltaPeople, isSamePerson } from "@/federation/glta/person";
import { gltaH2h } from "@/federation/glta/players";
import type { GltaDrawSide } from "@/federation/types";
import { type FixtureTimeRequest, unterzeile } from "@/i18n/dates";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { useToday } from "@/i18n/use-today";
import { useLoad } from "@/loading/use-load";
import { gltaSpielerZiel } from "@/matches/card/glta-card";
import { ladeAkteZurGltaPartie } from "@/matches/file/resolve";
import { useAkteZurPartie } from "@/matches/file/use-akte-zur-partie";
import { matchLine } from "@/matches/history/glta-match-line";
import { ContextRecordingAction } from "@/recording/recording-rows";
import { useAuth } from "@/session/use-auth";
import type { GltaFixtureRef } from "@/store/types";
import { PartieKopf } from "@/ui/match-header/match-header";
import type { MatchHeaderPlayer } from "@/ui/match-header/types";
import { ActionRow } from "@/ui/view-kit/action-row";
import {
  type GltaPlacement,
  gltaBeendetSicht,
  gltaEinordnung,
  kartenZustandGlta,
  zustandGlta,
} from "./match-state";

export interface GltaMatchProps extends GltaFixtureContext {
  /**
   * Serves as the reference for finding the local record and for recording, and its tournament
   * guid goes into the link of each player.
   */
  fixture: GltaFixtureRef;
  /** The user as a player of the tour. */
  me: GltaPerson | null;
  onTurnier?: () => void;
}

/** What is known of a match's time. */
export const gltaTerminOf = (
  match: GltaFixtureContext["match"],
  tournament: GltaFixtureContext["tournament"],
): FixtureTimeRequest => ({
  welt: "glta",
  ansetzung: match.played_on,
  gltaZeit: match.start_time,
  turnierVon: tournament.date_from,
  turnierBis: tournament.date_to,
});

/** A GLTA draw match with everything that is known of it and can be done with it. */
export function GltaMatch({ fixture, match, tournament, runde, me, onTurnier }: GltaMatchProps) {
  const t = useT();
  const router = useRouter();
  const today = useToday();
  const isFinished = zustandGlta(match) === "beendet";
  const own = gltaEigeneSeite(match, me);
  // Stays false when the user does not play in this match, since `undefined === false` does not
  // hold; the draw's own order is kept then.
  const isTurned = own?.oben === false;
  // After a turn the upper side is the draw's bottom one, which can be null in the row. That is
  // why `players` accepts null.
  const [upper, lower] = isTurned ? [match.side_bottom, match.side_top] : [match.side_top, match.side_bottom];
  // Has to receive the same turn as the names above, or the sets would stand beside the wrong
  // players.
  const result = isFinished ? gltaBeendetSicht(match, isTurned) : null;
  const placement = gltaEinordnung(match, runde);
  // One pairing serves both the key of the record lookup and the recording action, so both speak
  // of the same players.
  const drawn = paarungAusGlta(match);

  const account = useAuth().session?.user.id ?? null;
  // Null while the match is planned or nobody is signed in. The account is part of the key, so a
  // change of user on the same device does not reuse the record found for another.
  const key = isFinished && account ? `${account}|${seitenSignatur(drawn)}` : null;
  const { lokal } = useAkteZurPartie(key, () => ladeAkteZurGltaPartie(fixture, match, account)).akte;
  const punkte = lokal?.punkte ?? 0;
  // Needs a local record with at least one point; a record with a result alone gives no link. The
  // header and the row below share this value, so both lead to the same analysis.
  const analyse: Href | null =
    lokal && punkte > 0 ? { pathname: "/match/[id]", params: { id: lokal.id, reiter: "analyse" } } : null;

  // The user is marked by side and by person: in doubles the partner stands on the own side too,
  // but must not be marked. Division and seed belong to the side and are repeated for each of its
  // players.
  const players = (side: GltaDrawSide | null, isOwn: boolean): MatchHeaderPlayer[] =>
    gltaPeople(side).map((person) => ({
      name: person.name,
      du: isOwn && isSamePerson(person, me),
      division: unterzeile(
        placement.division && t("va.geplant.division", { d: placement.division }),
        side?.seed ? `[${side.seed}]` : null,
      ),
      ziel: gltaSpielerZiel(person, fixture.tournamentGuid),
    }));
  // Whenever the own side is known it is the upper one, thanks to the turn, so the lower side
  // never holds the user.
  const oben = players(upper, own !== null);
  const unten = players(lower, false);

  // The duels appear for singles only, with one person on each side. That check also backs the `!`
  // on the first opponent, who would be undefined for an empty side.
  return (
    <>
      <PartieKopf
        welt="glta"
        zustand={kartenZustandGlta(match)}
        oben={{ spieler: oben, saetze: result?.saetze.oben }}
        unten={{ spieler: unten, saetze: result?.saetze.unten }}
        sieger={result?.sieger}
        kopf={fixtureTimeText(gltaTerminOf(match, tournament), t)}
        ort={match.court}
        quelle={unterzeile(
          t(isFinished ? "va.geplant.quelle.gltaErgebnis" : "va.geplant.quelle.glta"),
          tournament.title,
          rundenText(placement, t),
        )}
        aufzeichnungZiel={analyse}
      >
        {me && own && oben.length === 1 && unten.length === 1 ? (
          <Duels me={me} opponent={gltaPeople(own.gegner)[0]!} />
        ) : null}
      </PartieKopf>
      {analyse ? (
        <ActionRow
          icon="chart-box-outline"
          label={t("va.geplant.punktanalyse")}
          caption={t("va.geplant.punktanalyseText", { n: punkte })}
          onPress={() => router.push(analyse)}
        />
      ) : null}
      <GeplantAktionen
        onTurnier={onTurnier}
        aufnahme={
          isFinished ? null : (
            <ContextRecordingAction
              context={{ world: "glta", ref: fixture }}
              aktuell={drawn}
              canStart={canRecordGlta(match, tournament.date_to, today)}
            />
          )
        }
      />
    </>
  );
}

/**
 * Counts from the user's point of view. Of five rows with one undecided and three won, four
 * remain, which gives 3 wins and 1 loss.
 */
async function loadDuels(me: GltaPerson, opponent: GltaPerson) {
  // The filter also drops rows for which `matchLine` gives nothing. Losses are the remainder after
  // the wins, so an undecided match left in here would count as lost.
  const decided = (await gltaH2h(me, opponent))
    .map((row) => matchLine(row, me))
    .filter((line) => line?.decided);
  const wins = decided.filter((line) => line?.won).length;
  return { wins, losses: decided.length - wins };
}

function Duels({ me, opponent }: { me: GltaPerson; opponent: GltaPerson }) {
  const t = useT();
  // The key spells out both persons, so another opponent makes another key.
  const duelle = useLoad(JSON.stringify([me, opponent]), () => loadDuels(me, opponent), "once").data;
  if (!duelle) return null;
  const [ich, gegner] = [me.name, opponent.name];
  return (
    <DuelleZeile
      ich={ich}
      gegner={gegner}
      siegeIch={duelle.wins}
      siegeGegner={duelle.losses}
      hinweis={t("va.geplant.duelleHinweis", duellNamen(ich, gegner))}
    />
  );
}

/**
 * Puts competition, consolation draw and round into one line. The filter keeps a missing part from
 * leaving a stray space: without a discipline, division "B" gives just "B".
 */
function rundenText({ disziplin, division, nebenbewerb, runde }: GltaPlacement, t: Translate): string {
  const bewerb = [disziplin && t(`va.gemeinsam.${disziplin}`), division].filter(Boolean).join(" ");
  return unterzeile(bewerb, nebenbewerb && t(nebenbewerb.key), t(runde.key, runde.params));
}
