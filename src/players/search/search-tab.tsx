/*
 * The search tab of the players screen: a search field with filters, the hits, and below them a
 * link to compare two players and those viewed last. The text belongs to the parent, the hits come
 * from `useSpielerSuche`, and the filter works on loaded hits without asking the federation again.
 * Hits, filter and text together decide what is listed, while `Outcome` explains any state in
 * which the list alone would say too little. Comparing and the recent players do not depend on
 * access to the tour.
 */
import { useRouter } from "expo-router";
import { type ReactNode, useEffect } from "react";
import { View } from "react-native";
import { gltaDivisionInfo } from "@/federation/glta/points";
import { fmtItn } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { useBackOnline } from "@/loading/use-back-online";
import { useGltaAccess } from "@/loading/use-glta-access";
import { useAppWorld } from "@/session/app-world";
import type { AppWorld } from "@/session/types";
import { useWeltZustand } from "@/session/world/use-world-state";
import { gesichtSchluessel } from "@/social/favorites/faces";
import { useSpielerGesichter } from "@/social/favorites/use-faces";
import { GTxt } from "@/ui/glass/glass-text";
import { Button } from "@/ui/kit/button";
import { EmptyState } from "@/ui/kit/states";
import { GltaGateSperre } from "@/ui/loading/glta-gate";
import { LoadError } from "@/ui/loading/load-error";
import { ActionRow } from "@/ui/view-kit/action-row";
import { FilterChip, FilterSelect } from "@/ui/view-kit/filter";
import { LongList } from "@/ui/view-kit/long-list";
import { PlayerRow } from "@/ui/view-kit/player-row";
import { SpielerSkelett } from "@/ui/view-kit/players-skeleton";
import { SearchBox } from "@/ui/view-kit/search-box";
import { SectionRow } from "@/ui/view-kit/section-header";
import { TextLink } from "@/ui/view-kit/text-link";
import { spielerZiel } from "../open-player";
import type { RecentlyViewedPlayer } from "../recent/recently-viewed";
import { useZuletztAngesehen } from "../recent/use-recently-viewed";
import { PORTAL_DECKEL } from "./find-players";
import {
  bereinigeFilter,
  FILTER_FELDER,
  type FilterField,
  filterAktiv,
  filtere,
  filterOptionen,
  itnBereichLabel,
  type PlayerSearchFilter,
} from "./hit-filter";
import { type PlayerSearchHit, untertitel } from "./player-hit";
import { type PlayerSearchState, useSpielerSuche } from "./use-player-search";

/**
 * Shared empty values, so that renders without hits pass on the same array and not a new one each
 * time.
 */
const NO_HITS: PlayerSearchHit[] = [];
/**
 * Both the starting filter and what the reset link sets.
 */
const NO_FILTER: PlayerSearchFilter = {};

export interface SearchTabProps {
  welt: AppWorld;
  /**
   * Held by the parent, so this tab has no copy that could differ.
   */
  text: string;
  setText: (text: string) => void;
}

/** Finds the players of a world by name, and leads back to those looked at last. */
export function SuchenReiter({ welt, text, setText }: SearchTabProps) {
  const t = useT();
  const router = useRouter();
  const access = useGltaAccess();
  // Just the tour asks for granted access. The result also goes into the search hook, and it swaps
  // the search field for the gate.
  const erlaubt = welt === "itn" || access.status === "granted";
  // What remains in `state` is passed whole to `Outcome`, which is why its props extend the search
  // state.
  const { sofort, erneut, ...state } = useSpielerSuche(welt, text, erlaubt);
  const [filter, setFilter] = useWeltZustand("spieler.suche.filter", NO_FILTER);
  const recent = useZuletztAngesehen(welt);

  // Concerns a failed search alone. A missing account or an empty ranking is not cured by being
  // online again.
  useBackOnline(state.hinweis === "stoerung", erneut);

  const hits = state.treffer ?? NO_HITS;
  // Filtered anew at each render, so a changed choice shows at once and the hits themselves stay
  // untouched.
  const shown = filtere(hits, filter);
  // Asks for the faces of all hits, not just those passing the filter, together with the recent
  // players. One map then serves both lists, and changing the filter does not change who is asked
  // for.
  const faces = useSpielerGesichter([...hits, ...(recent ?? [])]);

  // Runs when new hits arrive, not when a filter is chosen, since choices come from the current
  // hits anyway. If "WTV" is chosen and the new hits are all from "STTV", the choice is dropped;
  // otherwise it would hide everyone without being on offer. While there are no hits yet the
  // filter is left alone, but an empty answer clears it.
  useEffect(() => {
    if (state.treffer) setFilter(bereinigeFilter(filter, state.treffer));
  }, [state.treffer]);

  // Becomes the header of the list, so it scrolls away with the hits. The reset link is handed
  // over as a child and appears just when the filter hides every hit.
  const search = (
    <View className="gap-3">
      <SearchBox
        value={text}
        onChangeText={setText}
        placeholder={t("va.spieler.suche.platzhalter")}
        accessibilityLabel={t("va.spieler.suche.label")}
        onSubmitEditing={sofort}
      />
      <Filters welt={welt} hits={hits} filter={filter} setFilter={setFilter} />
      <Outcome {...state} text={text} filter={filter} shown={shown.length} onRetry={erneut}>
        <TextLink label={t("va.spieler.filter.zuruecksetzen")} onPress={() => setFilter(NO_FILTER)} />
      </Outcome>
    </View>
  );
  // Blank text empties the list at once, even if the hook still holds hits. A hit has either a
  // rating or a division, as each world leaves the other's field null, so the two spreads for the
  // figure do not overwrite each other. The notes need hits to refer to, while the comparison and
  // the recent players stay without a search.
  return (
    <LongList
      contentContainerClassName="px-4 pt-3 pb-8"
      data={erlaubt && text.trim() ? shown : NO_HITS}
      keyOf={({ key }) => key}
      ListHeaderComponent={erlaubt ? search : <GltaGateSperre {...access} />}
      ListFooterComponent={
        <View className="gap-3 pt-3">
          {erlaubt && text.trim() && hits.length > 0 ? (
            <Notes welt={welt} capped={hits.length >= PORTAL_DECKEL} filtered={filterAktiv(filter)} />
          ) : null}
          <Compare welt={welt} />
          {recent && recent.length > 0 ? <Recent players={recent} faces={faces} /> : null}
        </View>
      }
    >
      {(hit) => (
        <PlayerRow
          name={hit.name}
          subtitle={untertitel(hit)}
          uri={faces.get(gesichtSchluessel(hit.welt, hit.key))}
          {...(hit.itn !== null && { value: fmtItn(hit.itn), unit: t("va.spieler.einheitItn") })}
          {...(hit.division && {
            value: gltaDivisionInfo(hit.division).label,
            unit: t("va.spieler.einheitDivision"),
          })}
          onPress={() => router.push(spielerZiel(hit))}
        />
      )}
    </LongList>
  );
}

