/*
 * A page that searches players of either federation and lists them under the form. The chosen
 * source decides which names count, which search runs and whether access must be granted first.
 * Typed text and the names last asked for are separate states: the tour's search follows the text,
 * while the ÖTV's follows `asked`, which changes on submit. Both turn their answers into the same
 * rows, and `Outcome` puts the result into words above the list.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { useI18n, useT } from "@/i18n/provider";
import { useGltaAccess } from "@/loading/use-glta-access";
import { useSearch } from "@/loading/use-search";
import { NeedsAccount } from "@/oetv/link/needs-account";
import { useAppWorld } from "@/session/app-world";
import { gepruefteQuelle } from "@/session/world/world-access";
import { GTxt } from "@/ui/glass/glass-text";
import { Button } from "@/ui/kit/button";
import { IconButton } from "@/ui/kit/icon-button";
import { Input } from "@/ui/kit/input";
import { EmptyState } from "@/ui/kit/states";
import { GltaGateSperre } from "@/ui/loading/glta-gate";
import { LoadError } from "@/ui/loading/load-error";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { LongList } from "@/ui/view-kit/long-list";
import { PlayerRow } from "@/ui/view-kit/player-row";
import { SegmentsVA } from "@/ui/view-kit/switches";
import { WeltBereit } from "@/ui/world/world-ready";
import {
  findGltaPlayers,
  findOetvPlayers,
  isEnoughForGlta,
  isEnoughForOetv,
  type PlayerSearchHint,
  PORTAL_DECKEL,
} from "./find-players";
import type { NameParts } from "./player-hit";
import { gltaSearchRow, oetvSearchRow, type PlayerSearchRow } from "./player-search-row";

/**
 * The sources are not named like the worlds: "oetv" here goes with the world "itn", and `choose`
 * translates between them.
 */
type Source = "oetv" | "glta";

/**
 * One shared array, so an empty list gets the same data at each render.
 */
const NO_ROWS: PlayerSearchRow[] = [];

