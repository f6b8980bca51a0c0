-- The ÖTV's data, copied by import jobs. Players are known by "NU" and a number; a lower ITN is a better one.

-- What the federation knows about the account itself ------------------------------------------------------

create table public.oetv_links (
  user_id uuid primary key references public.profiles on delete cascade,
  nu_intern_nr text,
  firstname text,
  lastname text,
  sex text,
  birthdate date,
  licence_nr text,
  licence_type text,
  licence_expiry date,
  club_name text,
  federation_short text,
  show_class_adult boolean,
  show_class_senior boolean,
  show_class_youth boolean,
  show_class_kids boolean,
  notify_new_tournaments boolean,
  notify_deadlines boolean
);
create index on public.oetv_links (nu_intern_nr);

create table public.oetv_standings (
  user_id uuid not null references public.profiles on delete cascade,
  captured_on date not null,
  itn numeric(6, 3),
  nat_rank int,
  nat_rank_junior int,
  nat_rank_senior int,
  primary key (user_id, captured_on)
);

create table public.oetv_matches (
  user_id uuid not null references public.profiles on delete cascade,
  match_key text not null,
  played_on date,
  tournament text,
  result text,
  has_won boolean,
  single boolean,
  sets_won int,
  sets_lost int,
  opponent_name jsonb,
  opponent_double_partner jsonb,
  double_partner jsonb,
  opponent_id text,
  opponent_double_partner_id text,
  partner_id text,
  opponent_itn numeric(6, 3),
  opponent_double_partner_itn numeric(6, 3),
  partner_itn numeric(6, 3),
  itn_before numeric(6, 3),
  itn_after numeric(6, 3),
  itn_delta numeric(6, 3),
  discarded boolean,
  counted boolean,
  allowed_to_discard boolean,
  ranking_uuid text,
  primary key (user_id, match_key)
);

create table public.oetv_registrations (
  user_id uuid not null references public.profiles on delete cascade,
  request_nr text not null,
  tournament text,
  competition text,
  partner text,
  city text,
  federation text,
  start_date date,
  end_date date,
  registration_end timestamptz,
  active boolean,
  age_classes text[],
  primary key (user_id, request_nr)
);

alter table public.oetv_links enable row level security;
create policy "own link" on public.oetv_links for select to authenticated using (user_id = (select auth.uid()));
create policy "own preferences" on public.oetv_links for update to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));
create policy "ending the link" on public.oetv_links for delete to authenticated using (user_id = (select auth.uid()));
-- A link is proven with the licence number, so only the server writes who somebody is.
revoke insert, update on public.oetv_links from anon, authenticated;
grant update (
  show_class_adult, show_class_senior, show_class_youth, show_class_kids, notify_new_tournaments, notify_deadlines
) on public.oetv_links to authenticated;

alter table public.oetv_standings enable row level security;
create policy "own standings" on public.oetv_standings
  for select to authenticated using (user_id = (select auth.uid()));
alter table public.oetv_matches enable row level security;
create policy "own matches" on public.oetv_matches
  for select to authenticated using (user_id = (select auth.uid()));
alter table public.oetv_registrations enable row level security;
create policy "own entries" on public.oetv_registrations
  for select to authenticated using (user_id = (select auth.uid()));

-- Tells the app whether the matches it has read are still as they were.
create function public.oetv_match_fingerprint() returns text
language sql stable set search_path = '' as $$
  select md5(coalesce(string_agg(m::text, ' ' order by m.match_key), ''))
  from public.oetv_matches m where m.user_id = auth.uid()
$$;

create function private.follow_oetv_link() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.profiles set oetv_player_id = case tg_op when 'DELETE' then null else new.nu_intern_nr end
  where id = case tg_op when 'DELETE' then old.user_id else new.user_id end;
  -- What the federation told of a player stays with the player.
  if tg_op = 'DELETE' or (tg_op = 'UPDATE' and old.nu_intern_nr is distinct from new.nu_intern_nr) then
    delete from public.oetv_matches where user_id = old.user_id;
    delete from public.oetv_standings where user_id = old.user_id;
    delete from public.oetv_registrations where user_id = old.user_id;
  end if;
  return null;
