/*
 * Shows today's play as one panel per tournament, with a foldable row for each competition. The
 * data comes from loadTournamentDay, already sorted, so the components only cut, count and put
 * into words. Opening a competition lists its finished matches, while the user's own match stays
 * visible when the row is folded.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { rundeBeschriftung } from "@/federation/rounds";
import { viennaClock } from "@/i18n/dates";
import { fmtTime } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";
import { knownFirst } from "@/loading/last-known";
import { useLoad } from "@/loading/use-load";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Touchable } from "@/ui/primitives/touchable";
import { satzLuft } from "@/ui/result-display";
import { ActionRow } from "@/ui/view-kit/action-row";
import { BlockFehler, KartenSkelett } from "@/ui/view-kit/block-parts";
import { VA_RADIUS } from "@/ui/view-kit/constants";
import { SectionRow } from "@/ui/view-kit/section-header";
import { TextLink } from "@/ui/view-kit/text-link";
import { loadTournamentDay } from "./load-tournament-day";
import {
  type DayCompetition,
  type DayMatch,
  eigenePartie,
  ergebnisAusMeinerSicht,
  gegnerVon,
  type TournamentDay,
} from "./tournament-day";

/**
 * Cuts the list from the end. Entered tournaments come first in it, so followed ones are the first
 * to go.
 */
const TOURNAMENTS_MAX = 3;
const MATCHES_MAX = 6;

/** What happens today in the tournaments that the user entered or follows. */
export function TurnierTagWidget() {
  const t = useT();
  // Data is checked before failed, so a day that is already known stays on screen when a reload
  // fails. The skeleton appears only while there is neither data nor a failure.
  const { data, failed, reload } = useLoad("tournamentDay", knownFirst(loadTournamentDay));
  return (
    <View className="gap-3">
      <SectionRow title={t("turnierTag.titel")} className="-mb-3" />
      {data?.tage.length ? (
        data.tage.slice(0, TOURNAMENTS_MAX).map((tag) => <TournamentPart key={tag.tournamentId} {...tag} />)
      ) : data ? (
        <GTxt variant="vaSub">
          {t(data.turniere ? "turnierTag.nichtsHeute" : "turnierTag.keineTurniere")}
        </GTxt>
      ) : failed ? (
        <BlockFehler text={t("va.gemeinsam.fehler")} onErneut={reload} />
      ) : (
        <KartenSkelett />
      )}
    </View>
  );
}

/**
 * Sums over the given competitions, so it serves the whole tournament as well as a single one. Two
 * competitions with 3 and 2 finished matches and 4 open ones give n = 5 for results and n = 4 for
 * open; with nothing open the second part is left out.
 */
function stand(bewerbe: readonly DayCompetition[], t: Translate): string {
  const count = (of: (bewerb: DayCompetition) => unknown[]) =>
    bewerbe.reduce((sum, bewerb) => sum + of(bewerb).length, 0);
  const isOpen = count(({ offene }) => offene);
  const ergebnisse = t("turnierTag.ergebnisse", { n: count(({ fertig }) => fertig) });
  return isOpen ? `${ergebnisse} · ${t("turnierTag.offen", { n: isOpen })}` : ergebnisse;
}

function TournamentPart({ tournamentId, name, bewerbe }: TournamentDay) {
  const t = useT();
  const router = useRouter();
  // Shared by the panel's head row and the "more" link in the competitions, so both lead to the
  // same tournament page.
  const zumTurnier = () => router.push({ pathname: "/oetv/[id]", params: { id: tournamentId } });
  return (
    <GlassPanel tier="mid" radius={VA_RADIUS.panel} className="px-4 py-1">
      <ActionRow label={name} caption={stand(bewerbe, t)} onPress={zumTurnier} />
      {bewerbe.map((bewerb, i) => (
        <CompetitionPart
          key={bewerb.competition}
          bewerb={bewerb}
          tournamentId={tournamentId}
          letzter={i === bewerbe.length - 1}
          onTurnier={zumTurnier}
        />
      ))}
    </GlassPanel>
  );
}

