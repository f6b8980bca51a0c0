-- The team championship, copied by import jobs. A team has a new id every season; across seasons it is known
-- by its federation, club and name.

create table public.mm_clubs (
  fed text not null,
  club_nr text not null,
  name text,
  primary key (fed, club_nr)
);

create table public.mm_teams (
  team_id text primary key,
  fed text not null,
  club_nr text not null,
  club_name text,
  season_name text,
  championship text,
  name text not null,
  group_id text,
  group_name text,
  contest_category text,
  team_size int,
  format_singles int,
  format_doubles int,
  leader_player_id text,
  coleader_player_id text,
  rise_fall_state text,
  team_state text
);
create index on public.mm_teams (fed, club_nr, name);
create index on public.mm_teams (group_id);
create index on public.mm_teams (leader_player_id);
create index on public.mm_teams (coleader_player_id);

create table public.mm_team_players (
  team_id text not null references public.mm_teams on delete cascade,
  player_id text not null,
  rank int,
  firstname text,
  lastname text,
  fed_rank numeric(6, 3),
  single_win int,
  single_lost int,
  double_win int,
  double_lost int,
  primary key (team_id, player_id)
);
create index on public.mm_team_players (player_id);

create table public.mm_meetings (
  meeting_id text primary key,
  group_id text,
  group_name text,
  team_home_id text,
  team_guest_id text,
  home text,
  guest text,
  scheduled timestamptz,
  round_no int,
  round_name text,
  court_hall text,
  matches_home int,
  matches_guest int,
  sets_home int,
  sets_guest int,
  synced_at timestamptz
);
create index on public.mm_meetings (team_home_id);
create index on public.mm_meetings (team_guest_id);
create index on public.mm_meetings (group_id);

create table public.mm_matches (
  meeting_id text not null references public.mm_meetings on delete cascade,
  match_no int not null,
  game_type text,
  match_name text,
  position int,
  side1_ids text[],
  side1_names text[],
  side2_ids text[],
  side2_names text[],
  winner_side smallint check (winner_side in (1, 2)),
  sets jsonb,
  home_wo boolean,
  guest_wo boolean,
  home_penalty boolean,
  guest_penalty boolean,
  primary key (meeting_id, match_no)
);
create index on public.mm_matches using gin (side1_ids) with (fastupdate = off);
create index on public.mm_matches using gin (side2_ids) with (fastupdate = off);

create table public.mm_standings (
  group_id text not null,
  team_id text not null,
  team_name text,
  rank int,
  points int,
  rise_fall_state text,
  primary key (group_id, team_id)
);

select private.open_for_reading(
  'anon, authenticated', 'mm_clubs', 'mm_teams', 'mm_team_players', 'mm_meetings', 'mm_matches', 'mm_standings');

-- Who leads which team ---------------------------------------------------------------------------------------

create function private.my_player_id() returns text language sql stable security definer set search_path = '' as
$$ select nullif(nu_intern_nr, '') from public.oetv_links where user_id = auth.uid() $$;

-- Of functions without "rows", PostgreSQL expects a thousand accounts, and reads everybody's notifications for them.
create function private.accounts_of(p_player text) returns setof uuid rows 1
language sql stable security definer set search_path = '' as
$$ select user_id from public.oetv_links where nu_intern_nr = p_player and p_player <> '' $$;

create function private.player_name(p_player text) returns text
language sql stable security definer set search_path = '' as $$
  select coalesce(
    (select nullif(concat_ws(' ', firstname, lastname), '') from public.oetv_player_stats where player_id = p_player),
    (select nullif(concat_ws(' ', firstname, lastname), '') from public.mm_team_players
      where player_id = p_player order by team_id desc limit 1),
    p_player)
$$;

create function private.today() returns date language sql stable as
$$ select (now() at time zone 'Europe/Vienna')::date $$;

create function private.vienna_day(p_time timestamptz) returns date language sql immutable parallel safe as
$$ select (p_time at time zone 'Europe/Vienna')::date $$;
create index on public.mm_meetings (private.vienna_day(scheduled));

