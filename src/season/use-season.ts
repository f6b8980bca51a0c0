import { listOetvMatches } from "@/federation/oetv/mirror";
import { useLoad } from "@/loading/use-load";
import { inTheirTournaments, loadCalendar } from "./tournament-calendar";

/**
 * The account's own ÖTV matches, newest first, as its seasons count them. They don't wait for the calendar: until it is
 * there, tournaments of one name are one.
 */
export function useSeason() {
  const { data: calendar = [] } = useLoad("seasonCalendar", loadCalendar, "once");
  const { data: rows, ...load } = useLoad("season", listOetvMatches, "once");
  return { ...load, data: rows && inTheirTournaments(rows, calendar) };
}
