/*
 * Shows the result of loadMyTournaments: current registrations first, then entries known only from
 * the published lists, past registrations behind a toggle, and the watch list. All four kinds end
 * in the same TournamentCard, and the small components between them only map their row to its
 * properties. A partly failed load still shows what could be read, with the error below the
 * entries.
 */
import { useRouter } from "expo-router";
import { type ReactNode, useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import type { PlayerEntry } from "@/federation/oetv/entries";
import { isGeneralClass } from "@/federation/oetv/standing";
import type { OetvTournamentRow } from "@/federation/types";
import { fmtDateRange } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useNow } from "@/i18n/use-today";
import { useBackOnline } from "@/loading/use-back-online";
import type { Load } from "@/loading/use-load";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { useTextInk } from "@/ui/theme/readable-colours";
import { ActionRow } from "@/ui/view-kit/action-row";
import { BlockFehler } from "@/ui/view-kit/block-parts";
import { Panel } from "@/ui/view-kit/panel";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { meldeschlussLabel } from "../calendar/tournament-days";
import type { MyTournaments, OwnRegistration } from "./my-entries";

/** The tournaments that the user is entered in, and the ones on their watch list. */
export function MyTournamentsBlock({ data, failed, reload }: Load<MyTournaments>) {
  const t = useT();
  // An incomplete result is still data, so the missing part has to be asked for again; this ties
  // the reload to the connection coming back.
  useBackOnline(!!data?.isIncomplete, reload);
  const error = <BlockFehler text={t("va.gemeinsam.fehler")} onErneut={reload} />;
  // Without data it is either a failure or still loading. Once there is data, failed is no longer
  // looked at here and isIncomplete decides about the error.
  if (!data) return failed ? error : <LoadingState inline label={t("common.loading")} />;
  return (
    <>
      <Entries {...data} />
      {data.isIncomplete ? error : null}
      {data.watched.length > 0 ? <Watched tournaments={data.watched} /> : null}
    </>
  );
}

/**
 * Withdrawn registrations stay in the list and are counted like the others. One tournament can
 * occur twice among the listed entries, for instance for Damen and Mixed, so their key also
 * contains the competition.
 */
function Entries({ isLinked, isIncomplete, registrations, past, listed }: MyTournaments) {
  const t = useT();
  // Past entries count too: whoever has only those sees the heading and the toggle, not the note
  // that there are no entries. That note is also held back while the data is incomplete, since an
  // entry may simply not have been read.
  const count = registrations.length + past.length + listed.length;
  // The offer to link appears only when there is nothing to list. If the link could not be read,
  // isLinked is true and the offer stays away.
  if (!isLinked && count === 0) return <NotLinked />;
  return (
    <>
      <Label text={t("oetv.myEntries")} />
      {count === 0 && !isIncomplete ? <GTxt variant="vaSub">{t("oetv.noMyEntriesBody")}</GTxt> : null}
      {registrations.map((row) => (
        <Registration key={row.request_nr} {...row} />
      ))}
      {listed.length > 0 ? <Label text={t("oetv.alsoInList")} /> : null}
      {listed.map((entry) => (
        <ListedEntry key={`${entry.tournament_id}:${entry.competition_id ?? entry.competition}`} {...entry} />
      ))}
      {past.length > 0 ? <PastEntries registrations={past} /> : null}
    </>
  );
}

/**
 * Starts closed and shows just the number of past entries. The cards are not mounted until the row
 * is opened, and the open state is lost when this component unmounts.
 */
function PastEntries({ registrations }: { registrations: readonly OwnRegistration[] }) {
  const t = useT();
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <ActionRow
        divider={false}
        label={t("oetv.pastEntries", { n: registrations.length })}
        expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
      />
      {isOpen ? registrations.map((row) => <Registration key={row.request_nr} {...row} isOver />) : null}
    </>
  );
}

/**
 * Has the header role, so that screen readers can announce the groups as headings.
 */
const Label = ({ text }: { text: string }) => (
  <GTxt variant="label" accessibilityRole="header" className="mt-2">
    {text}
  </GTxt>
);

/**
 * Stands in place of the whole entries part and leads to the linking screen. The watch list is
 * rendered by the parent and remains visible below it.
 */
function NotLinked() {
  const t = useT();
  const router = useRouter();
  return (
    <EmptyState
      inline
      tone="neutral"
      icon="card-account-details-outline"
      title={t("oetv.notLinkedTitle")}
      body={t("oetv.notLinkedBody")}
      action={
        <SecondaryButton
          className="mt-2"
          label={t("fed.linkOetvTitle")}
          onPress={() => router.push("/oetv/link")}
        />
      }
    />
  );
}

/**
 * What a card can show, whichever source the tournament comes from. Only id and when are needed
 * with a real value or null; name must be passed but may be empty, and the optional ones leave out
 * their line.
 */