-- The app leaves the number empty: the account's own is meant.
create function private.fill_player_id() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.player_id := (select nullif(nu_intern_nr, '') from public.oetv_links where user_id = new.user_id);
  if new.player_id is null then
    perform private.reject('oetvLinkNeeded', 'P0001');
  end if;
  return new;
end $$;

create table public.mm_captains (
  team_id text not null,
  player_id text not null,
  quelle text not null check (quelle in ('beantragt', 'delegiert')),
  status text not null check (status in ('offen', 'aktiv', 'abgelehnt')),
  erstellt_am timestamptz not null default now(),
  primary key (team_id, player_id, quelle)
);
create index on public.mm_captains (player_id);

create table public.mm_vereinsrollen (
  user_id uuid not null references public.profiles on delete cascade,
  player_id text,
  fed text not null,
  club_nr text not null,
  rolle text not null default 'sportwart' check (rolle = 'sportwart'),
  status text not null default 'offen' check (status in ('offen', 'aktiv', 'abgelehnt')),
  notiz text,
  erstellt_am timestamptz not null default now(),
  unique (user_id, fed, club_nr, rolle)
);
create trigger refuse before insert on public.mm_vereinsrollen for each row
  when (greatest(length(new.fed), length(new.club_nr)) > 50 or length(new.notiz) > 500) execute function private.refuse();
create trigger fill_player_id before insert on public.mm_vereinsrollen
  for each row execute function private.fill_player_id();

create table public.mm_meine_vereine_extra (
  user_id uuid not null references public.profiles on delete cascade,
  fed text not null,
  club_nr text not null,
  primary key (user_id, fed, club_nr)
);

create function private.is_winter(p_season text) returns boolean language sql immutable as
$$ select coalesce(p_season ~* '\ywinter\y', false) $$;

-- "Herren 35" is called "Herren 35 1" once the club has a second team, and a team's size, "(4er)", may come and go.
create function private.team_line(p_name text) returns text language sql immutable as $$
  select regexp_replace(regexp_replace(lower(p_name), '\s*\(\s*\d+\s*er\s*\)', ''), '\s+1\s*$', '')
$$;

-- Last season's row of a team for which the federation has named no leader yet: until then, whoever led it leads on, if
-- the club has entered them again. Of two teams of nearly one name, each has the row of its own name.
create function private.led_before(p_team text) returns text
language sql stable security definer set search_path = '' as $$
  select last.team_id from public.mm_teams t join public.mm_teams last using (fed, club_nr)
  where t.team_id = p_team and coalesce(t.leader_player_id, '') = ''
    and substring(last.season_name from '.*(20\d\d)')::int = substring(t.season_name from '.*(20\d\d)')::int - 1
    and private.team_line(last.name) = private.team_line(t.name)
    and private.is_winter(last.season_name) = private.is_winter(t.season_name)
    and (last.name = t.name or not exists (select from public.mm_teams
      where (fed, club_nr, name, season_name) = (t.fed, t.club_nr, last.name, t.season_name)))
  order by last.name = t.name desc, last.team_id desc limit 1
$$;

-- Whether the club has entered a player in that season, for whichever team: all of them may stand in for one that is
-- missing.
create function private.is_listed_in_club(p_team text, p_player text) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.mm_teams own join public.mm_teams listed using (fed, club_nr)
      join public.mm_team_players p on p.team_id = listed.team_id
    where own.team_id = p_team and p.player_id = p_player and listed.season_name is not distinct from own.season_name)
$$;

-- Only teams of the same line are asked for their last season: for all of a large club that takes long.
create function private.captained_teams() returns setof text
language sql stable security definer set search_path = '' as $$
  with named as (
    select team_id from public.mm_teams where private.my_player_id() in (leader_player_id, coleader_player_id)
    union select team_id from public.mm_captains where player_id = private.my_player_id() and status = 'aktiv'
  )
  table named
  union select team_id from public.mm_teams
  where (fed, club_nr, private.team_line(name)) in (
      select fed, club_nr, private.team_line(name) from public.mm_teams where team_id in (table named))
    and private.led_before(team_id) in (table named) and private.is_listed_in_club(team_id, private.my_player_id())
$$;

