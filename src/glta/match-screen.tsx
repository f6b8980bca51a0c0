/*
 * Shows one GLTA match from its route parameters: the result with its players, the round and
 * tournament, and rows leading to the tournament and the draw. Parameters are trimmed and blank
 * ones dropped, so a part without its value is left out or shown as a placeholder. Only the
 * partners may need a request, when none were passed and the tournament, draw and player are
 * known. Taps on names share one handler that opens the player's page.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { type StyleProp, View, type ViewStyle } from "react-native";
import { gltaDoppelpartner } from "@/federation/glta/draw-matches";
import type { GltaPerson } from "@/federation/glta/person";
import { istKampflos } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { gltaSpielerZiel } from "@/matches/card/glta-card";
import { OHNE_WERT } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { AppBar } from "@/ui/kit/app-bar";
import { IconButton } from "@/ui/kit/icon-button";
import { Screen } from "@/ui/kit/screen";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";
import { ActionRow } from "@/ui/view-kit/action-row";
import { ListCard } from "@/ui/view-kit/list-card";
import { backOr } from "@/ui/view-kit/navigation";
import { ausgangDaempfung, ausgangGewicht, ausgangKante } from "@/ui/view-kit/outcome";
import { Panel } from "@/ui/view-kit/panel";
import { NameLine } from "./name-line";

/**
 * A constant outside the component hands the inner Screen the same array on every render.
 */
const NONE = [] as const;

/**
 * The literal types kept by "as const" are the source of the MatchParams keys, so a parameter
 * added here is both typed and read.
 */
const PARAMS = [
  ...(["player", "opponents", "partners", "tournament", "tguid"] as const),
  ...(["round", "draw", "score", "won"] as const),
] as const;

type MatchParams = Partial<Record<(typeof PARAMS)[number], string>>;

function useMatchParams(): MatchParams {
  const params = useLocalSearchParams();
  const given = PARAMS.map((key) => {
    // A parameter that is repeated in the route arrives as an array; it is treated like a missing
    // one.
    const value = params[key];
    return [key, typeof value === "string" ? value.trim() : ""] as const;
  });
  // Dropping blank values means that a key is either absent or has text. Callers can therefore
  // rely on plain truthiness and on default values such as the one for draw.
  return Object.fromEntries(given.filter(([, value]) => value));
}

/**
 * "Berg / Holm /" gives ["Berg", "Holm"]: the empty piece after the last slash is filtered out. A
 * missing parameter gives an empty list.
 */
const namesIn = (text = ""): string[] =>
  text
    .split("/")
    .map((name) => name.trim())
    .filter(Boolean);

/** The partners as they were passed, or as the draw has them. */
function usePartners({ partners, player, tguid, draw = "" }: MatchParams): string[] {
  const passed = namesIn(partners);
  // The draw must consist of digits only, so that Number(draw) is a whole number: "12" can be
  // asked for, while "12a" cannot, nor a missing draw, which defaults to "".
  const canAsk = passed.length === 0 && player && tguid && /^\d+$/.test(draw);
  // The key is null when there is nothing to ask, and otherwise holds the three values the request
  // is made from, so another match has another key.
  const { data } = useLoad(
    canAsk ? [tguid, draw, player] : null,
    () => gltaDoppelpartner(tguid, Number(draw), player),
    "once",
  );
  // Passed names win over loaded ones. Until an answer is there the list is empty, and the partner
  // row stays hidden.
  return passed.length > 0 ? passed : (data ?? []);
}

