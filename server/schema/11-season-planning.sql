-- What captains and players plan for a season: interest, squads, wishes, entries and deadlines.

create table public.mm_interesse (
  user_id uuid not null references public.profiles on delete cascade,
  fed text not null,
  club_nr text not null,
  bewerb text not null,
  zielsaison text not null,
  status text not null default 'dabei' check (status in ('dabei', 'nicht_dabei')),
  player_id text not null,
  notiz text check (length(notiz) <= 280),
  angelegt timestamptz not null default now(),
  antwort text check (antwort in ('aufgenommen', 'zweier', 'abgesagt')),
  antwort_notiz text,
  beantwortet_am timestamptz,
  primary key (user_id, fed, club_nr, bewerb, zielsaison)
);
create index on public.mm_interesse (fed, club_nr, bewerb, player_id);
create trigger refuse before insert or update on public.mm_interesse for each row
  when (greatest(length(new.fed), length(new.club_nr), length(new.bewerb), length(new.zielsaison)) > 50
    or length(new.antwort_notiz) > 500 or not isfinite(new.angelegt))
  execute function private.refuse();
create trigger fill_player_id before insert or update of player_id on public.mm_interesse
  for each row execute function private.fill_player_id();

-- Player and captain write the same row, each only their own half of it.
create function private.guard_interest() returns trigger language plpgsql as $$
declare
  given public.mm_interesse := new;
begin
  if current_user <> 'authenticated' then
    return new;
  end if;
  if tg_op = 'INSERT' then
    new.antwort := null;
    new.antwort_notiz := null;
    new.beantwortet_am := null;
    return new;
  end if;
  if old.user_id <> auth.uid() then
    new := old;
  end if;
  -- The club's answer would move along, and nobody signs up somebody else.
  if (new.user_id, new.fed, new.club_nr, new.bewerb, new.zielsaison)
    <> (old.user_id, old.fed, old.club_nr, old.bewerb, old.zielsaison) then
    perform private.reject('entryMoved', '42501');
  end if;
  new.antwort := old.antwort;
  new.antwort_notiz := old.antwort_notiz;
  new.beantwortet_am := old.beantwortet_am;
  if private.manages_club(old.fed, old.club_nr)
    and (given.antwort, given.antwort_notiz) is distinct from (old.antwort, old.antwort_notiz) then
    new.antwort := given.antwort;
    new.antwort_notiz := given.antwort_notiz;
    new.beantwortet_am := now();
  end if;
  return new;
end $$;
create trigger guard_interest before insert or update on public.mm_interesse
  for each row execute function private.guard_interest();

alter table public.mm_interesse enable row level security;
create policy "own interest" on public.mm_interesse
  for all to authenticated using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));
create policy "seen by the club's captains" on public.mm_interesse
  for select to authenticated using (private.manages_club(fed, club_nr));
create policy "answered by the club's captains" on public.mm_interesse for update to authenticated
  using (private.manages_club(fed, club_nr)) with check (private.manages_club(fed, club_nr));

create view public.mm_interesse_bewerb with (security_invoker = true) as
  select i.fed, i.club_nr, i.bewerb, i.zielsaison, i.status, i.player_id, i.notiz, i.angelegt, i.antwort,
    i.antwort_notiz, i.beantwortet_am, s.firstname, s.lastname, s.fed_rank, team.fed_rank as itn_saison,
    private.vienna_day(s.synced_at) as itn_stand, coalesce(team.club_name, s.club_name) as aktueller_verein,
    team.name as aktuelle_mannschaft
  from public.mm_interesse i
  left join public.oetv_player_stats s on s.player_id = i.player_id
  left join lateral (
    select t.name, t.club_name, p.fed_rank from public.mm_team_players p join public.mm_teams t using (team_id)
    where p.player_id = i.player_id
    order by substring(t.season_name from '.*(20\d\d)') desc nulls last, p.rank nulls last limit 1) team on true
  where private.manages_club(i.fed, i.club_nr);

-- What a club's teams of one competition have in common: "herren:45", "damen:ak", "herren:60d".
create function private.competition_of(p_team_name text) returns text language sql immutable as $$
  select lower(found[1]) || ':' || case when found[2]::int between 35 and 90 then found[2] else 'ak' end
    || case when p_team_name ~* '\ydoppel\y' then 'd' else '' end
  from regexp_match(p_team_name, '^\s*(herren|damen)\y(?:\s*(\d\d))?', 'i') found