-- The sports officers of a club lead all of its teams.
create function private.office_teams() returns setof text
language sql stable security definer set search_path = '' as $$
  select t.team_id from public.mm_vereinsrollen r join public.mm_teams t using (fed, club_nr)
  where r.user_id = auth.uid() and r.status = 'aktiv'
$$;

create function private.managed_teams() returns setof text
language sql stable security definer set search_path = '' as
$$ select private.captained_teams() union select private.office_teams() $$;

-- Teams whose list names the caller, and those the caller leads.
create function private.my_teams() returns setof text
language sql stable security definer set search_path = '' as $$
  select team_id from public.mm_team_players where player_id = private.my_player_id()
  union select private.managed_teams()
$$;

-- A season's teams decide about its match days only. What goes beyond them, plans and who sees what, asks for those of
-- the following functions.

-- Whether a place in a team, as captain or on the list, still counts: while there are meetings to come, and then until
-- the team's next summer, or winter, names a leader or has a list. A year at most.
create function private.still_counts(p_team text, p_leads boolean) returns boolean
language sql stable security definer set search_path = '' as $$
  select coalesce(last_day >= private.today(), false)
    or coalesce(last_day, make_date(year::int, 12, 31), private.today()) > private.today() - 365 and not exists (
      select from public.mm_teams later
      where later.fed = t.fed and later.club_nr = t.club_nr and private.team_line(later.name) = private.team_line(t.name)
        and private.is_winter(later.season_name) = private.is_winter(t.season_name)
        and substring(later.season_name from '.*(20\d\d)') > year
        and case when p_leads then later.leader_player_id <> ''
          else exists (select from public.mm_team_players where team_id = later.team_id) end)
  from public.mm_teams t
    cross join lateral (select substring(t.season_name from '.*(20\d\d)') as year) season
    cross join lateral (select private.vienna_day(max(scheduled)) as last_day from public.mm_meetings
      where t.team_id in (team_home_id, team_guest_id)) played
  where t.team_id = p_team
$$;

create function private.managed_now() returns setof text rows 20
language sql stable security definer set search_path = '' as $$
  select team from private.captained_teams() team where private.still_counts(team, true)
  union select private.office_teams()
$$;

create function private.my_teams_now() returns setof text
language sql stable security definer set search_path = '' as $$
  select team_id from public.mm_team_players
  where player_id = private.my_player_id() and private.still_counts(team_id, false)
  union select private.managed_now()
$$;

create function private.my_clubs() returns table (fed text, club_nr text)
language sql stable security definer set search_path = '' as $$
  select fed, club_nr from public.mm_teams where team_id in (select private.my_teams_now())
  union select c.fed, c.club_nr from public.oetv_links l join public.mm_clubs c
    on c.fed = l.federation_short and public.fold(c.name) = public.fold(l.club_name)
    where l.user_id = auth.uid()
$$;

create function private.manages_club(p_fed text, p_club_nr text) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (select from public.mm_teams where fed = p_fed and club_nr = p_club_nr
    and team_id in (select private.managed_now()))
$$;

-- The teams that the caller leads, as they go on over the seasons. Summer and winter may have one of the same name each.
create function private.managed_squads() returns table (fed text, club_nr text, line text, is_winter boolean)
language sql stable security definer set search_path = '' as $$
  select distinct fed, club_nr, private.team_line(name), private.is_winter(season_name) from public.mm_teams
  where team_id in (select private.managed_now())
$$;

-- With a season, only the teams of that kind are asked for.
create function private.manages_squad(p_fed text, p_club_nr text, p_name text, p_season text default null)
returns boolean language sql stable security definer set search_path = '' as $$
  select exists (select from private.managed_squads() where (fed, club_nr, line) = (p_fed, p_club_nr, private.team_line(p_name))
    and (p_season is null or is_winter = private.is_winter(p_season)))
$$;

create function private.in_squad(p_fed text, p_club_nr text, p_name text, p_season text) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (select from public.mm_teams where fed = p_fed and club_nr = p_club_nr
    and private.team_line(name) = private.team_line(p_name) and team_id in (select private.my_teams_now())
    and private.is_winter(season_name) = private.is_winter(p_season))
