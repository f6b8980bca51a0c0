import {
  type Disziplin,
  type DisziplinWahl,
  geltendeWahl,
  nurDisziplin,
  type Verfuegbarkeit,
} from "@/federation/discipline";
import { type WinChance, winChance } from "@/federation/rating/win-chance";
import { alsCommonGround, type CommonGround, gemeinsameGegner } from "../opponents/common-ground";
import { type DuelRecord, direkteDuelle } from "../opponents/duels";
import type { OpponentSummary } from "../opponents/load-player";

export interface Comparison {
  /** What both players have played. */
  verfuegbar: Verfuegbarkeit;
  disziplin: Disziplin;
  duelle: DuelRecord | null;
  /** Further singles between the two. */
  selbstGezaehlt: WinsAndLosses | null;
  gemeinsam: CommonGround;
  /** For the first player; null in doubles, where a result belongs to a pair. */
  chance: WinChance | null;
}

interface WinsAndLosses {
  wins: number;
  losses: number;
}

/**
 * What the matches of two ÖTV players tell about the next one between them. `recorded` are those that only the user's
 * recordings know.
 */
export function comparisonOf(
  l: OpponentSummary,
  r: OpponentSummary,
  choice: DisziplinWahl,
  recorded: WinsAndLosses | null = null,
): Comparison {
  const bothPlayed = (single: boolean) =>
    [l, r].every(({ history }) => history.some((row) => row.single === single));
  const verfuegbar = { einzel: bothPlayed(true), doppel: bothPlayed(false) };
  const disziplin = nurDisziplin(geltendeWahl(choice, verfuegbar));
  const duelle = direkteDuelle(l.history, r.playerId, r.name, disziplin);
  const shared = gemeinsameGegner(l.history, r.history, [l.playerId, r.playerId], disziplin);
  const gemeinsam = alsCommonGround(shared);
  const chance = winChance({
    myItn: l.itn,
    theirItn: r.itn,
    myGs: l.form?.wert,
    theirGs: r.form?.wert,
    myBirthyear: l.birthyear,
    theirBirthyear: r.birthyear,
    h2h: {
      wins: (duelle?.wins ?? 0) + (recorded?.wins ?? 0),
      losses: (duelle?.losses ?? 0) + (recorded?.losses ?? 0),
    },
    common: gemeinsam.bereinigt,
  });
  const ofSingles =
    disziplin === "einzel" ? { selbstGezaehlt: recorded, chance } : { selbstGezaehlt: null, chance: null };
  return { verfuegbar, disziplin, duelle, gemeinsam, ...ofSingles };
}