$$;

create function private.tell_interest() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- Nobody needs to hear of a season that the club has played.
  if private.today() > coalesce(
    (select private.vienna_day(max(m.scheduled)) from public.mm_teams t
      join public.mm_meetings m on t.team_id in (m.team_home_id, m.team_guest_id)
      where (t.fed, t.club_nr, t.season_name) = (new.fed, new.club_nr, new.zielsaison)),
    make_date(substring(new.zielsaison from '.*(20\d\d)')::int, 12, 31))
  then
    return null;
  end if;
  if tg_op = 'UPDATE' and new.antwort is not null
    and (new.antwort, new.antwort_notiz) is distinct from (old.antwort, old.antwort_notiz) then
    perform private.notify(new.user_id, 'mm_interesse_antwort', 'Antwort auf dein Interesse', new.zielsaison,
      jsonb_build_object('antwort', new.antwort, 'antwort_notiz', new.antwort_notiz, 'team_id', (
        select team_id from public.mm_teams where fed = new.fed and club_nr = new.club_nr
        order by private.competition_of(name) is not distinct from new.bewerb desc,
          substring(season_name from '.*(20\d\d)') desc nulls last, name limit 1)));
  elsif new.status = 'dabei' and (tg_op = 'INSERT' or old.status <> 'dabei') then
    perform private.notify_once(captain, 'mm_interesse_neu', 'Neues Interesse', private.player_name(new.player_id),
      jsonb_build_object('team_id', team, 'name', private.player_name(new.player_id),
        'player_id', new.player_id, 'zielsaison', new.zielsaison),
      jsonb_build_object('team_id', team, 'player_id', new.player_id))
    from (
      with captains as (
        select captain, t.team_id, private.competition_of(t.name) is not distinct from new.bewerb as is_meant
        from public.mm_teams t, private.captains_of(t.team_id) captain
        where t.fed = new.fed and t.club_nr = new.club_nr and private.still_counts(t.team_id, true)
          and captain <> new.user_id
      )
      -- The club's other captains only where the competition has none.
      select captain, max(team_id) as team from captains
      where is_meant or not exists (select from captains where is_meant) group by captain
    ) _;
  end if;
  return null;
end $$;
create trigger tell_interest after insert or update on public.mm_interesse
  for each row execute function private.tell_interest();

-- Plans of captains ---------------------------------------------------------------------------------------------

create table public.mm_meldeplaene (
  fed text not null,
  club_nr text not null,
  bewerb text not null,
  zielsaison text not null,
  zuordnung jsonb not null default '{}',
  notiz text,
  zugaenge jsonb,
  felder jsonb,
  geaendert_von uuid references public.profiles on delete set null,
  geaendert_am timestamptz not null default now(),
  primary key (fed, club_nr, bewerb, zielsaison)
);
create trigger refuse before insert or update on public.mm_meldeplaene for each row
  when (greatest(length(new.bewerb), length(new.zielsaison)) > 50 or length(new.notiz) > 2000
    or greatest(length(new.zuordnung::text), length(new.zugaenge::text), length(new.felder::text)) > 50000)
  execute function private.refuse();
create function private.sign_plan() returns trigger language plpgsql as $$
begin
  new.geaendert_von := auth.uid();
  new.geaendert_am := now();
  return new;
end $$;
create trigger sign_plan before insert or update of zuordnung, notiz, zugaenge, felder on public.mm_meldeplaene
  for each row execute function private.sign_plan();
alter table public.mm_meldeplaene enable row level security;
create policy "kept by the club's captains" on public.mm_meldeplaene for all to authenticated
  using (private.manages_club(fed, club_nr)) with check (private.manages_club(fed, club_nr));
-- Who signed a plan, and when, is written by the trigger alone.
revoke insert, update on public.mm_meldeplaene from anon, authenticated;
grant insert (fed, club_nr, bewerb, zielsaison, zuordnung, notiz, zugaenge, felder),
  update (fed, club_nr, bewerb, zielsaison, zuordnung, notiz, zugaenge, felder)
  on public.mm_meldeplaene to authenticated;

