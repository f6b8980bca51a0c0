-- Answers and line-ups of a season. An answer belongs to a day, whatever meetings that day holds.

create table public.mm_availability (
  user_id uuid not null references public.profiles on delete cascade,
  spieltag date not null,
  status text not null check (status in ('kann', 'doppel', 'nein')),
  player_id text not null,
  gesetzt_am timestamptz not null default now(),
  primary key (user_id, spieltag)
);
create index on public.mm_availability (player_id, spieltag);
create trigger fill_player_id before insert or update on public.mm_availability
  for each row execute function private.fill_player_id();
create trigger stamp before insert or update on public.mm_availability
  for each row execute function private.stamp('gesetzt_am');

create table public.mm_availability_kapitaen (
  player_id text not null,
  spieltag date not null,
  status text not null check (status in ('kann', 'doppel', 'nein')),
  team_id text not null,
  notiz text,
  gesetzt_am timestamptz not null default now(),
  primary key (player_id, spieltag)
);
create trigger stamp before insert or update on public.mm_availability_kapitaen
  for each row execute function private.stamp('gesetzt_am');
create trigger refuse before insert or update on public.mm_availability_kapitaen for each row
  when (length(new.notiz) > 500) execute function private.refuse();

create table public.mm_lineups (
  meeting_id text not null references public.mm_meetings on delete cascade,
  team_id text not null,
  player_id text not null,
  rolle text not null check (rolle in ('einzel', 'doppel', 'ersatz')),
  position int,
  doppel_brett int,
  gesetzt_am timestamptz not null default now(),
  primary key (meeting_id, team_id, player_id)
);
create index on public.mm_lineups (player_id);

create table public.mm_live_matches (
  meeting_id text not null references public.mm_meetings on delete cascade,
  match_no int not null,
  sets jsonb not null check (jsonb_typeof(sets) = 'array' and jsonb_array_length(sets) <= 3),
  winner_side smallint check (winner_side in (1, 2)),
  erfasst_am timestamptz not null default now(),
  primary key (meeting_id, match_no)
);
create trigger stamp before insert or update on public.mm_live_matches
  for each row execute function private.stamp('erfasst_am');
create function private.are_sets(p_sets jsonb) returns boolean language sql immutable parallel safe as $$
  select private.holds_only(p_sets, '$[*] ? (@.home.type() == "number" && @.guest.type() == "number"
    && @.home >= 0 && @.home <= 99 && @.home.floor() == @.home
    && @.guest >= 0 && @.guest <= 99 && @.guest.floor() == @.guest)')
$$;
create trigger refuse before insert or update on public.mm_live_matches for each row
  when (new.match_no not between 1 and 20 or not private.are_sets(new.sets) or length(new.sets::text) > 500)
  execute function private.refuse();

create function private.plays_in_meeting(p_meeting text) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (select from public.mm_meetings m join private.my_teams() t on t in (m.team_home_id, m.team_guest_id)
    where m.meeting_id = p_meeting)
$$;

create function private.team_plays(p_meeting text, p_team text) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (select from public.mm_meetings
    where meeting_id = p_meeting and p_team in (team_home_id, team_guest_id))
$$;

alter table public.mm_availability enable row level security;
create policy "own answers" on public.mm_availability
  for all to authenticated using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));

-- Players stand on several lists, and the captain of each may change what another one entered, for the days on which
-- the own team plays.
create function private.managed_players() returns setof text
language sql stable security definer set search_path = '' as
$$ select player_id from public.mm_team_players where team_id in (select private.managed_now()) $$;

alter table public.mm_availability_kapitaen enable row level security;
create policy "entered by captains" on public.mm_availability_kapitaen for all to authenticated
  using (team_id in (select private.managed_teams()) or player_id in (select private.managed_players()))
  with check (team_id in (select private.managed_teams()) and private.is_listed(team_id, player_id) and exists (
    select from public.mm_meetings
    where team_id in (team_home_id, team_guest_id) and private.vienna_day(scheduled) = spieltag));

