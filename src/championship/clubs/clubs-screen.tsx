/*
 * Lists the clubs that the user follows, lets them search for more, and places the sports officer
 * section below. `useBookmarks` lays the writes under way over the loaded list, so a tap shows
 * before the backend has answered; once stored, the change is worked into the loaded list itself.
 * The search hits and the list share that one state, so a club has the same mark and the same lock
 * in both.
 */
import { useState } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { type Load, useLoad } from "@/loading/use-load";
import { usePendingWrites } from "@/loading/use-pending-writes";
import { useSearch } from "@/loading/use-search";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { Icon } from "@/ui/kit/icon";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { LoadError } from "@/ui/loading/load-error";
import { useGlas } from "@/ui/theme/theme";
import { ActionRow } from "@/ui/view-kit/action-row";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { SearchBox } from "@/ui/view-kit/search-box";
import { SectionRow } from "@/ui/view-kit/section-header";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";
import { ClubRoles } from "./club-roles-section";
import { type ClubRow, merkvereinDazu, merkvereinWeg, vereineSuchen } from "./clubs";
import { clubKey, loadClubs } from "./load-clubs";

/**
 * Matches the minimum in `vereineSuchen`, which answers shorter texts with an empty list. A
 * smaller number here would report that nothing was found after a single letter.
 */
const SEARCH_FROM = 2;
const TYPING_PAUSE_MS = 250;

/** The clubs that the user follows besides their own, and the role of sports officer. */
export function MmVereineScreen() {
  const t = useT();
  const gate = useWeltTor("itn");
  const load = useLoad(gate.bereit ? "mm.clubs" : null, loadClubs);
  return (
    <DataScreen
      load={load}
      gate={gate}
      keepsOld
      title={t("mm.vereine.titel")}
      fallback="/(tabs)/meisterschaft"
      errorTitle={t("va.gemeinsam.fehler")}
    >
      {(clubs) => <Clubs stored={clubs} change={load.change} />}
    </DataScreen>
  );
}

/**
 * What a tap wants to be true of a club. It holds the whole row, because a club picked from the
 * hits is not in the loaded list yet and its name has to come from here.
 */
interface Bookmark {
  club: ClubRow;
  isOn: boolean;
}

function useBookmarks(stored: readonly ClubRow[], change: Load<ClubRow[]>["change"]) {
  const { pending, write } = usePendingWrites<Bookmark>({ tells: true });
  const isStored = (club: ClubRow) => stored.some((one) => clubKey(one) === clubKey(club));
  // A club can already be in the loaded list while its write still counts as pending. Without the
  // second check it would then be listed twice under one key.
  const added = [...pending.values()].filter(({ club, isOn }) => isOn && !isStored(club));
  // Clubs without a pending write stay, hence the comparison with false. With A and B stored, B
  // being removed and C being added, this gives A and C.
  const clubs = [
    ...stored.filter((club) => pending.get(clubKey(club))?.isOn !== false),
    ...added.map(({ club }) => club),
  ];
  const isOn = (club: ClubRow) => clubs.some((one) => clubKey(one) === clubKey(club));

  const toggle = (club: ClubRow) => {
    // Decided once, at the tap, from the list as the user sees it. The call to the backend and the
    // later change to the list both follow this value, so they can't disagree.
    const next = { club, isOn: !isOn(club) };
    void write(clubKey(club), next, async () => {
      await (next.isOn ? merkvereinDazu : merkvereinWeg)(club.fed, club.club_nr);
      // Reached only when the backend has accepted the write, as a failure throws before it. It
      // works on the list as it is by then, not as it was at the tap. The club is taken out before
      // it is appended, so adding one that is already there leaves a single entry, at the end.
      change((before) => {
        const others = before.filter((one) => clubKey(one) !== clubKey(club));
        return next.isOn ? [...others, club] : others;
      });
    });
  };
  return { clubs, isOn, toggle, isBusy: (club: ClubRow) => pending.has(clubKey(club)) };
}

function Clubs({ stored, change }: { stored: readonly ClubRow[]; change: Load<ClubRow[]>["change"] }) {
  const t = useT();
  const { tinte } = useGlas();
  const bookmarks = useBookmarks(stored, change);
  const [query, setQuery] = useState("");
  // These are the clubs with pending taps applied, not `stored`. The role section gets them too,
  // so the role can be requested for a club that was added a moment ago.
  const { clubs, toggle, isBusy } = bookmarks;
  return (
    <>
      <SearchBox value={query} onChangeText={setQuery} placeholder={t("mm.vereine.suche")} />
      {query.trim().length >= SEARCH_FROM ? <Hits query={query.trim()} {...bookmarks} /> : null}
      {clubs.length > 0 ? (
        <View>
          <SectionRow title={t("mm.vereine.gemerkt")} count={clubs.length} />
          <ListCard>
            {clubs.map((club) => (
              <ActionRow
                key={clubKey(club)}
                label={club.name ?? `${club.fed} ${club.club_nr}`}
                trailing={<Icon name="close" size={18} color={tinte(0.6)} />}
                disabled={isBusy(club)}
                accessibilityLabel={`${club.name ?? club.club_nr}. ${t("mm.vereine.weg")}`}
                onPress={() => toggle(club)}
              />
            ))}
          </ListCard>
        </View>
      ) : null}
      <ClubRoles clubs={clubs} />
      <InfoNote text={t("mm.vereine.hinweis")} />
    </>
  );
}

interface HitsProps extends Pick<ReturnType<typeof useBookmarks>, "isOn" | "toggle" | "isBusy"> {
  query: string;
}

function Hits({ query, isOn, toggle, isBusy }: HitsProps) {
  const t = useT();
  const { answer: hits, failed, busy, ask } = useSearch(query, () => vereineSuchen(query), TYPING_PAUSE_MS);
  // While a new attempt runs, an earlier failure is not shown; the hits or the skeleton stand in
  // its place.
  if (failed && !busy) return <LoadError inline title={t("va.gemeinsam.fehler")} onRetry={ask} />;
  // No answer yet and an empty answer are different things: the first shows the skeleton, the
  // second says that nothing was found. This check has to come first, as `length` needs a list.
  if (!hits) {
    return (
      <Skelett>
        <SkelettKarte hoehe={112} />
      </Skelett>
    );
  }
  if (hits.length === 0) {
    return <EmptyState inline tone="neutral" icon="magnify" title={t("mm.vereine.nichts")} />;
  }
  return (
    <ListCard>
      {hits.map((club) => (
        <ActionRow
          key={clubKey(club)}
          icon={isOn(club) ? "check-circle" : "plus-circle-outline"}
          label={club.name ?? club.club_nr}
          caption={`${club.fed} ${club.club_nr}`}
          trailing="none"
          disabled={isBusy(club)}
          accessibilityLabel={`${club.name ?? club.club_nr}. ${t(isOn(club) ? "mm.vereine.weg" : "mm.vereine.dazu")}`}
          onPress={() => toggle(club)}
        />
      ))}
    </ListCard>
  );
}