create view public.mm_meldeplaene_mit_name with (security_invoker = true) as
  select m.*, p.display_name as geaendert_name
  from public.mm_meldeplaene m left join public.profiles p on p.id = m.geaendert_von;

create table public.mm_kaderrollen (
  fed text not null,
  club_nr text not null,
  mannschaft text not null,
  player_id text not null,
  rolle text not null check (rolle in ('stamm', 'ergaenzung', 'aushilfe', 'ruhend')),
  notiz text check (length(notiz) <= 200),
  team_id text,
  gesetzt_am timestamptz not null default now(),
  primary key (fed, club_nr, mannschaft, player_id)
);
create trigger refuse before insert or update of player_id on public.mm_kaderrollen for each row
  when (length(new.player_id) > 100) execute function private.refuse();
-- A role that only follows its team to another name keeps its time.
create trigger stamp before insert or update on public.mm_kaderrollen
  for each row when (pg_trigger_depth() = 0) execute function private.stamp('gesetzt_am');
alter table public.mm_kaderrollen enable row level security;
create policy "kept by captains" on public.mm_kaderrollen for all to authenticated
  using (private.manages_squad(fed, club_nr, mannschaft)) with check (private.manages_squad(fed, club_nr, mannschaft));

-- The notes are the captains' own, so the rest of the club gets the rows without them.
create view public.mm_kaderrollen_sicht with (security_barrier = true) as
  select fed, club_nr, mannschaft, player_id, rolle, gesetzt_am from public.mm_kaderrollen
  where (club_nr, fed) in (select c.club_nr, c.fed from private.my_clubs() c);
revoke insert, update, delete on public.mm_kaderrollen_sicht from anon, authenticated;

create table public.mm_saisonplan (
  id bigint generated always as identity primary key,
  fed text not null,
  club_nr text not null,
  mannschaft text not null,
  saison text not null,
  gegner_club_nr text not null,
  gegner_mannschaft text not null,
  player_id text not null
);
create index on public.mm_saisonplan (fed, club_nr, mannschaft, saison);
create trigger refuse before insert or update on public.mm_saisonplan for each row
  when (greatest(length(new.saison), length(new.gegner_club_nr), length(new.gegner_mannschaft), length(new.player_id)) > 100)
  execute function private.refuse();
alter table public.mm_saisonplan enable row level security;
-- A club's plan has a thousand rows, so what the caller leads is worked out once for all of them.
create policy "written by captains" on public.mm_saisonplan for all to authenticated
  using ((fed, club_nr, private.team_line(mannschaft), private.is_winter(saison)) in (
    select s.fed, s.club_nr, s.line, s.is_winter from private.managed_squads() s));
create policy "read in the club" on public.mm_saisonplan
  for select to authenticated using ((fed, club_nr) in (select c.fed, c.club_nr from private.my_clubs() c));

-- Replaces the plan against one opponent, in the order given. With the players whom a captain has seen there, it refuses
-- to undo unseen what another one has planned since.
create function public.mm_saisonplan_ersetzen(
  p_fed text, p_club_nr text, p_mannschaft text, p_saison text, p_gegner_club_nr text, p_gegner_mannschaft text,
  p_spieler text[], p_gesehen text[] default null
) returns void language plpgsql set search_path = '' as $$
declare
  stored text[];
begin
  if not private.manages_squad(p_fed, p_club_nr, p_mannschaft, p_saison) then
    perform private.reject('captainsOnly', '42501');
  end if;
  -- Of two captains who save at the same moment, the second waits for the first.
  perform pg_advisory_xact_lock(hashtextextended(format('mm_saisonplan %s',
    array[p_fed, p_club_nr, p_mannschaft, p_saison, p_gegner_club_nr, p_gegner_mannschaft]), 0));
  stored := array(select player_id from public.mm_saisonplan
    where (fed, club_nr, mannschaft, saison, gegner_club_nr, gegner_mannschaft)
      = (p_fed, p_club_nr, p_mannschaft, p_saison, p_gegner_club_nr, p_gegner_mannschaft));
  if not (stored <@ p_gesehen and stored @> p_gesehen) then
    -- This very plan is there when it arrives for the second time.
    if stored <@ p_spieler and stored @> p_spieler then
      return;
    end if;
    perform private.reject('planChanged', 'P0001');
  end if;
  delete from public.mm_saisonplan
  where (fed, club_nr, mannschaft, saison, gegner_club_nr, gegner_mannschaft)
    = (p_fed, p_club_nr, p_mannschaft, p_saison, p_gegner_club_nr, p_gegner_mannschaft);
  insert into public.mm_saisonplan (fed, club_nr, mannschaft, saison, gegner_club_nr, gegner_mannschaft, player_id)
  select p_fed, p_club_nr, p_mannschaft, p_saison, p_gegner_club_nr, p_gegner_mannschaft, player
  from unnest(p_spieler) with ordinality _ (player, place) order by place;
