/*
 * Shows how key figures from the user's recordings develop, with one card for each figure.
 * `useMetaAnalyse` loads the evaluations of the rows in question and turns them into matches with
 * figures. The filter then works on that loaded list, so switching it needs no new load. The count
 * in the heading, the cards and the matches that unfold all follow the same filter.
 */
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { auswertungen } from "@/matches/evaluation/evaluations";
import { fromLocalRow } from "@/matches/history/my-match";
import type { MatchRow } from "@/store/types";
import { GTxt } from "@/ui/glass/glass-text";
import { SegmentsVA } from "@/ui/view-kit/switches";
import { MatchesFold } from "../counted-matches";
import { Abschnitt, AbschnittLeer } from "../drill-down/section";
import type { DrillDownProps } from "../types";
import {
  geltenderMetaFilter,
  META_FILTER,
  type MetaFilter,
  type MetaMatch,
  metaAuswahl,
  metaFilterVerfuegbar,
  metaKandidaten,
  metaMatch,
  metaReihen,
} from "./points";
import { ReihenKarte } from "./series-card";

type MetaState = { art: "laedt" } | { art: "da"; partien: MetaMatch[] };

/**
 * Fetches the evaluations of all rows in one call and then pairs them by id. A row for which
 * `metaMatch` yields nothing is dropped, and the rest keep their order.
 */
async function collect(rows: readonly MatchRow[]): Promise<MetaMatch[]> {
  const evaluations = await auswertungen(rows);
  return rows.flatMap((row) => metaMatch(row, evaluations.get(row.id)) ?? []);
}

function useMetaAnalyse(lokale: readonly MatchRow[], enabled: boolean): MetaState {
  const rows = metaKandidaten(lokale);
  // Holds the ids, so a recording that is added or removed leads to a different key and its own
  // load.
  const key = ["metaAnalyse", ...rows.map(({ id }) => id)];
  const { data, failed } = useLoad(enabled ? key : null, () => collect(rows), "focus");
  // A failure also ends the waiting; without data it then shows as an empty list. Data that is
  // there is shown even if `failed` is set.
  if (!data && !failed) return { art: "laedt" };
  return { art: "da", partien: data ?? [] };
}

/** What the user's recordings say about winners, errors and serve, match by match. */
export function VertiefungMeta({
  lokale,
  lokaleLaden,
  onLage,
}: Pick<DrillDownProps, "lokale" | "lokaleLaden" | "onLage">) {
  const t = useT();
  // Waits for the local matches, since a list still loading would be evaluated too early.
  const state = useMetaAnalyse(lokale, !lokaleLaden);
  const [chosen, setChosen] = useState<MetaFilter | null>(null);
  const matches = state.art === "da" ? state.partien : [];
  const available = metaFilterVerfuegbar(matches);
  // Worked out on each render from the user's choice and what the matches offer, so the choice
  // itself stays untouched. Before any choice it is null.
  const filter = geltenderMetaFilter(chosen, available);
  const label = t(`va.analyse.meta.filter.${filter}`);
  // Serves twice: its size is the count in the heading, and the fold looks up the ids to pick the
  // local rows.
  const selected = new Set(metaAuswahl(matches, filter).map(({ id }) => id));
  return (
    <Abschnitt
      id="meta"
      titel={t("va.analyse.abschnitt.meta")}
      basis={state.art === "da" ? t("va.analyse.basis.meta", { n: selected.size, filter: label }) : undefined}
      onLage={onLage}
    >
      {state.art === "laedt" ? (
        <AbschnittLeer text={t("va.gemeinsam.laedt")} />
      ) : matches.length === 0 ? (
        <View className="gap-1">
          <AbschnittLeer text={t("va.analyse.leer.meta", { filter: label })} />
          <GTxt variant="vaMeta">{t("va.analyse.leer.metaHinweis")}</GTxt>
        </View>
      ) : (
        <>
          {available.beide ? (
            <SegmentsVA
              options={META_FILTER.map((value) => ({ value, label: t(`va.analyse.meta.filter.${value}`) }))}
              value={filter}
              onChange={setChosen}
              accessibilityLabel={t("va.analyse.meta.filterTitel")}
            />
          ) : null}
          {metaReihen(matches, filter).map((reihe) => (
            <ReihenKarte key={`${filter} ${reihe.kennzahl}`} reihe={reihe} />
          ))}
          <GTxt variant="vaMeta">{t("va.analyse.meta.trendHinweis")}</GTxt>
          <MatchesFold
            matches={() => lokale.flatMap((row) => (selected.has(row.id) ? (fromLocalRow(row) ?? []) : []))}
          />
        </>
      )}
    </Abschnitt>
  );
}
