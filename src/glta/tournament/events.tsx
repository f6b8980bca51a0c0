/*
 * Lists a tournament's events and, below them, the draws that ordneDrawsZu could not give to an
 * event. An event's href ties everything together: it keys the entries, the assigned draws and the
 * user's own entries. One event at most is unfolded at a time, and that state lives here, not in
 * the rows. Presses on a draw or a player leave through the router.
 */
import { useRouter } from "expo-router";
import { useState } from "react";
import { View } from "react-native";
import { type GltaDrawListEntry, ordneDrawsZu } from "@/federation/glta/draw-matches";
import { useT } from "@/i18n/provider";
import { gltaSpielerZiel } from "@/matches/card/glta-card";
import { eigeneZuerst, type TournamentDayStatus } from "@/tournaments/page/status";
import { ListCard } from "@/ui/view-kit/list-card";
import { SectionRow } from "@/ui/view-kit/section-header";
import { BewerbZeile, DrawRow, type MyEventLine } from "./event-row";
import type { GltaTournamentData } from "./load-tournament";
import type { MyGltaEntry } from "./my-entries";

export interface EventsProps {
  guid: string;
  /** The event that is open at first. */
  event: string | null;
  data: GltaTournamentData;
  isMember: boolean;
  status: TournamentDayStatus | null;
  meldungen: readonly MyGltaEntry[];
}

/** The events of a tournament, the user's own first, and the draws that belong to none. */
export function Events({ data, guid, event, isMember, status, meldungen }: EventsProps) {
  const t = useT();
  const router = useRouter();
  // The prop gives only the first value. A later change of it would not move the open row, so the
  // parent remounts this tree through a key when the link names another event.
  const [open, setOpen] = useState(event);
  const { events, entries } = data;
  // Whoever is no member gets no draws, even when data.draws has some, so both jeBewerb and rest
  // stay empty for them.
  const { jeBewerb, rest } = ordneDrawsZu(events, isMember ? data.draws : []);
  if (events.length === 0 && rest.length === 0) return null;

  const openDraw = ({ no, label }: GltaDrawListEntry) =>
    router.push({
      pathname: "/gltaworld/draw",
      params: { guid, no: String(no), ...(label ? { label } : null) },
    });
  const myEntry = (href: string) => meldungen.find((meldung) => meldung.href === href);
  const myLine = (href: string): MyEventLine | null => {
    const entry = myEntry(href);
    if (!entry) return null;
    const { partner } = entry;
    // With several draws for one event, the line under the user's entry leads to the first one
    // only.
    const draw = jeBewerb.get(href)?.[0];
    if (draw) {
      const stand = t("va.turnierakte.meldung.auslosungLiegtVor");
      return { partner, stand, onStand: () => openDraw(draw) };
    }
    // A draw that belongs to no event may be this one's.
    const isOpen = rest.length === 0 && status !== "beendet";
    return { partner, stand: isOpen ? t("va.turnierakte.meldung.auslosungOffen") : null };
  };
  return (
    <View>
      <SectionRow title={t("gw.eventsTitle")} />
      <ListCard>
        {eigeneZuerst(events, ({ href }) => !!myEntry(href)).map((ev) => {
          // Failed entries and an event without entries both give no rows here. aufklappbar tells
          // them apart: null can never be unfolded, an empty list can until the tournament is
          // over.
          const rows = entries?.get(ev.href) ?? [];
          return (
            <BewerbZeile
              key={ev.href}
              ev={ev}
              rows={rows}
              draws={jeBewerb.get(ev.href) ?? []}
              offen={open === ev.href}
              aufklappbar={entries !== null && (rows.length > 0 || status !== "beendet")}
              onToggle={() => setOpen(open === ev.href ? null : ev.href)}
              onDraw={openDraw}
              onPlayer={isMember ? (person) => router.push(gltaSpielerZiel(person, guid)) : null}
              meine={myLine(ev.href)}
            />
          );
        })}
        {rest.map((draw) => (
          <DrawRow key={draw.no} draw={draw} onDraw={openDraw} />
        ))}
      </ListCard>
    </View>
  );
}
