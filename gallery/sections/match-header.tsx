import { PartieKopf } from "@/ui/match-header/match-header";
import type { MatchHeaderPlayer } from "@/ui/match-header/types";
import { Specimen } from "../specimen";

const ICH: MatchHeaderPlayer = { name: "Marlene Gruber", du: true, itn: 4.812, ziel: "/?section=charts" };
const GEGNERIN: MatchHeaderPlayer = { name: "Valentina Oberhollenzer-Steininger", itn: 5.234 };
const RECHNUNG = {
  vorher: "4,882",
  delta: "−0,070",
  deltaWert: -0.07,
  nachher: "4,812",
  richtung: "besser",
} as const;

export function MatchHeader() {
  return (
    <>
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
