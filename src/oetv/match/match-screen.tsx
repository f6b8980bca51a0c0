import { useLocalSearchParams } from "expo-router";
import { reiterAusParams } from "@/matches/file/status";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { MirroredMatch } from "./mirrored-match";
import { OwnMatch } from "./own-match";

type Params = { key?: string; pid?: string; akte?: string; reiter?: string; tab?: string };

/** The page of one match from the ÖTV's records: the user's own, or one of the player that `pid` names. */
export function OetvMatchDetailScreen() {
  const { key = "", pid, akte, reiter, tab } = useLocalSearchParams<Params>();
  const gate = useWeltTor("itn");
  const playerId = pid?.trim();
  // Nothing of one match may reach the next.
  if (playerId) return <MirroredMatch key={`${playerId}|${key}`} {...{ gate, playerId }} matchKey={key} />;
  return (
    <OwnMatch
      key={key}
      gate={gate}
      matchKey={key}
      akte={akte?.trim() || null}
      askedTab={reiterAusParams({ reiter, tab })}
    />
  );
}