end $$;
create trigger follow_oetv_link after insert or update of nu_intern_nr or delete on public.oetv_links
  for each row execute function private.follow_oetv_link();

-- Tournaments, draws and players ---------------------------------------------------------------------------

create table public.oetv_tournaments (
  tournament_id text primary key,
  name text,
  start_date date,
  end_date date,
  registration_end timestamptz,
  first_seen_at timestamptz,
  class_adult boolean not null default false,
  class_senior boolean not null default false,
  class_youth boolean not null default false,
  class_kids boolean not null default false,
  federation text,
  host_name text,
  location_name text,
  location_city text,
  location_zip text,
  street text,
  online_registration boolean,
  tournament_nr text,
  permission_criteria text,
  website text,
  contact_name text,
  contact_phone text,
  contact_email text,
  court_type text,
  court_surface text,
  court_count int,
  entry_fee text,
  entry_fee_remarks text,
  prize_money text,
  prize_info text,
  ballbrand text,
  schedule_of_draw text,
  remarks text,
  general_conditions text
);
create index on public.oetv_tournaments (start_date);

create table public.oetv_competitions (
  competition_id text primary key,
  tournament_id text not null references public.oetv_tournaments on delete cascade,
  name text,
  category text,
  age_category text,
  fed_rank_from numeric(6, 3),
  fed_rank_to numeric(6, 3),
  match_condition text,
  registration_end timestamptz,
  draw_pdf_url text
);
create index on public.oetv_competitions (tournament_id);

create table public.oetv_draw_matches (
  tournament_id text not null,
  match_key text not null,
  competition text,
  field text,
  round_info text,
  match_nr int,
  scheduled timestamptz,
  court_name text,
  location_name text,
  side1_ids text[],
  side1_names text[],
  side2_ids text[],
  side2_names text[],
  winner_side smallint check (winner_side in (1, 2)),
  result text,
  superseded_at timestamptz,
  primary key (tournament_id, match_key)
);
create index on public.oetv_draw_matches (scheduled);
create index on public.oetv_draw_matches (scheduled) where winner_side is null and superseded_at is null;
-- Without the list of late entries, which every reader goes through after an import.
create index on public.oetv_draw_matches using gin (side1_ids) with (fastupdate = off);
create index on public.oetv_draw_matches using gin (side2_ids) with (fastupdate = off);
create index on public.oetv_draw_matches using gin (side1_names) with (fastupdate = off);
create index on public.oetv_draw_matches using gin (side2_names) with (fastupdate = off);

create table public.oetv_tournament_registrations (
  tournament_id text not null,
  competition text,
  competition_id text,
  player_id text not null,
  firstname text,
  lastname text,
  club_name text,
  fed_nickname text,
  fed_rank numeric(6, 3),
  nat_rank int,
  partner_id text,
  partner_name text,
  synced_at timestamptz
);
create unique index on public.oetv_tournament_registrations
  (tournament_id, coalesce(competition_id, competition, ''), player_id);
create index on public.oetv_tournament_registrations (player_id);

-- Draws and entries may arrive before their tournament does.
create function public.oetv_tournaments(public.oetv_draw_matches) returns setof public.oetv_tournaments rows 1
language sql stable as $$ select * from public.oetv_tournaments where tournament_id = $1.tournament_id $$;
create function public.oetv_tournaments(public.oetv_tournament_registrations) returns setof public.oetv_tournaments rows 1
language sql stable as $$ select * from public.oetv_tournaments where tournament_id = $1.tournament_id $$;

