/*
 * Finds players at the federation by surname and shows the hits above the newcomers already taken
 * in. The text in the box and the surname last submitted are separate states: typing changes only
 * the first, and a load starts from the second. Choosing a hit empties both and passes a newcomer
 * up through the props. The parent owns the list of newcomers, so a row moves from one group to
 * the other only when the props change.
 */
import { useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { type OetvPlayerHit, searchOetvPlayers } from "@/federation/oetv/player-service";
import { personName } from "@/federation/person-name";
import { fmtItn } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { useGlas } from "@/ui/theme/theme";
import { ActionRow } from "@/ui/view-kit/action-row";
import { ListCard } from "@/ui/view-kit/list-card";
import { SearchBox } from "@/ui/view-kit/search-box";
import { SectionRow } from "@/ui/view-kit/section-header";
import type { PlayerNr } from "../../league/rows";
import type { Newcomer } from "./entry-store";

const SEARCH_FROM = 2;
const SHOWN_HITS = 8;

const nameOf = (hit: OetvPlayerHit): string => personName(hit) ?? hit.playerId;

async function search(surname: string): Promise<OetvPlayerHit[]> {
  const answer = await searchOetvPlayers(surname);
  // An answer of another kind ends as an empty list, so the view shows it just like a search
  // without hits.
  return answer.art === "treffer" ? answer.hits.slice(0, SHOWN_HITS) : [];
}

export interface NewcomersProps {
  newcomers: readonly Newcomer[];
  onAdd: (newcomer: Newcomer) => void;
  onRemove: (player: PlayerNr) => void;
}

/** Players from outside the club's lists, found at the federation. */
export function Newcomers({ newcomers, onAdd, onRemove }: NewcomersProps) {
  const t = useT();
  const { tinte } = useGlas();
  const [query, setQuery] = useState("");
  /** What was searched for last. */
  const [wanted, setWanted] = useState("");
  // The surname is part of the key, so the hits of one name cannot stand in for those of another.
  const {
    data: hits = [],
    loading,
    reload,
  } = useLoad(wanted ? ["mm.newcomers", wanted] : null, () => search(wanted), "once");
  // Compared with null and not by truth, so that an ITN of 0 would still be formatted.
  const itnText = (itn: number | null) => itn !== null && fmtItn(itn);
  const submit = (text: string) => {
    const surname = text.trim();
    // Measured after trimming: " A " counts as one letter and leaves the earlier search as it was.
    if (surname.length < SEARCH_FROM) return;
    // Setting the same surname again changes no state in React and so no key; asking anew needs
    // the explicit reload.
    if (surname === wanted) void reload();
    setWanted(surname);
  };
  const add = (hit: OetvPlayerHit) => {
    // Both have to go: the text alone would leave the old hits standing, the surname alone the
    // text in the box.
    setQuery("");
    setWanted("");
    onAdd({ player_id: hit.playerId, name: nameOf(hit), itn: hit.itn, herkunft: hit.clubName });
  };
  return (
    <View className="gap-2">
      <SectionRow title={t("mm.meldung.zugang.titel")} />
      <SearchBox
        value={query}
        onChangeText={setQuery}
        placeholder={t("mm.meldung.zugang.suche")}
        onClear={() => setWanted("")}
        // The last letter may not be drawn yet.
        onSubmitEditing={({ nativeEvent }) => submit(nativeEvent.text)}
      />
      {loading ? <GTxt variant="vaSub">{t("common.loading")}</GTxt> : null}
      {hits.length + newcomers.length > 0 ? (
        <ListCard>
          {hits.map((hit) => (
            <ActionRow
              key={`hit ${hit.playerId}`}
              icon="account-plus-outline"
              label={nameOf(hit)}
              caption={dotted(hit.clubName, itnText(hit.itn))}
              trailing="plus"
              onPress={() => add(hit)}
            />
          ))}
          {newcomers.map(({ player_id, name, itn, herkunft }) => (
            <ActionRow
              key={player_id}
              icon="account-check-outline"
              label={name}
              caption={dotted(herkunft, itnText(itn), t("mm.meldung.zugang.neu"))}
              trailing={<Icon name="close" size={18} color={tinte(0.6)} />}
              accessibilityLabel={`${name}. ${t("mm.meldung.zugang.weg")}`}
              onPress={() => onRemove(player_id)}
            />
          ))}
        </ListCard>
      ) : null}
    </View>
  );
}