alter table public.mm_lineups enable row level security;
create policy "set by captains" on public.mm_lineups for all to authenticated
  using (team_id in (select private.managed_teams()))
  with check (team_id in (select private.managed_teams()) and private.team_plays(meeting_id, team_id)
    and private.is_listed_in_club(team_id, player_id));
create policy "seen in the club" on public.mm_lineups for select to authenticated using (
  player_id = (select private.my_player_id())
  or team_id in (select t.team_id from public.mm_teams t join private.my_clubs() c using (fed, club_nr)));

alter table public.mm_live_matches enable row level security;
create policy "read by everybody" on public.mm_live_matches for select to anon, authenticated using (true);
create policy "entered by both teams" on public.mm_live_matches for all to authenticated
  using (private.plays_in_meeting(meeting_id)) with check (private.plays_in_meeting(meeting_id));

create function private.is_lineup(p_meeting text, p_team text, p_rows jsonb) returns boolean
language sql stable set search_path = '' as $$
  with given as (
    select * from jsonb_to_recordset(p_rows) _ (player_id text, rolle text, position int, doppel_brett int)
  ), stored as (
    select player_id, rolle, position, doppel_brett from public.mm_lineups
    where meeting_id = p_meeting and team_id = p_team
  )
  select not exists (table given except table stored) and not exists (table stored except table given)
$$;

-- Replaces a team's line-up of a meeting, or leaves the old one when the new one is refused. Whoever leads no team
-- would delete nothing and take that for success, so the right is asked for first. With the rows that a captain has
-- seen, it also refuses to undo unseen what another one has stored since.
create function public.mm_aufstellung_ersetzen(
  p_meeting_id text, p_team_id text, p_zeilen jsonb, p_gesehen jsonb default null
) returns void language plpgsql set search_path = '' as $$
declare
  strangers text;
begin
  if p_team_id not in (select private.managed_teams()) then
    perform private.reject('captainsOnly', '42501');
  end if;
  select string_agg(private.player_name(player_id), ', ') into strangers
  from jsonb_to_recordset(p_zeilen) _ (player_id text) where not private.is_listed_in_club(p_team_id, player_id);
  if strangers is not null then
    raise exception 'notOnClubLists' using errcode = '42501', hint = 'notOnClubLists', detail = strangers;
  end if;
  -- Of two captains who save at the same moment, the second waits for the first.
  perform pg_advisory_xact_lock(hashtextextended(format('mm_lineups %s %s', p_meeting_id, p_team_id), 0));
  if p_gesehen is not null and not private.is_lineup(p_meeting_id, p_team_id, p_gesehen) then
    -- This very line-up is there when it arrives for the second time.
    if private.is_lineup(p_meeting_id, p_team_id, p_zeilen) then
      return;
    end if;
    perform private.reject('lineupChanged', 'P0001');
  end if;
  delete from public.mm_lineups where meeting_id = p_meeting_id and team_id = p_team_id;
  insert into public.mm_lineups (meeting_id, team_id, player_id, rolle, position, doppel_brett)
  select p_meeting_id, p_team_id, player_id, rolle, position, doppel_brett
  from jsonb_to_recordset(p_zeilen) _ (player_id text, rolle text, position int, doppel_brett int);
end $$;

-- Everybody on a list, or leading it, sees the answers of that list's players. The view itself has its owner's
-- rights, because the answers of others are closed.
create function private.team_mates() returns setof text
language sql stable security definer set search_path = '' as $$
  select player_id from public.mm_team_players where team_id in (select private.my_teams_now())
  union select private.my_player_id()
$$;

create view public.mm_antworten with (security_barrier = true) as
  select distinct on (player_id, spieltag)
    player_id, spieltag, status, gesetzt_am, vom_kapitaen, kapitaens_notiz
  from (
    select player_id, spieltag, status, gesetzt_am, false as vom_kapitaen, null::text as kapitaens_notiz
    from public.mm_availability
    union all
    select player_id, spieltag, status, gesetzt_am, true, notiz from public.mm_availability_kapitaen
  ) answers
  where player_id in (select private.team_mates())
  order by player_id, spieltag, vom_kapitaen, gesetzt_am desc;