/** Finds players of either federation by surname and first name. */
export function PlayerSearch() {
  const { t, lang } = useI18n();
  const router = useRouter();
  const params = useLocalSearchParams<{ quelle?: string | string[] }>();
  const { world, available, both, setWorld } = useAppWorld();
  const access = useGltaAccess();
  // Null until a segment is tapped, so that the address or the current world can decide before
  // that.
  const [chosen, setChosen] = useState<Source | null>(null);
  const [lastName, setLastName] = useState("");
  const [firstName, setFirstName] = useState("");
  /** Whom the ÖTV was asked for. Its search waits for the button, the tour's only for a pause. */
  const [asked, setAsked] = useState<NameParts | null>(null);

  // A tap comes first, then the source in the address if `gepruefteQuelle` accepts it, then the
  // world the app is in.
  const source = chosen ?? gepruefteQuelle(params.quelle, available) ?? (world === "glta" ? "glta" : "oetv");
  const glta = source === "glta";
  // Just the tour needs granted access; the ÖTV search shows its form regardless.
  const erlaubt = !glta || access.status === "granted";
  // For the tour the first field alone counts. For the ÖTV one part with two letters is enough:
  // "Li" without a first name will do, "L" with "A" will not.
  const isEnough =
    erlaubt &&
    (glta ? isEnoughForGlta(lastName) : isEnoughForOetv({ nachname: lastName, vorname: firstName }));

  // For the tour this is the typed text, or false while it is too short. For the ÖTV it is what
  // was last submitted, so typing on does not change the question.
  const wanted = glta ? isEnough && lastName : asked;
  // The key names everything the rows depend on. The source keeps the same name apart between the
  // federations, and the language belongs in it because the rows hold finished, translated text. A
  // null key stands for nothing to search.
  const { answer, busy, ask } = useSearch(
    wanted ? JSON.stringify([source, wanted, lang]) : null,
    async (signal) => {
      if (glta) {
        const { rows, hinweis } = await findGltaPlayers(lastName);
        return { rows: rows.map((row) => gltaSearchRow(row, t, lang)), hinweis };
      }
      // A search that was called off gives null, which becomes no rows and no hint.
      const found = asked && (await findOetvPlayers(asked, signal));
      return { rows: (found?.rows ?? []).map(oetvSearchRow), hinweis: found?.hinweis ?? null };
    },
  );
  const rows = answer?.rows ?? null;
  // The submit key can get here with too little text, hence the check. Submitting unchanged names
  // leaves the key as it was, so `ask` is called as well and not left to the key alone. This also
  // serves as the retry after a failure.
  const search = () => {
    if (!isEnough) return;
    if (!glta) setAsked({ nachname: lastName, vorname: firstName });
    ask();
  };

  // Forgets the submitted ÖTV names, so coming back does not repeat the old question. The typed
  // text stays and, if long enough, is at once the question for the tour. The app's world moves
  // along with the source.
  const choose = (next: Source) => {
    setAsked(null);
    setChosen(next);
    setWorld(next === "glta" ? "glta" : "itn");
  };
  // Empties the first name too, although the button sits in the surname field, and drops the
  // submitted names, which takes the ÖTV answer's question away.
  const clear = () => {
    setAsked(null);
    setLastName("");
    setFirstName("");
  };

  // The hint is held back while a search runs, so an old failure does not stand beside a new
  // attempt. The tour has no button whose label could show progress, so it gets a line of its own.
  const form = (
    <View className="gap-3">
      <Input
        icon="magnify"
        value={lastName}
        onChangeText={setLastName}
        placeholder={t(glta ? "psearch.phGlta" : "psearch.phOetv")}
        accessibilityLabel={t(glta ? "psearch.phGlta" : "psearch.phOetv")}
        autoCapitalize="words"
        autoCorrect={false}
        returnKeyType="search"
        onSubmitEditing={search}
        trailing={
          lastName ? (
            <IconButton name="close" size={18} accessibilityLabel={t("common.close")} onPress={clear} />
          ) : undefined
        }
      />
      {glta ? null : (
        <>
          <Input
            icon="account-outline"
            value={firstName}
            onChangeText={setFirstName}
            placeholder={t("psearch.phFirst")}
            accessibilityLabel={t("psearch.phFirst")}
            autoCapitalize="words"
            autoCorrect={false}
            returnKeyType="search"
            onSubmitEditing={search}
          />
          <Button
            label={t(busy ? "psearch.busy" : "psearch.go")}
            disabled={busy || !isEnough}
            onPress={search}
          />
        </>
      )}
      {glta && busy ? <GTxt variant="caption">{t("psearch.busy")}</GTxt> : null}
      <Outcome rows={rows} hinweis={answer && !busy ? answer.hinweis : null} glta={glta} onRetry={search} />
    </View>
  );
  // The form is the header of the list, so both scroll as one. Without access the list is empty
  // even if rows are at hand, and the gate replaces the form.
  return (
    <DetailScreen title={t("psearch.title")} fallback="/(tabs)/people" scroll={false}>
      <LongList
        data={erlaubt ? (rows ?? NO_ROWS) : NO_ROWS}
        keyOf={({ key }) => key}
        ListHeaderComponent={
          <WeltBereit>
            {() => (
              <View className="gap-3 pb-3">
                {both ? (
                  <SegmentsVA<Source>
                    options={[
                      { value: "oetv", label: t("psearch.oetv") },
                      { value: "glta", label: t("psearch.glta") },
                    ]}
                    value={source}
                    onChange={choose}
                  />
                ) : null}
                {erlaubt ? form : <GltaGateSperre {...access} />}
              </View>
            )}
          </WeltBereit>
        }
      >
        {({ name, ort, wert, ziel }) => (
          <PlayerRow name={name} subtitle={ort} value={wert} onPress={() => router.push(ziel)} />
        )}
      </LongList>
    </DetailScreen>
  );
}

interface OutcomeProps {
  /** Null while nothing was searched. */
  rows: PlayerSearchRow[] | null;
  /**
   * Set when an empty list has a cause other than the name.
   */
  hinweis: PlayerSearchHint | null;
  glta: boolean;
  /**
   * Starts the same search as the button.
   */
  onRetry: () => void;
}

/**
 * The hints are checked before the number of rows. They come with an empty list, so counting first
 * would report that nobody has this name when the search in fact failed.
 */
function Outcome({ rows, hinweis, glta, onRetry }: OutcomeProps) {
  const t = useT();
  if (!rows) return <GTxt variant="caption">{t(glta ? "psearch.hintGlta" : "psearch.hintOetv")}</GTxt>;
  if (hinweis === "keinKonto") return <NeedsAccount inline />;
  if (hinweis === "stoerung") {
    return <LoadError inline title={t("psearch.downTitle")} body={t("psearch.downBody")} onRetry={onRetry} />;
  }
  if (hinweis === "ranglisteLeer") {
    return (
      <EmptyState
        inline
        icon="podium"
        title={t("gw.rankingsPendingTitle")}
        body={t("gw.rankingsPendingBody")}
      />
    );
  }
  const n = rows.length;
  if (n === 0) return <EmptyState inline icon="account-search-outline" title={t("psearch.none")} />;
  // With 100 rows the federation may have left players out, so the text says so; 99 are a plain
  // count.
  return <GTxt variant="caption">{t(n >= PORTAL_DECKEL ? "psearch.capped" : "psearch.count", { n })}</GTxt>;
}