$$;

create function private.is_listed(p_team text, p_player text) returns boolean
language sql stable security definer set search_path = '' as
$$ select exists (select from public.mm_team_players where team_id = p_team and player_id = p_player) $$;

-- The accounts that lead a team.
create function private.captains_of(p_team text) returns setof uuid rows 3
language sql stable security definer set search_path = '' as $$
  select distinct l.user_id from unnest(array[p_team, private.led_before(p_team)]) team, lateral (
    select leader_player_id from public.mm_teams where team_id = team
    union select coleader_player_id from public.mm_teams where team_id = team
    union select player_id from public.mm_captains where team_id = team and status = 'aktiv') _ (player)
  join public.oetv_links l on l.nu_intern_nr = player
  where team = p_team or private.is_listed_in_club(p_team, player)
$$;

-- The team whose list says who can be asked about a season: the latest of that kind, summer or winter, that has a list.
-- In some seasons it may have been called otherwise.
create function private.team_of(p_fed text, p_club_nr text, p_name text, p_season text) returns text
language sql stable security definer set search_path = '' as $$
  select team_id from public.mm_teams t where fed = p_fed and club_nr = p_club_nr
    and private.team_line(name) = private.team_line(p_name) and (name = p_name or not exists (
      select from public.mm_teams where (fed, club_nr, name, season_name) = (p_fed, p_club_nr, p_name, t.season_name)))
  order by private.is_winter(season_name) = private.is_winter(p_season) desc,
    exists (select from public.mm_team_players where team_id = t.team_id) desc,
    substring(season_name from '.*(20\d\d)') desc nulls last, team_id desc limit 1
$$;

alter table public.mm_captains enable row level security;
create policy "known to all accounts" on public.mm_captains for select to authenticated using (true);
create policy "asking for oneself" on public.mm_captains for insert to authenticated with check (
  player_id = (select private.my_player_id()) and quelle = 'beantragt' and status = 'offen');
create policy "appointed by captains" on public.mm_captains for insert to authenticated with check (
  quelle = 'delegiert' and status = 'aktiv' and team_id in (select private.managed_teams())
  and private.is_listed(team_id, player_id));
create policy "taking back what is not granted" on public.mm_captains for delete to authenticated
  using (player_id = (select private.my_player_id()) and status <> 'aktiv');
create policy "removed by captains" on public.mm_captains for delete to authenticated
  using (team_id in (select private.managed_teams()));

alter table public.mm_vereinsrollen enable row level security;
create policy "own roles" on public.mm_vereinsrollen
  for select to authenticated using (user_id = (select auth.uid()));
create policy "asking for oneself" on public.mm_vereinsrollen
  for insert to authenticated with check (user_id = (select auth.uid()) and status = 'offen');
create policy "taking back a request, or handing back the role" on public.mm_vereinsrollen
  for delete to authenticated using (user_id = (select auth.uid()));

alter table public.mm_meine_vereine_extra enable row level security;
create policy "own bookmarks" on public.mm_meine_vereine_extra
  for all to authenticated using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));

-- Bookmarked clubs are shown among one's own but give no rights in them, and neither do the teams of a club that the
-- player has left.
create view public.mm_meine_mannschaften with (security_invoker = true) as
  select t.*, listed as auf_liste, t.team_id in (select private.managed_now()) as ist_kapitaen
  from public.mm_teams t cross join lateral (select
    t.team_id in (select team_id from public.mm_team_players where player_id = (select private.my_player_id())) as listed) _
  where listed or (t.fed, t.club_nr) in (
    select c.fed, c.club_nr from private.my_clubs() c
    union select x.fed, x.club_nr from public.mm_meine_vereine_extra x where x.user_id = auth.uid());

create function public.mm_konten_der_mannschaft(p_team_id text) returns setof text
language sql stable security definer set search_path = '' as $$
  select distinct p.player_id from public.mm_team_players p join public.oetv_links l on l.nu_intern_nr = p.player_id
  where p.team_id = p_team_id and auth.uid() is not null
$$;

