/*
 * Asks for a last and first name, starts the search and lists the players found, so that the user
 * can pick themselves. The search state comes from the parent, which lets it outlive this view.
 * Below the fields, the outcome decides between nothing, an account notice, an error with retry,
 * an empty notice and the list of hits. A press on a hit hands the whole player to `onChoose`.
 */
import { Keyboard, type TextInputProps, View } from "react-native";
import { dotted } from "@/common/dotted";
import type { OetvPlayerHit } from "@/federation/oetv/player-service";
import { fmtItn } from "@/federation/rating/itn";
import { zusammen } from "@/i18n/formats";
import { useT } from "@/i18n/provider";
import { TABULAR, vorlese } from "@/ui/display";
import { GlassCTA } from "@/ui/glass/glass-cta";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { Input } from "@/ui/kit/input";
import { EmptyState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { useGlas } from "@/ui/theme/theme";
import { ActionRow } from "@/ui/view-kit/action-row";
import { ListCard } from "@/ui/view-kit/list-card";
import { NeedsAccount } from "./needs-account";
import type { PlayerSearch as Search } from "./use-player-search";

/**
 * Hits beyond this number are left out of the list; a more exact name brings them up.
 */
const HITS_MAX = 40;

/**
 * Shared by both name fields. Corrections are off because they would change surnames into ordinary
 * words, and the return key says "search" because submitting starts one.
 */
const NAME_FIELD: TextInputProps = { autoCapitalize: "words", autoCorrect: false, returnKeyType: "search" };

export interface PlayerSearchProps {
  search: Search;
  onChoose: (player: OetvPlayerHit) => void;
}

/** Where the user looks for themselves in the federation. */
export function PlayerSearch({ search, onChoose }: PlayerSearchProps) {
  const t = useT();
  const { names, setNames, busy, isReady } = search;
  // Both fields and the button start the search through here. The keyboard goes first, as it would
  // otherwise cover the result below the fields.
  const start = () => {
    Keyboard.dismiss();
    search.search();
  };
  return (
    <>
      <GTxt variant="body">{t("oetvLink.searchHint")}</GTxt>
      <View className="gap-2.5">
        <Input
          {...NAME_FIELD}
          value={names.lastname}
          onChangeText={(lastname) => setNames({ lastname })}
          placeholder={t("psearch.phOetv")}
          accessibilityLabel={t("psearch.phOetv")}
          autoComplete="family-name"
          onSubmitEditing={start}
        />
        <Input
          {...NAME_FIELD}
          value={names.firstname}
          onChangeText={(firstname) => setNames({ firstname })}
          placeholder={t("psearch.phFirst")}
          accessibilityLabel={t("psearch.phFirst")}
          autoComplete="given-name"
          onSubmitEditing={start}
        />
        <GlassCTA
          quiet
          label={t(busy ? "psearch.busy" : "psearch.go")}
          disabled={busy || !isReady}
          onPress={start}
        />
      </View>
      <Result search={search} onChoose={onChoose} />
    </>
  );
}

function Result({ search: { result, search }, onChoose }: PlayerSearchProps) {
  const t = useT();
  // Before the first search there is nothing to say, not even that nobody was found.
  if (!result) return null;
  // Kept apart from the other failures, because trying again does not help without an account.
  if (result.art === "keinKonto") return <NeedsAccount inline />;
  // Whatever else is not a hit list counts as a failure and offers a retry. This also narrows the
  // type, so that `hits` can be read below.
  if (result.art !== "treffer") {
    return (
      <LoadError inline title={t("psearch.downTitle")} body={t("oetvLink.searchDown")} onRetry={search} />
    );
  }
  // An empty list is a search that worked, so it gets a neutral notice and no retry.
  if (result.hits.length === 0) {
    return <EmptyState inline tone="neutral" icon="account-search-outline" title={t("psearch.none")} />;
  }
  return (
    <ListCard>
      {result.hits.slice(0, HITS_MAX).map((player) => (
        <Hit key={player.playerId} player={player} onPress={() => onChoose(player)} />
      ))}
    </ListCard>
  );
}

/**
 * The rating stands apart at the right edge, so the spoken label puts name, caption and rating
 * together into one text.
 */
function Hit({ player, onPress }: { player: OetvPlayerHit; onPress: () => void }) {
  const t = useT();
  const { tinte } = useGlas();
  const { clubName, federation, birthYear, itn } = player;
  const name = fullName(player);
  // A missing birth year is passed on as it is, since `String` would turn null into the word
  // "null".
  const caption = dotted(clubName, federation, birthYear && String(birthYear));
  const rating = itn === null ? null : zusammen(t("oetv.itn"), fmtItn(itn));
  return (
    <ActionRow
      label={name}
      caption={caption}
      accessibilityLabel={vorlese(name, caption, rating)}
      trailing={
        <View className="flex-row items-center gap-1">
          <GTxt variant="vaMeta" style={TABULAR}>
            {rating}
          </GTxt>
          <Icon name="chevron-right" size={18} color={tinte(0.6)} />
        </View>
      }
      onPress={onPress}
    />
  );
}

/**
 * Leaves out a missing or empty part together with its blank: first name "" and last name
 * "Brandauer" give "Brandauer", without a space in front.
 */
export const fullName = ({ firstname, lastname }: OetvPlayerHit): string =>
  [firstname, lastname].filter(Boolean).join(" ");