end $$;

-- A player booked by one team is missing in the others, and their captains should hear of it in time. A plan is
-- saved by replacing its rows, so the same booking is told once.
create function private.tell_booking() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify(captain, 'mm_vormerkung', 'Spieler vorgemerkt', private.player_name(new.player_id), b.data)
  from (
    select own.team_id, jsonb_build_object(
      'name', private.player_name(new.player_id), 'player_id', new.player_id, 'mannschaft', new.mannschaft,
      'spieltag', private.vienna_day(m.scheduled), 'gegner', new.gegner_mannschaft, 'eigene_team_id', own.team_id,
      'eigene_mannschaft', (select own.name from public.mm_meetings o
        where own.team_id in (o.team_home_id, o.team_guest_id)
          and private.vienna_day(o.scheduled) = private.vienna_day(m.scheduled) limit 1)) as data
    from public.mm_teams booking
    join public.mm_meetings m on booking.team_id in (m.team_home_id, m.team_guest_id)
    join public.mm_teams other on other.team_id in (m.team_home_id, m.team_guest_id)
      and other.club_nr = new.gegner_club_nr and other.name = new.gegner_mannschaft
    join public.mm_teams own on own.fed = new.fed and own.club_nr = new.club_nr and own.season_name = new.saison
      and own.name <> new.mannschaft and private.is_listed(own.team_id, new.player_id)
    where booking.fed = new.fed and booking.club_nr = new.club_nr and booking.name = new.mannschaft
      and booking.season_name = new.saison and private.vienna_day(m.scheduled) >= private.today()
  ) b, private.captains_of(b.team_id) captain
  where captain is distinct from auth.uid() and not exists (
    select from public.notifications n where n.profile_id = captain and n.kind = 'mm_vormerkung' and n.data = b.data);
  return null;
end $$;
create trigger tell_booking after insert on public.mm_saisonplan
  for each row execute function private.tell_booking();

-- Wishes of players ---------------------------------------------------------------------------------------------

create table public.mm_bereitschaft (
  fed text not null,
  club_nr text not null,
  mannschaft text not null,
  saison text not null,
  player_id text not null,
  wunsch text not null check (wunsch in ('stamm', 'aushilfe', 'ruhend')),
  notiz text check (length(notiz) <= 200),
  gesetzt_am timestamptz not null default now(),
  primary key (fed, club_nr, mannschaft, saison, player_id)
);
create table public.mm_bereitschaft_kapitaen (like public.mm_bereitschaft including all);
create trigger refuse before insert or update on public.mm_bereitschaft for each row
  when (greatest(length(new.fed), length(new.club_nr), length(new.mannschaft), length(new.saison)) > 100)
  execute function private.refuse();
create trigger refuse before insert or update of saison, player_id on public.mm_bereitschaft_kapitaen for each row
  when (greatest(length(new.saison), length(new.player_id)) > 100) execute function private.refuse();
create trigger stamp before insert or update on public.mm_bereitschaft
  for each row execute function private.stamp('gesetzt_am');
create trigger stamp before insert or update on public.mm_bereitschaft_kapitaen
  for each row execute function private.stamp('gesetzt_am');

alter table public.mm_bereitschaft enable row level security;
create policy "own wish" on public.mm_bereitschaft for all to authenticated
  using (player_id = (select private.my_player_id())) with check (player_id = (select private.my_player_id()));
create policy "read by the squad" on public.mm_bereitschaft
  for select to authenticated using (private.in_squad(fed, club_nr, mannschaft, saison));

