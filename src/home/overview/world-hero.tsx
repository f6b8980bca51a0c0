/*
 * Chooses what stands at the top of the home overview for the world on display: a skeleton, an
 * error with a retry, a hero for a world without a link, or the standing itself. The loads are set
 * up for each available world, not just the one on display. The chain of returns then settles the
 * world first and looks at the loaded data last.
 */
import { yieldToScreen } from "@/common/slices";
import type { FormValue } from "@/federation/rating/form";
import { useT } from "@/i18n/provider";
import { useKeptLoad } from "@/loading/use-kept-load";
import { loadTourStats } from "@/matches/tour-stats/load-tour-stats";
import { useAppWorld } from "@/session/app-world";
import { useAuth } from "@/session/use-auth";
import { BlockFehler } from "@/ui/view-kit/block-parts";
import { Panel } from "@/ui/view-kit/panel";
import type { YearRecord } from "./figures";
import { HeroGlta, HeroItn, HeroOhneVerknuepfung, HeroSkelett } from "./hero";
import { gltaStandLaden, itnStandLaden } from "./standing";

async function ladeFormAktuell(): Promise<FormValue | null> {
  const { stats, quellenFehler } = await loadTourStats();
  // loadTourStats resolves even if this source failed. Rejecting here keeps a form value that
  // lacks those matches from passing as a result.
  if (quellenFehler.oetv) throw new Error("no ÖTV matches");
  // Others waited for the same matches, and work as well.
  await yieldToScreen();
  return stats.formAktuell;
}

interface WorldHeroProps {
  bilanz: YearRecord | undefined;
  jahr: number;
}

/** Where the user stands in the world that the app shows. */
export function WorldHero(record: WorldHeroProps) {
  const { world, available, ready, undecided, refresh } = useAppWorld();
  const { displayName: name, session, isGuest } = useAuth();
  // Hooks must run on each render, so the condition sits in the key and not around the call.
  const itn = useKeptLoad(available.itn ? "itnStandLaden" : null, itnStandLaden);
  const form = useKeptLoad(available.itn ? "ladeFormAktuell" : null, ladeFormAktuell);
  const glta = useKeptLoad(available.glta ? "gltaStandLaden" : null, gltaStandLaden);
  const shared = { ...record, name };

  if (!ready) return <HeroSkelett world={world} />;
  if (undecided) return <HeroWithoutStanding failed reload={refresh} />;
  if (!available[world]) return <HeroOhneVerknuepfung {...shared} gast={isGuest || !session} />;
  if (world === "glta") {
    // Data wins over `failed`: a standing that is there stays on display even if a later load goes
    // wrong.
    return glta.data ? <HeroGlta {...shared} stand={glta.data} /> : <HeroWithoutStanding {...glta} />;
  }
  if (!itn.data) return <HeroWithoutStanding {...itn} />;
  // The form is an extra. While it loads or after it failed the hero appears without it.
  return <HeroItn {...shared} stand={itn.data} form={form.data ?? null} />;
}

function HeroWithoutStanding({ failed, reload }: { failed: boolean; reload: () => unknown }) {
  const t = useT();
  const { world } = useAppWorld();
  if (!failed) return <HeroSkelett world={world} />;
  return (
    <Panel>
      <BlockFehler text={t("va.ueberblick.fehler.wertung")} onErneut={reload} />
    </Panel>
  );
}