create table public.oetv_player_matches (
  player_id text not null,
  match_key text not null,
  played_on date,
  event text,
  result text,
  won boolean,
  single boolean,
  discarded boolean,
  fed_rank numeric(6, 3),
  fed_rank_delta numeric(6, 3),
  opponent_id text,
  opponent_name text,
  opponent_partner_id text,
  opponent_partner_name text,
  partner_name text,
  opponent_rank numeric(6, 3),
  opponent_partner_rank numeric(6, 3),
  partner_rank numeric(6, 3),
  primary key (player_id, match_key)
);
create index on public.oetv_player_matches (player_id, played_on);
create index on public.oetv_player_matches (opponent_id, player_id);
create index on public.oetv_player_matches (match_key);

create table public.oetv_player_stats (
  player_id text primary key,
  firstname text,
  lastname text,
  club_name text,
  fed_nickname text,
  fed_rank numeric(6, 3),
  nat_rank int,
  birthyear int,
  age int,
  single_count int,
  single_win int,
  double_count int,
  double_win int,
  synced_at timestamptz
);
create index on public.oetv_player_stats (public.fold(lastname));

select private.open_for_reading(
  'anon, authenticated', 'oetv_tournaments', 'oetv_competitions', 'oetv_draw_matches', 'oetv_tournament_registrations',
  'oetv_player_matches', 'oetv_player_stats');

create view public.oetv_registration_counts with (security_invoker = true) as
  select tournament_id, count(*)::int as entries from public.oetv_tournament_registrations group by tournament_id;

-- What only the federation itself can tell: who holds which licence. Seen by the server functions alone. For a
-- player without a row the federation does not answer, and the copies above have to do.
create table public.oetv_licences (
  player_id text primary key,
  licence_nr text not null,
  licence_type text,
  licence_expiry date,
  sex text,
  birthdate date
);
alter table public.oetv_licences enable row level security;

-- The federation writes a name as text, as first and last name, or as the latter in a text.
create function private.federation_name(p_player text, p_name text, p_match text) returns jsonb
language sql stable set search_path = '' as $$
  select case
    when p_name is null then null
    when s.player_id is null or form = 0 then to_jsonb(p_name)
    when form = 1 then jsonb_build_object('firstname', s.firstname, 'lastname', s.lastname)
    else to_jsonb(jsonb_build_object('firstname', s.firstname, 'lastname', s.lastname)::text)
  end
  from (select abs(hashtext(p_match)) % 3 as form) f
  left join public.oetv_player_stats s on s.player_id = p_player
$$;

-- Of the results that made a player's rating worse, the four dearest of a year can be set aside, once a week has passed.
create function private.discardable_matches(p_player text) returns setof text
language sql stable set search_path = '' as $$
  select match_key from public.oetv_player_matches
  where player_id = p_player and fed_rank_delta > 0 and discarded is not true
    and played_on between current_date - 365 and current_date - 8
  order by fed_rank_delta desc, match_key limit 4
$$;

-- Fills an account's own matches, standings and entries from what is known of its player.
create function private.refill_oetv_account(p_user uuid) returns int
language plpgsql security definer set search_path = '' as $$
declare
  player text;
  filled int;