alter table public.mm_bereitschaft_kapitaen enable row level security;
create policy "entered by captains" on public.mm_bereitschaft_kapitaen for all to authenticated
  using (private.manages_squad(fed, club_nr, mannschaft, saison))
  with check (private.manages_squad(fed, club_nr, mannschaft, saison));
create policy "read by the player" on public.mm_bereitschaft_kapitaen
  for select to authenticated using (player_id = (select private.my_player_id()));

create function private.tell_wish() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  team text := private.team_of(new.fed, new.club_nr, new.mannschaft, new.saison);
begin
  if tg_op = 'UPDATE' and (new.wunsch, new.notiz) is not distinct from (old.wunsch, old.notiz) then
    return null;
  end if;
  perform private.notify_once(captain, 'mm_bereitschaft_neu', 'Neuer Wunsch', private.player_name(new.player_id),
    jsonb_build_object('team_id', team, 'name', private.player_name(new.player_id), 'player_id', new.player_id,
      'wunsch', new.wunsch, 'notiz', new.notiz, 'mannschaft', new.mannschaft, 'saison', new.saison))
  from (
    select distinct captain from public.mm_teams t, private.captains_of(t.team_id) captain
    where (t.fed, t.club_nr, t.name) = (new.fed, new.club_nr, new.mannschaft) and private.still_counts(t.team_id, true)
      and private.is_winter(t.season_name) = private.is_winter(new.saison)
  ) _
  -- Strangers may wish, but ring at nobody's door.
  where captain is distinct from auth.uid() and private.in_squad(new.fed, new.club_nr, new.mannschaft, new.saison);
  return null;
end $$;
create trigger tell_wish after insert or update on public.mm_bereitschaft
  for each row execute function private.tell_wish();

create function public.mm_bereitschaft_stand(p_fed text, p_club_nr text, p_mannschaft text, p_saison text)
returns jsonb language sql stable security definer set search_path = '' as $$
  select jsonb_build_object('gemeldet', count(*), 'geantwortet', count(b.player_id))
  from public.mm_team_players p left join public.mm_bereitschaft b
    on (b.fed, b.club_nr, b.mannschaft, b.saison, b.player_id) = (p_fed, p_club_nr, p_mannschaft, p_saison, p.player_id)
  where p.team_id = private.team_of(p_fed, p_club_nr, p_mannschaft, p_saison)
    and private.in_squad(p_fed, p_club_nr, p_mannschaft, p_saison)
  having count(*) > 0
$$;

create function public.mm_bereitschaft_einholen(p_fed text, p_club_nr text, p_mannschaft text, p_saison text)
returns int language plpgsql security definer set search_path = '' as $$
declare
  team text := private.team_of(p_fed, p_club_nr, p_mannschaft, p_saison);
  sent int := 0;
  account uuid;
begin
  if not private.manages_squad(p_fed, p_club_nr, p_mannschaft, p_saison) then
    perform private.reject('captainsOnly', '42501');
  end if;
  for account in
    select l.user_id from public.mm_team_players p join public.oetv_links l on l.nu_intern_nr = p.player_id
    where p.team_id = team and l.user_id <> auth.uid() and not exists (
      select from public.mm_bereitschaft b where (b.fed, b.club_nr, b.mannschaft, b.saison, b.player_id)
        = (p_fed, p_club_nr, p_mannschaft, p_saison, p.player_id))
  loop
    if private.remind(account, format('bereitschaft:%s:%s:%s', p_fed, p_club_nr, p_mannschaft)) then
      perform private.notify(account, 'mm_bereitschaft_frage', 'Spielst du wieder mit?', p_mannschaft,
        jsonb_build_object('team_id', team, 'mannschaft', p_mannschaft, 'saison', p_saison));
      sent := sent + 1;
    end if;
  end loop;
  return sent;
end $$;

create function public.mm_antwort_einholen(p_team_id text, p_spieltag date) returns int
language plpgsql security definer set search_path = '' as $$
declare
  team public.mm_teams;
  opponent text;
  sent int := 0;
  account uuid;
