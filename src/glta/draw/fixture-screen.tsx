/*
 * Shows a single match of a GLTA draw, found through the parameters of the address. The screen
 * waits for the access gate, then Fixture loads the match together with the user's own GLTA person
 * and passes both to GltaMatch. Whatever keeps the match from being shown, short of a refusal,
 * ends in NoMatch.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { type GltaFixtureParams, parseGltaFixture } from "@/draw-matches/glta-fixture";
import { NoMatch } from "@/draw-matches/planned-match";
import { getMyGltaPerson } from "@/federation/glta/link";
import { useT } from "@/i18n/provider";
import { useWeltTor } from "@/session/world/use-welt-tor";
import type { GltaFixtureRef } from "@/store/types";
import { Screen } from "@/ui/kit/screen";
import { GltaGateSperre } from "@/ui/loading/glta-gate";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { WeltGesperrt } from "@/ui/world/world-locked";
import { useMemberLoad } from "../use-member-load";
import { GltaMatch } from "./glta-match";
import { loadDrawMatch } from "./known-draw";
import { LastReadMatch } from "./last-read-match";

const turnierZiel = ({ tournamentGuid: guid }: GltaFixtureRef) =>
  ({ pathname: "/gltaworld/[guid]", params: { guid } }) as const;

/** One match of a GLTA draw. */
export function GltaFixtureScreen() {
  const t = useT();
  const gate = useWeltTor("glta");
  const fixture = parseGltaFixture(useLocalSearchParams<Partial<GltaFixtureParams>>());
  const fallback = fixture ? turnierZiel(fixture) : "/(tabs)/tournaments";
  // The frame scrolls only while the locked notice is shown, since Fixture brings a scrolling
  // Screen of its own.
  return (
    <DetailScreen
      title={t("va.geplant.titel")}
      subtitle={t("va.gemeinsam.kickerGlta")}
      fallback={fallback}
      scroll={!gate.bereit}
    >
      {gate.bereit ? (
        <Fixture fixture={fixture} />
      ) : (
        <WeltGesperrt laedt={!gate.gesperrt} fallback={fallback} />
      )}
    </DetailScreen>
  );
}

/**
 * Not knowing who the user is does not stop the match: that failure becomes null. A failure to
 * load the draw rejects the whole.
 */
async function loadMatch(fixture: GltaFixtureRef) {
  const [context, me] = await Promise.all([loadDrawMatch(fixture), getMyGltaPerson().catch(() => null)]);
  return { context, me };
}

const NONE = [] as const;

function Fixture({ fixture }: { fixture: GltaFixtureRef | null }) {
  const router = useRouter();
  // The fixture is parsed again on each render, so its text serves as the key; equal parameters
  // give an equal key.
  const { refused, data, failed, loading, reload } = useMemberLoad(
    fixture && JSON.stringify(fixture),
    async () => (fixture ? loadMatch(fixture) : null),
  );
  if (refused) return <GltaGateSperre {...refused} />;
  const onTurnier = fixture ? () => router.push(turnierZiel(fixture)) : undefined;
  // Covers an unusable address, loading, a failure and a draw without this match. Without a
  // fixture there is also no tournament to lead to and nothing remembered to show.
  if (!fixture || !data?.context) {
    return (
      <NoMatch
        laedt={!data && loading}
        fehler={failed}
        onErneut={reload}
        onTurnier={onTurnier}
        lastRead={fixture && <LastReadMatch fixture={fixture} />}
      />
    );
  }
  return (
    <Screen edges={NONE} scroll>
      <GltaMatch {...data.context} fixture={fixture} me={data.me} onTurnier={onTurnier} />
    </Screen>
  );
}
