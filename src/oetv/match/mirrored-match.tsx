/*
 * Shows a match from another player's records, without tabs or recordings. The match and the
 * player's name are loaded separately; `playerListedMatch` then joins them into the listed form
 * that the head and the facts share. `FileScreen` covers loading and a missing match, so `Listed`
 * is rendered with a match that was found.
 */
import { istSicherEinzel } from "@/federation/discipline";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useAkteTexte } from "@/matches/file/frame/use-akte-texte";
import { ladeSpielerName, loadOetvPlayerMatchDetail } from "@/matches/file/oetv-match-detail";
import type { WorldGate } from "@/session/world/use-welt-tor";
import { GTxt } from "@/ui/glass/glass-text";
import { FactsPanel, resultFacts } from "./facts-panel";
import { FileScreen } from "./file-screen";
import { ListedMatchHead } from "./listed-match-head";
import { type ListedMatch, playerListedMatch } from "./match-facts";

export interface MirroredMatchProps {
  gate: WorldGate;
  matchKey: string;
  playerId: string;
}

/** A match of another player. */
export function MirroredMatch({ gate, matchKey, playerId }: MirroredMatchProps) {
  const t = useT();
  // The key stays null until the gate is ready. An empty match key resolves to null without a
  // request, which leads to the same "gone" page as an unknown match.
  const load = useLoad(
    gate.bereit ? [matchKey, playerId] : null,
    async () => (matchKey ? loadOetvPlayerMatchDetail(matchKey, playerId) : null),
    "once",
  );
  // Loaded apart from the match, so that a slow or missing name does not hold the page back.
  const name = useLoad(gate.bereit ? playerId : null, () => ladeSpielerName(playerId), "once").data;
  // Without a name the anonymous sentence is used, and it also stands in for the player's name in
  // the head. Both change once the name arrives.
  const origin = name ? t("oetvMatch.mirrorOf", { name }) : t("oetvMatch.mirrorOfAnon");
  return (
    <FileScreen load={load} gate={gate} goneText={t("oetvMatch.mirrorGoneBody")}>
      {({ match }) => <Listed match={playerListedMatch(match, name ?? origin)} origin={origin} />}
    </FileScreen>
  );
}

/** All that the federation tells of somebody else's match. */
function Listed({ match, origin }: { match: ListedMatch; origin: string }) {
  const t = useT();
  const texts = useAkteTexte();
  const { bewerb, discarded, single } = match;
  // Worked out even when `single` is null, but then the row below gets null instead and is not
  // shown.
  const discipline = t(istSicherEinzel(match) ? "setup.singles" : "setup.doubles");
  return (
    <>
      <ListedMatchHead match={match} quelle={texts.quelle("oetv")}>
        <GTxt variant="vaMeta">{origin}</GTxt>
      </ListedMatchHead>
      <FactsPanel
        titel={t("oetvMatch.rating")}
        zeilen={[
          { label: t("oetvMatch.competition"), wert: bewerb },
          { label: t("oetvMatch.counted"), wert: discarded ? t("oetvMatch.discarded") : null },
          { label: t("oetvMatch.discipline"), wert: single === null ? null : discipline },
          ...resultFacts(match, t),
        ]}
      />
      <GTxt variant="caption">{t("oetvMatch.mirrorLimits")}</GTxt>
    </>
  );
}
