/*
 * Lays out what is known of a user's match apart from its recorded points: its rating, its place
 * in the draw and the ways to related pages. `Rating` takes its rows from the day's matches, the
 * match row and the result, while `FromDraw` reads the draw. Both rely on `FactsPanel` to leave
 * out rows without a value, so they pass null freely instead of building the list by conditions.
 * `Links` turns the tournament, its PDFs and the recordings into entries that can be pressed.
 */
import { useRouter } from "expo-router";
import { finishAus } from "@/federation/finals";
import { fmtItn, fmtItnDelta } from "@/federation/rating/itn";
import { alsWertbareZeile, awaitsRating } from "@/federation/rating/pending-itn";
import type { OetvMatchRow } from "@/federation/types";
import { useI18n, useT } from "@/i18n/provider";
import { ZeilenGruppe } from "@/matches/file/frame/row-group";
import type { OetvMatchDetail } from "@/matches/file/oetv-match-detail";
import type { MatchFileResolution } from "@/matches/file/resolve";
import { oetvRoundText } from "@/matches/round-labels";
import { openLink } from "@/platform/links";
import { FinishBadge } from "@/social/card/finish-badge";
import { GTxt } from "@/ui/glass/glass-text";
import { itnDeltaStil } from "@/ui/result-display";
import { useSemantik } from "@/ui/theme/theme";
import { shortTimeText } from "../tournament/scheduled";
import { type FactRowProps, FactsPanel, resultFacts } from "./facts-panel";
import { type ListedMatch, provisionalDay } from "./match-facts";

export interface OverviewTabProps {
  detail: OetvMatchDetail;
  match: ListedMatch;
  stand: MatchFileResolution;
}

/** What the federation and the tournament say about one of the user's matches. */
export function OverviewTab({ detail, match, stand }: OverviewTabProps) {
  const t = useT();
  return (
    <>
      <Rating {...{ detail, match }} />
      <FromDraw draw={detail.draw} />
      <Links {...{ detail, stand }} />
      {detail.tournamentId ? null : <GTxt variant="caption">{t("oetvMatch.noTournament")}</GTxt>}
    </>
  );
}

/**
 * Works out the badge for how far the user got, from the draw's round and field together with the
 * side the user played on.
 */
function finishOf({ match, draw, meineSeite }: OetvMatchDetail) {
  // A lost match passes, since false is an outcome too; an open one or one without a draw gets no
  // badge.
  if (!draw || match.has_won === null) return null;
  const { round_info: roundInfo, field, winner_side: winnerSide } = draw;
  return finishAus({ roundInfo, field, winnerSide, meineSeite, eigenerAusgang: match.has_won });
}

function Rating({ detail, match }: Pick<OverviewTabProps, "detail" | "match">) {
  const t = useT();
  // Empty unless the day is provisional. The row is spread in first, so it leads the panel when
  // there is one.
  const day = useDayFact(detail.tag);
  const finish = finishOf(detail);
  const { match: row } = detail;
  // Tells a match that is still waiting for its rating from one that was left out of it.
  const notCounted = t(awaitsRating(alsWertbareZeile(row)) ? "favPulse.notRated" : "oetvMatch.notCounted");
  // Just an explicit false gives a text. A `counted` that is null says nothing, so no row appears.
  // Being discarded takes precedence over both texts below.
  const counted = row.counted === false ? notCounted : null;
  return (
    <FactsPanel
      titel={t("oetvMatch.rating")}
      marke={finish && <FinishBadge finish={finish} />}
      zeilen={[
        ...day,
        {
          label: t("oetvMatch.counted"),
          wert: row.discarded ? t("oetvMatch.discarded") : counted,
        },
        ...resultFacts(match, t),
      ]}
    />
  );
}

/**
 * Gives a list of one row or none, so that the caller can spread it without a condition. It must
 * be called on every render because it uses hooks, which is also why they run before the early
 * return.
 */
function useDayFact(rows: readonly OetvMatchRow[]): FactRowProps[] {
  const t = useT();
  const semantik = useSemantik();
  // Three matches that all began at 5 with changes of -0.05, -0.1 and 0 give an end of 4.85, a
  // change of -0.15 and a count of 2.
  const day = provisionalDay(rows);
  if (!day) return [];
  const wert = fmtItn(day.ende);
  return [
    {
      label: t("oetvMatch.dayChain"),
      wert,
      zusatz: { text: fmtItnDelta(day.delta), stil: itnDeltaStil(day.delta, semantik) },
      hinweis: t("oetvMatch.dayChainHint", { n: day.partien, v: wert }),
    },
  ];
}

function FromDraw({ draw }: Pick<OetvMatchDetail, "draw">) {
  const { t, lang } = useI18n();
  // `FactsPanel` would hide an empty list by itself, but the rows below read fields of the draw
  // and need it to exist.
  if (!draw) return null;
  return (
    <FactsPanel
      titel={t("oetvMatch.fromDraw")}
      zeilen={[
        { label: t("oetvMatch.competition"), wert: draw.competition },
        { label: t("oetvMatch.round"), wert: oetvRoundText(draw.round_info, t) },
        { label: t("oetvMatch.scheduled"), wert: shortTimeText(draw.scheduled, lang) },
        { label: t("oetvMatch.court"), wert: draw.court_name },
        { label: t("oetvMatch.venue"), wert: draw.location_name },
      ]}
    />
  );
}

/**
 * An entry whose target is missing becomes false in the list, while a match without PDFs simply
 * adds none. The user's own recording and somebody else's are tested independently, so both can
 * appear.
 */
function Links({ detail, stand: { lokal, fremde } }: Pick<OverviewTabProps, "detail" | "stand">) {
  const t = useT();
  const router = useRouter();
  const { tournamentId, tournamentName, pdfs } = detail;
  // Undefined without a foreign recording and possibly empty with one; the label then speaks of
  // another person without a name.
  const recorder = fremde?.recorder_name;
  return (
    <ZeilenGruppe
      eintraege={[
        !!tournamentId && {
          key: "turnier",
          icon: "trophy-outline",
          label: t("va.matchakte.ueberblick.zumTurnier"),
          caption: tournamentName,
          // The id is narrowed by the check above, so the route always gets one.
          onPress: () => router.push({ pathname: "/oetv/[id]", params: { id: tournamentId } }),
        },
        ...pdfs.map(({ competition_id, name, draw_pdf_url: url }) => ({
          key: `pdf-${competition_id}`,
          icon: "file-pdf-box" as const,
          label: t("va.matchakte.ueberblick.pdf"),
          caption: name,
          onPress: () => void openLink(url ?? ""),
        })),
        !!lokal && {
          key: "eigene",
          icon: "chart-box-outline",
          label: t("va.matchakte.ueberblick.eigeneAufzeichnung"),
          caption: t("va.matchakte.ueberblick.eigeneAufzeichnungText"),
          // Names the tab to open, so the recording's page starts on its overview.
          onPress: () =>
            router.push({ pathname: "/match/[id]", params: { id: lokal.zeile.id, reiter: "ueberblick" } }),
        },
        !!fremde && {
          key: "fremde",
          icon: "chart-box-outline",
          label: recorder
            ? t("va.matchakte.ueberblick.aufzeichnungVon", { name: recorder })
            : t("va.matchakte.ueberblick.aufzeichnungAnderer"),
          caption: t("va.matchakte.ueberblick.aufzeichnungText"),
          // Goes by the recording's own id and to a different route than the user's own recording.
          onPress: () => router.push({ pathname: "/oetv/recording/[id]", params: { id: fremde.id } }),
        },
      ]}
    />
  );
}
