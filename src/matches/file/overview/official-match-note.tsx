/*
 * Looks for a federation result that fits a local match and shows its tournament and ITN figures.
 * The day, the discipline and the opponents are taken from the match, the results are loaded and
 * narrowed, and officialFor picks one. Nothing is written back or linked; the card is only a note.
 */
import { View } from "react-native";
import { nachDisziplin } from "@/federation/discipline";
import { listOetvMatches } from "@/federation/oetv/mirror";
import { fmtItn, fmtItnDelta } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { isDoubles, playedDay } from "@/store/local-matches";
import { namenDerSeite } from "@/store/side-names";
import type { MatchRow } from "@/store/types";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import { itnDeltaStil } from "@/ui/result-display";
import { useSemantik } from "@/ui/theme/theme";
import { officialFor } from "./official-for";

/** Says that the ÖTV has a result of the user against the same opponent on the same day. */
export function OfficialMatchNote({ match }: { match: MatchRow }) {
  const t = useT();
  const semantik = useSemantik();
  const playedOn = playedDay(match);
  const disziplin = isDoubles(match) ? "doppel" : "einzel";
  // The opponents are on the side across from the user. Any tracker_side other than "B" is treated
  // as "A".
  const opponents = namenDerSeite(match, match.tracker_side === "B" ? "A" : "B");
  // The key names everything the loader takes from the match. The list is narrowed to the
  // discipline before the search, because officialFor compares only day and names and would
  // otherwise accept a singles result for a doubles match.
  const official = useLoad(
    [playedOn, disziplin, ...opponents],
    async () => officialFor(nachDisziplin(await listOetvMatches(), disziplin), playedOn, opponents),
    "once",
  ).data;
  // The note takes no room until a result has been found.
  if (!official) return null;
  // Each figure may be null and is then left out. The checks compare with null, so a change of 0
  // is still shown.
  const { itn_delta: delta, itn_after: after, opponent_itn: opponent } = official;
  return (
    <Card className="gap-2.5">
      <Txt variant="label">{t("link.officialTitle")}</Txt>
      {official.tournament ? <Txt variant="bodyStrong">{official.tournament}</Txt> : null}
      <View className="flex-row flex-wrap gap-x-6 gap-y-2">
        {delta === null ? null : (
          <Figure
            label={t("link.itnEffect")}
            value={fmtItnDelta(delta)}
            style={itnDeltaStil(delta, semantik)}
          />
        )}
        {after === null ? null : <Figure label={t("link.itnAfter")} value={fmtItn(after)} />}
        {opponent === null ? null : <Figure label={t("link.opponentItn")} value={fmtItn(opponent)} />}
      </View>
      <Txt variant="caption">{t("link.matchedBy")}</Txt>
    </Card>
  );
}

/**
 * The style reaches the value alone; the label above it keeps the caption look.
 */
function Figure({ label, value, style }: { label: string; value: string; style?: { color: string } }) {
  return (
    <View className="gap-0.5">
      <Txt variant="caption">{label}</Txt>
      <Txt variant="scoreSm" style={style}>
        {value}
      </Txt>
    </View>
  );
}
