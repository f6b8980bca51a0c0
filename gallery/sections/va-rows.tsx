import { View } from "react-native";
import { ActionRow } from "@/ui/view-kit/action-row";
import { BackHeader } from "@/ui/view-kit/back-header";
import { EventCard } from "@/ui/view-kit/event-card";
import { Identitaet, IdentityRating } from "@/ui/view-kit/identity";
import { InfoNote } from "@/ui/view-kit/info-note";
import { ListCard } from "@/ui/view-kit/list-card";
import { NextMatchCard } from "@/ui/view-kit/next-match-card";
import { Pill } from "@/ui/view-kit/pill";
import { PlayerRow } from "@/ui/view-kit/player-row";
import { MonthHeader, SectionRow } from "@/ui/view-kit/section-header";
import { Shortcut, ShortcutRow } from "@/ui/view-kit/shortcut";
import { Specimen } from "../specimen";

const nothing = () => undefined;

export function VaRows() {
  return (
    <>
      <Specimen title="Headers">
        <BackHeader title="Marlene Gruber" subtitle="TC Sonnberg · Steiermark" />
        <BackHeader title="Neues Match" schliessen right={<Pill label="Live" tone="positive" />} />
        <SectionRow title="Letzte Matches" linkLabel="Alle anzeigen" onLinkPress={nothing} />
        <MonthHeader label="Dezember 2025" count={12} />
      </Specimen>
      <Specimen title="Identitaet, IdentityRating">
        <Identitaet name="Anna-Maria Hohenwarter" unterzeile="TC Sonnberg · Jahrgang 1994" />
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
        </View>
      </Specimen>
      <Specimen title="PlayerRow">
        <ListCard>
          <PlayerRow name="Valentina Egger" subtitle="TC Sonnberg" value="5,2" unit="ITN" onPress={nothing} />
          <PlayerRow name="Paul Huber" subtitle="Union Weiden" onPress={nothing} />
          <PlayerRow name="Ida Moser" onPress={nothing} trailing={<Pill label="Folgst du" />} />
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
