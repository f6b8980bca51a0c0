/*
 * Opens the picture desk for the match whose id is in the route, or goes on to the invitation when
 * the route also carries an invite. Match and photo come from one load, so the desk opens only
 * once both are settled; until then a loading state or an error with a retry stands in its place.
 * What the desk changes replaces the loaded data as a whole.
 */
import { Redirect, useLocalSearchParams } from "expo-router";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { resolveMatchPhoto } from "@/store/match-photos";
import { getMatch } from "@/store/matches";
import { LoadingState } from "@/ui/kit/states";
import { LoadError } from "@/ui/loading/load-error";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { PictureDesk, type SharedMatch } from "./picture-desk";

async function loadMatch(id: string): Promise<SharedMatch> {
  const match = await getMatch(id);
  // Makes a match that is gone a failed load, so that it ends at the error with its retry and not
  // at an empty desk.
  if (!match) throw new Error("No such match");
  return { match, photo: await resolveMatchPhoto(match.photo_uri) };
}

/** Turns a match into a picture to share. */
export function ShareMatch() {
  const { id, invite } = useLocalSearchParams<{ id: string; invite?: string }>();
  if (invite) {
    return <Redirect href={{ pathname: "/invite/[playerId]", params: { playerId: invite, matchId: id } }} />;
  }
  // Nothing of one match may reach the next.
  return <OpenedMatch key={id} id={id} />;
}

function OpenedMatch({ id }: { id: string }) {
  const t = useT();
  const { data, loading, reload, change } = useLoad(id, () => loadMatch(id), "once");
  if (data) return <PictureDesk {...data} onChange={(next) => change(() => next)} />;
  return (
    <DetailScreen schliessen title={t("share.title")}>
      {loading ? <LoadingState inline label={t("common.loading")} /> : <LoadError inline onRetry={reload} />}
    </DetailScreen>
  );
}