interface CompetitionPartProps {
  bewerb: DayCompetition;
  tournamentId: string;
  /**
   * The last competition gets no line below it, since the panel ends there.
   */
  letzter: boolean;
  onTurnier: () => void;
}

function CompetitionPart({ bewerb, tournamentId, letzter, onTurnier }: CompetitionPartProps) {
  const t = useT();
  // Each competition folds on its own and starts closed.
  const [isOpen, setOpen] = useState(false);
  const { competition, fertig } = bewerb;
  // Eight finished matches give 2 and a link to the tournament for the rest. Six or fewer give
  // zero or a negative number, and no link.
  const weitere = fertig.length - MATCHES_MAX;
  return (
    <View className={letzter ? "" : "border-gline-hair border-b"}>
      <ActionRow
        label={competition}
        caption={stand([bewerb], t)}
        expanded={isOpen}
        divider={false}
        onPress={() => setOpen(!isOpen)}
      />
      <OwnMatch partie={eigenePartie(bewerb)} />
      {isOpen ? (
        <View className="pb-2">
          {fertig.length === 0 ? <GTxt variant="vaSub">{t("turnierTag.nochOffen")}</GTxt> : null}
          {fertig.slice(0, MATCHES_MAX).map((partie) => (
            <ResultLine key={partie.key} partie={partie} tournamentId={tournamentId} />
          ))}
          {weitere > 0 ? <TextLink label={t("turnierTag.mehr", { n: weitere })} onPress={onTurnier} /> : null}
        </View>
      ) : null}
    </View>
  );
}

/** The time, or the round while the time is open. */
function wann({ zeit, nurTag, runde }: DayMatch, t: Translate): string {
  // A day without a time must not be printed as a clock time, so the round stands in for it. If
  // the round has no label either, the text is empty and the caller decides what to show.
  if (!nurTag) return fmtTime(viennaClock(zeit));
  const label = rundeBeschriftung(runde);
  return label ? t(label.key, label.params) : "";
}

function OwnMatch({ partie }: { partie: DayMatch | null }) {
  const t = useT();
  // Comes after useT, because hooks have to run in the same order on every render, with or without
  // a match.
  if (!partie) return null;
  const gegner = gegnerVon(partie);
  // A result is set only on finished matches, so it also decides the wording. The score is turned
  // to the user's side first. An open match without time and round says "today" instead.
  const text = partie.result
    ? t("turnierTag.duErgebnis", { score: satzLuft(ergebnisAusMeinerSicht(partie)) ?? "", gegner })
    : t("turnierTag.duOffen", { zeit: wann(partie, t) || t("turnierTag.heute"), gegner });
  return (
    <GTxt variant="vaRow" className="pb-2.5 font-manrope-medium" style={{ fontVariant: ["tabular-nums"] }}>
      {[t("turnierTag.du"), text].join(" ")}
    </GTxt>
  );
}

function ResultLine({ partie, tournamentId }: { partie: DayMatch; tournamentId: string }) {
  const { t } = useI18n();
  const router = useRouter();
  // winner counts sides from 1 while the map index starts at 0, hence i + 1 for the bold name. The
  // score is left as written from side 1, matching the order of the two names.
  const { key, side1, side2, winner, result } = partie;
  return (
    <Touchable
      className="min-h-11 flex-row items-center gap-3 border-gline-hair border-t py-1.5"
      onPress={() => router.push({ pathname: "/oetv/draw/[key]", params: { key, tid: tournamentId } })}
    >
      <GTxt variant="vaMeta" className="w-12">
        {wann(partie, t)}
      </GTxt>
      <View className="min-w-0 flex-1">
        {[side1, side2].map((names, i) => (
          <GTxt
            key={i}
            variant="vaSub"
            className={`text-gink ${winner === i + 1 ? "font-manrope-bold" : ""}`}
            numberOfLines={1}
          >
            {names}
          </GTxt>
        ))}
      </View>
      <GTxt variant="vaRow" style={{ fontVariant: ["tabular-nums"] }}>
        {satzLuft(result)}
      </GTxt>
    </Touchable>
  );
}