revoke insert, update, delete on public.mm_antworten from anon, authenticated;

create view public.mm_aufstellungen_tag with (security_invoker = true) as
  select l.meeting_id, l.team_id, l.player_id, l.rolle, l.position, l.doppel_brett,
    private.vienna_day(m.scheduled) as spieltag, t.name as mannschaft, t.club_nr, t.contest_category
  from public.mm_lineups l join public.mm_meetings m using (meeting_id) left join public.mm_teams t using (team_id);

create view public.mm_meine_spieltage with (security_invoker = true) as
  with mine as (
    select m.meeting_id, m.scheduled, private.vienna_day(m.scheduled) as spieltag, t.team_id, t.name, t.club_name,
      m.team_home_id = t.team_id as heim, case when m.team_home_id = t.team_id then m.guest else m.home end as gegner
    from public.mm_team_players p
    join public.mm_teams t using (team_id)
    join public.mm_meetings m on t.team_id in (m.team_home_id, m.team_guest_id)
    where p.player_id = (select private.my_player_id()) and m.scheduled is not null
  ), days as (
    select spieltag,
      array_agg(meeting_id order by scheduled, meeting_id) as meeting_ids,
      array_agg(team_id order by scheduled, meeting_id) as team_ids,
      array_agg(gegner order by scheduled, meeting_id) as gegner,
      array_agg(club_name order by scheduled, meeting_id) as vereine,
      array_agg(name order by scheduled, meeting_id) as mannschaften,
      array_agg(scheduled order by scheduled, meeting_id) as anstoesse,
      array_agg(heim order by scheduled, meeting_id) as heim,
      min(scheduled) as erster_anstoss,
      count(distinct meeting_id) > 1 as kollision
    from mine group by spieltag
  )
  select d.spieltag, d.meeting_ids, d.team_ids, d.gegner, d.vereine, d.mannschaften, d.anstoesse, d.heim,
    d.erster_anstoss, a.status as antwort, a.gesetzt_am as antwort_am, d.kollision
  from days d left join public.mm_antworten a
    on a.spieltag = d.spieltag and a.player_id = (select private.my_player_id());

-- Messages ----------------------------------------------------------------------------------------------------

-- A line-up is saved by replacing its rows, so a player only hears of what is new.
create function private.tell_lineup() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  details jsonb := jsonb_build_object(
    'meeting_id', new.meeting_id, 'team_id', new.team_id, 'einzel', new.position, 'doppel', new.doppel_brett,
    'ersatz', new.rolle = 'ersatz',
    'gegner', (select case when team_home_id = new.team_id then guest else home end from public.mm_meetings
      where meeting_id = new.meeting_id));
begin
  -- An earlier place would stand beside the new one.
  delete from public.notifications n using private.accounts_of(new.player_id) account
  where n.profile_id = account and n.kind = 'mm_aufgestellt' and n.data <> details
    and n.data @> jsonb_build_object('meeting_id', new.meeting_id, 'team_id', new.team_id);
  perform private.notify(account, 'mm_aufgestellt', 'Du bist aufgestellt', coalesce(details ->> 'gegner', ''), details)
  from private.accounts_of(new.player_id) account
  where not exists (select from public.notifications n
    where n.profile_id = account and n.kind = 'mm_aufgestellt' and n.data = details)
    and not exists (select from public.mm_meetings
      where meeting_id = new.meeting_id and private.vienna_day(scheduled) < private.today());
  return null;
end $$;
create trigger tell_lineup after insert on public.mm_lineups
  for each row execute function private.tell_lineup();

-- Whoever is taken out should not read on that they play. Saving deletes every row first, so this waits for the end.
create function private.forget_lineup() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.notifications n using private.accounts_of(old.player_id) account
  where n.profile_id = account and n.kind = 'mm_aufgestellt'
    and n.data @> jsonb_build_object('meeting_id', old.meeting_id, 'team_id', old.team_id)
    and not exists (select from public.mm_lineups
      where (meeting_id, team_id, player_id) = (old.meeting_id, old.team_id, old.player_id));
  return null;