create function public.mm_kapitaen_freigeben(p_team_id text, p_player_id text, p_aktiv boolean) returns void
language plpgsql security definer set search_path = '' as $$
declare
  new_status text := case when p_aktiv then 'aktiv' else 'abgelehnt' end;
begin
  if not public.is_admin() and p_team_id not in (select private.managed_teams()) then
    perform private.reject('captainsDecide', '42501');
  end if;
  update public.mm_captains set status = new_status
  where team_id = p_team_id and player_id = p_player_id and quelle = 'beantragt' and status = 'offen';
  if not found then
    -- Whoever missed the answer decides again.
    if exists (select from public.mm_captains where team_id = p_team_id and player_id = p_player_id
      and quelle = 'beantragt' and status = new_status) then
      return;
    end if;
    perform private.reject('requestGone', 'P0001');
  end if;
  perform private.notify(account, 'mm_kapitaen', 'Dein Antrag als Kapitän',
    case when p_aktiv then 'Du bist jetzt Kapitän.' else 'Dein Antrag wurde abgelehnt.' end,
    jsonb_build_object('status', new_status, 'team_id', p_team_id))
  from private.accounts_of(p_player_id) account;
end $$;

create function public.mm_kapitaens_antraege()
returns table (
  team_id text, player_id text, name text, platz int, verein text, mannschaft text, saison text, seit timestamptz
) language plpgsql stable security definer set search_path = '' as $$
begin
  perform private.require_admin();
  return query
    select c.team_id, c.player_id, private.player_name(c.player_id), p.rank, t.club_name, t.name, t.season_name, c.erstellt_am
    from public.mm_captains c left join public.mm_teams t on t.team_id = c.team_id
      left join public.mm_team_players p on p.team_id = c.team_id and p.player_id = c.player_id
    where c.status = 'offen' order by c.erstellt_am;
end $$;

create function public.mm_vereinsrollen_offen()
returns table (
  user_id uuid, fed text, club_nr text, rolle text, name text, player_id text, verein text, notiz text, seit timestamptz
) language plpgsql stable security definer set search_path = '' as $$
begin
  perform private.require_admin();
  return query
    select r.user_id, r.fed, r.club_nr, r.rolle, private.player_name(r.player_id),
      r.player_id, c.name, r.notiz, r.erstellt_am
    from public.mm_vereinsrollen r left join public.mm_clubs c on c.fed = r.fed and c.club_nr = r.club_nr
    where r.status = 'offen' order by r.erstellt_am;
end $$;

create function public.mm_vereinsrolle_freigeben(
  p_user_id uuid, p_fed text, p_club_nr text, p_rolle text, p_aktiv boolean
) returns void language plpgsql security definer set search_path = '' as $$
declare
  new_status text := case when p_aktiv then 'aktiv' else 'abgelehnt' end;
begin
  perform private.require_admin();
  -- Whoever missed the answer decides again. A role that was granted ends in the same way.
  update public.mm_vereinsrollen set status = new_status
  where user_id = p_user_id and fed = p_fed and club_nr = p_club_nr and rolle = p_rolle
    and (status in ('offen', new_status) or not p_aktiv);
  if not found then
    perform private.reject('requestGone', 'P0001');
  end if;
end $$;

-- Runs of the import, for administrators ----------------------------------------------------------------------

create table public.mm_importlaeufe (
  id bigint generated always as identity primary key,
  gestartet timestamptz not null,
  beendet timestamptz,
  dry boolean not null default false,
  vereine int not null default 0,
  mannschaften int not null default 0,
  dauer_s int,
  leer int not null default 0,
  fehler text
);
alter table public.mm_importlaeufe enable row level security;

create function public.mm_spiegel_stand() returns jsonb language sql stable security definer set search_path = '' as $$
  select jsonb_build_object(
    'zuletzt', max(beendet) filter (where fehler is null and not dry),
    'stunden_her', round(extract(epoch from now() - max(beendet) filter (where fehler is null and not dry)) / 3600, 1),
    'laeufe', jsonb_agg(to_jsonb(l) - 'id' order by gestartet desc))
  from (select * from public.mm_importlaeufe order by gestartet desc limit 10) l
  where public.is_admin()
  having count(*) > 0
$$;