begin
  -- One after another: two at once would both write the same rows.
  select nu_intern_nr into player from public.oetv_links where user_id = p_user for update;
  delete from public.oetv_matches where user_id = p_user;
  insert into public.oetv_matches
  select p_user, m.match_key, m.played_on, m.event, m.result, m.won, coalesce(m.single, true),
    (select count(*) from regexp_matches(m.result, '(\d+):(\d+)', 'g') s where s[1]::int > s[2]::int),
    (select count(*) from regexp_matches(m.result, '(\d+):(\d+)', 'g') s where s[1]::int < s[2]::int),
    private.federation_name(m.opponent_id, m.opponent_name, m.match_key),
    private.federation_name(m.opponent_partner_id, m.opponent_partner_name, m.match_key),
    private.federation_name(partner.player_id, m.partner_name, m.match_key),
    m.opponent_id, m.opponent_partner_id, partner.player_id, m.opponent_rank, m.opponent_partner_rank, m.partner_rank,
    m.fed_rank, m.fed_rank + m.fed_rank_delta, m.fed_rank_delta, coalesce(m.discarded, false),
    m.fed_rank_delta is not null and not coalesce(m.discarded, false),
    m.match_key in (select private.discardable_matches(player)), null
  from public.oetv_player_matches m
  -- The partner is whoever ended the same match the same way.
  left join lateral (
    select p.player_id from public.oetv_player_matches p
    where p.match_key = m.match_key and p.won = m.won and p.player_id <> m.player_id and m.single is false
    limit 1) partner on true
  where m.player_id = player;
  get diagnostics filled = row_count;

  -- Neither the last match of a day nor a discarded one tells where the day ended; the sum of its changes does. The
  -- federation takes some days to combine them.
  insert into public.oetv_standings (user_id, captured_on, itn)
  select p_user, played_on, (array_agg(fed_rank order by match_key))[1]
    + coalesce(sum(fed_rank_delta) filter (where discarded is not true), 0)
  from public.oetv_player_matches
  where player_id = player and fed_rank_delta is not null and played_on < current_date - 3
  group by played_on
  on conflict (user_id, captured_on) do update set itn = excluded.itn;
  insert into public.oetv_standings (user_id, captured_on, itn, nat_rank, nat_rank_junior, nat_rank_senior)
  select p_user, current_date, fed_rank, nat_rank, case when age < 19 then nat_rank end, case when age >= 35 then nat_rank end
  from public.oetv_player_stats where player_id = player
  on conflict (user_id, captured_on) do update set itn = excluded.itn, nat_rank = excluded.nat_rank,
    nat_rank_junior = excluded.nat_rank_junior, nat_rank_senior = excluded.nat_rank_senior;

  delete from public.oetv_registrations where user_id = p_user and active;
  insert into public.oetv_registrations
  select p_user, concat_ws('-', r.tournament_id, coalesce(r.competition_id, r.competition)), t.name, r.competition,
    r.partner_name, t.location_city, t.federation, t.start_date, t.end_date, t.registration_end, true,
    array[case c.age_category when 'seniors' then 'SENIORS' when 'juniors' then 'YOUTH' when 'kids' then 'KIDS'
      else 'GENERAL' end]
  from public.oetv_tournament_registrations r left join public.oetv_tournaments t using (tournament_id)
    left join public.oetv_competitions c on c.competition_id = r.competition_id
  where r.player_id = player
  on conflict do nothing;
  return filled;
end $$;

-- Ties an account to a federation player. Whoever calls this has seen the licence.
create function private.link_oetv(p_user uuid, p_player text) returns void
language plpgsql security definer set search_path = '' as $$
begin
  insert into public.oetv_links (
    user_id, nu_intern_nr, firstname, lastname, club_name, federation_short, sex, birthdate, licence_nr, licence_type,
    licence_expiry)
  select p_user, s.player_id, s.firstname, s.lastname, s.club_name, s.fed_nickname, l.sex, l.birthdate, l.licence_nr,
    l.licence_type, l.licence_expiry
  from public.oetv_player_stats s left join public.oetv_licences l using (player_id) where s.player_id = p_player
  on conflict (user_id) do update set nu_intern_nr = excluded.nu_intern_nr, firstname = excluded.firstname,
    lastname = excluded.lastname, club_name = excluded.club_name, federation_short = excluded.federation_short,
    sex = excluded.sex, birthdate = excluded.birthdate, licence_nr = excluded.licence_nr,
    licence_type = excluded.licence_type, licence_expiry = excluded.licence_expiry;
  perform private.refill_oetv_account(p_user);
end $$;
revoke execute on function private.refill_oetv_account, private.link_oetv from public;

