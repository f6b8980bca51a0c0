/*
 * Shows the competitions of a tournament page, followed by the draws and entry lists that could
 * not be assigned to one of them. For each competition the matching helpers pick its entry list,
 * its draw and the user's next match, and CompetitionRow displays them. The helpers always get the
 * full list of competitions, because a name only counts when it is unique among them. What they
 * leave over goes to DrawBlock and WhoEntered, so that it still appears on the page.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import type { OetvTournamentRow } from "@/federation/types";
import { useT } from "@/i18n/provider";
import { useNow } from "@/i18n/use-today";
import { useFavorites } from "@/social/favorites/use-favorites";
import { eigeneZuerst } from "@/tournaments/page/status";
import { GTxt } from "@/ui/glass/glass-text";
import { LoadingState } from "@/ui/kit/states";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { dossierZiel } from "@/ui/view-kit/navigation";
import { Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import { bewerbPasst } from "../calendar/eligibility";
import { meldeWeg } from "../calendar/registration";
import {
  auslosungsName,
  blockFuerBewerb,
  type MyCompetitionEntry,
  unzugeordneteAuslosungen,
  unzugeordneteBloecke,
} from "./competition-matching";
import { CompetitionRow } from "./competition-row";
import { auslosungsStandJeBewerb, meinNaechstesMatch } from "./draw-publication";
import type { TournamentDrawData } from "./draws/draw-data";
import { AuslosungBewerb, DrawBlock } from "./draws/draws";
import { FieldBlock, type FieldContext } from "./field-block";
import type { TournamentPage } from "./use-tournament";

export interface CompetitionsProps {
  tour: OetvTournamentRow;
  page: TournamentPage;
  meldungen: readonly MyCompetitionEntry[];
  /** The competition that a link opens. */
  comp: string | null;
  draws: TournamentDrawData;
}

/**
 * Gathers what each FieldBlock needs besides its entries, once for the whole page, so that the
 * blocks in the rows and the unassigned ones below behave alike.
 */
function useFieldContext({ meinePlayerId, ich, known }: TournamentPage): FieldContext {
  const router = useRouter();
  const { favorites } = useFavorites();
  // Favourites of other kinds are dropped by the empty array in flatMap, so the set holds only
  // keys of type oetv.
  return {
    myPlayerId: meinePlayerId,
    myItn: ich.itn,
    known,
    gemerkt: new Set(favorites.flatMap(({ ref_type, ref_key }) => (ref_type === "oetv" ? ref_key : []))),
    onPlayer: (playerId) => router.push(dossierZiel(playerId)),
  };
}

/** The one competition that is open. A link that names another one opens that. */
function useOpen(comp: string | null) {
  // The link is stored next to the open id to tell which link the choice was made under.
  const [state, setState] = useState({ comp, open: comp });
  // Worked out while rendering, without an effect: if comp changes from "4" to "2", the stored
  // state no longer fits and "2" is open at once. A choice made by hand holds as long as comp
  // stays the same.
  const open = state.comp === comp ? state.open : comp;
  // Stores a single id, so opening one row closes the other, and toggling the open one closes it
  // with null.
  const toggle = (id: string) => setState({ comp, open: open === id ? null : id });
  return { open, toggle };
}

