/*
 * Shows the views for a player's current form with two invented match histories, one mostly won
 * and one mostly lost. The histories are built once, when the module loads. On each render they
 * are converted to form matches and reduced to a value and a curve, which are spread into the pill
 * and the card as props. The history panels take the raw rows instead.
 */
import { useState } from "react";
import { formVerlauf, formWert } from "@/federation/rating/form";
import { fremdeAlsFormPartie } from "@/federation/rating/form-match";
import type { OetvPlayerMatchRow } from "@/federation/types";
import { heuteLokal } from "@/i18n/formats";
import { DisziplinUmschalter } from "@/matches/discipline-switch";
import { useDisziplin } from "@/matches/use-disziplin";
import { FormKarte } from "@/ui/form-view/form-card";
import { FormPille } from "@/ui/form-view/form-pill";
import { VerlaufKurven } from "@/ui/form-view/history-panel";
import { Panel } from "@/ui/view-kit/panel";
import { Specimen } from "../specimen";

const DAY_MS = 86_400_000;
/**
 * Fixed at load like the match dates, so the reference day and the histories belong together until
 * the module is loaded again.
 */
const TODAY = heuteLokal();
const MATCHES = 36;
const NAMES = ["Eva Huber", "Ida Moser", "Mia Wolf"];

/** Two matches a day, every 18 days up to last week; `skill` is the share of matches won. */
function season(skill: number): OetvPlayerMatchRow[] {
  let itn = 5.4;
  return Array.from({ length: MATCHES }, (_, i) => {
    // Multiplying by 7 gives ten consecutive indices ten different last digits, so wins and losses
    // are mixed but repeatable. With skill 0.2 the digits 0 and 1 win, at i = 0, 3, 10, 13 and so
    // on: 8 wins in 36 matches.
    const won = (i * 7) % 10 < skill * 10;
    const discarded = i === MATCHES - 1;
    const fed_rank_delta = won ? -0.031 : 0.024;
    // The i % 2 term puts an odd match on the same day as the one before it: i = 0 and i = 1 both
    // give 36 * 9 = 324 days ago, i = 2 gives 306.
    const row = {
      player_id: "NU1",
      match_key: `m${i}`,
      played_on: heuteLokal(new Date(Date.now() - (MATCHES - i + (i % 2)) * 9 * DAY_MS)),
      event: "Stadtmeisterschaft",
      result: won ? "6:2 6:3" : i % 4 ? "2:6 3:6" : "4:6 7:6(5) 8:10",
      won,
      single: true,
      discarded,
      fed_rank: Math.round(itn * 1000) / 1000,
      fed_rank_delta,
      opponent_id: "NU2",
      opponent_name: NAMES[i % 3] ?? null,
      opponent_partner_id: null,
      opponent_partner_name: null,
      partner_name: null,
      opponent_rank: 5.3,
      opponent_partner_rank: null,
      partner_rank: null,
    };
    // Runs after the row is built, so fed_rank is the rating before the match: 5.4 in row 0, then
    // 5.369 after a win.
    if (!discarded) itn += fed_rank_delta;
    return row;
  });
}

const RISING = season(0.9);
const FALLING = season(0.2);
/**
 * The result keys are also the prop names of FormPille and FormKarte, which is why callers can
 * spread it.
 */
const formOf = (history: readonly OetvPlayerMatchRow[]) => {
  const matches = history.map(fremdeAlsFormPartie);
  return { form: formWert(matches, TODAY), kurve: formVerlauf(matches, TODAY) };
};

export function Form() {
  const { disziplin, setDisziplin } = useDisziplin();
  // Separate from the hook's discipline, so the second switch moves without the first.
  const [own, setOwn] = useState<"einzel" | "doppel">("einzel");
  const rising = formOf(RISING);
  const falling = formOf(FALLING);
  // Keeps a missing form as it is; otherwise copies it with a small neutral value, leaving the
  // rising form untouched.
  const slight = rising.form && { ...rising.form, anzeige: 2, band: "neutral" as const };
  return (
    <>
      <Specimen title="DisziplinUmschalter" row>
        <DisziplinUmschalter disziplin={disziplin} onDisziplin={setDisziplin} mitAlle />
        <DisziplinUmschalter disziplin={own} onDisziplin={setOwn} />
      </Specimen>
      <Specimen title="FormPille" row>
        <FormPille {...rising} wertung={5.1} selbst />
        <FormPille {...falling} wertung={5.6} />
        <FormPille {...falling} />
      </Specimen>
      <Specimen title="FormKarte">
        <FormKarte {...rising} wertung={5.012} historie={RISING} selbst />
        <FormKarte {...falling} wertung={5.6} />
        <FormKarte form={slight} wertung={5.012} />
        <FormKarte {...falling} />
        <FormKarte form={null} selbst unbekannt />
        <Panel>
          <FormKarte {...rising} wertung={5.012} variante="zeile" />
          <FormKarte form={null} variante="zeile" divider />
        </Panel>
      </Specimen>
      <Specimen title="VerlaufKurven">
        <VerlaufKurven history={RISING} formStichtag={TODAY} />
        <VerlaufKurven history={FALLING} formStichtag={TODAY} monate={3} />
      </Specimen>
    </>
  );
}