begin
  if p_team_id not in (select private.managed_teams()) then
    perform private.reject('captainsOnly', '42501');
  end if;
  select * into team from public.mm_teams where team_id = p_team_id;
  select case when team_home_id = p_team_id then guest else home end into opponent from public.mm_meetings
  where p_team_id in (team_home_id, team_guest_id) and private.vienna_day(scheduled) = p_spieltag limit 1;
  if not found or p_spieltag < private.today() then
    perform private.reject('noMeeting', 'P0001');
  end if;
  for account in
    select l.user_id from public.mm_team_players p join public.oetv_links l on l.nu_intern_nr = p.player_id
    where p.team_id = p_team_id and l.user_id <> auth.uid()
      and not exists (select from public.mm_kaderrollen k where (k.fed, k.club_nr, k.mannschaft, k.player_id, k.rolle)
        = (team.fed, team.club_nr, team.name, p.player_id, 'ruhend'))
      and not exists (select from public.mm_availability a where a.player_id = p.player_id and a.spieltag = p_spieltag)
      and not exists (
        select from public.mm_availability_kapitaen a where a.player_id = p.player_id and a.spieltag = p_spieltag)
  loop
    if private.remind(account, format('antwort:%s:%s', p_team_id, p_spieltag)) then
      perform private.notify(account, 'mm_antwort_fehlt', 'Kannst du spielen?', coalesce(opponent, team.name),
        jsonb_build_object('tage', p_spieltag - private.today(), 'spieltag', p_spieltag, 'gegner', opponent));
      sent := sent + 1;
    end if;
  end loop;
  return sent;
end $$;

-- Names of teams --------------------------------------------------------------------------------------------------

-- Plans, wishes and roles name their team, because it has another id every season. They go with it when the federation
-- gives it another name. Each rename is {fed, club_nr, saison, alt, neu, aktuell}; "aktuell" means that no later summer,
-- or winter, has a team of either name, so that what is planned for one that does not exist yet goes along.
create function private.follow_renames(p_renames jsonb) returns void
language plpgsql security definer set search_path = '' as $$
declare
  place record;
  renamed text := 'jsonb_to_recordset($1) r (fed text, club_nr text, saison text, alt text, neu text, aktuell boolean)';
  -- Names are marked until all are written, because teams may swap them. Players enter wishes for any name, so the mark is
  -- one that nobody can know.
  mark text := left(gen_random_uuid()::text, 8);
  roles public.mm_kaderrollen[];