interface TournamentCardProps {
  /** Without one the card leads nowhere. */
  id: string | null;
  when: string;
  name: string | null | undefined;
  details?: string;
  deadline?: string | null;
  /**
   * Short status at the right of the date, used for withdrawn registrations.
   */
  mark?: string | null;
  /**
   * Turns the panel into its hero form, for registrations that are neither withdrawn nor over.
   */
  isProminent?: boolean;
  children?: ReactNode;
}

/**
 * The card is pressable only with an id. Its spoken label is put together separately and begins
 * with the name, while the date stands first on screen; a new line on the card has to be added to
 * both. Children, such as the hint about an unpublished list, are not part of that label.
 */
function TournamentCard({
  id,
  when,
  details,
  deadline,
  mark,
  isProminent,
  children,
  ...rest
}: TournamentCardProps) {
  const t = useT();
  const router = useRouter();
  const ink = useTextInk();
  // Null, undefined and an empty string all fall back to the general word, for the visible title
  // as well as the spoken one.
  const name = rest.name || t("oetv.tournament");
  return (
    <Panel
      hero={isProminent}
      className="gap-0.5 p-4"
      accessibilityLabel={vorlese(name, when, mark, details, deadline)}
      onPress={id ? () => router.push({ pathname: "/oetv/[id]", params: { id } }) : undefined}
    >
      <View className="flex-row justify-between gap-3">
        <GTxt variant="vaMeta" className="shrink">
          {when}
        </GTxt>
        {mark ? <GTxt variant="vaMeta">{mark}</GTxt> : null}
      </View>
      <GTxt variant="vaRow" numberOfLines={2}>
        {name}
      </GTxt>
      {details ? <GTxt variant="vaSub">{details}</GTxt> : null}
      {deadline ? (
        <GTxt variant="vaSub" style={{ color: ink(0.7) }}>
          {deadline}
        </GTxt>
      ) : null}
      {children}
    </Panel>
  );
}

/**
 * A card for a row from the portal account. Its tournamentId is null until joinEntries finds a
 * published entry, so the card then leads nowhere and says that the list is not public yet. For a
 * past tournament both this hint and the deadline are dropped.
 */
function Registration({ isOver = false, ...row }: OwnRegistration & { isOver?: boolean }) {
  const { t, lang } = useI18n();
  const now = useNow();
  const ink = useTextInk();
  // Only an explicit false in active means withdrawn. A null or undefined value is treated as
  // still entered, here and in the mark.
  const { active, competition, partner, city } = row;
  return (
    <TournamentCard
      id={row.tournamentId}
      isProminent={active !== false && !isOver}
      when={dotted(fmtDateRange(row.start_date, row.end_date, lang), row.federation)}
      mark={active === false ? t("oetv.withdrawn") : null}
      name={row.tournament}
      details={dotted(
        competition,
        partner && t("oetv.withPartner", { name: partner }),
        city,
        isGeneralClass(row.age_classes) && t("oetv.generalClass"),
      )}
      deadline={isOver ? null : meldeschlussLabel(row.registration_end, lang, "sagen", now)}
    >
      {row.tournamentId || isOver ? null : (
        <GTxt variant="vaSub" style={{ color: ink(0.45) }}>
          {t("oetv.notPublicYet")}
        </GTxt>
      )}
    </TournamentCard>
  );
}

/**
 * A card for an entry that has no matching registration. It always has a tournament id to open,
 * but the tournament's own details can be null, in which case the card falls back to the general
 * name and passes null as the start date.
 */
function ListedEntry({ tournament_id, tournament, competition, partner_name: partner }: PlayerEntry) {
  const { t, lang } = useI18n();
  return (
    <TournamentCard
      id={tournament_id}
      when={fmtDateRange(tournament?.start_date ?? null, tournament?.end_date, lang)}
      name={tournament?.name}
      details={dotted(
        competition,
        partner && t("oetv.withPartner", { name: partner }),
        tournament?.location_city,
      )}
    />
  );
}

/**
 * The parent renders this only for a non-empty list, so there is no empty state here. The cards
 * show the deadline but no entry status, even if the user is also entered in the tournament.
 */
function Watched({ tournaments }: { tournaments: readonly OetvTournamentRow[] }) {
  const { t, lang } = useI18n();
  const now = useNow();
  return (
    <>
      <Label text={t("oetv.watchlist", { n: tournaments.length })} />
      {tournaments.map((row) => (
        <TournamentCard
          key={row.tournament_id}
          id={row.tournament_id}
          when={dotted(fmtDateRange(row.start_date, row.end_date, lang), row.federation)}
          name={row.name}
          deadline={meldeschlussLabel(row.registration_end, lang, "sagen", now)}
        />
      ))}
    </>
  );
}
