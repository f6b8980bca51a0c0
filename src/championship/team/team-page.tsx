/*
 * Shows the page of one team in one season. MmMannschaftScreen takes the team id from the route,
 * loads the data through loadTeam and hands it to Team, which sets the order of the parts. The
 * parts read from the same data, and those without anything to show are left out, so one page
 * serves the user's own team, a team they lead and an opponent. Form values and the sign-up are
 * loaded separately once the team is there, so the rest does not wait for them.
 */
import { type Href, useLocalSearchParams, useRouter } from "expo-router";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { einParam } from "@/common/route-param";
import { personName } from "@/federation/person-name";
import { ladeFormen } from "@/federation/rating/load-profiles";
import { fmtProzent, heuteLokal } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { Spoken } from "@/ui/primitives/spoken";
import { ActionRow } from "@/ui/view-kit/action-row";
import { StatInline } from "@/ui/view-kit/figures";
import { ListCard } from "@/ui/view-kit/list-card";
import { HeroPanel, Panel } from "@/ui/view-kit/panel";
import { SectionRow } from "@/ui/view-kit/section-header";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";
import { siegchanceProzent } from "@/ui/view-kit/win-chance";
import { bewerbSchluessel } from "../league/competition";
import { gruppeText } from "../league/league-names";
import type { PlayerNr } from "../league/rows";
import { loadTeam, type TeamPageData } from "./load-team";
import { einsatzBallung, fristSatz } from "./outlook";
import { OwnPlan } from "./own-plan";
import { SignUp } from "./sign-up";
import { KaderAnalyse } from "./squad-block";

/**
 * Being on the list comes before leading, so a captain who is also listed gets "meine". The result
 * ends up in a translation key, so a further value needs a text under mm.sicht.
 */
function viewOf({ aufListe, kapitaen }: TeamPageData): "meine" | "gefuehrt" | "gegner" {
  if (aufListe) return "meine";
  return kapitaen ? "gefuehrt" : "gegner";
}

/** One team in one season, whoever it belongs to. */
export function MmMannschaftScreen() {
  const t = useT();
  const teamId = einParam(useLocalSearchParams<{ teamId?: string }>().teamId);
  // Without an id in the route nothing is fetched and the load ends with null, which leads to the
  // empty state and not to the error.
  const load = useLoad(["mm.team", teamId], async () => (teamId ? loadTeam(teamId) : null), "once");
  const { data } = load;
  const team = data?.team;
  // The season's name stands in when gruppeText has nothing to say about the group.
  const group = gruppeText(team?.group_name, (n) => t("mm.gruppe.nr", { n })) ?? team?.season_name;
  return (
    <DataScreen
      keyboard
      load={load}
      title={team ? [team.club_name, team.name].filter(Boolean).join(" ") : t("mm.liga.mannschaft")}
      titleLines={2}
      subtitle={team && dotted(t(`mm.sicht.${viewOf(data)}`), group)}
      fallback="/(tabs)/meisterschaft"
      errorTitle={t("va.gemeinsam.fehler")}
      placeholder={
        <Skelett>
          <SkelettKarte hoehe={130} radius="panel" />
          <SkelettKarte hoehe={300} radius="panel" />
        </Skelett>
      }
    >
      {(loaded) =>
        loaded ? (
          <Team data={loaded} />
        ) : (
          <EmptyState
            inline
            icon="account-group-outline"
            title={t("mm.gegner.titel")}
            body={t("mm.gegner.leer")}
          />
        )
      }
    </DataScreen>
  );
}

function Team({ data }: { data: TeamPageData }) {
  const { team, kader, muster, planungsSaison } = data;
  const players = kader.kader.map(({ playerId }) => playerId);
  // The joined ids are the key, so a different squad loads its own forms. An empty squad gives
  // null instead of a key, as there is nobody to load forms for.
  const forms = useLoad(players.join() || null, () => ladeFormen(players, heuteLokal()), "once");
  // Derived from the team's name. If that yields no competition the sign-up is left out, just as
  // it is without an outlook for the user or a season being planned.
  const competition = bewerbSchluessel(team?.name);
  return (
    <>
      <Figures data={data} />
      <Leaders data={data} />
      <Outlook data={data} />
      <Deadline data={data} />
      {team && data.einstieg && planungsSaison && competition ? (
        <SignUp team={team} bewerb={competition} season={planungsSaison} />
      ) : null}
      {data.meinPlan ? <OwnPlan plan={data.meinPlan} /> : null}
      {data.leadsInClub ? <Tools data={data} /> : null}
      <KaderAnalyse kader={kader} formen={forms.data} muster={muster} />
    </>
  );
}

/**
 * Each part gets the whole data and picks its own fields, so Team need not know what a part uses.
 */
interface PartProps {
  data: TeamPageData;
}