/** The competitions of a tournament with their entries, the user's own first. */
export function Competitions({ tour, page, meldungen, comp, draws }: CompetitionsProps) {
  const t = useT();
  const now = useNow();
  const { open, toggle } = useOpen(comp);
  const context = useFieldContext(page);
  const { bewerbe, blocks, ich } = page;
  // Before the draw has been looked for, its list must not count as empty, or undrawn competitions
  // would be announced too early. Null makes them unknown instead, unless there is a PDF.
  const stand = auslosungsStandJeBewerb(bewerbe, draws.geladen ? draws.draw : null);
  // Entries are looked up by competition id alone; one that carries no id marks no row as the
  // user's.
  const entryFor = (id: string) => meldungen.find(({ competitionId }) => competitionId === id) ?? null;
  // Counts the competitions with a draw PDF for the note under the list, which is left out at 0.
  const printed = bewerbe.filter(({ draw_pdf_url }) => draw_pdf_url).length;
  return (
    <>
      {bewerbe.length > 0 ? (
        <View className="gap-2">
          <SectionRow title={t("oetv.competitions", { n: bewerbe.length })} />
          <ListCard>
            {eigeneZuerst(bewerbe, (one) => entryFor(one.competition_id) !== null).map((bewerb) => {
              const id = bewerb.competition_id;
              const block = blockFuerBewerb(bewerb, blocks, bewerbe);
              const meldung = entryFor(id);
              // The name as the draw data spells it. It has to be this one, not bewerb.name, since
              // the draw maps are keyed by the spelling of the match rows.
              const drawName = auslosungsName(bewerb, bewerbe, draws.namen);
              // An open row without an entry list distinguishes three cases: still loading,
              // failed, and really without entries. After a failure it must not claim that nobody
              // has entered, so it shows nothing there.
              return (
                <CompetitionRow
                  key={id}
                  tournamentId={tour.tournament_id}
                  bewerb={bewerb}
                  block={block}
                  stand={stand.get(id) ?? "unbekannt"}
                  meldung={meldung}
                  naechstes={meinNaechstesMatch(draws.naechste, bewerb, bewerbe)}
                  meinePlayerId={page.meinePlayerId}
                  passt={bewerbPasst(bewerb, tour, ich, now)}
                  open={open === id}
                  onToggle={() => toggle(id)}
                >
                  {block ? (
                    <FieldBlock block={block} {...context} />
                  ) : page.entriesLoading ? (
                    <LoadingState inline label={t("common.loading")} />
                  ) : page.entriesFailed ? null : (
                    <GTxt variant="vaSub">{t("oetv.noEntriesComp")}</GTxt>
                  )}
                  {drawName ? (
                    <AuslosungBewerb tournamentId={tour.tournament_id} comp={drawName} daten={draws} />
                  ) : null}
                </CompetitionRow>
              );
            })}
          </ListCard>
          {printed > 0 ? <InfoNote text={t("oetv.drawHint", { n: printed, m: bewerbe.length })} /> : null}
        </View>
      ) : null}
      <DrawBlock
        tournamentId={tour.tournament_id}
        daten={draws}
        namen={unzugeordneteAuslosungen(bewerbe, draws.namen)}
      />
      <WhoEntered tour={tour} page={page} context={context} />
    </>
  );
}

/** The entries that belong to no competition, or that there are none yet. */
function WhoEntered({
  tour,
  page,
  context,
}: Pick<CompetitionsProps, "tour" | "page"> & { context: FieldContext }) {
  const t = useT();
  const now = useNow();
  const { blocks, bewerbe, entriesLoading, entriesFailed } = page;
  const left = unzugeordneteBloecke(blocks, bewerbe);
  // With lists that all found their competition there is nothing left to show. Without any list
  // the section stays, for the loading state or the note that there are no entries.
  if (blocks.length > 0 && left.length === 0) return null;
  // Counts entries, not players: a pair is one entry. Only the unassigned lists are added up, and
  // a sum of 0 shows no number.
  const count = left.reduce((sum, { entries }) => sum + entries.length, 0);
  // That the list may still grow is only said when an end of registration is known and
  // registration is not closed at the moment.
  const isOpen = tour.registration_end !== null && meldeWeg(tour, now).art !== "zu";
  // Holds false in second place when registration is over; the filter removes it before the
  // sentences are joined.
  const noEntries = [t("oetv.noEntries"), isOpen && t("oetv.entriesGrow")];
  return (
    <View className="gap-2">
      <SectionRow title={t("oetv.whoEntered")} count={count || null} />
      {entriesLoading ? <LoadingState inline label={t("common.loading")} /> : null}
      {!entriesLoading && !entriesFailed && blocks.length === 0 ? (
        <GTxt variant="vaSub">{noEntries.filter(Boolean).join(" ")}</GTxt>
      ) : null}
      {left.map((block) => (
        <Panel key={`${block.competitionId}:${block.competition}`}>
          <FieldBlock block={block} {...context} />
        </Panel>
      ))}
    </View>
  );
}
