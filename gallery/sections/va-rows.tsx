/*
 * Renders the gallery's page of rows, headers and cards, each kind gathered in a titled Specimen
 * block. The props are literals, so what a block shows depends on the components alone and a
 * change in one of them is visible here at once. Control runs one way, from the constants and
 * literals into the components. The handlers lead nowhere but for one row in the folding block,
 * whose press goes through the state of this page.
 */
import { useState } from "react";
import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { Toggle } from "@/ui/kit/toggle";
import { ActionRow } from "@/ui/view-kit/action-row";
import { BackHeader } from "@/ui/view-kit/back-header";
import { EventCard } from "@/ui/view-kit/event-card";
import { FoldRow } from "@/ui/view-kit/fold-row";
import { Identitaet, IdentityRating } from "@/ui/view-kit/identity";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { NextMatchCard } from "@/ui/view-kit/next-match-card";
import { Pill } from "@/ui/view-kit/pill";
import { PlayerRow } from "@/ui/view-kit/player-row";
import { MonthHeader, SectionRow } from "@/ui/view-kit/section-header";
import { Shortcut, ShortcutRow } from "@/ui/view-kit/shortcut";
import { CLUB, MARLENE, OTHER_CLUB, VALENTINA } from "../people";
import { Specimen } from "../specimen";

/**
 * Feeds the FoldRow. The name goes into its head beside the pill, and the entries are its child,
 * the part that folds away.
 */
const EVENT = { name: "Damen-Einzel", entries: "16 Spielerinnen" };
/**
 * Stands in for handlers that have nothing to do on this page. Handing it over still differs from
 * leaving the prop out: the row "Nur Text" gets no onPress at all and so shows the state without
 * an action.
 */
const nothing = () => undefined;

/**
 * Takes no props and reads no context itself, so it can be mounted as it is. To show a further
 * state of a component, add an element with other props to its block; a state that has to change
 * while one looks needs a useState of its own, as the unfolding row has.
 */
export function VaRows() {
  // Belongs to the row "2024" alone. It starts closed; the first press sets true, which comes back
  // as `expanded`, and the second sets false again. The FoldRow above it gets only `startOpen` and
  // nothing from this state, so the two open and close independently of each other.
  const [isOpen, setOpen] = useState(false);
  // Some children are here for their edge cases. The bare `false` between two ActionRows is what a
  // condition that does not hold leaves behind: React draws nothing for it, yet ListCard receives
  // it among its children and has to cope. The very long label stands beside a Toggle to show how
  // text and control share the width. That Toggle is given a fixed `value` and a handler that
  // stores nothing, so a press never brings it a new value from here.
  return (
    <>
      <Specimen title="Headers">
        <BackHeader title={MARLENE} subtitle={`${CLUB} · Steiermark`} />
        <BackHeader title="Neues Match" schliessen right={<Pill label="Live" tone="positive" />} />
        <SectionRow title="Letzte Matches" linkLabel="Alle anzeigen" onLinkPress={nothing} />
        <MonthHeader label="Dezember 2025" count={12} />
      </Specimen>
      <Specimen title="Identitaet, IdentityRating">
        <Identitaet name="Anna-Maria Hohenwarter" unterzeile={`${CLUB} · Jahrgang 1994`} />
        <IdentityRating
          items={[
            { wert: "4,812", label: "ITN" },
            { wert: "128.", label: "Österreich-Rang Damen" },
            { wert: " ", label: "Landesrang" },
          ]}
        />
      </Specimen>
      <Specimen title="ActionRow in a ListCard and alone">
        <ListCard>
          <ActionRow icon="chart-line" label="Wertung & Form" caption="Form, Entwicklung" onPress={nothing} />
          {false}
          <ActionRow
            icon="account-group-outline"
            label="Begegnungen und Aufstellungen"
            trailing={<Pill label="Neu" />}
            onPress={nothing}
          />
          <ActionRow icon="trash-can-outline" label="Aufzeichnung löschen" destruktiv onPress={nothing} />
          <ActionRow icon="lock-outline" label="Gesperrt" disabled onPress={nothing} />
        </ListCard>
        <View>
          <ActionRow label="Ohne Karte" trailing="plus" onPress={nothing} />
          <ActionRow label="Nur Text" caption="ohne Aktion" trailing="none" />
          <ActionRow
            label="Beim Seitenwechsel die Tippflächen tauschen und nach jedem Satz fragen"
            trailing={<Toggle value accessibilityLabel="Tauschen" onChange={nothing} />}
          />
        </View>
      </Specimen>
      <Specimen title="PlayerRow">
        <ListCard>
          <PlayerRow name={VALENTINA} subtitle={CLUB} value="5,2" unit="ITN" onPress={nothing} />
          <PlayerRow name="Paul Huber" subtitle={OTHER_CLUB} onPress={nothing} />
          <PlayerRow name="Ida Moser" onPress={nothing} trailing={<Pill label="Folgst du" />} />
          <PlayerRow
            name="Eva Huber"
            subtitle="Verletzt"
            dimmed
            onPress={nothing}
            trailing={<Pill label="Fehlt" />}
          />
        </ListCard>
      </Specimen>
      <Specimen title="FoldRow, and an ActionRow that unfolds">
        <ListCard>
          <View style={{ paddingHorizontal: 16 }}>
            <FoldRow
              startOpen
              head={
                <>
                  <GTxt variant="vaRow" style={{ flex: 1 }}>
                    {EVENT.name}
                  </GTxt>
                  <Pill label="Gemeldet" />
                </>
              }
            >
              <GTxt variant="vaSub" style={{ paddingBottom: 12 }}>
                {EVENT.entries}
              </GTxt>
            </FoldRow>
          </View>
          <ActionRow label="2024" caption="31 Matches" expanded={isOpen} onPress={() => setOpen(!isOpen)} />
        </ListCard>
      </Specimen>
      <Specimen title="Cards">
        <EventCard
          dateLabel="12.–14. Juni"
          name="Tiroler Meisterschaften in Sonnberg"
          place="Sonnberg"
          surface="Sand"
          detail="Meldeschluss in 3 Tagen"
          onToggleStar={nothing}
          onPress={nothing}
        />
        <EventCard dateLabel="3. Juli" name="Abendturnier" starred onToggleStar={nothing} onPress={nothing} />
        <NextMatchCard
          date={{ day: "14", month: "Jun" }}
          title="gegen Lukas Pichler"
          subtitle="14:30 Uhr · Platz 3"
          onPress={nothing}
        />
        <NextMatchCard icon="tennis" title="Match aufzeichnen" onPress={nothing} />
        <NextMatchCard
          icon="calendar-blank-outline"
          title="Nächstes Match · 23. Dez"
          subtitle="Lena Brandauer – Theresa Kaltenegger"
          onPress={nothing}
        />
        <ShortcutRow>
          <Shortcut icon="calendar-blank-outline" label="Turniere" onPress={nothing} />
          <Shortcut icon="account-search-outline" label="Spieler vergleichen" onPress={nothing} />
          <Shortcut label="Rangliste" onPress={nothing} />
        </ShortcutRow>
      </Specimen>
      <Specimen title="InfoNote, Pill">
        <InfoNote text="Der Verband wertet Turniere oft erst Tage später. Bis dahin bleibt deine ITN stehen." />
        <InfoNote text="Das konnte gerade nicht geladen werden." tone="error" />
        <View style={{ flexDirection: "row", gap: 8 }}>
          <Pill label="Beendet" />
          <Pill label="Live" tone="positive" />
          <Pill label="−0,070" tone="negative" />
        </View>
      </Specimen>
    </>
  );
}