function Figures({ data: { kader, chance, gegenUns } }: PartProps) {
  const { t, lang } = useI18n();
  const { siege, niederlagen } = kader.bilanz;
  // The chance can be absent, and then the percentage may be null; the three figures about the
  // squad are shown either way.
  const percent = siegchanceProzent(chance?.chance);
  const figures = [
    { value: String(kader.gemeldet), label: t("mm.gegner.liste") },
    { value: String(kader.kader.length), label: t("mm.gegner.kader") },
    { value: `${siege}:${niederlagen}`, label: t("mm.gegner.matches") },
  ];
  // geschaetzt decides which source is named for the chance. Without a chance this stays empty,
  // and so does the explanation built from it.
  const source = chance && t(chance.geschaetzt ? "mm.chance.quelleListe" : "mm.chance.quelle");
  const explanation = source && `${dotted(t("mm.chance.label"), gegenUns?.name)} — ${source}`;
  // Compares with null, so a chance of 0 percent is still shown as a figure.
  const likely = percent === null ? null : fmtProzent(percent, lang);
  const chanceFigure = likely && {
    value: likely,
    label: t("mm.gegner.chance"),
    accessibilityLabel: vorlese(t("mm.chance.label"), likely),
  };
  return (
    <HeroPanel className="gap-3">
      <StatInline items={chanceFigure ? [...figures, chanceFigure] : figures} divider={false} />
      {explanation ? <GTxt variant="vaSub">{explanation}</GTxt> : null}
    </HeroPanel>
  );
}

function Leaders({ data: { team, liste, kader } }: PartProps) {
  const t = useT();
  // Looks on the team's list first and then in the analysed squad. Null means that there is no id
  // or that neither of them has a name for it, and the role is then dropped below.
  const nameVon = (id: PlayerNr | null | undefined): string | null => {
    if (!id) return null;
    const listed = liste.find(({ player_id }) => player_id === id);
    return personName(listed) ?? kader.kader.find(({ playerId }) => playerId === id)?.name ?? null;
  };
  const leaders = [
    { role: t("mm.einstieg.fuehrung"), name: nameVon(team?.leader_player_id) },
    { role: t("mm.einstieg.vertretung"), name: nameVon(team?.coleader_player_id) },
  ].filter(({ name }) => name);
  // With neither name known the card would be an empty frame.
  if (leaders.length === 0) return null;
  return (
    <ListCard>
      {leaders.map(({ role, name }) => (
        <Spoken
          key={role}
          label={vorlese(role, name)}
          className="min-h-12 flex-row flex-wrap content-center items-center justify-between gap-x-3 px-4 py-2"
        >
          <GTxt variant="vaSub">{role}</GTxt>
          <GTxt variant="vaRow" className="shrink text-right" numberOfLines={2}>
            {name}
          </GTxt>
        </Spoken>
      ))}
    </ListCard>
  );
}

function Outlook({ data: { einstieg, kader } }: PartProps) {
  const t = useT();
  if (!einstieg) return null;
  const { platz, von, plaetze, aussicht } = einstieg;
  // Null when nobody has played yet, and the second line is then missing. Appearances of 10, 8, 3
  // and 1 would give 2 of 4 players for 22 appearances.
  const carried = einsatzBallung(kader.kader.map(({ einsaetze }) => einsaetze));
  // The heading counts the user in: behind one of three rated players they get place 2 of 4.
  return (
    <View>
      <SectionRow title={t("mm.einstieg.titel")} count={t("mm.einstieg.platz", { platz, von })} />
      <Panel className="gap-2">
        <GTxt variant="vaRow">{t(`mm.einstieg.${aussicht}`, { n: plaetze })}</GTxt>
        {carried ? (
          <GTxt variant="vaSub">
            {t("mm.einstieg.ballung", {
              spitze: carried.spitze,
              koepfe: kader.kader.length,
              gesamt: carried.gesamt,
            })}
          </GTxt>
        ) : null}
      </Panel>
    </View>
  );
}

function Deadline({ data: { fristLage } }: PartProps) {
  const { t, lang } = useI18n();
  // Team renders this part regardless, so the check for a missing deadline has to be here.
  if (!fristLage) return null;
  // The first text depends on the stage and its dates, the second takes no values and stays the
  // same at every stage.
  return (
    <View>
      <SectionRow title={t("mm.einstieg.frist.titel")} />
      <Panel className="gap-2">
        <GTxt variant="vaRow">{fristSatz(fristLage, t, lang)}</GTxt>
        <GTxt variant="vaSub">{t("mm.einstieg.frist.stufen")}</GTxt>
      </Panel>
    </View>
  );
}

/**
 * Team shows these tools only to somebody with leadsInClub. Planning and squad also require
 * kapitaen, while the registration is open to everybody who gets this far.
 */
function Tools({ data: { team, kapitaen, planungsSaison } }: PartProps) {
  const t = useT();
  const router = useRouter();
  if (!team) return null;
  // All three targets need the team's id. The last one adds the season only if one is being
  // planned, so the route does not get an empty parameter.
  const params = { teamId: team.team_id };
  // Returns a handler instead of navigating, because it is called while rendering; pushing right
  // there would leave the page before anything was pressed.
  const open = (href: Href) => () => router.push(href);
  return (
    <ListCard>
      {kapitaen && (
        <ActionRow
          icon="clipboard-list-outline"
          label={t("mm.plan.knopf")}
          caption={t("mm.plan.caption")}
          onPress={open({ pathname: "/mm/plan/[teamId]", params })}
        />
      )}
      {kapitaen && (
        <ActionRow
          icon="account-group-outline"
          label={t("mm.kader.knopf")}
          caption={t("mm.kader.caption")}
          onPress={open({ pathname: "/mm/kader/[teamId]", params })}
        />
      )}
      <ActionRow
        icon="format-list-bulleted"
        label={t("mm.meldung.knopf")}
        caption={t("mm.meldung.titel")}
        onPress={open({
          pathname: "/mm/meldung/[teamId]",
          params: { ...params, ...(planungsSaison ? { saison: planungsSaison } : {}) },
        })}
      />
    </ListCard>
  );
}