/**
 * The first text labels the chip while nothing is chosen, the second heads the list of choices.
 * `as const` keeps the exact keys, which a plain string type would lose.
 */
const FIELD_TEXTS = {
  verband: ["va.spieler.filter.landesverband", "va.spieler.filter.titelLandesverband"],
  itnBereich: ["va.spieler.filter.itnBereich", "va.spieler.filter.titelItnBereich"],
  verein: ["va.spieler.filter.verein", "va.spieler.filter.titelVerein"],
} as const;

interface FiltersProps {
  welt: AppWorld;
  /**
   * The unfiltered hits, from which the choices are drawn.
   */
  hits: readonly PlayerSearchHit[];
  filter: PlayerSearchFilter;
  /**
   * Takes the whole new filter, not a single field, so the other choices must be copied along.
   */
  setFilter: (filter: PlayerSearchFilter) => void;
}

function Filters({ welt, hits, filter, setFilter }: FiltersProps) {
  const t = useT();
  // The tour has no filter fields, so nothing is drawn there, not even an empty row.
  const fields = FILTER_FELDER[welt];
  if (fields.length === 0) return null;
  // Just the range is written differently from its stored value; clubs and associations are shown
  // as they are.
  const labelOf = (field: FilterField, value: string) =>
    field === "itnBereich" ? itnBereichLabel(value) : value;
  return (
    <View className="flex-row flex-wrap gap-2">
      {fields.map((field) => {
        const [name, title] = FIELD_TEXTS[field];
        // An empty string stands for "all" in the select, and null does so in the filter. `next ||
        // null` below turns it back.
        const value = filter[field] ?? "";
        const label = value ? labelOf(field, value) : t(name);
        // Drawn from all hits and not from the filtered ones, so after choosing one club the
        // others can still be picked.
        const options = filterOptionen(hits, field);
        // A field that no hit has a value for keeps its place as a disabled chip, so the row does
        // not jump between searches.
        if (options.length === 0) return <FilterChip key={field} label={label} disabled onPress={() => {}} />;
        return (
          <FilterSelect
            key={field}
            label={label}
            title={t(title)}
            active={value !== ""}
            value={value}
            options={[
              { value: "", label: t("va.spieler.filter.alle") },
              ...options.map((option) => ({ value: option, label: labelOf(field, option) })),
            ]}
            onChange={(next) => setFilter({ ...filter, [field]: next || null })}
          />
        );
      })}
    </View>
  );
}

/**
 * Adds to the search state what is needed to tell an empty search from a filter that hides
 * everything.
 */
interface OutcomeProps extends PlayerSearchState {
  /**
   * Needed beside the hits, because a cleared field must bring back the opening text even while
   * old hits remain.
   */
  text: string;
  filter: PlayerSearchFilter;
  /** How many hits pass the filter. */
  shown: number;
  /**
   * Offered after a failed search.
   */
  onRetry: () => void;
  /** The way out when none does. */
  children: ReactNode;
}

