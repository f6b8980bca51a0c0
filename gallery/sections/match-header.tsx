/*
 * Shows the match header in its finished, retired, planned, running and GLTA forms, together with
 * the explanation of a form value. A fixed set of matches is reduced to one form value at load,
 * and that value feeds both the header's own player and the explanation. All dates and numbers are
 * constants, so the page gives these components the same input on any day.
 */
import { useState } from "react";
import { formVerlauf, formWert } from "@/federation/rating/form";
import { FormErklaerung } from "@/ui/form-view/form-explanation";
import { PartieKopf } from "@/ui/match-header/match-header";
import type { MatchHeaderPlayer } from "@/ui/match-header/types";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { MARLENE, VALENTINA } from "../people";
import { Specimen } from "../specimen";

/**
 * Two matches a month: i = 0 and 1 fall on 2025-01-10 and 2025-01-11, i = 13 on 2025-07-11. The
 * month has a literal leading zero, so the pattern holds for up to 18 entries. Every fourth match
 * from i = 0 is lost, which makes 4 losses and 10 wins.
 */
const MATCHES = Array.from({ length: 14 }, (_, i) => ({
  played_on: `2025-0${1 + Math.floor(i / 2)}-1${i % 2}`,
  opponentName: `Gegnerin ${i + 1}`,
  result: i % 4 ? "6:2 6:3" : "4:6 3:6",
  won: i % 4 > 0,
  single: true,
  itn: 4.8,
  opponentItn: 4.7,
  partnerItn: null,
  opponentPartnerItn: null,
  match_key: null,
  discarded: null,
}));
/**
 * The reference day lies three weeks after the last match, and is fixed so that the value does not
 * age with the calendar.
 */
const FORM = formWert(MATCHES, "2025-08-01");
/**
 * Carries no calculation of its own; the finished headers add one to a copy, so the planned ones
 * stay without it.
 */
const ICH: MatchHeaderPlayer = {
  name: MARLENE,
  du: true,
  itn: 4.812,
  form: FORM,
  ziel: "/?section=charts",
};
const GEGNERIN: MatchHeaderPlayer = { name: VALENTINA, itn: 5.234 };
/**
 * The numbers must agree with each other and with the player above: 4.882 − 0.070 = 4.812. The
 * change is given twice, as text to show and as a number, and a falling rating counts as better.
 */
const RECHNUNG = {
  vorher: "4,882",
  delta: "−0,070",
  deltaWert: -0.07,
  nachher: "4,812",
  richtung: "besser",
} as const;

/**
 * Each use has its own open flag, so the two explanations open independently. Without a form the
 * curve is an empty list, which shows the view with nothing to plot.
 */
function Explanation({ label, form }: { label: string; form: typeof FORM }) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <SecondaryButton label={label} onPress={() => setOpen(true)} />
      <FormErklaerung
        open={open}
        onClose={() => setOpen(false)}
        form={form}
        wertung={4.812}
        kurve={form ? formVerlauf(MATCHES) : []}
        selbst
      />
    </>
  );
}

export function MatchHeader() {
  // The set lists are read by position, so the finished match is 6:4, 6:7, 7:5. The retired and
  // the planned header get lists of unequal length on purpose of the display: one entry against
  // two, and none against one.
  return (
    <>
      <Specimen title="FormErklaerung" row>
        <Explanation label="Form mit Verlauf" form={FORM} />
        <Explanation label="Ohne Form" form={null} />
      </Specimen>
      <Specimen title="Finished">
        <PartieKopf
          welt="itn"
          zustand="beendet"
          kopf="14. Juni · 14:30 Uhr · Sonnberg Open"
          oben={{ spieler: [{ ...ICH, rechnung: RECHNUNG }], saetze: ["6", "6", "7"] }}
          unten={{ spieler: [GEGNERIN], saetze: ["4", "7", "5"] }}
          sieger="oben"
          modus="2 Gewinnsätze"
          ort="Platz 3"
          quelle="ÖTV-Ergebnis · eigene Punktaufzeichnung"
          quellePill="Offiziell"
          aufzeichnungZiel="/?section=charts"
        />
        <PartieKopf
          welt="itn"
          zustand="retired"
          kopf="14. Juni"
          gestrichen
          fun
          oben={{ spieler: [{ ...ICH, rechnung: RECHNUNG }], saetze: ["6"] }}
          unten={{ spieler: [GEGNERIN], saetze: ["4", "2"] }}
          sieger="unten"
        />
      </Specimen>
      <Specimen title="Planned">
        <PartieKopf
          welt="itn"
          zustand="geplant"
          kopf="Morgen"
          oben={{ spieler: [ICH] }}
          unten={{ spieler: [GEGNERIN], saetze: ["6"] }}
          siegchance={0.62}
        />
        <PartieKopf
          welt="itn"
          zustand="laufend"
          kopf="Heute"
          oben={{ spieler: [ICH, { name: "Ida Moser", itn: 6.1 }], saetze: ["3"] }}
          unten={{ spieler: [GEGNERIN, { name: "Paul Huber" }], saetze: ["4"] }}
        />
      </Specimen>
      <Specimen title="GLTA">
        <PartieKopf
          welt="glta"
          zustand="beendet"
          oben={{ spieler: [{ name: "Paul Huber", division: "B" }], saetze: ["6", "6"] }}
          unten={{ spieler: [{ name: "Karl Egger", division: "A" }], saetze: ["1", "0"] }}
        />
      </Specimen>
    </>
  );
}