end $$;
create constraint trigger forget_lineup after delete on public.mm_lineups
  deferrable initially deferred for each row execute function private.forget_lineup();

-- A refusal after the line-up was made leaves a hole that the captains have to know about.
create function private.tell_refusal() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify_once(captain, 'mm_absage', 'Absage', private.player_name(new.player_id),
    jsonb_build_object('name', private.player_name(new.player_id), 'player_id', new.player_id,
      'gegner', case when m.team_home_id = l.team_id then m.guest else m.home end,
      -- A meeting that was moved is refused anew.
      'meeting_id', m.meeting_id, 'team_id', l.team_id, 'spieltag', new.spieltag))
  from public.mm_lineups l join public.mm_meetings m using (meeting_id), private.captains_of(l.team_id) captain
  where l.player_id = new.player_id and private.vienna_day(m.scheduled) = new.spieltag and captain <> new.user_id;
  return null;
end $$;
create trigger tell_refusal after insert or update of status on public.mm_availability
  for each row when (new.status = 'nein' and new.spieltag >= private.today()) execute function private.tell_refusal();

-- Taken back, a refusal is no news any more, and the next one has to be told like the first.
create function private.forget_refusal() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.notifications n using public.mm_meetings m
  where n.kind = 'mm_absage' and n.data ->> 'player_id' = old.player_id and n.data ->> 'meeting_id' = m.meeting_id
    and private.vienna_day(m.scheduled) = old.spieltag and n.profile_id in (
      -- Whoever stands in is not on the team's list.
      select private.captains_of(team_id) from (
        select team_id from public.mm_team_players where player_id = old.player_id
        union select team_id from public.mm_lineups where player_id = old.player_id) _);
  return null;
end $$;
create trigger forget_refusal after update of status on public.mm_availability
  for each row when (old.status = 'nein' and new.status <> 'nein') execute function private.forget_refusal();
create trigger forget_deleted_refusal after delete on public.mm_availability
  for each row when (old.status = 'nein') execute function private.forget_refusal();

-- What was asked when, so that nobody is asked again within a week.
create table public.mm_erinnerungen (
  profile_id uuid not null references public.profiles on delete cascade,
  anlass text not null,
  gesendet_am timestamptz not null default now(),
  primary key (profile_id, anlass)
);
alter table public.mm_erinnerungen enable row level security;

create function private.remind(p_profile uuid, p_occasion text) returns boolean
language plpgsql security definer set search_path = '' as $$
begin
  insert into public.mm_erinnerungen (profile_id, anlass) values (p_profile, p_occasion)
  on conflict (profile_id, anlass) do update set gesendet_am = now()
    where mm_erinnerungen.gesendet_am < now() - interval '7 days';
  return found;
end $$;

-- Meetings that were moved --------------------------------------------------------------------------------------

create table public.mm_verlegungen (
  meeting_id text primary key references public.mm_meetings on delete cascade,
  alt date not null,
  neu date
);
alter table public.mm_verlegungen enable row level security;

create function public.mm_verlegung_offen(p_meeting_id text) returns jsonb
language sql stable security definer set search_path = '' as $$
  select jsonb_build_object('alt', v.alt, 'neu', v.neu,
    'alte_antwort', (select status from public.mm_availability where user_id = auth.uid() and spieltag = v.alt),
    'neue_antwort', (select status from public.mm_availability where user_id = auth.uid() and spieltag = v.neu))
  from public.mm_verlegungen v where v.meeting_id = p_meeting_id and v.neu is distinct from v.alt
$$;

-- Meeting point and rides ----------------------------------------------------------------------------------------

