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
  gemeinsam: CommonGround;
  /** For the first player; null in doubles, where a result belongs to a pair. */
  chance: WinChance | null;
}

/** What the matches of two ÖTV players tell about the next one between them. */
export function comparisonOf(l: OpponentSummary, r: OpponentSummary, choice: DisziplinWahl): Comparison {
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
    h2h: duelle,
    common: gemeinsam.bereinigt,
  });
  return { verfuegbar, disziplin, duelle, gemeinsam, chance: disziplin === "einzel" ? chance : null };
}