/** One GLTA match, as a message about it tells it. */
export function GltaMatchDetail() {
  const t = useT();
  const router = useRouter();
  const match = useMatchParams();
  const { round, tournament, tguid, draw } = match;
  return (
    <Screen glass>
      <AppBar
        title={t("gw.matchTitle")}
        left={
          <IconButton
            name="chevron-left"
            accessibilityLabel={t("common.back")}
            onPress={() => backOr(router, "/(tabs)/tournaments")}
          />
        }
      />
      <Screen edges={NONE} scroll>
        <Result match={match} />
        {round || tournament ? (
          <ListCard>
            {round ? <Detailzeile label={t("gw.matchRound")} value={round} /> : null}
            {tournament ? <Detailzeile label={t("oetv.tournament")} value={tournament} /> : null}
          </ListCard>
        ) : null}
        <GTxt variant="caption">{t("gw.matchNoChance")}</GTxt>
        {tguid ? (
          <ListCard>
            <ActionRow
              label={t("gw.matchTournamentRow")}
              onPress={() => router.push({ pathname: "/gltaworld/[guid]", params: { guid: tguid } })}
            />
            {draw ? (
              <ActionRow
                label={t("gw.matchDrawRow")}
                onPress={() =>
                  router.push({ pathname: "/gltaworld/draw", params: { guid: tguid, no: draw } })
                }
              />
            ) : null}
          </ListCard>
        ) : null}
      </Screen>
    </Screen>
  );
}

function Result({ match }: { match: MatchParams }) {
  const t = useT();
  const router = useRouter();
  const glas = useGlas();
  const partners = usePartners(match);
  const { player, score } = match;
  const opponents = namesIn(match.opponents);
  // Three outcomes are kept apart: "1" is a win, "0" a loss, and anything else is unknown. With
  // null there is no coloured edge, no word for the result and no dimming of the opponents, so an
  // unknown result does not look like a loss.
  const won = match.won === "1" ? true : match.won === "0" ? false : null;
  const kampflos = istKampflos(score);
  // The people built on this screen have a name but a null guid, so the tournament's tguid goes
  // along with them to the target.
  const openPlayer = (person: GltaPerson) => router.push(gltaSpielerZiel(person, match.tguid));
  return (
    <Panel>
      <View className="gap-3" style={won !== null && ausgangKante(won, kampflos, glas)}>
        {player ? (
          <Touchable accessibilityLabel={player} onPress={() => openPlayer({ name: player, guid: null })}>
            <GTxt variant="display">{player}</GTxt>
          </Touchable>
        ) : (
          <GTxt variant="display">{OHNE_WERT}</GTxt>
        )}
        {won === null ? null : (
          <View className="flex-row items-baseline gap-2">
            <GTxt variant={ausgangGewicht(won, kampflos)}>{t(won ? "opp.win" : "opp.loss")}</GTxt>
            {kampflos ? <GTxt variant="caption">{t("gw.statusWalkover")}</GTxt> : null}
          </View>
        )}
        <Namenszeile label={t("gw.matchPartner")} names={partners} onName={openPlayer} />
        <Namenszeile
          label={t("gw.matchOpponent")}
          names={opponents}
          onName={openPlayer}
          style={won === null ? null : ausgangDaempfung(won, kampflos)}
        />
        {score ? <GTxt variant="scoreSm">{score}</GTxt> : null}
      </View>
    </Panel>
  );
}

interface NamesRowProps {
  label: string;
  names: readonly string[];
  onName: (person: GltaPerson) => void;
  style?: StyleProp<ViewStyle>;
}

function Namenszeile({ label, names, onName, style }: NamesRowProps) {
  // Without names the caption would stand alone, so the whole row goes, as for partners in a
  // singles match.
  if (names.length === 0) return null;
  return (
    <View style={style}>
      <GTxt variant="caption">{label}</GTxt>
      <View className="flex-row">
        <NameLine people={names.map((name) => ({ name, guid: null }))} onPlayer={onName} />
      </View>
    </View>
  );
}

/**
 * The value takes the row's main text and the label becomes its caption, the reverse of what the
 * prop names suggest.
 */
const Detailzeile = ({ label, value }: { label: string; value: string }) => (
  <ActionRow label={value} caption={label} trailing="none" />
);
