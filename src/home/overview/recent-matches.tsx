/*
 * Shows the newest matches, one discipline at a time, with a switch between the two. The outer
 * block tells four cases apart: not known yet, none, none because a source failed, and matches to
 * show. Only in the last case are the cards mounted, and with them the hooks for the chosen
 * discipline and the user's identity.
 */
import { useRouter } from "expo-router";
import { View } from "react-native";
import { disziplinenIn, geltendeDisziplin, nachDisziplin, nurDisziplin } from "@/federation/discipline";
import { useT } from "@/i18n/provider";
import { PartieKarte } from "@/matches/card/match-card";
import { ausErgebniszeile } from "@/matches/card/result-card";
import { DisziplinUmschalter } from "@/matches/discipline-switch";
import type { MyMatch } from "@/matches/history/my-match";
import { useDisziplin } from "@/matches/use-disziplin";
import { useIch } from "@/matches/use-own-identity";
import { GTxt } from "@/ui/glass/glass-text";
import { BlockFehler } from "@/ui/view-kit/block-parts";
import { OfflineNote } from "@/ui/view-kit/offline-note";
import { SectionRow } from "@/ui/view-kit/section-header";
import { Skelett, SkelettBalken, SkelettKarte } from "@/ui/view-kit/skeleton";

export interface RecentMatchesBlockProps {
  /** The newest ones of both disciplines; null until known. */
  matches: readonly MyMatch[] | null;
  /** A source could not be read. */
  fehler: boolean;
  /**
   * Serves both the error in place of the cards and the offline note below them.
   */
  onErneut: () => void;
}

export function LetzteMatchesBlock({ matches, fehler, onErneut }: RecentMatchesBlockProps) {
  const t = useT();
  const router = useRouter();
  // False for null as well, so unknown matches don't count as none and end at the placeholder.
  const leer = matches?.length === 0;
  // A failed source replaces the block only when there is nothing to show. With matches at hand
  // they stay, and the note below says that some may be missing.
  return (
    <View>
      <SectionRow
        title={t("va.ueberblick.letzteMatches")}
        linkLabel={leer ? undefined : t("va.ueberblick.alle")}
        onLinkPress={() => router.push("/(tabs)/match-center")}
      />
      {leer && fehler ? (
        <BlockFehler text={t("va.ueberblick.fehler.matches")} onErneut={onErneut} />
      ) : leer ? (
        <GTxt variant="vaSub">{t("va.ueberblick.leer.letzteMatches")}</GTxt>
      ) : matches ? (
        <View className="gap-3">
          <Cards matches={matches} />
          {fehler ? <OfflineNote onErneut={onErneut} /> : null}
        </View>
      ) : (
        <Placeholder />
      )}
    </View>
  );
}

function Cards({ matches }: { matches: readonly MyMatch[] }) {
  const ich = useIch();
  const { disziplin: wahl, setDisziplin } = useDisziplin();
  // Worked out from the matches at hand, so the switch knows which disciplines have cards.
  const verfuegbar = disziplinenIn(matches);
  // The user's choice may have no matches here. What is shown is fitted to the available
  // disciplines, while the choice itself is left as it was.
  const disziplin = geltendeDisziplin(nurDisziplin(wahl), verfuegbar);
  return (
    <>
      <DisziplinUmschalter disziplin={disziplin} onDisziplin={setDisziplin} verfuegbar={verfuegbar} />
      {nachDisziplin(matches, disziplin).map((match, i) => (
        <PartieKarte key={i} karte={ausErgebniszeile(match, ich)} />
      ))}
    </>
  );
}

/** The switch and two cards, as most players have them. */
function Placeholder() {
  // Two cards fit the two matches per discipline that the home screen asks for.
  return (
    <Skelett>
      <SkelettBalken breite={142} hoehe={38} />
      <SkelettKarte hoehe={154} />
      <SkelettKarte hoehe={154} />
    </Skelett>
  );
}