-- What the server function of this name answers, and with which status. It has made sure who asks.
create function public.oetv_player(p_account uuid, p_question jsonb, out status int, out answer jsonb)
language plpgsql security definer set search_path = '' as $$
declare
  wanted text := nullif(btrim(p_question ->> 'playerId'), '');
  licence text := nullif(btrim(p_question ->> 'licenceNr'), '');
  last_name text := public.fold(coalesce(p_question ->> 'lastname', ''));
  first_name text := public.fold(coalesce(p_question ->> 'firstname', ''));
  player public.oetv_player_stats;
  proof public.oetv_licences;
begin
  status := 200;
  if p_question -> 'refresh' = 'true' then
    if exists (select from public.oetv_links where user_id = p_account and nu_intern_nr is not null) then
      answer := jsonb_build_object('refreshed', true, 'matches', private.refill_oetv_account(p_account));
    else
      status := 404;
    end if;
    return;
  end if;

  if wanted is null then
    if last_name || first_name = '' then
      status := 400;
      return;
    end if;
    -- Names are found by their beginnings, so that a few letters are enough.
    select jsonb_build_object('players', coalesce(jsonb_agg(hit), '[]')) into answer from (
      select player_id as "playerId", firstname, lastname, club_name, fed_nickname, fed_rank, birthyear as birth_year
      from public.oetv_player_stats
      where starts_with(public.fold(lastname), last_name) and starts_with(public.fold(firstname), first_name)
      order by lastname, firstname, player_id limit 100) hit;
    return;
  end if;

  if licence is not null and not (private.may_try('oetv:' || p_account) and private.may_try('oetv:' || wanted)) then
    status := 429;
    return;
  end if;
  select * into player from public.oetv_player_stats where player_id = wanted;
  select * into proof from public.oetv_licences where player_id = wanted;
  if player.player_id is null then
    status := 404;
  elsif licence is null then
    update public.oetv_player_stats set synced_at = now() where player_id = proof.player_id;
    answer := jsonb_build_object('source', case when proof.player_id is null then 'mirror' else 'portal' end);
  elsif licence is distinct from proof.licence_nr then
    status := 403;
  else
    perform private.link_oetv(p_account, wanted);
    answer := jsonb_build_object('linked', true, 'name', concat_ws(' ', player.firstname, player.lastname),
      'club', player.club_name, 'federation', player.fed_nickname);
  end if;
end $$;
revoke execute on function public.oetv_player from public, anon, authenticated;
grant execute on function public.oetv_player to service_role;

-- Recordings of draw matches that somebody published --------------------------------------------------------

create table public.oetv_match_recordings (
  id uuid primary key default gen_random_uuid(),
  tournament_id text not null,
  match_key text not null,
  recorded_by uuid not null references public.profiles on delete cascade,
  recorder_name text,
  score_summary text,
  winner_side text check (winner_side in ('A', 'B')),
  payload jsonb,
  live boolean not null default false,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now(),
  unique (tournament_id, match_key, recorded_by)
);
create index on public.oetv_match_recordings (recorded_by);
create trigger stamp before insert or update on public.oetv_match_recordings
  for each row execute function private.stamp('updated_at');
create trigger refuse before insert or update on public.oetv_match_recordings for each row
  when (greatest(length(new.tournament_id), length(new.match_key), length(new.recorder_name), length(new.score_summary)) > 500
    or jsonb_typeof(new.payload) <> 'object' or length(new.payload::text) > 200000
    or not private.is_current(new.created_at) or not private.is_current(new.updated_at))
  execute function private.refuse();
alter table public.oetv_match_recordings enable row level security;
create policy "read by everybody" on public.oetv_match_recordings for select to anon, authenticated using (true);
create policy "published by whoever recorded" on public.oetv_match_recordings for all to authenticated
  using (recorded_by = (select auth.uid())) with check (recorded_by = (select auth.uid()));

-- A live recording that nobody has renewed for a quarter of an hour has lost its recorder.
create view public.oetv_recordings with (security_invoker = true) as
  select id, tournament_id, match_key, recorded_by, recorder_name, score_summary, winner_side, payload,
    live and updated_at > now() - interval '15 minutes' as live, created_at, updated_at
  from public.oetv_match_recordings;
