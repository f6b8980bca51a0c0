/*
 * Lists the players whom the user remembers in one world. useRemembered supplies the players,
 * their matches and the loading state; GemerktReiter deals with waiting, failure and an empty list
 * before it shows anything else. FederationPlayers then draws the federation's players as rows
 * that open to show matches, and OtherPlayers takes the rest. The only state kept here is which
 * row is open.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { ScrollView, View } from "react-native";
import { useT } from "@/i18n/provider";
import type { AppWorld } from "@/session/types";
import { openFavorite } from "@/social/favorites/open-favorite";
import { OtherPlayers } from "@/social/favorites/other-players";
import { type RememberedPlayers, useRemembered } from "@/social/favorites/use-remembered";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { ListCard } from "@/ui/view-kit/list-card";
import { REMEMBERED_HEIGHT, SpielerSkelett } from "@/ui/view-kit/players-skeleton";
import { TextLink } from "@/ui/view-kit/text-link";
import { GemerktZeile } from "./saved-row";

/** How many matches of a kind an open row lists. */
const LISTED = 5;

/** The players whom the user remembers. */
export function GemerktReiter({ welt }: { welt: AppWorld }) {
  const t = useT();
  const remembered = useRemembered(welt);
  const { ofFederation, others, loading, failed, reload } = remembered;

  if (loading) {
    return (
      <Page>
        <SpielerSkelett />
      </Page>
    );
  }
  // The full-page error appears only when no player is known at all. If some are, a failure is
  // left to FederationPlayers, so the other players stay visible.
  if (ofFederation.length + others.length === 0) {
    return (
      <Page>
        {failed ? (
          <LoadError inline title={t("va.spieler.fehler.laden")} onRetry={reload} />
        ) : (
          <EmptyState
            inline
            icon="star-outline"
            title={t("va.spieler.leer.gemerkt")}
            body={t("va.spieler.leer.gemerktText")}
          />
        )}
      </Page>
    );
  }
  return (
    <Page>
      <FederationPlayers {...remembered} />
      {others.length > 0 ? (
        <OtherPlayers favorites={others} subtitle={() => t("va.spieler.gemerkt.weitereText")} />
      ) : null}
    </Page>
  );
}

/**
 * Shared by all states of the list, so that the skeleton, the messages and the players have the
 * same margins and can scroll.
 */
const Page = ({ children }: { children: React.ReactNode }) => (
  <ScrollView
    className="flex-1"
    contentContainerClassName="gap-3 px-4 pt-3 pb-8"
    showsVerticalScrollIndicator={false}
  >
    {children}
  </ScrollView>
);

function FederationPlayers({ data, failed, reload, isIncomplete, ofFederation }: RememberedPlayers) {
  const t = useT();
  const router = useRouter();
  // Holds a single refKey and not a set, so opening one row closes the one that was open before.
  const [open, setOpen] = useState<string | null>(null);
  // Failure counts only while there is no data; after a failed reload the rows already loaded stay
  // on screen. This has to come before the skeleton below, which would otherwise hide the error.
  if (failed && !data) return <LoadError inline title={t("va.spieler.fehler.laden")} onRetry={reload} />;
  const count = ofFederation.length;
  // The number of players is known before their data, so the skeleton has one row for each and the
  // list keeps its length when the data arrives.
  if (!data) return count > 0 ? <SpielerSkelett zeilen={count} hoehe={REMEMBERED_HEIGHT} /> : null;
  const { rows, ergebnisse, angesetzt } = data;
  if (rows.length === 0) return null;
  return (
    <>
      {isIncomplete ? (
        <View>
          <GTxt variant="vaSub">{t("va.spieler.gemerkt.nichtGeladen")}</GTxt>
          <TextLink label={t("va.gemeinsam.erneut")} onPress={() => void reload()} />
        </View>
      ) : null}
      <ListCard>
        {rows.map((row) => {
          const expanded = open === row.refKey;
          // Closed rows receive empty lists. For the open one the matches are filtered by refKey
          // first and cut afterwards: of 8 matches of this player the first 5 remain, in the order
          // of data. Cutting first could leave none if other players' matches come before.
          const own = <Match extends { refKey: string }>(matches: readonly Match[]) =>
            expanded ? matches.filter(({ refKey }) => refKey === row.refKey).slice(0, LISTED) : [];
          return (
            <GemerktZeile
              key={row.refKey}
              row={row}
              expanded={expanded}
              onToggle={() => setOpen(expanded ? null : row.refKey)}
              onProfile={() => openFavorite(router, { ...row, source: row.refType })}
              upcoming={own(angesetzt)}
              results={own(ergebnisse)}
            />
          );
        })}
      </ListCard>
    </>
  );
}
