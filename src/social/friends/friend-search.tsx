/*
 * Searches profiles by name and lets the user send a request to a hit. The parent owns the query
 * text, the known friendships and the running action; the search state comes from the hook. Each
 * hit looks up its own friendship to decide between a label and the add button.
 */
import { View } from "react-native";
import { type Profile, searchProfiles } from "@/backend/profiles";
import { useT } from "@/i18n/provider";
import { useSearch } from "@/loading/use-search";
import type { FriendEntry } from "@/session/inbox";
import { GTxt } from "@/ui/glass/glass-text";
import { Avatar } from "@/ui/kit/avatar";
import { Button } from "@/ui/kit/button";
import { Chip } from "@/ui/kit/chip";
import { FormField } from "@/ui/kit/form-field";
import { Input } from "@/ui/kit/input";
import { LoadError } from "@/ui/loading/load-error";
import { FavoriteStar } from "../favorites/favorite-star";

/**
 * Counted after trimming, so "A " has length 1 and starts no search.
 */
const MIN_LENGTH = 2;

interface AddProps {
  /**
   * Needed in every status, because a hit missing here counts as a stranger and gets the add
   * button.
   */
  friends: readonly FriendEntry[];
  /** The running action. */
  busy: string | null;
  add: (profileId: string) => void;
}

interface FriendSearchProps extends AddProps {
  query: string;
  setQuery: (query: string) => void;
}

/** Looks for people by name. */
export function FriendSearch({ query, setQuery, ...add }: FriendSearchProps) {
  const t = useT();
  const text = query.trim();
  const isEnough = text.length >= MIN_LENGTH;
  // This busy belongs to the search and hides an old error or "no results" while a new one runs.
  // The busy of the running action is a different value and travels to the hits inside the rest
  // object.
  const { answer: hits, failed, busy, ask } = useSearch(isEnough ? text : null, () => searchProfiles(text));
  return (
    <View className="gap-2">
      <FormField label={t("va.konto.freunde.suchen")}>
        <Input
          icon="magnify"
          value={query}
          onChangeText={setQuery}
          placeholder={t("friends.searchByName")}
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="search"
        />
      </FormField>
      {failed && !busy ? <LoadError inline onRetry={ask} /> : null}
      {hits?.length === 0 && !busy ? <GTxt variant="vaSub">{t("friends.noResults")}</GTxt> : null}
      {hits?.map((profile) => (
        <Hit key={profile.id} profile={profile} {...add} />
      ))}
    </View>
  );
}

function Hit({ profile, friends, busy, add }: AddProps & { profile: Profile }) {
  const t = useT();
  // The dash stands in for a missing or empty name in the row only; the star gets the name as it
  // is stored.
  const name = profile.display_name || "—";
  // Undefined means no friendship at all. A pending one shows the same label whichever side asked,
  // and a blocked one offers the button like a stranger.
  const status = friends.find(({ friendId }) => friendId === profile.id)?.status;
  return (
    <View className="min-h-14 flex-row items-center gap-3">
      <Avatar name={name} uri={profile.avatar_url} size={38} initialenAnzahl={2} />
      <GTxt variant="vaRow" className="min-w-0 flex-1" numberOfLines={3}>
        {name}
      </GTxt>
      <FavoriteStar refType="user" refKey={profile.id} displayName={profile.display_name} />
      {status === "accepted" ? <Chip className="self-center" label={t("setup.friend")} /> : null}
      {status === "pending" ? <Chip className="self-center" label={t("friends.pending")} /> : null}
      {status === undefined || status === "blocked" ? (
        <Button
          size="sm"
          variant="outline"
          label={t("friends.add")}
          loading={busy === `add:${profile.id}`}
          disabled={busy !== null}
          onPress={() => add(profile.id)}
        />
      ) : null}
    </View>
  );
}