/** What stands between the search field and the hits. */
function Outcome({ treffer, sucht, hinweis, text, filter, shown, onRetry, children }: OutcomeProps) {
  const t = useT();
  const router = useRouter();
  // Nothing typed, or neither hits nor a running search: the tab then says what can be searched
  // for.
  if (!text.trim() || (!treffer && !sucht)) {
    return <GTxt variant="vaSub">{t("va.spieler.leer.suche")}</GTxt>;
  }
  // A search is running and there is no answer yet. Once there are hits, a further search does not
  // bring the skeleton back, as `treffer` is then set.
  if (!treffer) {
    return (
      <View>
        <SectionRow title={t("va.spieler.suchergebnisse")} />
        <SpielerSkelett />
      </View>
    );
  }
  // The three hints come before the check for an empty answer, as they explain why it is empty.
  // Here the way out is an account, so the button leads to the welcome page and not to another
  // try.
  if (hinweis === "keinKonto") {
    return (
      <EmptyState
        inline
        icon="account-plus-outline"
        title={t("va.spieler.fehler.kontoTitel")}
        body={t("va.spieler.fehler.kontoText")}
        action={
          <Button
            variant="dark"
            label={t("va.spieler.fehler.kontoKnopf")}
            onPress={() => router.push("/(auth)/welcome")}
          />
        }
      />
    );
  }
  if (hinweis === "stoerung") {
    return (
      <LoadError
        inline
        title={t("va.spieler.fehler.suche")}
        body={t("va.spieler.fehler.sucheText")}
        onRetry={onRetry}
      />
    );
  }
  if (hinweis === "ranglisteLeer") {
    return <EmptyState inline icon="podium" title={t("va.spieler.leer.rangliste")} />;
  }
  // The search itself found nobody. Hits that the filter hides are dealt with further down, where
  // resetting it helps.
  if (treffer.length === 0) {
    return <EmptyState inline icon="account-search-outline" title={t("va.spieler.leer.keineTreffer")} />;
  }
  const count = treffer.length;
  // With a filter the heading gives both numbers, say 12 shown of 40, so the shorter list is not
  // taken for the full answer. If none is left, the reset link follows.
  return (
    <View>
      <SectionRow
        title={t("va.spieler.suchergebnisse")}
        count={
          filterAktiv(filter)
            ? t("va.spieler.trefferGefiltert", { sichtbar: shown, count })
            : t("va.spieler.treffer", { count })
        }
      />
      {shown === 0 ? (
        <>
          <GTxt variant="vaSub">{t("va.spieler.filter.keinTreffer")}</GTxt>
          {children}
        </>
      ) : null}
    </View>
  );
}

/**
 * Small print below the hits. The cap of 100 is mentioned for the ÖTV alone. The filter note
 * matters because filtering covers the loaded hits and does not search the federation for more.
 */
function Notes({ welt, capped, filtered }: { welt: AppWorld; capped: boolean; filtered: boolean }) {
  const t = useT();
  return (
    <View className="gap-1">
      {welt === "itn" && capped ? (
        <GTxt variant="vaMeta">{t("va.spieler.gedeckelt", { count: PORTAL_DECKEL })}</GTxt>
      ) : null}
      {filtered ? <GTxt variant="vaMeta">{t("va.spieler.filter.nurGeladene")}</GTxt> : null}
      <GTxt variant="vaMeta">{t(welt === "glta" ? "va.spieler.quelleGlta" : "va.spieler.quelleOetv")}</GTxt>
    </View>
  );
}

/** Two players are compared by what the ÖTV knows of them. */
function Compare({ welt }: { welt: AppWorld }) {
  const t = useT();
  const router = useRouter();
  const { available } = useAppWorld();
  // In the tour's world the comparison needs access to the ÖTV's world as well, since that is
  // where its data comes from.
  if (welt === "glta" && !available.itn) return null;
  return (
    <View>
      <SectionRow title={t("va.spieler.direktVergleichen")} />
      <ActionRow
        icon="swap-horizontal"
        label={t("va.spieler.zweiVergleichen")}
        caption={t("va.spieler.zweiVergleichenText")}
        onPress={() => router.push({ pathname: "/h2h/vergleich", params: { welt } })}
      />
    </View>
  );
}

interface RecentProps {
  players: readonly RecentlyViewedPlayer[];
  /**
   * Looked up by world and key together, through the same function as for the hits. A player
   * without an entry simply gets no picture address.
   */
  faces: ReadonlyMap<string, string>;
}

function Recent({ players, faces }: RecentProps) {
  const t = useT();
  const router = useRouter();
  // The first row has no line above it: index 0 is falsy, so the border starts with the second
  // player. The order is that of the given list.
  return (
    <View>
      <SectionRow title={t("va.spieler.zuletztAngesehen")} />
      {players.map((player, i) => (
        <View key={player.key} className={i ? "border-gline-hair border-t" : ""}>
          <PlayerRow
            flush
            name={player.name}
            subtitle={player.untertitel}
            uri={faces.get(gesichtSchluessel(player.welt, player.key))}
            onPress={() => router.push(spielerZiel(player))}
          />
        </View>
      ))}
    </View>
  );
}