create table public.mm_begegnung_info (
  meeting_id text not null references public.mm_meetings on delete cascade,
  team_id text not null,
  treffpunkt text,
  treffzeit text,
  notiz text,
  geaendert_am timestamptz not null default now(),
  primary key (meeting_id, team_id)
);
create trigger stamp before insert or update on public.mm_begegnung_info
  for each row execute function private.stamp('geaendert_am');
create trigger refuse before insert or update on public.mm_begegnung_info for each row
  when (greatest(length(new.treffpunkt), length(new.treffzeit)) > 200 or length(new.notiz) > 1000)
  execute function private.refuse();

create table public.mm_fahrten (
  id uuid primary key default gen_random_uuid(),
  meeting_id text not null references public.mm_meetings on delete cascade,
  team_id text not null,
  fahrer uuid not null references public.profiles on delete cascade,
  abfahrt text,
  plaetze int not null check (plaetze between 0 and 8),
  start text
);
create index on public.mm_fahrten (meeting_id, team_id);
create trigger refuse before insert or update on public.mm_fahrten for each row
  when (greatest(length(new.abfahrt), length(new.start)) > 200) execute function private.refuse();

create table public.mm_mitfahrer (
  fahrt_id uuid not null references public.mm_fahrten on delete cascade,
  user_id uuid not null references public.profiles on delete cascade,
  primary key (fahrt_id, user_id)
);

alter table public.mm_begegnung_info enable row level security;
create policy "read by the team" on public.mm_begegnung_info
  for select to authenticated using (team_id in (select private.my_teams()));
create policy "written by captains" on public.mm_begegnung_info for all to authenticated
  using (team_id in (select private.managed_teams()))
  with check (team_id in (select private.managed_teams()) and private.team_plays(meeting_id, team_id));

alter table public.mm_fahrten enable row level security;
create policy "seen by the team" on public.mm_fahrten
  for select to authenticated using (fahrer = (select auth.uid()) or team_id in (select private.my_teams()));
create policy "offered by the driver" on public.mm_fahrten for insert to authenticated
  with check (fahrer = (select auth.uid()) and team_id in (select private.my_teams())
    and private.team_plays(meeting_id, team_id));
create policy "changed by the driver" on public.mm_fahrten for update to authenticated
  using (fahrer = (select auth.uid()))
  with check (fahrer = (select auth.uid()) and team_id in (select private.my_teams())
    and private.team_plays(meeting_id, team_id));
create policy "cancelled by the driver" on public.mm_fahrten
  for delete to authenticated using (fahrer = (select auth.uid()));

alter table public.mm_mitfahrer enable row level security;
create policy "own seat" on public.mm_mitfahrer for all to authenticated
  using (user_id = (select auth.uid()))
  with check (user_id = (select auth.uid()) and fahrt_id in (select id from public.mm_fahrten));

create function private.take_seat() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- The lock makes two who want the last seat take turns.
  perform from public.mm_fahrten where id = new.fahrt_id for update;
  if (select count(*) from public.mm_mitfahrer where fahrt_id = new.fahrt_id and user_id <> new.user_id)
    >= (select plaetze from public.mm_fahrten where id = new.fahrt_id) then
    perform private.reject('carFull', 'P0001');
  end if;
  return new;
end $$;
create trigger take_seat before insert or update on public.mm_mitfahrer
  for each row execute function private.take_seat();

create view public.mm_fahrten_voll with (security_barrier = true) as
  select f.id, f.meeting_id, f.team_id, f.start, f.abfahrt, f.plaetze, f.fahrer = auth.uid() as bin_fahrer,
    private.name_of(f.fahrer) as fahrer_name, count(m.user_id)::int as belegt,
    coalesce(bool_or(m.user_id = auth.uid()), false) as fahre_mit,
    coalesce(array_agg(private.name_of(m.user_id)) filter (where m.user_id is not null), '{}') as mitfahrer
  from public.mm_fahrten f left join public.mm_mitfahrer m on m.fahrt_id = f.id
  where f.fahrer = auth.uid() or f.team_id in (select private.my_teams())
  group by f.id;
revoke insert, update, delete on public.mm_fahrten_voll from anon, authenticated;