begin
  for place in select * from (values
    ('mm_saisonplan', 'club_nr', 'mannschaft'),
    ('mm_saisonplan', 'gegner_club_nr', 'gegner_mannschaft'),
    ('mm_bereitschaft', 'club_nr', 'mannschaft'),
    ('mm_bereitschaft_kapitaen', 'club_nr', 'mannschaft')) _ (place, club, name)
  loop
    declare
      is_meant text := format($sql$t.fed = r.fed and t.%I = r.club_nr and (t.saison = r.saison or r.aktuell
        and private.is_winter(t.saison) = private.is_winter(r.saison) and not exists (
          select from public.mm_teams s where (s.fed, s.club_nr) = (r.fed, r.club_nr) and s.name in (r.alt, r.neu)
            and s.season_name = t.saison))$sql$, place.club);
    begin
      -- Of what is entered for a player under several old names of a team, the latest counts.
      if place.place <> 'mm_saisonplan' then
        execute format('delete from public.%1$I where ctid in (select line from (
            select t.ctid, rank() over (
              partition by t.fed, t.%2$I, r.neu, t.saison, t.player_id order by t.gesetzt_am desc, t.ctid)
            from public.%1$I t, %3$s where t.%4$I = r.alt and %5$s) _ (line, place) where place > 1)',
          place.place, place.club, renamed, place.name, is_meant) using p_renames;
      end if;
      execute format('update public.%I t set %I = $2 || r.neu from %s where t.%2$I = r.alt and %4$s',
        place.place, place.name, renamed, is_meant) using p_renames, mark;
      -- What is left under a name was that of a team which is no more, once another team brings its own along.
      execute format('delete from public.%1$I t using %2$s where t.%3$I = r.neu and %4$s and exists (
          select from public.%1$I own where own.fed = t.fed and own.%5$I = t.%5$I and own.%3$I = $2 || r.neu)',
        place.place, renamed, place.name, is_meant, place.club) using p_renames, mark;
      execute format('update public.%I set %I = substr(%2$I, 9) where starts_with(%2$I, $1)', place.place, place.name)
        using mark;
    end;
  end loop;

  -- What a captain is choosing at this very moment goes along too.
  perform from public.mm_kaderrollen t, jsonb_to_recordset(p_renames) r (fed text, club_nr text, alt text, neu text)
  where (t.fed, t.club_nr) = (r.fed, r.club_nr) and t.mannschaft in (r.alt, r.neu) for update of t;

  -- Summer and winter share the roles of one name. While one of them still has it, the other takes copies along. Where
  -- they meet again, the later of a player's two roles counts. The roles of another team stay what they are: "1" and "2"
  -- may have swapped their names.
  with renamed as (
    select r.*, shared
    from jsonb_to_recordset(p_renames) r (fed text, club_nr text, saison text, alt text, neu text, aktuell boolean),
      lateral (select array(select name from public.mm_teams
        where (fed, club_nr) = (r.fed, r.club_nr) and name in (r.alt, r.neu)
          and private.is_winter(season_name) <> private.is_winter(r.saison)
          and private.still_counts(team_id, false))) _ (shared)
    where r.aktuell
      and exists (select from public.mm_kaderrollen where (fed, club_nr, mannschaft) = (r.fed, r.club_nr, r.alt))
      and (shared = '{}' or private.team_line(r.alt) = private.team_line(r.neu) or not shared @> array[r.alt, r.neu]
        and not exists (select from public.mm_kaderrollen where (fed, club_nr, mannschaft) = (r.fed, r.club_nr, r.neu)))
  ), gone as (
    delete from public.mm_kaderrollen t using renamed r where (t.fed, t.club_nr) = (r.fed, r.club_nr)
      and (t.mannschaft = r.neu or t.mannschaft = r.alt and r.alt <> all (shared))
  )
  select array_agg(role) into roles from (
    select distinct on (r.fed, r.club_nr, r.neu, t.player_id)
      jsonb_populate_record(t, jsonb_build_object('mannschaft', r.neu)) as role
    from renamed r join public.mm_kaderrollen t on (t.fed, t.club_nr) = (r.fed, r.club_nr)
      and (t.mannschaft = r.alt or t.mannschaft = r.neu and shared <> '{}')
    -- Longer numbers, from before there was a limit, would be refused, and with them the import.
    where length(t.player_id) <= 100
    order by r.fed, r.club_nr, r.neu, t.player_id, t.gesetzt_am desc) _;
  -- What a captain has chosen at this very moment stays.
  insert into public.mm_kaderrollen select * from unnest(roles) on conflict do nothing;
end $$;

create function private.follow_team_names() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  renames jsonb;
begin
  if tg_op = 'UPDATE' then
    -- A join would be planned for the first import's few rows, and take minutes for a later one's many.
    select jsonb_agg(jsonb_build_object('team', team_id, 'alt', name)) into renames
    from (select team_id, name from old_rows except select team_id, name from new_rows) _
    -- In the club that a team has joined, its old name is another team's.
    where team_id not in (select team_id from (
      select team_id, club_nr from old_rows except select team_id, club_nr from new_rows) moved);
  else
    -- Of a new season's team, only the last season's name is meant: what it had under earlier ones has come along before.
    select jsonb_agg(jsonb_build_object('team', team_id, 'alt', name)) filter (where name <> new_name) into renames from (
      select distinct on (n.team_id) n.team_id, n.name as new_name, o.name
      from new_rows n join public.mm_teams o
        on (o.fed, o.club_nr, private.team_line(o.name)) = (n.fed, n.club_nr, private.team_line(n.name))
        and private.is_winter(o.season_name) = private.is_winter(n.season_name)
        and substring(o.season_name from '.*(20\d\d)') < substring(n.season_name from '.*(20\d\d)')
      where o.team_id not in (select team_id from new_rows) and (o.name = n.name or not exists (select from public.mm_teams s
        where (s.fed, s.club_nr, s.season_name, s.name) = (n.fed, n.club_nr, n.season_name, o.name)))
      order by n.team_id, substring(o.season_name from '.*(20\d\d)') desc, o.name = n.name desc, o.team_id desc) last;
  end if;
  if renames is not null then
    perform private.follow_renames(jsonb_agg(jsonb_build_object(
      'fed', t.fed, 'club_nr', t.club_nr, 'saison', t.season_name, 'alt', r.alt, 'neu', t.name,
      'aktuell', not exists (select from public.mm_teams later
        where (later.fed, later.club_nr) = (t.fed, t.club_nr) and later.name in (r.alt, t.name)
          and private.is_winter(later.season_name) = private.is_winter(t.season_name)
          and substring(later.season_name from '.*(20\d\d)') > substring(t.season_name from '.*(20\d\d)')))))
    from jsonb_to_recordset(renames) r (team text, alt text) join public.mm_teams t on t.team_id = r.team
    -- Plans and wishes refuse much longer names, and with them the import.
    where length(t.name) <= 90;
  end if;
  return null;
end $$;
create trigger follow_new_names after insert on public.mm_teams
  referencing new table as new_rows for each statement execute function private.follow_team_names();
create trigger follow_other_names after update on public.mm_teams
  referencing old table as old_rows new table as new_rows for each statement execute function private.follow_team_names();

-- Deadlines -------------------------------------------------------------------------------------------------------

create table public.mm_fristen (
  fed text not null,
  saison text not null,
  meldeschluss date,
  nachmeldefrist date,
  nachmeldegebuehr numeric,
  vorlauf_tage int,
  quelle text,
  gesetzt_von uuid references public.profiles on delete set null,
  gesetzt_am timestamptz,
  primary key (fed, saison)
);
alter table public.mm_fristen enable row level security;
create policy "known to all accounts" on public.mm_fristen for select to authenticated using (true);

create function public.mm_frist_setzen(
  p_fed text, p_saison text, p_meldeschluss date, p_nachmeldefrist date, p_quelle text
) returns void language plpgsql security definer set search_path = '' as $$
begin
  if not exists (select from public.mm_teams where fed = p_fed and team_id in (select private.managed_now())) then
    perform private.reject('federationCaptainsOnly', '42501');
  end if;
  -- Every cockpit of the federation counts the days to these.
  if not p_meldeschluss between '2000-01-01' and '2100-12-31' or not p_nachmeldefrist between '2000-01-01' and '2100-12-31'
    or greatest(length(p_saison), length(p_quelle)) > 200 then
    perform private.reject('malformed', '23514');
  end if;
  insert into public.mm_fristen (fed, saison, meldeschluss, nachmeldefrist, quelle, gesetzt_von, gesetzt_am)
  values (p_fed, p_saison, p_meldeschluss, p_nachmeldefrist, p_quelle, auth.uid(), now())
  on conflict (fed, saison) do update set meldeschluss = excluded.meldeschluss, quelle = excluded.quelle,
    nachmeldefrist = excluded.nachmeldefrist, gesetzt_von = excluded.gesetzt_von, gesetzt_am = excluded.gesetzt_am;
end $$;

create table public.mm_saisontermine (
  fed text not null,
  saison text not null,
  art text not null check (art in ('meldeschluss', 'nachmeldung', 'stichtag_itn', 'rundenstart', 'nachtrag')),
  datum date not null,
  primary key (fed, saison, art, datum)
);
alter table public.mm_saisontermine enable row level security;

-- The next date first. A passed entry deadline stays in the list while its season has other dates to come, or has not
-- been created: captains have to know that the entry is over.
create function public.mm_naechster_termin(p_fed text)
returns table (saison text, art text, datum date, tage int)
language sql stable security definer set search_path = '' as $$
  with dates as (
    select saison, art, datum from public.mm_saisontermine where fed = p_fed
    union select saison, 'meldeschluss', meldeschluss from public.mm_fristen where fed = p_fed and meldeschluss is not null
    union select saison, 'nachmeldung', nachmeldefrist from public.mm_fristen
      where fed = p_fed and nachmeldefrist is not null
  )
  select saison, art, datum, datum - private.today() from dates d
  where datum >= private.today() or (art = 'meldeschluss' and (
    exists (select from dates later where later.saison = d.saison and later.datum >= private.today())
    or not exists (select from public.mm_teams t where t.fed = p_fed and t.season_name = d.saison)))
  order by datum < private.today(), datum, art
$$;
